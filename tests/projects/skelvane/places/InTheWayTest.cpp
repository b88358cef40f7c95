#include <algorithm>
#include <cmath>

#include "combat/interaction/InteractiveActor.h"
#include "data/values/DataLong.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/Navigation.h"
#include "projects/skelvane/alerts/SimplePain.h"
#include "projects/skelvane/map/doors/BarricadeManager.h"
#include "projects/skelvane/map/doors/DoorInitializer.h"
#include "projects/skelvane/map/escapes/EscapeFunicularManager.h"
#include "projects/skelvane/screens/markers/ItemAlert.h"
#include "projects/skelvane/screens/markers/ObjectivePointer.h"
#include "projects/skelvane/screens/markers/WayAhead.h"
#include "tests/projects/skelvane/match/ArrowOnGround.h"
#include "tests/projects/skelvane/places/PlaceMatch.h"

namespace Morvik {
namespace {

using engine::Vector3;

TEST(InTheWay, WhoeverStandsWhereTheHelicopterLandsIsMovedToItsDoor) {
  PlaceMatch match({.characters = {"units.mona", "units.irons"},
                    .map = PlaceMatch::hospital,
                    .delay = 0.1,
                    .files = PlaceMatch::WithoutScenery()});
  const auto pad = [] { return PlaceMatch::Thing("helicopter")->transform->Parent(); };
  match.Complete(0, "quests.find.handset");
  match.Finish(0, "antenna");
  match.Finish(0, "telephone");
  const std::vector<Vector3> places = {{0.4f, 0, -0.8f}, {0, 0, 0.8f}, {-0.8f, 0, 1.6f}, {0, 0, 0}};
  constexpr int32_t fallen = 3;
  match.Wound(fallen, 1000);
  for (size_t n = 0; n < places.size(); n++)
    match.Move(static_cast<int32_t>(n), pad()->PointToWorld(places[n]));
  match.RunUntil(
      "it has landed", [] { return PlaceMatch::Thing("helicopter")->GetAvailable(); }, 31);
  match.Run(1);
  match.OnAll([&](int32_t client) {
    for (int32_t n = 0; n <= fallen; n++) {
      const Vector3 place = pad()->PointToLocal(match.Unit(n)->transform->Position());
      EXPECT_TRUE(place.x < -1.2f && std::abs(place.y) < 0.05f)
          << n << " on client " << client << " is at " << Value(place).ToText();
    }
    EXPECT_EQ(As<InteractiveActor>(match.Unit(client)->Actor())->Near(), PlaceMatch::Thing("helicopter"));
  });
  constexpr float through = 5.4f, round = 7.5f;  // metres to its door
  const Vector3 behind = pad()->PointToWorld({3, 0, 0});
  const float way = WayAhead::LengthBetween(behind, PlaceMatch::Thing("helicopter")->PointInterest());
  EXPECT_TRUE(way > through + 1 && way < round + 1) << way;
}

TEST(InTheWay, WhoeverIsPressedThroughTheGroundComesBack) {
  PlaceMatch match({.characters = {"units.mona", "units.irons"},
                    .map = PlaceMatch::hospital,
                    .files = PlaceMatch::WithoutScenery()});
  const Vector3 place{4, 0, 12};
  for (const int32_t player : {1, 2}) {
    match.Move(player, place);
    match.Run(0.2);
    match.Move(player, place + Vector3{0, -3, 0});
    match.Run(0.5);
    match.OnAll([&](int32_t) {
      EXPECT_LT(match.Unit(player)->transform->Position().DistanceTo(place), 0.5f) << player;
    });
    match.Move(player, {-10, 0, -30});
  }
}

// He would only run against it. She stands well behind it, and then so near that the door opens for her.
TEST(InTheWay, ACryOffersTheHunterNoChargeAgainstAClosedDoorOrABarricade) {
  constexpr int32_t hunter = 0, survivor = 1;
  for (const char* map : {"scenes.battle.mansion", PlaceMatch::mountain, PlaceMatch::hospital}) {
    PlaceMatch match({.characters = {"units.garik"}, .map = map, .files = HuntMatch::WithoutFigures()});
    match.Give(hunter, "ability.maniac.miniGame.alertMan", {{SettingName::LifeTime, 6}});
    match.Run(0.5);
    for (SimpleAlert* each : match.Client(0).scenes.All<SimpleAlert>()) each->StopAllRoutines();
    match.Run(5);

    auto* pain = match.Unit(survivor)->object->GetBelow<SimplePain>(true);
    int32_t doorways = 0;
    const auto isOffered = [&](const Vector3& here, const Vector3& there) {
      match.Move(hunter, here);
      match.Move(survivor, there);
      match.Run(1.5);  // the door opens or closes
      pain->OnAlertStop()();
      pain->OnAlert()(true);
      match.Run(0.1);
      const auto signs = match.Client(0).scenes.All<ItemAlert>();
      const auto sign = std::ranges::find(signs, pain, &ItemAlert::ShownNoise);
      EXPECT_TRUE(sign != signs.end());
      return sign != signs.end() && (*sign)->IsButton();
    };
    const auto check = [&](engine::Transform* doorway, engine::SceneObject* barricade) {
      for (const float side : {-1.0f, 1.0f}) {
        const Vector3 middle = doorway->Position(), through = doorway->Right() * side;
        const auto here = engine::Navigation::NearestPoint(middle - through * 1.5f, 0.3f);
        const auto there = engine::Navigation::NearestPoint(middle + through * 4.5f, 1);
        // The shortest way there may be another one.
        if (!here || !there || WayAhead::LengthBetween(*here, *there) > here->DistanceTo(*there) + 0.5f)
          continue;
        doorways++;
        if (barricade) barricade->SetActive(true);
        EXPECT_FALSE(isOffered(*here, *there)) << map << ' ' << engine::ToText(middle);
        if (barricade) barricade->SetActive(false);
        EXPECT_TRUE(isOffered(*here, middle + through * 1.8f)) << map << ' ' << engine::ToText(middle);
      }
    };
    for (auto* door : match.Client(0).scenes.All<DoorInitializer>()) check(door->transform, nullptr);
    for (auto* barricade : match.Client(0).scenes.All<BarricadeManager>())
      check(barricade->transform, barricade->transform->FindBelow("Built")->object);
    EXPECT_GT(doorways, 12) << map;
  }
}

// Else a press that is meant for his victim would begin to break the door that he runs past.
TEST(InTheWay, ANewHunterIsOfferedADoorOnlyIfHisWayLeadsThroughItOrHeTurnsToIt) {
  constexpr int32_t hunter = 0, survivor = 1;
  for (const char* map : {"scenes.battle.mansion", PlaceMatch::mountain, PlaceMatch::hospital}) {
    PlaceMatch match({.characters = {"units.garik"}, .map = map, .files = HuntMatch::WithoutFigures()});
    HuntMatch::Game()->hunts.GetData<DataLong>()->Set(2);
    match.Run(0.5);
    const auto* pointer = match.Client(0).scenes.First<ObjectivePointer>();
    const auto* hands = As<InteractiveActor>(match.Unit(hunter)->Actor());
    ASSERT_TRUE(match.Client(0).scenes.First<ObjectivePointer>()->FollowSurvivor(match.Id(survivor)));
    int32_t doorways = 0;
    const auto isOffered = [&](engine::Transform* doorway, const Vector3& here, const Vector3& heading,
                               const Vector3& prey) {
      match.Move(hunter, here, engine::Quaternion::LookRotation(heading).EulerAngles().y);
      match.Move(survivor, prey);
      match.Run(0.8);
      EXPECT_TRUE(pointer->LeadsHunter());
      return hands->Near() && hands->Near()->Transform()->IsBelow(doorway);
    };
    const auto check = [&](engine::Transform* doorway) {
      for (const float side : {-1.0f, 1.0f}) {
        const Vector3 middle = doorway->Position(), through = doorway->Right() * side;
        const auto here = engine::Navigation::NearestPoint(middle - through * 0.9f, 0.2f);
        const auto there = engine::Navigation::NearestPoint(middle + through * 5, 1);
        const auto onwards = engine::Navigation::NearestPoint(middle - through * 5, 1);
        if (!here || !there || !onwards ||
            WayAhead::LengthBetween(*here, *there) > here->DistanceTo(*there) + 0.5f ||
            WayAhead::LengthBetween(*here, *onwards) > here->DistanceTo(*onwards) + 0.5f)
          continue;
        // A way that is little longer may be open.
        const engine::Hurdle shut{middle - doorway->Forward(), middle + doorway->Forward(), 20};
        engine::NavigationPath way;
        if (!engine::Navigation::FindPath(*here, *there, {&shut, 1}, way) ||
            way.Effort({&shut, 1}) < shut.effort)
          continue;
        doorways++;
        const std::string where = map + (' ' + engine::ToText(middle));
        EXPECT_TRUE(isOffered(doorway, *here, doorway->Forward(), *there)) << where;
        EXPECT_FALSE(isOffered(doorway, *here, doorway->Forward(), *onwards)) << where;
        EXPECT_TRUE(isOffered(doorway, *here, through, *onwards)) << where;
      }
    };
    for (auto* door : match.Client(0).scenes.All<DoorInitializer>()) check(door->transform);
    for (auto* barricade : match.Client(0).scenes.All<BarricadeManager>()) {
      match.Finish(survivor, barricade->behaviour->Id());
      check(barricade->transform);
    }
    EXPECT_GT(doorways, 10) << map;
  }
}

// Or he would have to pull down what he has just built.
TEST(InTheWay, TheArrowLeadsWhoeverHasBuiltABarricadeRoundIt) {
  constexpr int32_t hunter = 4;
  for (const char* map : {"scenes.battle.mansion", PlaceMatch::mountain, PlaceMatch::hospital}) {
    PlaceMatch match({.map = map, .battles = 3, .files = HuntMatch::WithoutFigures()});
    const auto* arrow = match.Client(0).scenes.First<ObjectivePointer>();
    int32_t tempting = 0;
    for (auto* barricade : match.Client(0).scenes.All<BarricadeManager>()) {
      for (const float side : {-1.0f, 1.0f}) {
        const Vector3 middle = barricade->transform->Position();
        const Vector3 through = barricade->transform->Right() * side;
        const auto here = engine::Navigation::NearestPoint(middle - through * 1.2f, 0.3f);
        const auto far = engine::Navigation::NearestPoint(
            {middle.x > 0 ? -30.0f : 30.0f, 0, middle.z > 0 ? -30.0f : 30.0f}, 5);
        const auto leadsThrough = [&] {
          match.Move(0, *here);
          match.Move(hunter, *far);
          match.Run(0.8);
          return arrow->pointer->object->IsActive() && ArrowOnGround(*arrow, *here).Dot(through) > 0.8f;
        };
        if (!here || !far || !leadsThrough()) continue;
        tempting++;
        match.Finish(0, barricade->behaviour->Id());
        EXPECT_FALSE(leadsThrough()) << map << ' ' << engine::ToText(middle);
        break;
      }
    }
    EXPECT_GT(tempting, 0) << map;
  }
}

TEST(InTheWay, ADepartingCabinTakesNobodyAlongWhoWalksUpToItsFront) {
  PlaceMatch match({.characters = {"units.mona", "units.irons"},
                    .map = PlaceMatch::mountain,
                    .files = PlaceMatch::WithoutScenery()});
  match.OnAll([](int32_t) { PlaceMatch::The<EscapeFunicularManager>()->Sync(true); });
  const engine::Transform* cabin = PlaceMatch::The<EscapeFunicularManager>()->aCabin[0]->transform;
  const Vector3 waiting = cabin->Position();
  match.Run(41);  // its first trip has broken the icicles
  for (const int32_t player : {0, 1}) {
    const float side = player == 0 ? -1 : 1;
    match.Move(player, waiting + Vector3{2.2f * side, 0, 2.6f});
    match.Walk(player, {-side, 0, 0}, 0.3);
  }
  const auto isOutside = [&](int32_t player) {
    return match.OnEach([&] { return !match.Unit(player)->transform->Parent(); });
  };
  const auto hasLeft = [&] { return cabin->Position().z >= waiting.z + 8; };
  for (double time = 0; time < 60 && !hasLeft() && isOutside(0) && isOutside(1); time += 0.1) match.Run(0.1);
  EXPECT_TRUE(hasLeft());
  EXPECT_TRUE(isOutside(0) && isOutside(1));
}

}  // namespace
}  // namespace Morvik
