#include "data/BuildLocalSettingData.h"
#include "engine/Assets.h"
#include "engine/Codec.h"
#include "save/Compression.h"
#include "save/Encryption.h"

namespace Tovalen {
namespace {

template <class F>
std::string ErrorOf(F&& call) {
  try {
    call();
  } catch (const std::invalid_argument& error) {
    return error.what();
  }
  return "none";
}

TEST(Encryption, ReadsWhatWasWrittenWithAWholeAndWithAHashedKey) {
  const std::string wholeKey = "0123456789abcdef0123456789abcdef";
  EXPECT_EQ(Encryption::Decrypt("AAECAwQFBgcICQoLDA0OD7hPxc+ystL+DnPXoVrkmWs=", wholeKey), "abc");
  EXPECT_EQ(Encryption::Decrypt("AAECAwQFBgcICQoLDA0OD9f/PyqXA49jWnhj0pWxRQg=", "cache-key"), "abc");

  const std::string once = Encryption::Encrypt("용사의 검", "key"), again = Encryption::Encrypt("용사의 검", "key");
  EXPECT_NE(once, again);
  EXPECT_EQ(Encryption::Decrypt(once, "key"), "용사의 검");
  EXPECT_EQ(Encryption::Decrypt(again, "key"), "용사의 검");
  EXPECT_EQ(Encryption::Decrypt(Encryption::Encrypt("", "key"), "key"), "");
}

TEST(Encryption, RefusesWhatItCannotUse) {
  EXPECT_EQ(ErrorOf([] { Encryption::Encrypt("abc", ""); }), "Key cannot be null or empty");
  EXPECT_EQ(ErrorOf([] { Encryption::Decrypt(ToBase64(std::string(16, 'x')), "key"); }), "Encrypted data is too short");
  EXPECT_THROW(Encryption::Decrypt("AAECAwQFBgcICQoLDA0OD7hPxc+ystL+DnPXoVrkmWs=", "cache-key"), std::runtime_error);
}

TEST(Compression, GivesBackTheText) {
  std::string longText;
  for (int i = 0; longText.size() < 1'200'000; ++i) longText += std::to_string(i) + ",";
  for (const std::string& text : {std::string(), std::string("abc"), std::string("골드 金"), longText}) {
    EXPECT_EQ(Compression::Decompress(Compression::Compress(text)), text);
  }
  EXPECT_TRUE(FromBase64(Compression::Compress("abc")).starts_with(std::string("\x03\0\0\0\x1f\x8b", 6)));
}

TEST(Compression, RefusesALengthThatDoesNotFit) {
  const std::string stream = Gzip("abc");
  const auto decompress = [&](const std::string& prefix) { return Compression::Decompress(ToBase64(prefix + stream)); };
  EXPECT_EQ(decompress(std::string("\x03\0\0\0", 4)), "abc");
  for (const std::string& prefix : {std::string("\x02\0\0\0", 4), std::string("\x04\0\0\0", 4),
                                    std::string("\xff\xff\xff\xff"), std::string("\0\0\0\x7f", 4)}) {
    EXPECT_THROW(decompress(prefix), std::runtime_error);
  }
  EXPECT_THROW(Compression::Decompress(""), std::runtime_error);
}

TEST(BuildLocalSettingData, ReadsTheFileAndTheEnvironmentBeforeIt) {
  EXPECT_EQ(BuildLocalSettingData::Get().CacheEncryptionKey.size(), 30u);

  const std::string path = testing::TempDir() + std::to_string(getpid()) + "build_settings.txt";
  setenv("TOVALEN_APP_LOVIN_APPLE_ID", "from outside", 1);
  EXPECT_THROW(BuildLocalSettingData::Read(path), std::runtime_error);
  const BuildLocalSettingData settings = BuildLocalSettingData::Read(AssetPath("build_settings.txt"));
  unsetenv("TOVALEN_APP_LOVIN_APPLE_ID");
  EXPECT_EQ(settings.AppLovinAppleId, "from outside");
}

}  // namespace
}  // namespace Tovalen
