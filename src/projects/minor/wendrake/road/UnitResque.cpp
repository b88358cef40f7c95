/*
 * Takes the places of a road unit from its level and lets the player's animals look back at those
 * still crossing. The tail of the column decides which way they look, and an animal that is turned
 * away neither moves nor takes the next step.
 */
#include "projects/minor/wendrake/road/UnitResque.h"

#include <cmath>

#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "projects/minor/wendrake/road/LevelResque.h"

namespace Morvik::WENDRAKE {

bool UnitResque::CheckStageAndIndex(int32_t stage) {
  const RoadUnit* tail = Tail();
  return tail->CurrentStage != stage && tail->CurrentIndex != tail->Index;
}

bool UnitResque::CheckInMove(int32_t stage) {
  const RoadUnit* tail = Tail();
  return tail->CurrentStage == stage && tail->CurrentIndex == tail->Index && !tail->OnTarget;
}

bool UnitResque::CheckRotation() const {
  constexpr float tolerance = 0.5f;
  return !IsMe || std::abs(transform->EulerAngles().y) <= tolerance;
}

bool UnitResque::CheckRotationPrev(int32_t stage) {
  // The question passes up the column and ends at the first unit in another stage.
  if (CurrentStage != stage) return true;
  auto* ahead = As<UnitResque>(PrevUnit.Get());
  const bool isReady = CheckRotation() && turnedIn_ != engine::Client::Current().clock.Frame();
  return isReady && (!ahead || ahead->CheckRotationPrev(stage));
}

int32_t UnitResque::PlacesIn(int32_t stage) { return Level ? Level->GetNeutralCount(stage) : 0; }

TargetPointResque* UnitResque::PlaceAt(int32_t stage, int32_t index) {
  // Needs a Level; NextMove asks PlacesIn first and goes no further when that gives 0.
  engine::Transform* place = Level->GetBlock(stage, index);
  return place ? place->object->Get<TargetPointResque>() : nullptr;
}

void UnitResque::Turn() {
  if (!IsMe || CanMove()) return;
  constexpr float back = 180, rate = 6, nearly = 5;
  const bool looksBack = NextUnit() && (CheckStageAndIndex(CurrentStage) || CheckInMove(CurrentStage));
  const float wanted = looksBack ? back : 0;
  const float seconds = engine::Client::Current().clock.Delta();
  if ((greeting -= seconds) > 0) return;
  const float before = transform->EulerAngles().y;
  if (before == wanted) return;
  float yaw = engine::Maths::Lerp(before, wanted, seconds * rate);
  // Each frame covers only a share of the rest: at 60 frames a second a tenth, so 180 becomes 162
  // and then 145.8. Without the jump over the last 5 degrees the angle would creep on and hold up
  // the next step.
  if (std::abs(yaw - wanted) < nearly) yaw = wanted;
  transform->SetEulerAngles({0, yaw, 0});
  turnedIn_ = engine::Client::Current().clock.Frame();
}

ENGINE_TYPE(UnitResque)

}  // namespace Morvik::WENDRAKE
