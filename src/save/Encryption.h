// Keeps a text on the device from being read or changed by hand.
#pragma once

namespace Tovalen {

// Text to text with AES-256: a fresh random IV and the cipher text, in Base64. Wrong arguments throw
// std::invalid_argument; a wrong key or damaged data throws std::runtime_error.
class Encryption {
 public:
  static constexpr int AES_KEY_LENGTH = 32;
  static constexpr int AES_IV_LENGTH = 16;

  // A key text of exactly 32 bytes is the key itself, any other is hashed.
  static std::array<uint8_t, AES_KEY_LENGTH> NormalizeKey(std::string_view key);
  static std::string Encrypt(std::string_view source, std::string_view key);
  static std::string Decrypt(std::string_view source, std::string_view key);
};

}  // namespace Tovalen
