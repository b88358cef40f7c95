#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <cstdio>
#include <map>
#include <optional>
#include <random>
#include <string>
#include <vector>

#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Rect.h"
#include "engine/maths/Vector3.h"
#include "engine/navigation/Navigation.h"
#include "engine/objects/Text.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/hints/ReferenceHint.h"
#include "projects/skelvane/screens/markers/ObjectivePointer.h"
#include "projects/skelvane/screens/markers/SurvivorObjectives.h"
#include "projects/skelvane/screens/markers/WayAhead.h"
#include "tests/projects/skelvane/places/PlaceMatch.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunLength.h"

namespace Morvik {
namespace {

using engine::Vector3;

constexpr const char* mansion = "scenes.battle.mansion";
constexpr int32_t hunter = 4;
constexpr int32_t looks = 4;  // a second

// A match in which the test asks where to go, in place of the arrow.
struct Flights {
  explicit Flights(const std::string& map)
      : match({.map = map, .battles = map == mansion ? 1 : 5, .files = HuntMatch::WithoutFigures()}) {
    auto* pointer = match.Client(0).scenes.First<ObjectivePointer>();
    pointer->battlesCount = 0;
    finder = pointer->object->Get<SurvivorObjectives>();
  }

  void Forget() const {
    finder->object->SetActive(false);
    finder->object->SetActive(true);
  }
  std::optional<Objective> NextAt(const Vector3& here, const Vector3& threat) {
    match.Move(0, here);
    match.Move(hunter, threat);
    return finder->Next(match.Unit(0));
  }
  // Whether the arrow still leads him away when the two have stood there for so many seconds.
  bool FleesAfter(int32_t seconds, const Vector3& here, const Vector3& threat) {
    for (int32_t look = 0; look < seconds * looks; look++) {
      NextAt(here, threat);
      PassTime();
    }
    const auto next = NextAt(here, threat);
    return next && next->isFlight;
  }
  // Meanwhile the two are apart, or he would strike.
  void PassTime() {
    match.Move(0, {40, 0, 40});
    match.Move(hunter, {-40, 0, -40});
    match.network.carrier.Step(1.0 / looks);
    match.Client(0).Frame(1.0 / looks);
  }

  HuntMatch match;
  SurvivorObjectives* finder = nullptr;
};

// The hunter comes into houses in which survivors are at work. They run where the red arrow points, but it
// takes them a second to notice it, and now and then they hesitate. So does he.
class Chases {
 public:
  Chases(Flights& flights, const std::vector<engine::Rect>& houses) : flights_(flights), houses_(houses) {}

  void Run() {
    constexpr int32_t length = 15 * looks, reaction = looks;
    constexpr float survivorsStep = 0.9f, huntersStep = 1.05f, atArm = 1.5f, beginning = 16;  // metres
    Vector3 here = PlaceIn(houses_[static_cast<size_t>(count_++) % houses_.size()]);
    Vector3 threat = WayAhead::PlaceBetween(here, PlaceIn({-45, -45, 90, 90}), beginning);
    Vector3 corner = threat;  // into which he looks
    int32_t hesitates = reaction;
    flights_.Forget();
    shown_.clear();
    for (int32_t look = 0; look < length; look++) {
      flights_.PassTime();
      const auto next = flights_.NextAt(here, threat);
      if (next && next->isFlight) {
        Watch(WayAhead().FirstStep(next->place) - here);
        if (hesitates == 0 && Random(0, 1) < 0.06f) hesitates = reaction;
        if (hesitates > 0) {
          hesitates--;
        } else {
          here = WayAhead::PlaceBetween(here, next->place, survivorsStep);
        }
      } else {
        shown_.clear();
        hesitates = reaction;
      }
      if (Random(0, 1) < 0.04f) corner = PlaceIn({threat.x - 6, threat.z - 6, 12, 12});
      const bool seeks = threat.DistanceTo(corner) > 1;
      threat = WayAhead::PlaceBetween(threat, seeks ? corner : here, huntersStep);
      if (!seeks) corner = threat;
      if (here.DistanceTo(threat) > atArm || engine::Navigation::CastRay(here, threat)) continue;
      caught_++;
      break;
    }
  }

  int32_t Count() const { return count_; }
  int32_t Caught() const { return caught_; }
  // By more than 90 degrees within three seconds.
  int32_t Turns() const { return turns_; }
  float Minutes() const { return static_cast<float>(fleeing_) / looks / 60; }

