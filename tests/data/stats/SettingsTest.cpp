/*
 * Checks the arithmetic on sets of stats, the lookup of a single stat, loading from text and the
 * copy that a container makes. A set is a list of named clampers, and Get hands out the clamper
 * itself, so a change made through it is a change to the set. Most checks therefore compare both
 * the printed numbers and which object is returned or affected.
 */
#include "data/stats/SettingsContainer.h"
#include "tests/data/Player.h"

namespace Morvik {

namespace {

using enum SettingName;

// The second of the three numbers is the current value and the third is the one printed after the
// bar: {0, 10, 20} gives "10 | 20".
Settings* SetOf(std::initializer_list<std::pair<SettingName, std::array<float, 3>>> stats) {
  auto* set = New<Settings>();
  for (const auto& [name, value] : stats)
    set->list.push_back(New<Setting>(name, New<Clamper>(value[0], value[1], value[2])));
  return set;
}

TEST(Settings, Combine) {
  engine::Client client;
  // Mass exists in the second set alone, and just Contact takes it over. Multyply scales both
  // numbers by the other's current value: HP goes from 10 | 20 by 2 to 20 | 40, and Cage by 1
  // stays 2 | 5.
  const std::pair<void (*)(Settings&, Settings*), const char*> cases[] = {
      {[](Settings& a, Settings* b) { a += *b; }, "HP: 12 | 24\nCage: 3 | 9\n"},
      {[](Settings& a, Settings* b) { a -= *b; }, "HP: 8 | 16\nCage: 1 | 1\n"},
      {[](Settings& a, Settings* b) { a.Multyply(b); }, "HP: 20 | 40\nCage: 2 | 5\n"},
      {[](Settings& a, Settings* b) { a.Replace(b); }, "HP: 2 | 4\nCage: 1 | 4\n"},
      {[](Settings& a, Settings* b) { a.Koef(b); }, "HP: 20 | 20\nCage: 3 | 5\n"},
      {[](Settings& a, Settings* b) { a.Contact(b); }, "HP: 10 | 20\nCage: 2 | 5\nMass: 7 | 7\n"},
      {[](Settings& a, Settings*) { a *= 2; }, "HP: 20 | 40\nCage: 4 | 10\n"},
  };
  for (const auto& [combine, expected] : cases) {
    // Built anew for each case, since the operations change the set in place.
    Settings* a = SetOf({{HP, {0, 10, 20}}, {Cage, {0, 2, 5}}});
    combine(*a, SetOf({{HP, {0, 2, 4}}, {Cage, {0, 1, 4}}, {Mass, {0, 7, 7}}}));
    EXPECT_EQ(a->ToString(), expected);
  }
}

TEST(Settings, AnswerTheStatItself) {
  engine::Client client;
  Settings* set = SetOf({{HP, {0, 1, 9}}, {HP, {0, 2, 9}}, {Speed, {0, 3, 9}}});
  // With HP listed twice, Get answers the first entry, while the clone below prints HP once, with
  // the numbers of the second.
  EXPECT_EQ(set->Get(HP), set->list[0]->value);
  // For a stat that the set lacks, what is written to the answer is lost: the next Get shows 0
  // again.
  set->Get(Mass)->current = 5;
  EXPECT_EQ(set->Get(Mass)->current, 0);
  EXPECT_EQ(set->Clone()->ToString(), "HP: 2 | 9\nSpeed: 3 | 9\n");

  auto* given = New<Clamper>(4.f);
  set->Assign(HP, given);
  EXPECT_EQ(set->Get(HP), given);
  EXPECT_EQ(set->list[0]->value->current, 4);
  // Asked once before the removal, so that an answer remembered from this lookup would show up as
  // 3.
  set->Get(Speed);
  set->Remove(Speed);
  EXPECT_EQ(set->Get(Speed)->current, 0);
}

TEST(Settings, AreReadFromAText) {
  engine::Client client;
  Settings* set = SetOf({{HP, {0, 1, 1}}});
  // Looked up before loading for the same reason: a remembered clamper would still say 1
  // afterwards.
  set->Get(HP);
  // Has to be in place before the load that reports this.
  engine::ExpectedError error("Add reference: settings.speed");
  set->Deserealize(ThroughText(SetOf({{HP, {0, 50, 100}}, {Speed, {0, 2.5f, 4}}})->Serialize()));
  EXPECT_EQ(set->Get(HP)->current, 50);
  EXPECT_EQ(set->Get(Speed)->current, 2.5f);
  EXPECT_EQ(set->list[1]->GetIcon({"lock"}), "UI/Icons/Settings/settings.speed.icon_lock");
}

TEST(SettingsContainer, KeepsACopy) {
  TestClient client;
  auto* container =
      client
          .Make(
              R"({"SettingsContainer": {"settings": {"list": [{"settingName": "HP", "value": [0, 5, 9]}]}}})")
          ->Get<SettingsContainer>();
  // Null leaves the present settings as they are.
  container->SetSettings(nullptr);
  EXPECT_EQ(container->GetSetting(HP)->current, 5);
  Settings* given = SetOf({{HP, {0, 1, 2}}});
  container->SetSettings(given);
  // Acts on the container's clamper; the given one must keep its 1.
  container->GetSetting(HP)->Refresh();
  EXPECT_EQ(given->Get(HP)->current, 1);
}

}  // namespace

}  // namespace Morvik
