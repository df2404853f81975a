#include "engine/Codec.h"

#include <libdeflate.h>
#include <openssl/evp.h>
#include <unistd.h>
#include <zlib.h>

namespace Tovalen {

namespace {
constexpr std::string_view base64Alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

constexpr std::array<int8_t, 256> base64Values = [] {
  std::array<int8_t, 256> values{};
  values.fill(-1);
  for (size_t i = 0; i < base64Alphabet.size(); ++i) values[static_cast<uint8_t>(base64Alphabet[i])] = i;
  return values;
}();

const uint8_t* BytesOf(std::string_view text) {
  return reinterpret_cast<const uint8_t*>(text.data());
}
uint8_t* BytesOf(std::string& text) {
  return reinterpret_cast<uint8_t*>(text.data());
}

// Both libraries count in 32 bits.
int LengthOf(std::string_view bytes) {
  if (bytes.size() > INT_MAX / 2) throw std::runtime_error("The data is too long");
  return static_cast<int>(bytes.size());
}

std::string RunCipher(bool isEncrypting, std::string_view input, const Digest& key, const std::array<uint8_t, 16>& iv) {
  const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                                EVP_CIPHER_CTX_free);
  std::string output(input.size() + iv.size(), '\0');
  int length = 0, rest = 0;
  const bool isDone =
      context && EVP_CipherInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, key.data(), iv.data(), isEncrypting) &&
      EVP_CipherUpdate(context.get(), BytesOf(output), &length, BytesOf(input), LengthOf(input)) &&
      EVP_CipherFinal_ex(context.get(), BytesOf(output) + length, &rest);
  if (!isDone) throw std::runtime_error(isEncrypting ? "Can't encrypt" : "Can't decrypt: wrong key or damaged data");
  output.resize(length + rest);
  return output;
}
}  // namespace

std::string ToBase64(std::string_view bytes) {
  std::string text((bytes.size() + 2) / 3 * 4, '\0');
  EVP_EncodeBlock(BytesOf(text), BytesOf(bytes), LengthOf(bytes));
  return text;
}

std::string FromBase64(std::string_view text) {
  if (text.size() % 4 != 0) throw std::runtime_error("Not a Base64 text: its length is wrong");
  const size_t padding = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
  text.remove_suffix(padding);

  std::string bytes;
  bytes.reserve(text.size() / 4 * 3 + 2);
  uint32_t bits = 0;
  int count = 0;
  for (const char letter : text) {
    const int value = base64Values[static_cast<uint8_t>(letter)];
    if (value < 0) throw std::runtime_error("Not a Base64 text: it has other characters");
    bits = bits << 6 | static_cast<uint32_t>(value);
    count += 6;
    if (count < 8) continue;
    count -= 8;
    bytes += static_cast<char>(bits >> count);
  }
  return bytes;
}

std::string Gzip(std::string_view bytes) {
  constexpr int quickest = 1;
  const std::unique_ptr<libdeflate_compressor, decltype(&libdeflate_free_compressor)> compressor(
      libdeflate_alloc_compressor(quickest), &libdeflate_free_compressor);
  if (!compressor) throw std::runtime_error("Can't compress");
  std::string result(libdeflate_gzip_compress_bound(compressor.get(), bytes.size()), '\0');
  result.resize(libdeflate_gzip_compress(compressor.get(), bytes.data(), bytes.size(), result.data(), result.size()));
  return result;
}

std::string Gunzip(std::string_view bytes, size_t limit) {
  constexpr int gzipWindow = 15 + 16;
  z_stream stream{};
  if (inflateInit2(&stream, gzipWindow) != Z_OK) throw std::runtime_error("Can't decompress");
  const std::unique_ptr<z_stream, decltype(&inflateEnd)> end(&stream, inflateEnd);
  stream.next_in = const_cast<uint8_t*>(BytesOf(bytes));
  stream.avail_in = LengthOf(bytes);

  // One byte beyond the limit tells a text that is too long from one that just fits.
  std::string result;
  int state = Z_OK;
  while (state == Z_OK && result.size() <= limit) {
    result.resize(std::min(limit + 1, std::max(result.size() * 2, bytes.size() * 4 + 64)));
    stream.next_out = BytesOf(result) + stream.total_out;
    stream.avail_out = static_cast<uInt>(result.size() - stream.total_out);
    state = inflate(&stream, Z_NO_FLUSH);
  }
  if (stream.total_out > limit) throw std::runtime_error("The compressed data is longer than it may be");
  if (state != Z_STREAM_END || stream.avail_in > 0) throw std::runtime_error("Not a whole gzip stream");
  result.resize(stream.total_out);
  return result;
}

Digest Sha256(std::string_view bytes) {
  Digest digest;
  if (!EVP_Digest(bytes.data(), bytes.size(), digest.data(), nullptr, EVP_sha256(), nullptr)) {
    throw std::runtime_error("Can't compute a SHA-256 digest");
  }
  return digest;
}

std::string Sha256Hex(std::string_view bytes) {
  std::string text;
  for (const uint8_t byte : Sha256(bytes)) {
    text += "0123456789abcdef"[byte >> 4];
    text += "0123456789abcdef"[byte & 15];
  }
  return text;
}

std::string EncryptAes(std::string_view plain, const Digest& key, const std::array<uint8_t, 16>& iv) {
  return RunCipher(true, plain, key, iv);
}

std::string DecryptAes(std::string_view cipher, const Digest& key, const std::array<uint8_t, 16>& iv) {
  return RunCipher(false, cipher, key, iv);
}

void FillSecureRandom(std::span<uint8_t> bytes) {
  if (getentropy(bytes.data(), bytes.size()) != 0) throw std::runtime_error("No secure random bytes");
}

}  // namespace Tovalen
