/*
 * Checks the base helpers for reading dictionaries, telling the time, converting dates and naming
 * languages. A fresh client, log recorder and dictionary serve each test. Reading tests first make
 * the calls that should stay silent and confirm an empty log, so the messages listed afterwards
 * belong to the failing calls alone.
 */
#include "core/services/ExtensionsBase.h"

#include <gmock/gmock.h>

#include "core/helpers/RichColor.h"
#include "core/services/BehaviourBase.h"
#include "ui/texts/DeviceLanguage.h"

namespace Morvik {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class ExtensionsBaseTest : public testing::Test {
 protected:
  engine::Client client;
  engine::LogRecorder log;
  Dictionary* json = New<Dictionary>();
};

TEST_F(ExtensionsBaseTest, ExtractIsStrictAboutTypes) {
  json->Set("long", int64_t{5});
  json->Set("none", Value());
  json->Set("color", "lightBLUE");
  json->Set("odd", "Ultraviolet");
  json->Set("inner", New<Dictionary>());
  EXPECT_EQ(ExtensionsBase::Extract<int64_t>(json, "long"), 5);
  // A stored null counts as present: it gives the default value and no warning.
  EXPECT_EQ(ExtensionsBase::Extract<std::string>(json, "none"), "");
  EXPECT_EQ(ExtensionsBase::Extract<RichColor>(json, "color"), RichColor::Lightblue);
  EXPECT_TRUE(ExtensionsBase::Extract<Dictionary>(json, "inner"));
  EXPECT_THAT(log.Texts(), IsEmpty());

  // The types must match exactly, so even a 5 that would fit is refused and the default comes
  // back.
  EXPECT_EQ(ExtensionsBase::Extract<int32_t>(json, "long"), 0);
  // Names are matched without regard to case, as above, but an unknown one falls back to Aqua with
  // a warning.
  EXPECT_EQ(ExtensionsBase::Extract<RichColor>(json, "odd"), RichColor::Aqua);
  EXPECT_EQ(ExtensionsBase::Extract<BehaviourBase>(json, "inner"), nullptr);
  EXPECT_EQ(ExtensionsBase::Extract<float>(json, "missing"), 0);
  EXPECT_EQ(ExtensionsBase::Extract<float>(nullptr, "x"), 0);
  EXPECT_THAT(
      log.Texts(),
      ElementsAre("Warning: Can't convert 'long' to format 'int32', it 'int64'",
                  "Warning: Can't convert 'odd' to format 'Morvik::RichColor', it 'text'",
                  "Warning: Can't convert 'inner' to format 'Morvik::BehaviourBase', it 'engine::Dictionary'",
                  "Warning: Key was not found 'missing'", "Warning: Dictionary is null! 'x'"));
}

TEST_F(ExtensionsBaseTest, ExtractNumberTakesAnyNumber) {
  json->Set("text", " 0.5 ");
  json->Set("word", "abc");
  json->Set("endless", "Infinity");
  json->Set("int", 7);
  json->Set("float", 1.5f);
  json->Set("bool", true);
  EXPECT_EQ(ExtensionsBase::ExtractNumber(json, "text"), 0.5);
  // Text that is no number gives 0 silently, unlike the bool below.
  EXPECT_EQ(ExtensionsBase::ExtractNumber(json, "word"), 0);
  // Infinity is brought down to the largest finite double.
  EXPECT_EQ(ExtensionsBase::ExtractNumber(json, "endless"), std::numeric_limits<double>::max());
  EXPECT_EQ(ExtensionsBase::ExtractNumber(json, "int"), 7);
  EXPECT_EQ(ExtensionsBase::ExtractNumber(json, "float"), 1.5);
  EXPECT_THAT(log.Texts(), IsEmpty());
  EXPECT_EQ(ExtensionsBase::ExtractNumber(json, "bool"), 0);
  EXPECT_EQ(ExtensionsBase::ExtractNumber(nullptr, "x"), 0);
  // A null dictionary is logged as an error here, but as a warning by Extract.
  EXPECT_THAT(log.Texts(), ElementsAre("Warning: Can't convert 'bool' to format 'double', it 'bool'",
                                       "Error: Dictionary is null! 'x'"));
}

TEST_F(ExtensionsBaseTest, TimeStandsStillWithGameTime) {
  client.clock.SetUtc(1000);
  EXPECT_EQ(ExtensionsBase::CurrentTime(), 1000);
  client.Frame(0.5);
  EXPECT_EQ(ExtensionsBase::CurrentTime(), 1000.5);
  client.clock.SetScale(0);
  client.Frame(5);
  EXPECT_EQ(ExtensionsBase::CurrentTime(), 1000.5);
  client.clock.SetScale(1);
  client.Frame(0.5);
  // The clock went on during the pause: 1000.5 + 5 + 0.5 = 1006. The time catches up once the
  // scale is back, instead of resuming from where it stood.
  EXPECT_EQ(ExtensionsBase::CurrentTime(), 1006);
}

TEST_F(ExtensionsBaseTest, Dates) {
  client.clock.SetTimeZone(3600);
  // This is 23:00 UTC on 29 February 2024, so an offset of one hour moves it into March. The
  // fraction .25 becomes 250 milliseconds.
  engine::DateTime leapDay = ExtensionsBase::ToDateTime(1709247600.25);
  EXPECT_THAT((std::vector<int32_t>{leapDay.year, leapDay.month, leapDay.day, leapDay.hour, leapDay.minute}),
              ElementsAre(2024, 3, 1, 0, 0));
  EXPECT_EQ(leapDay.millisecond, 250);
  // The local fields are taken as UTC, so the round trip comes out one offset, 3600 seconds, too
  // large for the original moment.
  EXPECT_EQ(ExtensionsBase::GetTimestamp(leapDay), 1709247600.25 + 3600) << "read as UTC";
}

TEST_F(ExtensionsBaseTest, Languages) {
  EXPECT_EQ(ExtensionsBase::ToSmall(DeviceLanguage::Catalan), "ES-LATAM");
  // A language without a code of its own gives its name in lower case.
  EXPECT_EQ(ExtensionsBase::ToSmall(DeviceLanguage::Greek), "greek");
  EXPECT_EQ(ExtensionsBase::ToLanguage("ES-LATAM"), DeviceLanguage::Catalan);
  EXPECT_EQ(ExtensionsBase::ToLanguage("german"), DeviceLanguage::German);
  // Comes out as Afrikaans, the same answer that the unrecognised "en" gets.
  EXPECT_EQ(ExtensionsBase::ToLanguage("10"), DeviceLanguage::Afrikaans);
  EXPECT_EQ(ExtensionsBase::ToLanguage("en"), DeviceLanguage::Afrikaans) << "codes are in capitals";
}

}  // namespace
}  // namespace Morvik
