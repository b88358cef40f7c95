#include <cmath>

#include "combat/interaction/InteractiveActor.h"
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

}  // namespace
}  // namespace Morvik
