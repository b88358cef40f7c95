/*
 * Moves a unit straight from one target to the next and reports arrivals and crashes through
 * OnEndMove. In each frame a held finger may first pick a new target, then the unit turns, and
 * then it moves. The tail of a column is the signal for all its units: while it is under way,
 * nobody picks a new target. Places pass between units through their Owner, which is set on
 * arrival and cleared when the unit sets out again. A vehicle without a target uses the same
 * movement and goes on until a trigger ends it.
 */
#include "projects/minor/wendrake/road/RoadUnit.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/animation/Animator.h"
#include "engine/content/Layers.h"
#include "engine/device/Input.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/ui/canvas/Pointers.h"

namespace Morvik::WENDRAKE {

using engine::Vector3;

namespace {

// What the parameter "State" of an animator says.
enum Pose : int32_t { Standing = 0, Moving = 1, Crashed = 2 };

}  // namespace

void RoadUnit::SetCanMove(bool value) {
  ExtensionMethods::SafeSetInt(animator_, "State", value ? Moving : Standing);
  canMove_ = value;
}

void RoadUnit::SetTarget(TargetPointResque* target) {
  if (target == target_) return;
  target_ = target;
  OnTarget = false;
  TimeSetTarget = engine::Client::Current().clock.Now();
}

// Sets both directions of the link: Tail follows the next units, CheckTime looks at the previous
// one. The links must not form a ring, or Tail would never end.
void RoadUnit::SetNextUnit(RoadUnit* unit) {
  if (unit) unit->PrevUnit = this;
  nextUnit_ = unit;
}

RoadUnit* RoadUnit::Tail() {
  RoadUnit* tail = this;
  while (RoadUnit* next = tail->NextUnit()) tail = next;
  return tail;
}

// The unit is taken to stand on its own place already, so its first step leads to Index + 1.
void RoadUnit::StartGame() {
  InputOn = true;
  CurrentIndex = Index;
}

void RoadUnit::SetPosition(const Vector3& position) {
  constexpr float above = 5, reach = 100, gap = 0.05f;
  // The ray starts 5 above the position and reaches 100 down, so it finds ground as far as 95
  // below it. Without a hit the position is taken as it is.
  const auto ground = engine::Physics::CastRay({position + Vector3::Up() * above, Vector3::Down()}, reach,
                                               engine::Layers::Mask({"Default"}));
  transform->SetPosition(ground ? ground->point + Vector3::Up() * gap : position);
}

void RoadUnit::SetModel(engine::SceneObject* value) {
  if (!value) return;
  engine::Scenes::Destroy(model);
  model = value;
  model->transform->SetParent(modelParent, false);
  model->transform->SetLocalPosition({});
  model->transform->SetLocalRotation(engine::Quaternion::Identity());
  // IsMe is read only here, so it must be set before the model.
  ExtensionMethods::SetLayer(object, engine::Layers::Find(IsMe ? "UnitPlayer" : "UnitOther"));
  if (engine::Transform* shadow = model->transform->Find("shadow"))
    ExtensionMethods::SetLayer(shadow->object, engine::Layers::Find("Garage"));
  animator_ = model->GetBelow<engine::Animator>();
}

void RoadUnit::Crash() {
  SetCanMove(false);
  // This must follow SetCanMove, which has just set the pose to Standing.
  ExtensionMethods::SafeSetInt(animator_, "State", Crashed);
}

float RoadUnit::DistancePercent() const {
  // With 200 in full and 50 still to go this gives 0.75. A full distance of 0 would divide by
  // zero.
  return fullDistance == 0 ? 0 : engine::Maths::Clamp01(1 - currentDistance / fullDistance);
}

bool RoadUnit::CheckTime() const {
  constexpr float lag = 0.05f;
  return !PrevUnit || engine::Client::Current().clock.Now() - PrevUnit->TimeSetTarget > lag;
}

// Input only picks the next target. Turn and Move run without it, so traffic, whose InputOn stays
// off, moves all the same.
void RoadUnit::EachFrame() {
  if (!InputOn) {
    Explain("InputOn");
  } else if (Tail()->OnTarget && MayStep() && IsCalled()) {
    NextMove();
  }
  Turn();
  Move();
}

// A finger on a button or in a window means that one, not the road.
bool RoadUnit::IsCalled() {
  const auto& input = engine::Client::Current().Of<engine::Input>();
  return input.IsHeld(engine::Key::Primary) && !engine::Pointers::Hit(input.PointerPosition());
}

void RoadUnit::NextMove() {
  const bool isTailHere = Tail()->CurrentStage == CurrentStage;
  if (isTailHere) {
    CurrentIndex++;
    SetCanMove(true);
  }
  const int32_t places = PlacesIn(CurrentStage);
  if (places == 0) return;
  if (CurrentIndex >= places) {
    if (!isTailHere) return;
    CurrentStage++;
    // With 3 places and an Index of 1, a unit heads for 2 and then for place 1 of the next stage.
    CurrentIndex = Index;
  }
  // A unit that waits for the tail gets its old target again. SetTarget ignores that, so OnTarget
  // and the time stay as they are.
  SetTarget(PlaceAt(CurrentStage, CurrentIndex));
  if (Target()) return;
  // The end of the road: without a target it would never stop again.
  SetCanMove(false);
  Stop(true);
  InputOn = false;
}

void RoadUnit::Move() {
  if (!canMove_ || !IsFacingAhead()) return;
  if (!CheckTime()) return Explain("checktime");
  // Whoever has to wait keeps the place on which he stands.
  if (target_ && target_->Owner && target_->Owner != this) return Explain("owner");
  if (OldTarget) OldTarget->Owner = nullptr;
  OldTarget = nullptr;

  const float seconds = engine::Client::Current().clock.Delta();
  const float step = speed->current * seconds;
  const Vector3 place = rigidbody->Position();
  // It never steers, so a slow frame must not carry it past its target.
  constexpr float near = 0.25f;
  // At 10 metres a second a frame of 0.1 seconds makes a step of 1 metre, so the unit arrives from
  // up to 1 metre away; in shorter frames the 0.25 counts.
  if (target_ && place.DistanceTo(target_->transform->Position()) < std::max(near, step)) return Arrive();
  rigidbody->MoveTo(place + transform->Forward().Scaled({1, 0, 1}) * step);
  speed->Set(speed->current + seconds * acceleration);
}

void RoadUnit::Arrive() {
  rigidbody->MoveTo(target_->transform->Position());
  OnTarget = true;
  SetCanMove(false);
  speed->Reset();
  target_->Owner = this;
  OldTarget = target_;
  // The event comes last, so that listeners find the place taken and the speed reset.
  Stop(true);
}

void RoadUnit::WhenTriggerEntered(engine::Collider* other) {
  const std::string& tag = other->object->tag;
  if (tag == obstacleTag) {
    DebugTools::Warning(this, DebugSubject::PROG, "{0} has met {1}", object->name, other->object->name);
    Stop(false);
    Crash();
  } else if (tag == endTag) {
    // SpawnResque destroys the vehicle in answer to this, so nothing of the unit may be used
    // afterwards.
    Stop(true);
  } else if (tag == exitTag && GameController) {
    GameController->IncrementPoints();
  } else if (tag == moneyTag && GameController) {
    GameController->IncrementMoney();
  }
}

void RoadUnit::Describe(engine::Type& type) {
  type.Field("modelParent", &RoadUnit::modelParent);
  type.Field("rigidbody", &RoadUnit::rigidbody);
  type.Field("speed", &RoadUnit::speed);
  type.Field("acceleration", &RoadUnit::acceleration);
  type.Field("fullDistance", &RoadUnit::fullDistance);
  type.Field("currentDistance", &RoadUnit::currentDistance);
}
ENGINE_TYPE(RoadUnit)

}  // namespace Morvik::WENDRAKE
