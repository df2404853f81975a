// A layout file as it was read, and what is wrong in it.
#pragma once

#include <pugixml.hpp>

namespace Tovalen {

struct ScreenXml {
  explicit ScreenXml(std::string_view name) : Name(name) {}

  std::string Name;  // without folder and ending
  pugi::xml_document Document;
  std::vector<std::string> Problems;  // each with file and line

  // Notes a problem when the file can't be read.
  void Read(const std::string& path);
  void Blame(pugi::xml_node node, const std::string& what);
  std::string Told(pugi::xml_node node, const std::string& what) const;  // with file, line and the element's name

 private:
  ptrdiff_t LineOf(ptrdiff_t at) const;
  std::string Place(ptrdiff_t at) const;
  std::string text;
};

// An attribute that is being read. What can't be read is blamed on its element and leaves the default.
struct ScreenValue {
  ScreenXml& File;
  pugi::xml_node Node;
  std::string_view Attribute;
  std::string_view Text;

  float AsNumber() const;
  int AsWhole() const { return static_cast<int>(AsNumber()); }
  bool AsBool() const;
  struct Color AsColor() const;
  std::vector<std::string_view> Words() const;
  std::vector<float> Numbers(size_t least, size_t most) const;
  ScreenValue Word(std::string_view word) const { return {File, Node, Attribute, word}; }
  void Blame() const;
};

}  // namespace Tovalen
