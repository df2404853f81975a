// The compact form of a player's data on the servers.
#pragma once

namespace Tovalen {

// Text to text: the length of the text (4 bytes, little-endian) and its gzip stream, in Base64. Both may run on any
// thread.
class Compression {
 public:
  static std::string Compress(std::string_view source);

  // The source comes from outside: one that is damaged, or whose length doesn't fit, throws std::runtime_error.
  static std::string Decompress(std::string_view source);
};

}  // namespace Tovalen
