#include "save/Compression.h"

#include "engine/Codec.h"

namespace Tovalen {

namespace {
constexpr size_t prefixSize = 4;
constexpr size_t greatestLength = 64 << 20;  // some fifty times the greatest save
}  // namespace

std::string Compression::Compress(std::string_view source) {
  if (source.size() > greatestLength) throw std::runtime_error("The text is too long to be compressed");
  std::string buffer;
  for (size_t i = 0; i < prefixSize; ++i) buffer += static_cast<char>(source.size() >> 8 * i);
  return ToBase64(buffer + Gzip(source));
}

std::string Compression::Decompress(std::string_view source) {
  const std::string buffer = FromBase64(source);
  if (buffer.size() < prefixSize) throw std::runtime_error("The compressed text is too short");
  uint32_t length = 0;
  for (size_t i = 0; i < prefixSize; ++i) length |= uint32_t{static_cast<uint8_t>(buffer[i])} << 8 * i;
  if (length > greatestLength) throw std::runtime_error("The compressed text names an absurd length");

  std::string text = Gunzip(std::string_view(buffer).substr(prefixSize), length);
  if (text.size() != length) throw std::runtime_error("The compressed text is shorter than the length that it names");
  return text;
}

}  // namespace Tovalen
