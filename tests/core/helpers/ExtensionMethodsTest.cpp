/*
 * Pins down the exact results of the ExtensionMethods helpers: payloads, random picks, number and
 * time formats, and translations. The fixture provides a client, a log recorder and a localization
 * service that the tests fill with texts. Random results are made repeatable by scripting the
 * draws beforehand, and the time tests add a set of labels and plural forms. Many expectations are
 * tables of edge cases, so a changed rounding or separator shows up as a single failing row.
 */
#include "core/helpers/ExtensionMethods.h"

#include <gmock/gmock.h>

#include "core/helpers/RichColor.h"
#include "core/services/StaticBehaviour.h"
#include "core/values/Clamper.h"
#include "data/saves/SaveKey.h"
#include "data/stats/SettingName.h"
#include "engine/device/Device.h"
#include "engine/maths/Color.h"
#include "engine/scene/Clock.h"
#include "ui/pages/Page.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/texts/ILocalization.h"

namespace Morvik {
namespace {

using testing::Each;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;
using Methods = ExtensionMethods;

// A localization service whose texts and language each test sets directly. A key counts as found
// even if its text is empty, and a missing key leaves the caller's value untouched.
class TestLocalization : public StaticBehaviour, public virtual ILocalization {
 public:
  engine::Map<std::string, std::string> texts;
  DeviceLanguage language = DeviceLanguage::English;

  Morvik::StaticType StaticType() override { return StaticType::Localization; }
  bool TryLocalize(const std::string& key, std::string& value) override {
    const std::string* text = texts.find(key);
    if (text) value = *text;
    // The pointer turns into the result: null means not found.
    return text;
  }
  std::vector<DeviceLanguage>& GetAvailableLanguages() override { return languages_; }
  void SetSystemLanguage(DeviceLanguage) override {}
  DeviceLanguage CurrentLanguage() override { return language; }

