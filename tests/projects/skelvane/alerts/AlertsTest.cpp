/*
 * Checks alerts inside a simulated match. The tests place points that write what they hear into a
 * list, let time pass with Run, and look at that list, at the messages sent or at the outcome of a
 * draw. The lists are captured by reference and must be declared before the match, so that they
 * outlive the points in it.
 */
#include "data/stats/Setting.h"
#include "data/stats/SettingName.h"
#include "data/stats/SettingsContainer.h"
#include "projects/skelvane/alerts/SimplePain.h"
#include "tests/combat/Match.h"

namespace Morvik {

namespace {

template <class T = SimpleAlert>
T* AlertPoint(Lines& heard, engine::Transform* parent = nullptr) {
  auto* point = Match::Place<T>("Alert", parent);
  point->id = "noise";
  point->probability->current = -1;
  point->onAlert.Add(point, [&](bool) { heard.emplace_back("alert"); });
  point->onAlertStop.Add(point, [&] { heard.emplace_back("stop"); });
  return point;
}

// Both clients raise and stop the alert, but only the first one sends anything, and each list
// still gets a single pair of lines: the second client's own call adds nothing.
TEST(Alerts, OnlyThoseOfTheMasterAreHeardAndByAll) {
  Lines heard[2];
  Match match(2);
  SimpleAlert* points[2];
  for (int32_t i : {0, 1}) {
    const auto scope = match.On(i);
    points[i] = AlertPoint(heard[i]);
  }
  match.Run(0.1);
  for (int32_t i : {0, 1}) {
    const auto scope = match.On(i);
    points[i]->Alert(0, 0);
    points[i]->AlertStop();
  }
  match.Run(0.1);
  EXPECT_EQ(match.connectors[0]->sent, (Lines{"Alert noise", "Alert noise, " + Value(true).ToText()}));
  EXPECT_EQ(match.connectors[1]->sent, Lines{});
  for (const Lines& each : heard) EXPECT_EQ(each, (Lines{"alert", "stop"}));
}

TEST(Alerts, OneThatComesEarlyIsShownOnce) {
  Lines heard;
  Match match;
  match.Raise(NetEvent::Alert, {"noise"});
  match.Run(0.44);
  AlertPoint(heard);
  match.Run(0.14);
  EXPECT_EQ(heard, Lines{"alert"});
  match.Run(1);
  EXPECT_EQ(heard, Lines{"alert"});
}

// Both points hold the same id while the first still lives, so destroying the first must not cut
// off the second.
TEST(Alerts, OneThatEndsLeavesItsIdToItsSuccessor) {
  Lines old, heard;
  Match match;
  SimpleAlert* first = AlertPoint(old);
  AlertPoint(heard);
  match.Run(0.04);
  engine::Scenes::Destroy(first->object);
  match.Run(0.04);
  match.Raise(NetEvent::Alert, {"noise"});
  EXPECT_EQ(heard, Lines{"alert"});
}

TEST(Alerts, FortitudeMakesThemRarer) {
  Lines heard;
  Match match;
  MatchUnit* unit = match.units[0][0];
  auto* stats = match.clients[0]->Make(
      R"({"SettingsContainer": {"settings": {"list": [{"settingName": "Fortitude", "value": [0, 0, 100]}]}}})",
      unit->transform);
  SimpleAlert* point = AlertPoint(heard, unit->transform);
  match.Run(0.04);
  point->probability->current = 0.05f;
  // Without fortitude the draws 0 to 5 pass, six of the eight; with 16 only a draw of 0 passes,
  // and with 17 not even that.
  for (const auto& [fortitude, firing] : {std::pair{0, 6}, {16, 1}, {17, 0}}) {
    stats->Get<ISettingsContainer>()->GetSetting(SettingName::Fortitude)->current = fortitude;
    for (int32_t draw = 0; draw < 8; draw++) {
      match.clients[0]->random.Script({static_cast<double>(draw)});
      EXPECT_EQ(point->Check(), draw < firing) << fortitude << " " << draw;
    }
  }
}

TEST(Alerts, ASedatedUnitDoesNotGroan) {
  Lines heard;
  Match match;
  auto* pain = AlertPoint<SimplePain>(heard, match.units[0][0]->transform);
  match.Run(0.04);
  // The sedated round has to come first, since sent is not cleared between the rounds.
  for (const bool sedated : {true, false}) {
    match.units[0][0]->sedated = sedated;
    pain->Alert(0, 0);
    EXPECT_EQ(match.connectors[0]->sent.empty(), sedated);
  }
}

TEST(Alerts, ALoudObjectSoundsWhileItIsUsed) {
  Lines heard;
  Match match;
  auto* thing = Match::Thing("X", 1);
  thing->loud = true;
  AlertPoint(heard, thing->transform)->interval = 100;
  match.Run(0.1);
  match.units[0][0]->Use(thing);
  match.units[0][0]->actor->StopUseCurrentObject();
  match.Run(0.1);
  EXPECT_EQ(heard, (Lines{"alert", "stop"}));
}

}  // namespace

}  // namespace Morvik
