/*
 * Puts units where something large or solid is about to be, under a landing helicopter, below the
 * ground or before a departing cabin, and checks where they end up. Each test places them with
 * Move, lets time pass and then compares transforms on all clients, since a unit that is right on
 * one client may still be wrong on another.
 */
#include <cmath>

#include "combat/interaction/InteractiveActor.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/Navigation.h"
#include "projects/skelvane/map/escapes/EscapeFunicularManager.h"
#include "tests/projects/skelvane/places/PlaceMatch.h"

namespace Morvik {
namespace {

using engine::Vector3;

TEST(InTheWay, WhoeverStandsWhereTheHelicopterLandsIsMovedToItsDoor) {
  PlaceMatch match({.characters = {"units.mona", "units.irons"},
                    .map = PlaceMatch::hospital,
                    .delay = 0.1,
                    .files = PlaceMatch::WithoutScenery()});
  // Looked up anew at each call, so inside OnAll it gives the pad of the client that is being
  // checked.
  const auto pad = [] { return PlaceMatch::Thing("helicopter")->transform->Parent(); };
  match.Complete(0, "quests.find.handset");
  match.Finish(0, "antenna");
  match.Finish(0, "telephone");
  // Offsets in the pad's own space, one for each unit; the last one, the middle of the pad, goes
  // to the wounded unit 3.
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
      // The door is on the negative x side, so x below -1.2 means beside the hull, and y near 0
      // means on the ground and not on top of it.
      EXPECT_TRUE(place.x < -1.2f && std::abs(place.y) < 0.05f)
          << n << " on client " << client << " is at " << Value(place).ToText();
    }
    EXPECT_EQ(As<InteractiveActor>(match.Unit(client)->Actor())->Near(), PlaceMatch::Thing("helicopter"));
  });
  engine::NavigationPath way;
  engine::Navigation::FindPath(pad()->PointToWorld({3, 0, 0}),
                               PlaceMatch::Thing("helicopter")->PointInterest(), way);
  // A straight way has two corners, its start and its end. From x = 3, opposite the door, a third
  // corner shows that the path bends round the hull.
  EXPECT_GT(way.corners.size(), 2u) << "it leads through the helicopter";
}

TEST(InTheWay, WhoeverIsPressedThroughTheGroundComesBack) {
  PlaceMatch match({.characters = {"units.mona", "units.irons"},
                    .map = PlaceMatch::hospital,
                    .files = PlaceMatch::WithoutScenery()});
  const Vector3 place{4, 0, 12};
  for (const int32_t player : {1, 2}) {
    match.Move(player, place);
    match.Run(0.2);
    // He has stood on the spot for 0.2 seconds before he is put 3 units below it, and has half a
    // second to return.
    match.Move(player, place + Vector3{0, -3, 0});
    match.Run(0.5);
    match.OnAll([&](int32_t) {
      EXPECT_LT(match.Unit(player)->transform->Position().DistanceTo(place), 0.5f) << player;
    });
    // Clears the spot for the next player.
    match.Move(player, {-10, 0, -30});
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
    // At speed 5 for 0.3 seconds he comes up to 1.5 units closer, from 2.2 to about 0.7 beside the
    // cabin's middle line.
    match.Walk(player, {-side, 0, 0}, 0.3);
  }
  const auto isOutside = [&](int32_t player) {
    // Whoever is aboard has the cabin as parent, so no parent means outside.
    return match.OnEach([&] { return !match.Unit(player)->transform->Parent(); });
  };
  const auto hasLeft = [&] { return cabin->Position().z >= waiting.z + 8; };
  // Ends as soon as somebody is taken along, so that the checks below still see him aboard.
  for (double time = 0; time < 60 && !hasLeft() && isOutside(0) && isOutside(1); time += 0.1) match.Run(0.1);
  EXPECT_TRUE(hasLeft());
  EXPECT_TRUE(isOutside(0) && isOutside(1));
}

}  // namespace
}  // namespace Morvik
