#include "engine/Codec.h"

namespace Tovalen {
namespace {

TEST(Codec, WritesStandardBase64AndRefusesTheRest) {
  const std::pair<const char*, const char*> cases[] = {{"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}};
  for (const auto& [bytes, text] : cases) {
    EXPECT_EQ(ToBase64(bytes), text);
    EXPECT_EQ(FromBase64(text), bytes);
  }
  EXPECT_EQ(FromBase64("+/8="), "\xfb\xff");
  for (const char* text : {"Zg", "Zg=", "=Zg=", "Z===", "Zm9v\n", "Zm 9", "Zm9-"}) {
    EXPECT_THROW(FromBase64(text), std::runtime_error) << text;
  }
}

TEST(Codec, UnpacksOnlyWholeStreamsWithinTheLimit) {
  const std::string text(100'000, 'a');
  const std::string packed = Gzip(text);
  EXPECT_EQ(Gunzip(packed, text.size()), text);
  EXPECT_EQ(Gunzip(Gzip(""), 0), "");
  EXPECT_THROW(Gunzip(packed, text.size() - 1), std::runtime_error);
  EXPECT_THROW(Gunzip(packed.substr(0, packed.size() - 1), text.size()), std::runtime_error);
  EXPECT_THROW(Gunzip(packed + "x", text.size()), std::runtime_error);
  EXPECT_THROW(Gunzip("", 10), std::runtime_error);
  EXPECT_THROW(Gunzip("not gzip", 10), std::runtime_error);
}

TEST(Codec, ComputesSha256) {
  EXPECT_EQ(Sha256Hex("abc"), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
}

}  // namespace
}  // namespace Tovalen
