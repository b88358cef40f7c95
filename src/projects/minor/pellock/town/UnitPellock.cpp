#include "projects/minor/pellock/town/UnitPellock.h"

#include <cmath>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "engine/animation/Animator.h"
#include "engine/graphics/Camera.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "projects/minor/pellock/town/GameControllerPellock.h"
#include "projects/minor/pellock/town/LevelGenerator.h"
#include "projects/minor/pellock/town/LevelPartPellock.h"
#include "projects/minor/pellock/town/LevelPellock.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik::PELLOCK {

void UnitPellock::Init(bool isMe, const std::string& name, int32_t index, LevelPellock* level) {
  IsMe = isMe;
  object->name = name;
  Level = level;
  Index = CurrentIndex = index;
}

void UnitPellock::DriveTo(int32_t block, int32_t line) {
  WENDRAKE::TargetPointResque* slot = PlaceAt(block, line);
  if (!slot) return;
  SetTarget(slot);
  SetCanMove(true);
}

bool UnitPellock::ReachedTargetPrev() {
  const RoadUnit* first = this;
  while (first->PrevUnit) first = first->PrevUnit;
  return first->OnTarget;
}

namespace {

GameControllerPellock* Game() { return OptionalServices::GameManager<GameControllerPellock>(); }
LevelGenerator* Road() { return Game()->Generator(); }

}  // namespace

// All sections have as many lines as the second one.
int32_t UnitPellock::PlacesIn(int32_t) { return Road()->PointsCount(1); }

WENDRAKE::TargetPointResque* UnitPellock::PlaceAt(int32_t stage, int32_t index) {
  engine::Transform* slot = Road()->GetPoint(stage, index);
  return slot ? ExtensionMethods::GetOrAdd<TargetPointResque>(slot->object) : nullptr;
}

// Whoever lets go sees how far each car still drives: it stops only in its slot.
void UnitPellock::EachFrame() {
  RoadUnit::EachFrame();
  LightSlot(InputOn && CanMove() ? As<TargetPointResque>(Target()) : nullptr);
}

void UnitPellock::LightSlot(TargetPointResque* slot) {
  if (slot == lit_) return;
  if (lit_) ExtensionMethods::SafeSetGOstate(lit_->lit, false);
  if (slot) ExtensionMethods::SafeSetGOstate(slot->lit, true);
  lit_ = slot;
}

// The camera follows the last car, so the first ones may have left the picture, or be behind the counters.
bool UnitPellock::IsOutOfSight() const {
  constexpr float counters = 0.9f;  // where they begin, from below
  auto* camera = OptionalServices::MainCamera();
  return camera && camera->Camera()->WorldToViewport(transform->Position()).y > counters;
}

// Cows and tractors stop at the car that they have hit. A train can't.
void UnitPellock::WhenTriggerEntered(engine::Collider* other) {
  const bool isHit = other->object->tag == obstacleTag;
  auto* crossing = isHit ? other->object->GetAbove<LevelPartPellock>() : nullptr;
  // The window that tells it opens at once. The others may still run into the same train.
  if (crossing && InputOn) Game()->accident = crossing->accident + (IsOutOfSight() ? "_ahead" : "");
  RoadUnit::WhenTriggerEntered(other);
  if (!crossing) return;
  if (crossing->transform->Find("Right/Red")) {
    Start(CloseTrack(crossing));
    return;
  }
  for (engine::Animator* timetable : crossing->object->GetAllBelow<engine::Animator>()) timetable->speed = 0;
}

// The next train would drive through the wreck, and a green light beside it would look like the cause.
Routine UnitPellock::CloseTrack(Ref<LevelPartPellock> crossing) {
  for (const char* lamp : {"Right/Green", "Left/Green"})
    ExtensionMethods::SafeSetGOstate(crossing->transform->Find(lamp), false);
  constexpr float outOfSight = 60;
  while (crossing) {
    for (engine::Collider* train : crossing->object->GetAllBelow<engine::Collider>()) {
      if (train->object->tag == obstacleTag && std::abs(train->transform->LocalPosition().x) > outOfSight)
        train->object->SetActive(false);
    }
    co_await NextFrame();
  }
}

void UnitPellock::Explain(const char* reason) { DebugTools::Log(this, DebugSubject::DEV5, reason); }

void TargetPointResque::Describe(engine::Type& type) { type.Field("lit", &TargetPointResque::lit); }
ENGINE_TYPE(TargetPointResque)
ENGINE_TYPE(UnitPellock)

}  // namespace Morvik::PELLOCK
