// Turns bytes into other bytes: Base64, gzip, SHA-256 and AES. What can't be undone throws std::runtime_error.
#pragma once

namespace Tovalen {

using Digest = std::array<uint8_t, 32>;

// The standard alphabet with padding, in one line.
std::string ToBase64(std::string_view bytes);
std::string FromBase64(std::string_view text);

std::string Gzip(std::string_view bytes);
// Throws when the result would be longer than the limit, before it takes the memory.
std::string Gunzip(std::string_view bytes, size_t limit);

Digest Sha256(std::string_view bytes);
std::string Sha256Hex(std::string_view bytes);  // lower case

// AES-256-CBC with PKCS#7 padding. A wrong key is mostly noticed by the padding, but not always.
std::string EncryptAes(std::string_view plain, const Digest& key, const std::array<uint8_t, 16>& iv);
std::string DecryptAes(std::string_view cipher, const Digest& key, const std::array<uint8_t, 16>& iv);

// Up to 256 random bytes that nobody can guess, for keys and the like; the game's chance is in Random.h.
void FillSecureRandom(std::span<uint8_t> bytes);

}  // namespace Tovalen
