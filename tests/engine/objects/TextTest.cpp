/*
 * Checks the text functions: writing numbers, filling patterns, reading numbers and colours, and
 * handling UTF-8. The cases mostly stand in tables of input and expected result, with the rejected
 * inputs in loops of their own. Lengths and cuts count UTF-16 units although the texts are UTF-8,
 * so one character may count as two. Reading functions answer with an empty result on bad input,
 * and a bad pattern comes back as it was.
 */
#include "engine/objects/Text.h"

#include <gtest/gtest.h>

#include <clocale>
#include <limits>

#include "engine/maths/Color.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"

namespace {

struct Crate {
  int weight;
};
// It lies outside namespace engine, so Format has to find it through the namespace of its
// argument.
std::string ToText(const Crate& crate) { return "crate of " + std::to_string(crate.weight); }

}  // namespace

namespace engine {
namespace {

TEST(TextTest, WritesNumbersAsPeopleDo) {
  constexpr float infinity = std::numeric_limits<float>::infinity();
  const struct {
    float value;
    const char* text;
  } floats[] = {{0.1f, "0.1"},
                {20.5f, "20.5"},
                {5, "5"},
                {-0.0f, "0"},
                {-1.25f, "-1.25"},
                {100000, "100000"},
                {16777216, "16777216"},
                {0.00012f, "0.00012"},
                {1.5e-7f, "1.5e-7"},
                {1e20f, "1e20"},
                {infinity, "Infinity"},
                {-infinity, "-Infinity"},
                {infinity - infinity, "NaN"}};
  for (const auto& [value, text] : floats) EXPECT_EQ(ToText(value), text);
  const struct {
    double value;
    const char* text;
  } doubles[] = {{0.1, "0.1"},
                 {double{0.1f}, "0.10000000149011612"},
                 {1.0 / 3, "0.3333333333333333"},
                 {123456789012345, "123456789012345"},
                 {1234567890123456, "1.234567890123456e15"},
                 {1050.05, "1050.05"}};
  for (const auto& [value, text] : doubles) EXPECT_EQ(ToText(value), text);
  // Vectors are written with one decimal. -2.25 lies exactly between two results and goes to the
  // even digit, -2.2.
  EXPECT_EQ(ToText(Vector3{1, -2.25f, 0.04f}), "(1.0, -2.2, 0.0)");
}

TEST(TextTest, FillsPatterns) {
  // Hexadecimal digits follow the width of the argument's type, so -1 gives 8 or 16 of them.
  // Padding counts digits without the sign: -7 with d3 is -007. A result that rounds to zero drops
  // its minus, a null text is empty, and a number format on a text is ignored.
  const struct {
    std::string filled;
    const char* text;
  } cases[] = {
      {Text::Format("Too more calls: {0}=>{1}", std::string("Count"), 3), "Too more calls: Count=>3"},
      {Text::Format("<color=#{0:x2}{1:x2}{2:X2}>", 255, uint8_t{7}, 171), "<color=#ff07AB>"},
      {Text::Format("{0:x} {1:x}", -1, int64_t{-1}), "ffffffff ffffffffffffffff"},
      {Text::Format("{1:f2} {1} {0:f0} {0:f}", 2, 0.1f), "0.10 0.1 2 2.00"},
      {Text::Format("{0:f1} {1:f1}", -0.01, -15), "0.0 -15.0"},
      {Text::Format("ship{0:d2} {1:d3} {2:d2}", 7, -7, 123), "ship07 -007 123"},
      {Text::Format("{{{0:f2}}}", 1.5), "{1.50}"},
      {Text::Format("{0}{1}{2}{3}", true, 'c', Crate{3}, std::string_view("!")), "Trueccrate of 3!"},
      {Text::Format("{0}|{1}", static_cast<const char*>(nullptr), Vector2{1, 2}), "|(1.0, 2.0)"},
      {Text::Format("{0:f2}", "a text has no digits"), "a text has no digits"},
      {Text::Format("100%"), "100%"},
  };
  for (const auto& [filled, text] : cases) EXPECT_EQ(filled, text);

  // A bad pattern comes back untouched, even its good parts.
  for (const char* bad : {"{0} {1}", "{0} {", "{0} }", "{0} {}", "{0} {a}", "{0} {-1}", "{0} { 0}",
                          "{0} {0:q}", "{0} {0:x2x}", "{0} {0:f999}", "{0} {99999999999999999999}"}) {
    // There is one argument, so {1} is already out of range, and the last index doesn't even fit
    // an integer.
    EXPECT_EQ(Text::Format(bad, 5), bad);
    const TextArgument five[] = {5};
    EXPECT_FALSE(Text::TryFormat(bad, five));
  }
}

TEST(TextTest, ReadsOnlyWholeNumbersWithAPoint) {
  EXPECT_EQ(Text::ParseInt32("-2147483648"), INT32_MIN);
  EXPECT_EQ(Text::ParseInt64("+9223372036854775807"), INT64_MAX);
  EXPECT_EQ(Text::ParseFloat("0.1"), 0.1f);
  EXPECT_EQ(Text::ParseDouble("-1.5e3"), -1500);
  // These are bad for whole numbers and fractions alike: spaces, a comma, a lone or double sign.
  for (const char* bad : {"", " 1", "1 ", "1,5", "0x10", "+", "-", "+-1", "--1", "1.5.2", "five"}) {
    EXPECT_FALSE(Text::ParseInt32(bad)) << bad;
    EXPECT_FALSE(Text::ParseDouble(bad)) << bad;
  }
  // The first is a number but not written as a whole one, the second is one above the largest
  // int32_t.
  for (const char* bad : {"1.0", "2147483648"}) EXPECT_FALSE(Text::ParseInt32(bad)) << bad;
  // 1e39 is beyond the largest float, about 3.4e38, and the words for infinity aren't taken though
  // ToText writes them.
  for (const char* bad : {"1e39", "inf", "Infinity", "nan"}) EXPECT_FALSE(Text::ParseFloat(bad)) << bad;
}

TEST(TextTest, ReadsColours) {
  EXPECT_EQ(Text::ParseColor("#fF0000"), Color::Red());
  // With eight digits the last two are the alpha.
  EXPECT_EQ(Text::ParseColor("#0000FF00"), Color::Blue().WithAlpha(0));
  // In ASCII, @ and ` come right before A and a, and g right after f, so they catch a range that
  // is off by one. A number parser would take the minus.
  for (const char* wrong :
       {"", "#", "ff0000ff", "#ff000", "#ff00000", "#@@0000", "#`00000", "#-10000", "#g00000"}) {
    EXPECT_EQ(Text::ParseColor(wrong), std::nullopt) << wrong;
  }
}

TEST(TextTest, CountsAndCutsInUtf16Units) {
  const std::string text = "aй€😀b";
  // The smiling face takes two units and the others one each: 1 + 1 + 1 + 2 + 1.
  EXPECT_EQ(Text::Length(text), 6u);
  // A cut at 4 would halve the pair of the face, so it gives the same text as 3. A count beyond
  // the end gives the whole text.
  const char* starts[] = {"", "a", "aй", "aй€", "aй€", "aй€😀", "aй€😀b", "aй€😀b"};
  for (size_t i = 0; i < std::size(starts); ++i) EXPECT_EQ(Text::Left(text, i), starts[i]);
}

TEST(TextTest, ReplacesBrokenBytes) {
  // Each byte that belongs to no valid character gets its own replacement, and reading goes on at
  // the next byte: after the cut \xD0 the z is kept. A replacement character that was there before
  // is valid text.
  const struct {
    const char* broken;
    const char* repaired;
  } cases[] = {
      {"good й€😀\uFFFD", "good й€😀\uFFFD"},
      {"a\xFFz", "a\uFFFDz"},
      {"cut \xE2\x82", "cut \uFFFD\uFFFD"},
      {"cut \xD0z", "cut \uFFFDz"},
      {"\xC0\xAF", "\uFFFD\uFFFD"},                      // a slash in two bytes
      {"\xE0\x80\xAF", "\uFFFD\uFFFD\uFFFD"},            // and in three
      {"\xED\xA0\x80", "\uFFFD\uFFFD\uFFFD"},            // half of a UTF-16 pair
      {"\xF4\x90\x80\x80", "\uFFFD\uFFFD\uFFFD\uFFFD"},  // beyond the last character
  };
  for (const auto& [broken, repaired] : cases) {
    EXPECT_EQ(Text::Repair(broken), repaired);
    EXPECT_EQ(Text::IsValid(broken), std::string_view(broken) == repaired) << repaired;
    // A broken byte counts as one unit, just like the character that replaces it.
    EXPECT_EQ(Text::Length(broken), Text::Length(repaired)) << repaired;
  }
}

TEST(TextTest, ChangesLetterCase) {
  // The sign ÷ lies among the small letters of Latin-1 but has no capital, and the capital of ÿ
  // lies outside that block.
  const std::pair<const char*, const char*> names[] = {
      {"anna-marie 7", "ANNA-MARIE 7"},     {"ёлка, їжак, ґанок", "ЁЛКА, ЇЖАК, ҐАНОК"},
      {"müller ÷ øre", "MÜLLER ÷ ØRE"},     {"šárka łódź ÿ", "ŠÁRKA ŁÓDŹ Ÿ"},
      {"nguyễn văn đạt", "NGUYỄN VĂN ĐẠT"}, {"şule ğ", "ŞULE Ğ"}};
  for (const auto& [small, capital] : names) {
    EXPECT_EQ(Text::ToUpper(small), capital);
    EXPECT_EQ(Text::ToLower(capital), small);
    EXPECT_EQ(Text::ToLower(small), small);
    EXPECT_TRUE(Text::EqualsIgnoringCase(small, capital));
  }
  // ß has no single capital here and stays, as do the broken byte and the Japanese characters.
  EXPECT_EQ(Text::ToUpper("straße \xFF 日本"), "STRAßE \xFF 日本");
  EXPECT_FALSE(Text::EqualsIgnoringCase("abc", "ABCD"));
  EXPECT_FALSE(Text::EqualsIgnoringCase("a", "b"));
}

TEST(TextTest, TakesApartAndJoins) {
  using Parts = std::vector<std::string>;
  // Three separators give four parts, empty ones included, and an empty text gives one empty part.
  EXPECT_EQ(Text::Split("a,,b,", ','), (Parts{"a", "", "b", ""}));
  EXPECT_EQ(Text::Split("", ','), Parts{""});
  EXPECT_EQ(Text::Join(Parts{"a", "", "b"}, " > "), "a >  > b");
  EXPECT_EQ(Text::Replace("aaa<br>b<br>", "<br>", ""), "aaab");
  // The inserted text isn't searched again: the first two letters become aab, and the last a
  // follows.
  EXPECT_EQ(Text::Replace("aaa", "aa", "aab"), "aaba");
  // An empty search text would match everywhere, so nothing is replaced.
  EXPECT_EQ(Text::Replace("abc", "", "x"), "abc");
  EXPECT_EQ(Text::Trim(" \n a b\t"), "a b");
  EXPECT_EQ(Text::Trim("   "), "");
}

}  // namespace
}  // namespace engine
