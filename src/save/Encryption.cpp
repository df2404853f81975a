#include "save/Encryption.h"

#include "engine/Codec.h"

namespace Tovalen {

std::array<uint8_t, Encryption::AES_KEY_LENGTH> Encryption::NormalizeKey(std::string_view key) {
  if (key.empty()) throw std::invalid_argument("Key cannot be null or empty");
  if (key.size() != AES_KEY_LENGTH) return Sha256(key);
  std::array<uint8_t, AES_KEY_LENGTH> bytes;
  std::ranges::copy(key, bytes.begin());
  return bytes;
}

std::string Encryption::Encrypt(std::string_view source, std::string_view key) {
  std::array<uint8_t, AES_IV_LENGTH> iv;
  FillSecureRandom(iv);
  return ToBase64(std::string(iv.begin(), iv.end()) + EncryptAes(source, NormalizeKey(key), iv));
}

std::string Encryption::Decrypt(std::string_view source, std::string_view key) {
  const auto normalKey = NormalizeKey(key);
  const std::string buffer = FromBase64(source);
  if (buffer.size() <= AES_IV_LENGTH) throw std::invalid_argument("Encrypted data is too short");
  std::array<uint8_t, AES_IV_LENGTH> iv;
  std::copy_n(buffer.begin(), AES_IV_LENGTH, iv.begin());
  return DecryptAes(std::string_view(buffer).substr(AES_IV_LENGTH), normalKey, iv);
}

}  // namespace Tovalen
