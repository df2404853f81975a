#include "engine/ui/ScreenXml.h"

#include <fstream>
#include <iterator>

#include "engine/Number.h"
#include "engine/Words.h"
#include "engine/draw/Shapes.h"

namespace Tovalen {

void ScreenXml::Read(const std::string& path) {
  std::ifstream file(path, std::ios::binary);
  if (!file) {
    Problems.push_back(Name + ".xml: there is no such layout file");
    return;
  }
  text.assign(std::istreambuf_iterator<char>(file), {});
  const pugi::xml_parse_result result = Document.load_buffer(text.data(), text.size());
  if (result) return;
  const auto line = std::count(text.begin(), text.begin() + result.offset, '\n') + 1;
  Problems.push_back(Name + ".xml:" + std::to_string(line) + ": " + result.description());
  Document.reset();
}

void ScreenXml::Blame(pugi::xml_node node, const std::string& what) {
  const auto line = std::count(text.begin(), text.begin() + std::max<ptrdiff_t>(0, node.offset_debug()), '\n') + 1;
  std::string who = node.name();
  if (const pugi::xml_attribute name = node.attribute("name")) who += " \"" + std::string(name.value()) + '"';
  const std::string problem = Name + ".xml:" + std::to_string(line) + ": " + who + ": " + what;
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
