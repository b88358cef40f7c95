/*
 * Checks the signs on the screen that lead a player: the label of another crowd, which turns into
 * an arrow at the edge when that crowd is far away, and the sign of the nearest bonus. Both tests
 * move or remove the thing pointed at, let the client run and compare the sign with places worked
 * out from the scene itself.
 */
#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/crowd/map/BonusesController.h"
#include "projects/crowd/map/CrowdBonuses.h"
#include "projects/crowd/screens/hud/ItemContextPlayer.h"
#include "projects/crowd/screens/hud/ItemNearBonus.h"
#include "tests/projects/crowd/CrowdMatch.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {
namespace {

using engine::Vector2;
using engine::Vector3;

// Labels are matched to crowds by the name of their objects; without a match the result is null,
// so callers have to check it.
ItemContextPlayer* FindLabel(const PlayerCrowd* crowd) {
  const auto labels = engine::Client::Current().scenes.All<ItemContextPlayer>();
  const auto label =
      std::ranges::find(labels, crowd->object->name, [](auto* one) { return one->object->name; });
  return label == labels.end() ? nullptr : *label;
}

TEST(CrowdLabels, ShowTheStrengthOverACrowdAndFromAfarTheWayToIt) {
  CrowdMatch match(R"("botsCount": 1, "spawnNeutrals": false)");
  match.Start();
  RunUntil(match.client, "the other crowd is there", [] { return CrowdMatch::Game()->GetPlayer(1); });
  auto* other = As<PlayerCrowd>(CrowdMatch::Game()->GetPlayer(1));
  other->ColliderInfo()->AI()->SetEnabled(false);
  match.client.Run(3);  // the shields of the start
  // The crowds are put only 2 apart below, and the shields keep them from costing each other
  // members, which would change the number shown.
  for (PlayerCrowd* crowd : {other, CrowdMatch::Mine()}) crowd->SetShield(true);
  // Tops the crowd up to a strength of 4, whatever it has gathered so far; the grade then makes it
  // 6.
  match.Join(other, 4 - other->Power());
  other->GradeUp(1);
  const ItemContextPlayer* label = FindLabel(other);
  ASSERT_TRUE(label);
  EXPECT_EQ(label->count->Text(), "6");
  EXPECT_FALSE(label->maxUnitsPlace->object->IsActive());
  other->SetMaxRecruitCount(6);
  other->OnChange();
  EXPECT_TRUE(label->maxUnitsPlace->object->IsActive());

  const Vector3 here = CrowdMatch::Mine()->transform->Position();
  const Vector2 size = As<engine::Rectangle>(label->transform->Parent())->Size();
  for (float turn = 0; turn < 360; turn += 30) {
    for (const float distance : {2.0f, 90.0f}) {
      const Vector3 way = engine::Quaternion::Euler(0, turn, 0) * Vector3{0, 0, distance};
      As<TopDownPController>(other->Controller())->PutAt(here + way);
      match.client.Run(0.1);
      const bool isFar = distance > 50;
      ASSERT_EQ(label->IsOnScreen(), !isFar) << turn;
      EXPECT_EQ(label->nick->object->IsActive(), !isFar);
      if (!isFar) continue;
      const Vector2 place = label->rectTransform->AnchoredPosition();
      EXPECT_TRUE(place.x >= 0 && place.x <= size.x && place.y >= 0 && place.y <= size.y) << turn;
      // The place of the crowd comes as a share of the screen and is scaled to the size of the
      // label's parent, so that it can be compared with the anchored position.
      const Vector2 crowd =
          ExtensionMethods::From3DToUI(other->Root()->Position(), BehaviourBase::MainCamera()).Scaled(size);
      const Vector3 arrow = label->directionalArrow->transform->Position() - label->rotator->Position();
      // A product of 0.9 allows the arrow to be about 26 degrees off the true direction.
      EXPECT_GT(arrow.XY().Normalized().Dot((crowd - place).Normalized()), 0.9f) << turn;
    }
  }
}

TEST(CrowdLabels, LeadToTheNearestBonus) {
  CrowdMatch match(R"("botsCount": 0, "spawnNeutrals": false)");
  auto* bonuses = match.client.scenes.First<BonusesController>();
  bonuses->bonusesTimer = 0.1f;
  match.Start();
  const auto all = [&] { return match.client.scenes.All<BonusCrowd>(); };
  RunUntil(match.client, "there are bonuses", [&] { return all().size() > 5; });
  // From now on no new bonus should turn up, or the nearest one could change between the wait and
  // the comparison.
  bonuses->bonusesTimer = 1000;
  match.client.Run(0.2);
  const ItemNearBonus* sign = match.client.scenes.First<ItemNearBonus>();
  const auto isAtNearest = [&] {
    match.client.Run(2.1);
    const Vector3 here = CrowdMatch::Mine()->Root()->Position();
    const auto bonusesNow = all();
    const BonusCrowd* nearest = *std::ranges::min_element(
        bonusesNow, {}, [&](auto* bonus) { return bonus->transform->Position().DistanceTo(here); });
    return sign->image->Sprite() == nearest->Sprite();
  };
  for (int i = 0; i < 4; i++) {
    EXPECT_TRUE(isAtNearest());
    engine::Scenes::Destroy(CrowdMatch::Game()->GetNearBonus(CrowdMatch::Mine()->Root()->Position()));
    match.client.Run(0.04);
    RunUntil(match.client, "it points to the next one", [&] { return sign->enabler->IsActive(); });
    // The sign must appear at its place at once: if it slid over from the bonus just destroyed, it
    // would move by more than 1 in the next frame.
    const Vector2 firstSeen = sign->rectTransform->AnchoredPosition();
    match.client.driver.Frame();
    EXPECT_LT(firstSeen.DistanceTo(sign->rectTransform->AnchoredPosition()), 1);
  }
  for (BonusCrowd* bonus : all()) engine::Scenes::Destroy(bonus->object);
  match.client.Run(2.1);
  EXPECT_FALSE(sign->enabler->IsActive());
}

}  // namespace
}  // namespace Morvik
