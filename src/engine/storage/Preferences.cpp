#include "engine/storage/Preferences.h"

#include <cstdio>

#include "engine/Log.h"
#include "engine/Number.h"
#include "engine/storage/PlainFile.h"

namespace Tovalen {

namespace {
using Value = std::variant<int, float, std::string>;

// A line is the type, the key and the value with tabs between, so tabs and line ends inside a text are written as \t,
// \n.
std::string Escaped(std::string_view text) {
  std::string result;
  for (const char letter : text) {
    if (letter == '\\')
      result += "\\\\";
    else if (letter == '\t')
      result += "\\t";
    else if (letter == '\n')
      result += "\\n";
    else
      result += letter;
  }
  return result;
}

std::string Unescaped(std::string_view text) {
  std::string result;
  for (size_t i = 0; i < text.size(); ++i) {
    if (text[i] != '\\' || i + 1 == text.size()) {
      result += text[i];
      continue;
    }
    const char letter = text[++i];
    result += letter == 't' ? '\t' : letter == 'n' ? '\n' : letter;
  }
  return result;
}

template <class T>
std::optional<Value> NumberOf(std::string_view text) {
  T number{};
  return ReadNumber(text, number) ? std::optional<Value>(number) : std::nullopt;
}

std::optional<std::pair<std::string, Value>> ReadLine(std::string_view line) {
  const size_t first = line.find('\t');
  const size_t second = first == line.npos ? line.npos : line.find('\t', first + 1);
  if (second == line.npos) return std::nullopt;
  const std::string_view type = line.substr(0, first), text = line.substr(second + 1);
  std::optional<Value> value;
  if (type == "int") value = NumberOf<int>(text);
  if (type == "float") value = NumberOf<float>(text);
  if (type == "string") value = Unescaped(text);
  if (!value) return std::nullopt;
  return std::pair(Unescaped(line.substr(first + 1, second - first - 1)), *value);
}

std::string WriteLine(const std::string& key, const Value& value) {
  const std::string name = "\t" + Escaped(key) + "\t";
  if (const int* number = std::get_if<int>(&value)) return "int" + name + FormatNumber(*number) + "\n";
  if (const float* number = std::get_if<float>(&value)) return "float" + name + FormatNumber(*number) + "\n";
  return "string" + name + Escaped(std::get<std::string>(value)) + "\n";
}

// A file that can't be opened is kept under another name, since the next setter writes a new one.
std::string ReadOrSetAside(const std::string& path) {
  try {
    return PlainFile::Read(path).value_or("");
  } catch (const std::exception& error) {
    Log::Error(error.what());
    PlainFile::SetAside(path);
    return "";
  }
}

template <class T>
T Find(const std::map<std::string, Value>& values, const std::string& key, const T& absent) {
  const auto found = values.find(key);
  const T* value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
  return value ? *value : absent;
}
}  // namespace

Preferences::Preferences(std::string path) : path(std::move(path)), writes(&PlainFile::Write) {
  const std::string text = ReadOrSetAside(this->path);
  std::string_view rest = text;
  for (int number = 1; !rest.empty(); ++number) {
    const size_t length = std::min(rest.find('\n'), rest.size());
    const std::string_view line = rest.substr(0, length);
    rest.remove_prefix(std::min(length + 1, rest.size()));
    if (auto entry = ReadLine(line)) {
      values.insert_or_assign(std::move(entry->first), std::move(entry->second));
      continue;
    }
    Log::Warning(this->path + ", line " + std::to_string(number) + ": can't be read");
    unreadLines.emplace_back(line);
  }
}

int Preferences::GetInt(const std::string& key, int absent) const {
  return Find(values, key, absent);
}
float Preferences::GetFloat(const std::string& key, float absent) const {
  return Find(values, key, absent);
}
std::string Preferences::GetString(const std::string& key, const std::string& absent) const {
  return Find(values, key, absent);
}

void Preferences::SetInt(const std::string& key, int value) {
  values[key] = value;
  Write();
}

void Preferences::SetFloat(const std::string& key, float value) {
  values[key] = value;
  Write();
}

void Preferences::SetString(const std::string& key, const std::string& value) {
  values[key] = value;
  Write();
}

void Preferences::Delete(const std::string& key) {
  if (values.erase(key) > 0) Write();
}

void Preferences::DeleteAll() {
  values.clear();
  unreadLines.clear();
  Write();
}

bool Preferences::HasRoom() const {
  constexpr size_t bytes = 256 * 1024;  // a saved game and more
  const std::string trial = path + ".trial";
  try {
    PlainFile::WriteSynced(trial, std::string(bytes, '.'));
    PlainFile::Delete(trial);
    return true;
  } catch (const std::exception&) {
    return false;
  }
}

// A setting is never worth stopping the game: when the disk is full, it holds until the end, and the next setter tries
// again with all of them.
void Preferences::Write() {
  std::string text;
  for (const auto& [key, value] : values) text += WriteLine(key, value);
  for (const std::string& line : unreadLines) text += line + "\n";
  TellFailure();
  writes.Add(path, std::move(text));
}

void Preferences::Finish() {
  writes.WaitForAll();
  TellFailure();
}

void Preferences::TellFailure() {
  const std::string reason = writes.TakeNewFailure(path);
  if (!reason.empty()) Log::Error("The device preferences aren't kept: " + reason);
}

}  // namespace Tovalen