 private:
  std::vector<DeviceLanguage> languages_;
};

class ExtensionMethodsTest : public testing::Test {
 protected:
  engine::Client client;
  engine::LogRecorder log;
  TestLocalization* localization = engine::SceneObject::Create("Localization")->Add<TestLocalization>();
};

// Payloads, lists and objects

TEST_F(ExtensionMethodsTest, Payloads) {
  // With true, the second list goes in front: the result begins with 2, and the 1 moves to the
  // second place.
  Params both = Methods::Append({1, "a"}, true, {2});
  EXPECT_EQ(Methods::Int(both), 2);
  EXPECT_EQ(both.Get<int32_t>(1), 1);
  EXPECT_EQ(Methods::Str(both), "a");
  // The null entry is left out, but the numbering keeps its place, so 2 follows 0.
  EXPECT_EQ(Methods::ToStringDebug(Params{Page::Shop, nullptr, int64_t{7}}),
            "\n[0]Shop (Morvik::Page)\n[2]7 (int64)\n");
  EXPECT_EQ(Methods::ToStringDebugSimple(std::vector<int32_t>{1, 2}), "1 > 2 > ");
}

TEST_F(ExtensionMethodsTest, ConvertRefusesOtherClasses) {
  std::vector<Ref<engine::Object>> objects{New<Clamper>(1.f), nullptr};
  // A null entry survives the conversion as null, while an object of another class throws.
  EXPECT_EQ(Methods::Convert<Clamper>(objects)[0]->current, 1);
  EXPECT_EQ(Methods::Convert<Clamper>(objects)[1], nullptr);
  EXPECT_THROW(Methods::Convert<TestLocalization>(std::vector<Ref<engine::Object>>{localization->object}),
               engine::InvalidCast);
}

TEST_F(ExtensionMethodsTest, DeepCopyIsIndependent) {
  auto* original = New<Clamper>(1.f, 2.f, 3.f);
  Clamper* copy = Methods::DeepCopy(original);
  // The original starts at 2 and is moved to 1 only after copying, so a copy that shared its state
  // would show 1.
  original->Set(1);
  EXPECT_EQ(copy->current, 2);
  EXPECT_EQ(Methods::DeepCopy<Clamper>(nullptr), nullptr);
  EXPECT_THAT(log.Texts(), ElementsAre("Error: Error of Deep Copy! The object is null."));
}

TEST_F(ExtensionMethodsTest, Names) {
  auto* object = engine::SceneObject::Create("Crane");
  EXPECT_EQ(Methods::GetName(object), "Crane");
  EXPECT_EQ(Methods::GetName(object->transform), "Crane");
  engine::Scenes::Destroy(object);
  // No frame has passed since the destruction; the name must be gone at once, as for a null
  // pointer.
  EXPECT_EQ(Methods::GetName(object), "NULL");
  EXPECT_EQ(Methods::GetName(nullptr), "NULL");
}

// Random picks

TEST_F(ExtensionMethodsTest, RandomNumbers) {
  engine::Random& random = Methods::Rnd();
  // Two draws for each signed number: 3 and then 0 give -3, 3 and then 1 give 3.
  random.Script({3, 0, 3, 1});
  EXPECT_EQ(Methods::GetRandom(5, true), -3) << "the sign is drawn after the number";
  EXPECT_EQ(Methods::GetRandom(5, true), 3);
  // For a range the draw is added to the lower bound, 10 + 2 = 12. The fractional one scales the
  // maximum, 0.5 * 3 = 1.5, and the last 0 makes it negative.
  random.Script({2, 0.5, 0});
  EXPECT_EQ(Methods::GetRandom(10, 20), 12);
  EXPECT_EQ(Methods::GetRandomF(3, true), -1.5f);
  EXPECT_EQ(random.ScriptLeft(), 0u);
  // A range without width returns its bound instead of failing; only a negative maximum throws.
  EXPECT_EQ(Methods::GetRandom(0), 0);
  EXPECT_EQ(Methods::GetRandom(7, 7), 7);
  EXPECT_THROW(Methods::GetRandom(-1), std::out_of_range);
}

TEST_F(ExtensionMethodsTest, RandomPicks) {
  const std::vector<std::string> letters{"a", "b", "c"};
  EXPECT_EQ(Methods::RandomElement(std::vector<std::string>()), "");
  client.random.Script({2, 2, 1, 3});
  EXPECT_EQ(Methods::RandomElement(letters, 9), "c") << "only the last is left";
  // Bounds outside the list are pulled into it rather than refused.
  EXPECT_EQ(Methods::RandomElement(letters, -5, 99), "c");
  EXPECT_EQ(Methods::RandomElement(letters, 0, 2), "b");
  EXPECT_EQ(Methods::RandomElement(std::set<std::string>{"a", "b", "c"}), "c");

  // Five are asked for out of three: the first three are the whole list in some order, and the
  // rest is filled up with its first element.
  std::vector<std::string> picked = Methods::GetRandomElements(letters, 5);
  EXPECT_THAT(std::vector<std::string>(picked.begin(), picked.begin() + 3),
              UnorderedElementsAre("a", "b", "c"));
  EXPECT_THAT(std::vector<std::string>(picked.begin() + 3, picked.end()), ElementsAre("a", "a"));

  std::vector<std::string> last{"a"};
  // The last argument takes the picked element out of the list.
  EXPECT_EQ(Methods::GetAtRandom(last, 0, INT32_MAX, true), "a");
  EXPECT_THAT(last, IsEmpty());
  EXPECT_EQ(Methods::GetAtRandom(last), "");
  EXPECT_THROW(Methods::GetAtRandom(letters, 2, 1), std::out_of_range);
  // The list holds a 0 on purpose. An empty range also returns 0, as the default value, and
  // removing by that value would wrongly take out the real element.
  std::vector<int32_t> withZero{0, 1};
  EXPECT_EQ(Methods::GetAtRandom(withZero, 3, 9, true), 0);
  EXPECT_EQ(Methods::GetAtRandom(withZero, 0, -1, true), 0);
  EXPECT_THAT(withZero, ElementsAre(0, 1)) << "nothing was drawn, so nothing goes";
}

TEST_F(ExtensionMethodsTest, WeightsDecide) {
  struct {
    // The elements weigh 200, 100, 50 and 10 by position, and the draw is counted from the last
    // one. With four of them, 0 to 9 picks the last, 10 to 59 the third, 60 to 159 the second and
    // 160 to 359 the first. With one element the draws end at 199.
    int32_t count, draw, picked;
  } cases[] = {{4, 359, 0}, {4, 160, 0}, {4, 159, 1}, {4, 60, 1}, {4, 10, 2}, {4, 9, 3},
               {4, 0, 3},   {1, 199, 0}, {1, 0, 0},   {2, 99, 1}, {2, 0, 1}};
  for (const auto& [count, draw, picked] : cases) {
    std::vector<int32_t> list(count);
    // Every element equals its index, so the picked value is the position.
    std::iota(list.begin(), list.end(), 0);
    client.random.Script({static_cast<double>(draw)});
    EXPECT_EQ(Methods::RandomWeightElement(list), picked) << count << " elements, draw " << draw;
  }
  std::vector<int32_t> weights{1};
  client.random.Script({10});
  EXPECT_EQ(Methods::RandomWeightElement(std::vector<int32_t>{7, 8}, &weights), 7);
  // A weight list that is too short is extended in place with 10. The draw of 10 lies just past
  // the last element's 0 to 9 and so picks the first.
  EXPECT_THAT(weights, ElementsAre(1, 10));
}

// Numbers

TEST_F(ExtensionMethodsTest, ShortNumbers) {
  constexpr double infinity = std::numeric_limits<double>::infinity();
  struct {
    double number;
    int32_t digits;
    bool fillWithZero;
    // The digit limit decides when to shorten: 999999 still fits into six digits, one more turns
    // into thousands. Fractions are cut, not rounded, and a negative number is written out without
    // separators.
    const char* text;
  } cases[] = {{0, 6, false, "0"},
               {999999, 6, false, "999,999"},
               {1000000, 6, false, "1,000k"},
               {1050.9, 6, false, "1,050"},
               {-1234567, 6, false, "-1234567"},
               {1234567, 3, false, "1m"},
               {1234567, 3, true, "1.0m"},
               {1e15, 3, false, "1aa"},
               {1e60, 3, false, "1"},
               {infinity, 6, false, "Infinity"}};
  for (const auto& [number, digits, fillWithZero, text] : cases) {
    EXPECT_EQ(Methods::ToFormatNumber(number, digits, fillWithZero), text) << number;
  }
  EXPECT_EQ(Methods::ToFormatNumberSimple(1234567.8), "1,234,567");
  EXPECT_EQ(Methods::FormatNumber(1234567), "1 234 567");
  // This formatter takes its separators from the device's language.
  client.Of<engine::Device>().language = engine::Device::LanguageOf("ru");
  EXPECT_EQ(Methods::ToFormatNumberSimple(1234567.8), "1 234 567");
}

TEST_F(ExtensionMethodsTest, SignificantDigits) {
  struct {
    double number;
    // Three significant digits, but numbers below 1000 have no fraction and halves round to the
    // even neighbour: 2.5 gives 2, 3.5 gives 4. After the single letters come doubled ones from aa
    // at 1e15 to zz at 1e90, 25 steps of a thousand later. From 1e93 a capital leads, and 26 steps
    // on, at 1e171, Aa has become Ba.
    const char* text;
  } cases[] = {{5.4, "5"},         {2.5, "2"},         {3.5, "4"},         {1000, "1.00k"},
               {1500, "1.50k"},    {12345, "12.3k"},   {123456, "123k"},   {1e6, "1.00m"},
               {1.5e15, "1.50aa"}, {1.5e90, "1.50zz"}, {1.5e93, "1.50Aa"}, {1.5e171, "1.50Ba"},
               {-5.4, "-5"}};
  for (const auto& [number, text] : cases) EXPECT_EQ(Methods::ToFormatNumberFarm(number, 3), text) << number;
  EXPECT_EQ(Methods::ToFormatNumberFarm(std::numeric_limits<double>::infinity()), "Infinity");

  // Here the language of the localization service sets the separators, while the device's stays as
  // it was.
  localization->language = DeviceLanguage::Russian;
  EXPECT_EQ(Methods::ToFormatNumberFarm(1500, 3), "1,50k");
  EXPECT_EQ(Methods::ToFormatNumber(4.8e7), "48 000k");
}

TEST_F(ExtensionMethodsTest, Rounding) {
  // For whole numbers the second argument counts the digits to clear, for fractions the digits to
  // keep. Halves go to the even side: 1250 gives 1200, 1350 gives 1400.
  EXPECT_EQ(Methods::Round(1250, 2), 1200);
  EXPECT_EQ(Methods::Round(1350, 2), 1400);
  EXPECT_EQ(Methods::Round(467, 1), 470);
  EXPECT_EQ(Methods::Round(467, -1), 0);
  EXPECT_EQ(Methods::Round(2.345f, 1), 2.3f);
  EXPECT_EQ(Methods::Round(0.125, 2), 0.12);
  EXPECT_EQ(Methods::GetPow(999), 2);
  // Numbers below 1, and zero itself, give 0 instead of a negative or infinite power.
  EXPECT_EQ(Methods::GetPow(0.5), 0);
  EXPECT_EQ(Methods::GetPow(0), 0);
  EXPECT_EQ(Methods::GetPow(2e40), 40);
}

// Texts

TEST_F(ExtensionMethodsTest, RichText) {
  // Channels are cut to whole bytes, 0.5 * 255 = 127.5 becoming 7F, and alpha is left out.
  EXPECT_EQ(Methods::Color("x", engine::Color{1, 0.5f, 0, 0.3f}), "<color=#FF7F00>x</color>");
  EXPECT_EQ(Methods::Size("x", 20), "<size=20>x</size>");
  EXPECT_EQ(Methods::FormatString("x", "0:red;2:b"), "x") << "numbers are no keys";
  // Keys ignore case, and the nesting is fixed: colour innermost, then size, then the styles in
  // their order. The placeholder stays for later formatting.
  EXPECT_EQ(Methods::FormatString("x {0}", "style:b,i;size:20;COLOR:green"),
            "<i><b><size=20><color=green>x {0}</color></size></b></i>");
  EXPECT_EQ(Methods::ToStringColor(RichColor::Darkblue), "darkblue");
  EXPECT_EQ(Methods::Concat({"a", "b", "c", "d"}, 1, 2), "\nb\nc");
  EXPECT_EQ(Methods::Concat({"a"}), "");
}

TEST_F(ExtensionMethodsTest, TranslateFallsBackToTheKey) {
  localization->texts = {{"label_ok", "OK"}, {"hint.1", "Run!"}, {"empty", ""}};
  EXPECT_EQ(Methods::Translate("label_ok"), "OK");
  // There is no text for "hint" itself, so the numbered "hint.1" is used.
  EXPECT_EQ(Methods::Translate("hint"), "Run!");
  EXPECT_EQ(Methods::Translate("empty"), "");
  EXPECT_EQ(Methods::Translate("label_no"), "label_no");
  // A new client without a localization service: the key itself has to come back.
  engine::Client silent;
  EXPECT_EQ(Methods::Translate("label_ok"), "label_ok");
}

TEST_F(ExtensionMethodsTest, SavesByKey) {
  Methods::Set(SaveKey::Skin, 3);
  EXPECT_EQ(Methods::Get(SaveKey::Skin, 0), 3);
  EXPECT_EQ(Methods::Get(SaveKey::Login, "nobody"), "nobody");
}

// Times

class TimesTest : public ExtensionMethodsTest {
 protected:
  // Each plural text names its own word and form, "day_1" for instance, so a wrong choice can be
  // read from the failure.
  TimesTest() {
    localization->texts = {
        {"label_days", "d"}, {"label_hours", "h"}, {"label_minutes", "m"}, {"label_seconds", "s"}};
    for (std::string word : {"day", "hour", "minute", "second"}) {
      for (std::string form : {"_1", "_2", "_3"})
        localization->texts.set("inclination_" + word + "s" + form, word + form);
    }
  }
};

TEST_F(TimesTest, Clocks) {
  EXPECT_EQ(Methods::ToTime(59), "00:59");
  EXPECT_EQ(Methods::ToTime(3600.9), "01:00:00");
  // Hours do not roll over into days: 90000 s is 25 hours. ToTimeFull below shows the same span as
  // 1d 1h, since it keeps the two largest units.
  EXPECT_EQ(Methods::ToTime(int64_t{90000}), "25:00:00");
  // The local time depends on the time zone, so only the length of the text is checked.
  EXPECT_EQ(Methods::GetTimeString(client.clock.ToLocal(0)).size(), 8u);
  EXPECT_EQ(Methods::ToTimeFull(59), "59s");
  EXPECT_EQ(Methods::ToTimeFull(61), "1m 01s");
  EXPECT_EQ(Methods::ToTimeFull(3661), "1h 01m");
  EXPECT_EQ(Methods::ToTimeFull(90000), "1d 1h");
  EXPECT_EQ(Methods::ToMinutesFull(59), "0m");
}

TEST_F(TimesTest, PluralForms) {
  const std::pair<int32_t, char> cases[] = {{0, '3'},   {1, '1'},   {2, '2'},  {4, '2'},  {5, '3'},
                                            {10, '3'},  {11, '3'},  {14, '3'}, {21, '1'}, {104, '2'},
                                            {111, '1'}, {112, '2'}, {25, '3'}};
  for (const auto& [value, form] : cases) {
    EXPECT_EQ(Methods::GetLocatizedInclination(value, "days"), std::string("day_") + form) << value;
  }
  EXPECT_EQ(Methods::GetLocatizedInclination(21, "days", true), "21 day_1");
}

TEST_F(TimesTest, Durations) {
  struct {
    // 90061 s is one day, one hour, one minute and one second. A limited periodsCount keeps units
    // from the largest one present, and a cut text retains its trailing separator. With showZeros,
    // leading zero units come back as far as the count allows: 59 s with three periods begins at
    // the hours. The secondsOnly style changes the words alone, so 90 s is still 01:30 in digits.
    int32_t seconds;
    TimeStyle style;
    const char* words;
    const char* digits;
  } cases[] = {
      {-1, {}, "<0", "<0"},
      {90061, {}, "1day_1 01hour_1 01minute_1 01second_1", "1:01:01:01"},
      {90061, {.periodsCount = 3}, "1day_1 01hour_1 01minute_1 ", "1:01:01:"},
      {90061, {.periodsCount = 2}, "1day_1 01hour_1 ", "1:01:"},
      {90061, {.periodsCount = 1}, "1day_1 ", "1:"},
      {90061, {.periodsCount = 5}, "", ""},
      {3725, {.periodsCount = 2}, "01hour_1 02minute_2 ", "01:02:"},
      {59, {}, "59second_3", "59"},
      {59, {.periodsCount = 3, .showZeros = true}, "00hour_3 00minute_3 59second_3", "00:00:59"},
      {59, {.periodsCount = 2, .showZeros = true}, "00minute_3 59second_3", "00:59"},
      {0, {.periodsCount = 1}, "", ""},
      {0, {}, "00second_3", "00"},
      {0, {.showZeros = true}, "0day_3 00hour_3 00minute_3 00second_3", "0:00:00:00"},
      {62, {.shortening = true, .alwaysTwoDigits = false, .dots = true}, "1m. 2s.", "1:2"},
      {62, {.shortening = true, .spaceAfterNumber = true}, "01 m 02 s", "01:02"},
      {90, {.secondsOnly = true}, "90second_3", "01:30"},
  };
  for (const auto& [seconds, style, words, digits] : cases) {
    EXPECT_EQ(Methods::GetTimeString(seconds, style), words) << seconds << " s, " << style.periodsCount;
    EXPECT_EQ(Methods::GetDigitTimeString(seconds, style), digits) << seconds << " s, " << style.periodsCount;
  }
}

}  // namespace
}  // namespace Morvik
