/*
 * Walks a simulated survivor along the pointer's arrow to an open exit while a simulated hunter
 * guards it, and counts how often the arrow sends him back over ground he has just covered. On
 * each map the objectives before the exit are completed first. Then a walk repeats one cycle: put
 * both figures in place, let the match run for one look, read the arrow, take a step, let the
 * guard take his. The guard draws his moods from a generator seeded with the number of the walk.
 */
#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <cstdio>
#include <random>
#include <string>
#include <vector>

#include "combat/interaction/IInteractive.h"
#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/IQuestObject.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Vector3.h"
#include "engine/navigation/Navigation.h"
#include "engine/objects/Text.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/skelvane/screens/markers/ObjectivePointer.h"
#include "projects/skelvane/screens/markers/WayAhead.h"
#include "tests/projects/skelvane/match/ArrowOnGround.h"
#include "tests/projects/skelvane/places/PlaceMatch.h"
#include "tests/support/RunLength.h"
#include "units/bots/IInterestPointAI.h"

namespace Morvik {
namespace {

using engine::Vector3;

// At this pace the survivor's step of 1 metre makes 4 metres a second and the guard's 0.9 makes
// 3.6, so he isn't run down from behind by speed alone.
constexpr float look = 0.25f;  // seconds from one to the next

// Where somebody has walked in the last eight seconds.
class Trail {
 public:
  void Add(const Vector3& here) {
    // 32 looks of 0.25 seconds make the eight seconds.
    constexpr size_t looks = 32;
    places_.push_back(here);
    if (places_.size() > looks) places_.erase(places_.begin());
  }
  // Whether he has to walk at least four metres of it again. It is forgotten then.
  bool LeadsBack(const Vector3& ahead) {
    constexpr float walked = 4, aside = 45;  // metres and degrees
    const Vector3 here = places_.back();
    // Searches from the newest place to the oldest and takes the first that is four metres away in
    // a straight line; whoever has only circled on the spot has none.
    const auto before = std::ranges::find_if(places_.rbegin(), places_.rend(), [&](const Vector3& place) {
      return place.DistanceTo(here) >= walked;
    });
    if (before == places_.rend() || engine::Maths::Angle(ahead, *before - here) > aside) return false;
    // Else the same turn would count again at the next looks. Now he has to walk another four
    // metres first.
    places_.clear();
    return true;
  }

 private:
  std::vector<Vector3> places_;
};

// A hunter who doesn't go far from an open exit, wavers, and runs after whom he sees.
class Guard {
 public:
  Guard(const Vector3& exit, int32_t seed) : exit_(exit), random_(static_cast<uint32_t>(seed)) {
    // Near reads exit_ and draws from random_, which is declared last, so this has to wait for the
    // body, when all members are initialised.
    place = goal_ = Near(exit_, 20);
  }

  void Walk(const Vector3& prey) {
    constexpr float sight = 9, step = 0.9f;  // metres
    if (place.DistanceTo(prey) < sight && !engine::Navigation::CastRay(place, prey)) {
      goal_ = prey;
      // When he loses sight of his prey he keeps heading for where he last saw it for four more
      // looks, a second, and chooses anew at the fifth.
      looksLeft_ = 4;
    } else if (looksLeft_-- <= 0) {
      // Share stays below 1, so this gives 8 to 23 looks, about two to six seconds with one goal.
      looksLeft_ = static_cast<int32_t>(8 + 16 * Share());
      const float mood = Share();
      // Of 100 moods 20 stand still, 45 keep to the exit, 15 drift towards the prey and 20 roam
      // around the origin.
      goal_ = mood < 0.2f    ? place
              : mood < 0.65f ? Near(exit_, 18)
              : mood < 0.8f  ? Near(prey, 12)
                             : Near({}, 40);
    }
    place = WayAhead::PlaceBetween(place, goal_, step);
  }
  // A place from which one gets to the exit.
  Vector3 Near(const Vector3& middle, float within) {
    // Draws again until the way from the point ends within two metres of the exit. Nothing else
    // ends the loop, so there has to be such ground around the middle.
    for (;;) {
      const Vector3 aside{(Share() * 2 - 1) * within, 0, (Share() * 2 - 1) * within};
      const auto ground = engine::Navigation::NearestPoint(middle + aside, 1);
      if (ground && WayAhead::PlaceBetween(*ground, exit_, 1000).DistanceTo(exit_) < 2) return *ground;
    }
  }

  Vector3 place;

 private:
  float Share() { return static_cast<float>(random_() % 1000) / 1000; }

