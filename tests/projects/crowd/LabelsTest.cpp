#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/crowd/screens/hud/ItemContextPlayer.h"
#include "tests/projects/crowd/CrowdMatch.h"

namespace Morvik {
namespace {

using engine::Vector3;

bool Overlap(const engine::Rectangle* a, const engine::Rectangle* b) {
  const auto one = a->WorldCorners(), other = b->WorldCorners();
  return one[0].x < other[2].x && other[0].x < one[2].x && one[0].y < other[2].y && other[0].y < one[2].y;
}

// Nobody has members, so the labels stay over the points to which they are put.
TEST(CrowdLabels, StandBesideEachOtherWhereverTheCrowdsAre) {
  CrowdMatch match(R"("spawnNeutrals": false)");
  match.Start();
  RunUntil(match.client, "nine other crowds are there", [] { return CrowdMatch::Game()->GetPlayer(9); });
  const Vector3 here = CrowdMatch::Mine()->transform->Position();
  for (const Vector3& direction :
       {Vector3{1, 0, 0}, Vector3{-1, 0, 0}, Vector3{0, 0, 1}, Vector3{0, 0, -1}, Vector3{1, 0, 1},
        Vector3{-1, 0, 1}, Vector3{1, 0, -1}, Vector3{-1, 0, -1}}) {
    for (int32_t team = 1; team < 10; team++) {
      auto* crowd = As<PlayerCrowd>(CrowdMatch::Game()->GetPlayer(team));
      crowd->Root()->SetPosition(here + direction * 100 + Vector3{static_cast<float>(team), 0, 0});
    }
    match.client.Run(0.1);
    std::vector<engine::Rectangle*> taken;
    for (auto* label : match.client.scenes.All<ItemContextPlayer>()) {
      taken.push_back(As<engine::Rectangle>(label->transform));
      if (label->IsOnScreen()) taken.push_back(As<engine::Rectangle>(label->nick->transform));
    }
    ASSERT_EQ(taken.size(), 11u) << "ten labels, and the player's name";
    for (size_t i = 0; i < taken.size(); i++) {
      for (size_t j = 0; j < i; j++) {
        if (taken[i]->Parent() == taken[j]) continue;  // the name and its own label
        EXPECT_FALSE(Overlap(taken[i], taken[j]))
            << taken[i]->object->name << " and " << taken[j]->object->name << " towards " << direction.x
            << ", " << direction.z;
      }
    }
  }
}

}  // namespace
}  // namespace Morvik