 private:
  float Random(float from, float to) { return std::uniform_real_distribution(from, to)(random_); }
  Vector3 PlaceIn(const engine::Rect& area) {
    for (;;) {
      const Vector3 place = {Random(area.x, area.x + area.width), 0, Random(area.y, area.y + area.height)};
      if (const auto ground = engine::Navigation::NearestPoint(place, 0.5f)) return *ground;
    }
  }

  void Watch(const Vector3& way) {
    constexpr size_t soon = 3 * looks;
    fleeing_++;
    if (std::ranges::any_of(shown_,
                            [&](const Vector3& each) { return engine::Maths::Angle(each, way) > 90; })) {
      turns_++;
      shown_.clear();
    }
    shown_.push_back(way);
    if (shown_.size() > soon) shown_.erase(shown_.begin());
  }

  Flights& flights_;
  const std::vector<engine::Rect>& houses_;  // seen from above
  std::mt19937 random_{7};
  std::vector<Vector3> shown_;  // the ways of the last seconds
  int32_t count_ = 0, caught_ = 0, turns_ = 0, fleeing_ = 0;
};

TEST(FlightFromHunter, HasOneClearWayAlsoInSmallHouses) {
  struct Place {
    const char* map;
    std::vector<engine::Rect> houses;
  };
  const std::vector<Place> places = {
      {PlaceMatch::mountain, {{-40, 28, 8, 8}, {-36, -16, 20, 12}, {-8, -40, 16, 8}, {16, -20, 16, 8}}},
      {mansion, {{-16, -2, 38, 20}}},
      {PlaceMatch::hospital, {{-44, -20, 88, 64}}}};
  const int32_t maps = engine::RunLength(1, 3), length = engine::RunLength(24, 300);
  float turns = 0, caught = 0, minutes = 0, count = 0;
  for (int32_t i = 0; i < maps; i++) {
    Flights flights(places[i].map);
    Chases chases(flights, places[i].houses);
    while (chases.Count() < length) chases.Run();
    if (maps > 1) {
      std::printf("%s: %.1f turns a minute, %d of %d caught\n", places[i].map,
                  static_cast<float>(chases.Turns()) / chases.Minutes(), chases.Caught(), chases.Count());
    }
    turns += static_cast<float>(chases.Turns());
    caught += static_cast<float>(chases.Caught());
    minutes += chases.Minutes();
    count += static_cast<float>(chases.Count());
  }
  // The few of a short run may have been unlucky.
  EXPECT_LT(turns, 1.3f * minutes + 3);
  EXPECT_LT(caught, 0.8f * count + 0.8f * std::sqrt(count)) << "two standard deviations";
}

// He stands behind a table, so that his first step leads towards the hunter, who comes in by the other door.
TEST(FlightFromHunter, LeadsRoundATableToTheOtherDoor) {
  Flights flights(PlaceMatch::mountain);
  const Vector3 here = {21.6f, 0, -14.7f}, threat = {10.9f, 0, -10.6f};
  const auto next = flights.NextAt(here, threat);
  ASSERT_TRUE(next && next->isFlight);
  EXPECT_GT(engine::Maths::Angle(WayAhead::PlaceBetween(here, next->place, 8) - here, threat - here), 90);
}

// He is in a room or a corner, and the hunter comes the only way.
TEST(FlightFromHunter, LeadsNobodyThereWhereTheHunterIsFirst) {
  constexpr float huntersLead = 1.15f;  // he is faster
  struct Case {
    Vector3 here, threat;
  };
  const std::map<std::string, std::vector<Case>> places = {
      {mansion, {{{-7.6f, 0, -0.6f}, {-4, 0, 5.2f}}, {{-45, 0, 24.3f}, {-36.7f, 0, 17.3f}}}},
      {PlaceMatch::mountain, {{{27, 0, -41.8f}, {27.6f, 0, -31.4f}}}},
      {PlaceMatch::hospital, {{{20.3f, 0, 42.5f}, {20.5f, 0, 32}}, {{-25, 0, 42.7f}, {-21.6f, 0, 34.1f}}}}};
  for (const auto& [map, cases] : places) {
    Flights flights(map);
    for (const auto& [here, threat] : cases) {
      flights.Forget();
      const auto next = flights.NextAt(here, threat);
      if (!next) continue;  // a hint says that he is cornered
      for (float metres = 2; metres <= std::min(12.0f, WayAhead::LengthBetween(here, next->place));
           metres += 2) {
        const Vector3 later = WayAhead::PlaceBetween(here, next->place, metres);
        EXPECT_GT(WayAhead::LengthBetween(threat, later), metres * huntersLead)
            << map << " from " << engine::ToText(here) << " to " << engine::ToText(next->place);
      }
    }
  }
}

// Whoever concentrates hardly hears his heart, and doesn't see who is beside his screen.
TEST(FlightFromHunter, BeginsOnlyWhenThePlayerCanNoticeTheHunter) {
  Flights flights(mansion);
  const Vector3 here = {-2.3f, 0, -8.7f}, seen = {-2.3f, 0, -16}, unseen = {-13.8f, 0, -6.7f};
  const auto flees = [&](const Vector3& threat) {
    flights.Forget();
    flights.match.Move(0, here);
    flights.match.Move(hunter, threat);
    flights.match.Run(2);  // until the camera has followed
    const auto next = flights.NextAt(here, threat);
    return next && next->isFlight;
  };
  EXPECT_TRUE(flees(seen));
  EXPECT_TRUE(flees(unseen)) << "his heart races";
  ExtensionsBase::Reaction(StaticType::UI, Message::AbilityBegin, {std::string(LogicId::concentration)});
  EXPECT_FALSE(flees(unseen));
  EXPECT_TRUE(flees(seen));
}

// Also if all that he could do next lies behind the hunter.
TEST(FlightFromHunter, EndsSoonAfterTheHunterHasGone) {
  Flights flights(mansion);
  const Vector3 here = {-40, 0, -26};
  ASSERT_TRUE(flights.NextAt(here, {-30, 0, -26})->isFlight);
  EXPECT_FALSE(flights.FleesAfter(2, here, {-20, 0, -26}));
}

// He has run out of a house, and the helicopter waits on its other side. The hunter is still in there.
TEST(FlightFromHunter, LeadsNobodyBackWhileHisHeartRaces) {
  Flights flights(mansion);
  for (const char* done : {"quests.find.handset", "quests.antenna", "quests.call", "quests.heli.wait"}) {
    BehaviourBase::QuestDispatcher()->GetQuestByID(done)->ForceComplete();
    flights.match.Run(0.5);
  }
  struct Case {
    Vector3 here, close, behindWall;
  };
  for (const auto& [here, close, behindWall] :
       {Case{{23, 0, -18}, {32, 0, -17.1f}, {22, 0, -5}}, Case{{-12, 0, -17}, {-8.6f, 0, -8.7f}, {-8, 0, -2}},
        Case{{24, 0, -25}, {18.1f, 0, -21}, {24, 0, -13}}}) {
    SCOPED_TRACE(engine::ToText(here));
    flights.Forget();
    ASSERT_TRUE(flights.FleesAfter(0, here, close));
    EXPECT_TRUE(flights.FleesAfter(4, here, behindWall));
    EXPECT_FALSE(flights.FleesAfter(2, here, {-40, 0, 40})) << "he notices nothing of him";
  }
}

TEST(FlightFromHunter, NobodyReadsHowToFleeOnceTheHunterIsGone) {
  struct Case {
    const char* hint;
    Vector3 here, threat;
  };
  for (const auto& [hint, here, threat] : {Case{"hints.unit.hunter", {0, 0, -30}, {8, 0, -30}},
                                           {"hints.unit.cornered", {7.6f, 0, 2.3f}, {10.4f, 0, 0.9f}}}) {
    SCOPED_TRACE(hint);
    Flights flights(mansion);
    MessageRecorder messages(StaticType::UI);
    const auto isTold = [&](Message message) {
      return std::ranges::any_of(messages.Entries(), [&](const auto& entry) {
        return entry.message == message && entry.parameters.template Get<ReferenceHint>()->Id() == hint;
      });
    };
    flights.NextAt(here, threat);
    ASSERT_TRUE(isTold(Message::HintBegin));
    for (int32_t look = 0; look < 2 * looks; look++) flights.PassTime();
    flights.NextAt(here, {8, 0, 40});
    EXPECT_TRUE(isTold(Message::HintEnd));
  }
}

}  // namespace
}  // namespace Morvik