  Vector3 exit_, goal_;
  int32_t looksLeft_ = 0;
  std::mt19937 random_;
};

struct Exit {
  const char* map;
  std::vector<std::string> before;  // the objectives that open it
  const char* quest;
};

class OpenExit : public testing::TestWithParam<Exit> {
 protected:
  // Where it is.
  Vector3 Open() {
    IQuestDispatcher* quests = BehaviourBase::QuestDispatcher();
    for (const std::string& id : GetParam().before) {
      IQuest* quest = quests->GetQuestByID(id);
      // Runs over a copy, so the quest may change its own list while its objects are finished.
      for (IQuestObject* each : std::vector(quest->Objects())) {
        if (each && id == "quests.gates.open") match.Finish(1, As<IInteractive>(each->InterestPoint())->Id());
      }
      if (!quest->Complete()) quest->ForceComplete();
      match.Run(2);
    }
    for (IQuestObject* each : quests->GetQuestByID(GetParam().quest)->Objects())
      if (each && each->Available() && each->InterestPoint()) return each->InterestPoint()->PointInterest();
    ADD_FAILURE() << "it is shut";
    return {};
  }

  PlaceMatch match{{.map = GetParam().map,
                    .battles = GetParam().map == std::string("scenes.battle.mansion") ? 1 : 5,
                    .files = HuntMatch::WithoutFigures()}};
};

TEST_P(OpenExit, IsReachedByWhoeverFollowsTheArrowAlthoughTheHunterGuardsIt) {
  constexpr float hunted = 13, caught = 2.5f, arrived = 3, step = 1;  // metres
  const int32_t walks = engine::RunLength(8, 100);
  const Vector3 exit = Open();
  const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  int32_t sentBack = 0, looks = 0, escapes = 0, catches = 0;
  for (int32_t seed = 1; seed <= walks; seed++) {
    Guard guard(exit, seed);
    Vector3 here = guard.Near({}, 40);
    // He starts beyond the guard's sight of 9 metres and with at least 30 metres to walk, so the
    // arrow has to lead him for a while.
    while (WayAhead::LengthBetween(here, exit) < 30 || here.DistanceTo(guard.place) < 15)
      here = guard.Near({}, 40);
    way->object->SetActive(false);  // it forgets the last walk
    way->object->SetActive(true);
    Trail trail;
    std::string sign;
    // Gives up after 400 looks, which are 100 seconds, or after 100 in a row without an arrow,
    // during which he stands still.
    for (int32_t rest = 0, left = 400; left > 0 && rest < 100; left--, looks++) {
      match.Move(0, here);
      match.Move(4, guard.place);
      match.Run(look);
      escapes += here.DistanceTo(exit) < arrived;
      catches += here.DistanceTo(guard.place) < caught;
      if (here.DistanceTo(exit) < arrived || here.DistanceTo(guard.place) < caught) break;
      trail.Add(here);
      rest = way->pointer->object->IsActive() ? 0 : rest + 1;
      if (rest == 0) {
        const Vector3 ahead = ArrowOnGround(*way, here);
        // Exchanging leaves the new sign for the next look and hands out the one he has followed
        // until now.
        const std::string before =
            std::exchange(sign, way->icon->object->Get<engine::Image>()->Sprite()->name);
        // Whoever has fled has to go back there.
        if (trail.LeadsBack(ahead) && before != "Run" &&
            WayAhead::LengthBetween(guard.place, here) > hunted) {
          sentBack++;
          std::printf("%s %d: at %s from %s to %s, the hunter at %s\n", GetParam().map, seed,
                      engine::ToText(here).c_str(), before.c_str(), sign.c_str(),
                      engine::ToText(guard.place).c_str());
        }
        here = WayAhead::PlaceBetween(here, here + ahead * step, step);
      }
      guard.Walk(here);
    }
  }
  const float minutes = static_cast<float>(looks) * look / 60;
  std::printf("%s: sent back %d times in %.0f minutes, %d of %d escaped, %d caught\n", GetParam().map,
              sentBack, minutes, escapes, walks, catches);
  // The looks of all walks count together: 2400 of them are 10 minutes and allow 4 turns back. The
  // 1 leaves room for a single one in a short run.
  EXPECT_LE(sentBack, 0.3f * minutes + 1);
  EXPECT_GE(escapes, 0.5f * walks);
}

INSTANTIATE_TEST_SUITE_P(
    Maps, OpenExit,
    testing::Values(
        Exit{"scenes.battle.mansion", {"quests.fixMain", "quests.gates.open"}, "quests.exit"},
        Exit{PlaceMatch::mountain, {"quests.glider.find", "quests.glider.rig"}, "quests.glider.exit"},
        Exit{PlaceMatch::hospital,
             {"quests.find.handset", "quests.antenna", "quests.call", "quests.heli.wait"},
             "quests.heli.exit"}));

}  // namespace
}  // namespace Morvik
