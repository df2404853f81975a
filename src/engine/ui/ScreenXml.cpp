#include "engine/ui/ScreenXml.h"

#include "engine/Number.h"
#include "engine/Words.h"
#include "engine/draw/Shapes.h"
#include "engine/storage/PlainFile.h"

namespace Tovalen {

namespace {

// Where the first tag begins that isn't closed when another one's end follows.
std::optional<size_t> FindUnclosedTag(std::string_view text) {
  std::vector<std::pair<size_t, std::string_view>> open;  // where and what
  for (size_t at = text.find('<'); at < text.size(); at = text.find('<', at)) {
    if (text.substr(at).starts_with("<!--")) {
      at = std::min(text.find("-->", at), text.size());
      continue;
    }
    const bool isEnd = text.substr(at).starts_with("</");
    const size_t start = at + 1 + isEnd;
    const std::string_view name = text.substr(start, text.find_first_of(" \t\r\n/>", start) - start);
    if (isEnd && (open.empty() || open.back().second != name)) break;
    if (isEnd) open.pop_back();
    if (!isEnd) open.emplace_back(at, name);
    for (bool isQuoted = false; at < text.size() && (isQuoted || text[at] != '>'); ++at) isQuoted ^= text[at] == '"';
    if (!isEnd && text[at - 1] == '/') open.pop_back();
  }
  return open.empty() ? std::nullopt : std::optional(open.back().first);
}

}  // namespace

void ScreenXml::Read(const std::string& path) {
  std::optional<std::string> read = PlainFile::Read(path);
  if (!read) {
    Problems.push_back(Name + ".xml: there is no such layout file");
    return;
  }
  text = std::move(*read);
  const pugi::xml_parse_result result = Document.load_buffer(text.data(), text.size());
  if (result) return;
  Document.reset();
  const bool isUnclosed = result.status == pugi::status_end_element_mismatch;
  if (const auto tag = isUnclosed ? FindUnclosedTag(text) : std::nullopt) {
    const std::string name = text.substr(*tag, text.find_first_of(" \t\r\n/>", *tag) - *tag);
    Problems.push_back(Place(*tag) + name + "> is not closed before line " + std::to_string(LineOf(result.offset)));
  } else {
    Problems.push_back(Place(result.offset) + result.description());
  }
}

ptrdiff_t ScreenXml::LineOf(ptrdiff_t at) const {
  return std::count(text.begin(), text.begin() + std::max<ptrdiff_t>(0, at), '\n') + 1;
}

std::string ScreenXml::Place(ptrdiff_t at) const {
  return Name + ".xml:" + std::to_string(LineOf(at)) + ": ";
}

std::string ScreenXml::Told(pugi::xml_node node, const std::string& what) const {
  std::string who = node.name();
  if (const pugi::xml_attribute name = node.attribute("name")) who += " \"" + std::string(name.value()) + '"';
  return Place(node.offset_debug()) + who + ": " + what;
}

void ScreenXml::Blame(pugi::xml_node node, const std::string& what) {
  const std::string problem = Told(node, what);
  // A style is read again for each element that has it.
  if (std::find(Problems.begin(), Problems.end(), problem) == Problems.end()) Problems.push_back(problem);
}

void ScreenValue::Blame() const {
  File.Blame(Node, "can't read " + std::string(Attribute) + "=\"" + std::string(Text) + '"');
}

float ScreenValue::AsNumber() const {
  float number = 0;
  if (!ReadNumber(Text, number)) Blame();
  return number;
}

int ScreenValue::AsWhole() const {
  int number = 0;
  if (!ReadNumber(Text, number)) Blame();
  return number;
}

bool ScreenValue::AsBool() const {
  if (Text != "true" && Text != "false") Blame();
  return Text == "true";
}

Color ScreenValue::AsColor() const {
  const std::optional<Color> color = Color::TryParse(Text);
  if (!color) Blame();
  return color.value_or(Color{});
}

std::vector<std::string_view> ScreenValue::Words() const {
  return SplitWords(Text);
}

std::vector<float> ScreenValue::Numbers(size_t least, size_t most) const {
  std::vector<float> numbers;
  for (const std::string_view word : Words()) numbers.push_back(Word(word).AsNumber());
  if (numbers.size() < least || numbers.size() > most) Blame();
  numbers.resize(std::clamp(numbers.size(), least, most));
  return numbers;
}

}  // namespace Tovalen
