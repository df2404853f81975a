#include "engine/Number.h"

namespace Tovalen {
namespace {

TEST(Number, StopsAtItsLimits) {
  EXPECT_EQ(ToInt64(-1.9), -1);
  EXPECT_EQ(ToInt64(1e300), INT64_MAX);
  EXPECT_EQ(ToInt64(-0x1p63), INT64_MIN);
  EXPECT_EQ(ToInt64(std::nan("")), 0);
  EXPECT_EQ(ToInt32(3e9), INT32_MAX);
  EXPECT_EQ(ToInt32(-3e9), INT32_MIN);
  EXPECT_EQ(SaturatingAdd(INT64_MAX, 1), INT64_MAX);
  EXPECT_EQ(SaturatingAdd(INT64_MIN, -1), INT64_MIN);
  EXPECT_EQ(SaturatingMultiply(INT64_MIN, -1), INT64_MAX);
  EXPECT_EQ(SaturatingMultiply(INT64_MAX, -2), INT64_MIN);
}

TEST(Number, RoundsTiesToTheEvenNeighbour) {
  EXPECT_EQ(RoundHalfEven(0.125, 2), 0.12);
  EXPECT_EQ(RoundHalfEven(0.375, 2), 0.38);
  EXPECT_EQ(RoundHalfEven(-2.5), -2);
  EXPECT_EQ(RoundHalfEven(1e300, 2), 1e300);
}

TEST(Number, IsWrittenWithPatterns) {
  const std::tuple<double, const char*, const char*> cases[] = {
      {0, "#,###", ""},
      {0.4, "#,###", ""},
      {-0.4, "#,##0", "0"},
      {9999.6, "#,###", "10,000"},
      {-50000, "#,###", "-50,000"},
      {1234567, "###,###", "1,234,567"},
      {1e21, "#,###", "1,000,000,000,000,000,000,000"},
      {12.345, "#.###", "12.345"},
      {5, "#.###", "5"},
      {0.5, "#.##", ".5"},
      {999.96, "###.#", "1000"},
      {1234.5, "#,##0.##", "1,234.5"},
      {0.004, "#,##0.##", "0"},
      {1234.5, "N0", "1,235"},
      {1234.56, "N1", "1,234.6"},
      {-0.001, "N2", "0.00"},
      {1234.5, "F2", "1234.50"},
      {0.15, "P", "15.00%"},
      {45.67, "0.00", "45.67"},
      {1.005, "0.00", "1.01"},
      {0.575 * 100, "00", "58"},
      {7, "00", "07"},
      {123, "00", "123"},
      {3.14159, "00.0", "03.1"},
      {0.0001, "00.0", "00.0"},
  };
  for (const auto& [value, pattern, text] : cases) EXPECT_EQ(FormatNumber(value, pattern), text) << pattern;

  EXPECT_EQ(FormatNumber(INT64_MIN, "N0"), "-9,223,372,036,854,775,808");
  EXPECT_EQ(FormatNumber(5, "D2"), "05");
  EXPECT_EQ(FormatNumber(2.675f, "0.00"), "2.68");
  EXPECT_EQ(FormatNumber(16777216.0f, "N0"), "16,777,216");
  EXPECT_THROW(FormatNumber(1, "Q"), std::invalid_argument);
}

TEST(Number, IsWrittenAsShortAsItReadsBack) {
  EXPECT_EQ(FormatNumber(0.1f), "0.1");
  EXPECT_EQ(FormatNumber(0.1 + 0.2), "0.30000000000000004");
  EXPECT_EQ(FormatNumber(-0.0), "0");
  EXPECT_EQ(FormatNumber(123456789.0), "123456789");
  EXPECT_EQ(FormatNumber(1e20), "1E+20");
  EXPECT_EQ(FormatNumber(std::numeric_limits<double>::infinity()), "Infinity");
}

TEST(Number, IsReadOnlyFromAWholeText) {
  int whole = 7;
  double real = 7;
  for (const char* text : {"", " 1", "1 ", "1x", "1.5", "99999999999", "x"})
    EXPECT_FALSE(ReadNumber(text, whole)) << text;
  for (const char* text : {"nan", "inf", "1e999", "1,5"}) EXPECT_FALSE(ReadNumber(text, real)) << text;
  EXPECT_EQ(whole, 7);
  EXPECT_TRUE(ReadNumber("-12", whole) && ReadNumber("1.5e3", real));
  EXPECT_EQ(whole, -12);
  EXPECT_EQ(real, 1500);
}

TEST(Number, FillsThePlacesOfAText) {
  EXPECT_EQ(FormatText("{0}/{1}", {3, 10.5}), "3/10.5");
  EXPECT_EQ(FormatText("{0}", {UINT64_MAX}), "18446744073709551615");
  EXPECT_EQ(FormatText("{1:D2}:{0:N0} {1}", {12345.0, 7}), "07:12,345 7");
  EXPECT_EQ(FormatText("{0} and {1}", {std::string("{1}")}), "{1} and {1}");
  EXPECT_EQ(FormatText("{ {x} {0 {0}", {"a"}), "{ {x} {0 a");
}

}  // namespace
}  // namespace Tovalen
