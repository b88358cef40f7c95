/*
 * Checks a value held between a minimum and a maximum, together with the event it raises. The
 * fixture attaches a listener to each clamper it makes and collects what it hears in one list, so
 * tests can tell silent changes from announced ones. What the event carries depends on the method,
 * and not all methods clamp, so the table of cases is the best guide before changing either.
 * Further tests cover operators, crossed bounds, cloning, reading from a dictionary and display
 * texts.
 */
#include "core/values/Clamper.h"

#include <gmock/gmock.h>

#include "data/stats/SettingName.h"
#include "engine/objects/Dictionary.h"
#include "tests/support/TestClient.h"

namespace Morvik {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class ClamperTest : public testing::Test {
 protected:
  static std::vector<float> Numbers(const Clamper& clamper) {
    return {clamper.min, clamper.current, clamper.max};
  }
  // Empties the shared list first, so it belongs to the newest clamper. The listener is attached
  // after construction and hears nothing of the starting values.
  Clamper* Make(float min, float current, float max) {
    told.clear();
    auto* clamper = New<Clamper>(min, current, max);
    clamper->OnChangeCurrent.Add(clamper, [this](float value) { told.push_back(value); });
    return clamper;
  }

  engine::Client client;
  std::vector<float> told;
};

TEST_F(ClamperTest, TellsItsChanges) {
  // Each case starts from 0, 5, 10. Set tells old minus wanted, before clamping: 5 - 15 = -10
  // while current stops at 10. Increment tells its step, SetByPercent and Send tell the value
  // itself, and the others tell nothing.
  struct {
    const char* what;
    void (*change)(Clamper& clamper);
    float current;
    std::vector<float> told;
  } cases[] = {
      {"Set beyond the bound tells the wanted value", [](Clamper& c) { c.Set(15); }, 10, {-10}},
      {"Set to the same value", [](Clamper& c) { c.Set(5); }, 5, {0}},
      {"Increment", [](Clamper& c) { c.Increment(-7); }, 0, {-7}},
      {"SetByPercent doesn't clamp", [](Clamper& c) { c.SetByPercent(1.5f); }, 15, {15}},
      {"Plus is silent", [](Clamper& c) { c.Plus(7); }, 10, {}},
      {"AdditionByPercent", [](Clamper& c) { c.AdditionByPercent(0.25f); }, 7.5f, {}},
      {"Set of three numbers doesn't clamp", [](Clamper& c) { c.Set(0, 12, 10); }, 12, {}},
      {"Refresh", [](Clamper& c) { c.Refresh(); }, 10, {}},
      {"Reset", [](Clamper& c) { c.Reset(); }, 0, {}},
      {"Send", [](Clamper& c) { c.Send(); }, 5, {5}},
  };
  for (const auto& [what, change, current, expected] : cases) {
    Clamper* clamper = Make(0, 5, 10);
    change(*clamper);
    EXPECT_EQ(clamper->current, current) << what;
    EXPECT_EQ(told, expected) << what;
  }
}

TEST_F(ClamperTest, OperatorsChangeTheLeftSide) {
  Clamper* stat = Make(2, 4, 8);
  EXPECT_EQ(&(*stat *= 0.5f), stat);
  // Scaling applies to the bounds as well as the current value.
  EXPECT_THAT(Numbers(*stat), ElementsAre(1, 2, 4));
  stat->Set(0, 10, 10);
  *stat += *New<Clamper>(0, 5, 0);
  // Adding works number by number and then clamps: 10 + 5 is held at the maximum, 10 + 0.
  EXPECT_THAT(Numbers(*stat), ElementsAre(0, 10, 10));
  *stat -= 3;
  *stat += 1;
  EXPECT_THAT(Numbers(*stat), ElementsAre(0, 8, 10));
  *stat -= *New<Clamper>(-2, 1, 4);
  // The bounds move first, to 0 + 2 = 2 and 10 - 4 = 6; current would be 8 - 1 = 7 and is cut to
  // 6.
  EXPECT_THAT(Numbers(*stat), ElementsAre(2, 6, 6));
  EXPECT_THAT(told, IsEmpty());
}

TEST_F(ClamperTest, CrossedBoundsGiveTheLowerOne) {
  Clamper* crossed = Make(5, 4, 3);
  crossed->Clamp();
  // When the minimum lies above the maximum, the minimum wins.
  EXPECT_EQ(crossed->current, 5);
  EXPECT_EQ(crossed->Percent(), 0);
  // Percent does not clamp: 15 of 10 is 1.5.
  EXPECT_EQ(Make(0, 15, 10)->Percent(), 1.5f);
}

TEST_F(ClamperTest, ClonesAreIndependentAndSilent) {
  Clamper* clamper = Make(0, 5, 10);
  Clamper* clone = clamper->Clone();
  clone->Set(7);
  EXPECT_EQ(clamper->current, 5);
  // The listener stays with the original, so a change to the clone is not heard.
  EXPECT_THAT(told, IsEmpty());
}

TEST_F(ClamperTest, ReadsNumbersOfAnyKind) {
  engine::LogRecorder log;
  auto* json = New<Dictionary>();
  json->Set("min", int64_t{1});
  json->Set("current", 2.5);
  // Whole and real numbers are both accepted. The missing max becomes 0 with a warning, and
  // current is not clamped to it.
  EXPECT_THAT(Numbers(*New<Clamper>(json)), ElementsAre(1, 2.5f, 0));
  EXPECT_THAT(log.Texts(), ElementsAre("Warning: Key was not found 'max'"));
  EXPECT_THAT(Numbers(*New<Clamper>(Make(1, 2, 3)->Serialize())), ElementsAre(1, 2, 3));
}

TEST(ClamperTexts, NameTheUnitOfAStat) {
  const TestClient client;
  auto* clamper = New<Clamper>(12.9f, 13.7f, 20.5f);
  EXPECT_EQ(clamper->ToString(), "13.7 | 20.5");
  // Info cuts the current value to a whole number but leaves the bounds as they are.
  EXPECT_EQ(clamper->Info(), "12.9 | 13 | 20.5");
  // For Damage the minimum is cut to 12 while the maximum keeps its fraction.
  EXPECT_EQ(clamper->ToString(SettingName::Damage), "12 - 20.5");
  // The value is cut before the conversion from metres per second: 10 * 3.6 = 36, where 10.7 would
  // give 38.52.
  EXPECT_EQ(New<Clamper>(10.7f)->ToString(SettingName::Speed), "36 km/h");
  EXPECT_EQ(New<Clamper>(7.0f)->ToString(SettingName::Speed), "25.2 km/h");
  EXPECT_EQ(clamper->ToString(SettingName::RotationSpeed), "20°/sec");
  EXPECT_EQ(clamper->ToString(SettingName::HP), "20");
}

}  // namespace
}  // namespace Morvik
