/*
 * Runs a stage from its last island: it gathers the checkpoints, measures progress along them and
 * answers the hero's arrival. WhenStarted has to come first, since FindCheckPoints fills the list,
 * the ends and the length that the other methods read. A touched checkpoint comes back through
 * ActivatePoint to the player, who is set from outside by SetPlayer. Landing on the island sends
 * BossDie and switches the objects; the reward waits until a Say message with Thanks reaches
 * Reaction.
 */
#include "projects/hero/world/StageController.h"

#include <algorithm>
#include <cmath>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "projects/hero/data/stages/DataStageHero.h"
#include "projects/hero/player/PlayerHero.h"
#include "projects/hero/world/SayTextTypeHero.h"
#include "projects/hero/world/StageCheckPoint.h"
#include "projects/hero/world/Tags.h"

namespace Morvik {

using engine::Vector3;

std::string StageController::Description() { return "[BossIsland] " + object->name; }

void StageController::SetDescription(const std::string& description) { object->name = description; }

void StageController::SetStartCheckPoint(StageCheckPoint* point) { startCheckPoint_ = point; }
void StageController::SetLastCheckPoint(StageCheckPoint* point) { lastCheckPoint_ = point; }
void StageController::SetPlayer(HERO::PlayerHero* player) { player_ = player; }

DataStagesHero* StageController::Stages() {
  // Looked up at first use and then kept. While nothing is found, the next call tries again.
  if (!stages_) stages_ = ExtensionsBase::GetDatas<DataStagesHero>(ReferenceType::Stages);
  return stages_;
}

void StageController::WhenStarted() {
  // Two directions: the listener hears what this island sends, and the island itself hears the UI
  // messages that end in Reaction.
  if (auto* listener = OptionalServices::ByKey(listenerType)) AddSubscriber(listener);
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  FindCheckPoints();
}

// All over the stage, whose top object is somewhere above this island.
void StageController::FindCheckPoints() {
  for (StageCheckPoint* point : transform->Root()->object->GetAllBelow<StageCheckPoint>()) {
    if (!point->IsEnabled()) continue;
    point->SetStageController(this);
    // Order -1 wins whenever it turns up. A point of order 0 stands in only while no start is
    // known, so the order in which the points are found doesn't matter.
    if (point->order == -1 || (point->order == 0 && !startCheckPoint_)) startCheckPoint_ = point;
    // The start stays out of the list so that index and order agree: order 0 lies at index 0.
    // NextCheckPoint counts on it.
    if (point->order == -1) continue;
    if (!lastCheckPoint_ || point->order > lastCheckPoint_->order) lastCheckPoint_ = point;
    checkPoints_.push_back(point);
  }
  // Measured along x only; height plays no part. Without both ends the length stays as it was, 0
  // by default, and GetCompletePercent then answers 0.
  if (startCheckPoint_ && lastCheckPoint_)
    levelLength_ = std::abs(lastCheckPoint_->Position().x - startCheckPoint_->Position().x);
  if (!startCheckPoint_ || startCheckPoint_->order != -1)
    DebugTools::Error(this, DebugSubject::PROG, "The level has no checkpoint with order -1");
  // Points are found in the order of the scene, not of the stage. Among equal orders the one found
  // first stays first, and Points() keeps that one.
  std::ranges::stable_sort(checkPoints_, {}, [](const auto& point) { return point->order; });
}

StageCheckPoint* StageController::GetPoint(int32_t index) const {
  if (checkPoints_.empty()) return nullptr;
  // Any index is allowed: of four points, -1 gives the first and 9 gives the fourth.
  return checkPoints_[std::clamp<int64_t>(index, 0, std::ssize(checkPoints_) - 1)];
}

void StageController::ActivatePoint(StageCheckPoint* point) {
  if (player_ && point) player_->SetCheckPoint(point);
}

float StageController::GetCompletePercent(const Vector3& position) const {
  if (!startCheckPoint_ || levelLength_ <= 0) return 0;
  // A fraction, not a percentage. The 1 added lets the last checkpoint count as fully reached:
  // with a length of 100 it gives 101 / 100 = 1.01, and the start gives 0.01. The distance has no
  // sign, so going back behind the start raises it too.
  return (std::abs(startCheckPoint_->Position().x - position.x) + 1) / levelLength_;
}

void StageController::ActivateSalvableUnit() { ExtensionMethods::SafeSetGOstate(salvableUnit, true); }

const engine::Map<int64_t, Ref<StageCheckPoint>>& StageController::Points() {
  // Built once, at the first call that finds checkpoints; later changes to the list aren't seen.
  // Of two points with the same order the first is kept and the other is reported.
  if (!points_.empty()) return points_;
  for (StageCheckPoint* point : checkPoints_) {
    if (!points_.contains(point->order)) {
      points_.set(point->order, point);
      continue;
    }
    DataStageHero* stage = Stages() ? Stages()->Current() : nullptr;
    DebugTools::Error(this, DebugSubject::PROG,
                      "StageController/CheckPoints Stage {0} has checkpoint with same order! {1}",
                      stage && stage->Reference() ? stage->Reference()->Name() : "", point->order);
  }
  return points_;
}

void StageController::WhenTriggerEntered(engine::Collider* other) { OnTouched(other->object); }

// Whoever only runs into the side of the island may still fall.
void StageController::WhenCollisionBegan(const engine::Collision& collision) {
  // A landing from above has a normal with negative y here. A purely sideways hit has y = 0 and
  // doesn't count.
  if (collision.normal.y < 0) OnTouched(collision.collider->object);
}

void StageController::OnTouched(engine::SceneObject* other) {
  // Until SetPlayer has been called, and once the hero is dead, reaching the island completes
  // nothing.
  if (other->tag != Tags::PLAYER_TAG || !player_ || player_->IsDead()) return;
  player_->DropCurrentWeapon();
  // The place of the one to be rescued, or of the island itself if there is nobody.
  const Vector3 place = salvableUnit ? salvableUnit->transform->Position() : transform->Position();
  ExtensionsBase::Reaction(StaticType::UI, Message::BossDie, {place});
  ActivateSalvableUnit();
  for (engine::SceneObject* thing : objectsToDisable) ExtensionMethods::SafeSetGOstate(thing, false);
  for (engine::SceneObject* thing : objectsToEnable) ExtensionMethods::SafeSetGOstate(thing, true);
  DebugTools::Warning(this, DebugSubject::PROG, "Level complete: {0}", other->name);
}

void StageController::Event(Message message, const Params& parameters) {
  DebugTools::Log(this, DebugSubject::PROG, "{0} Event: {1}", object->name, message);
  SenderAndSubscriber::Event(message, parameters);
}

void StageController::Reaction(Message message, const Params& parameters) {
  const Vector3 place = salvableUnit ? salvableUnit->transform->Position() : transform->Position();
  // Other lines, such as SaveMe, pay nothing.
  if (message == Message::Say && parameters.Get<SayTextTypeHero>() == SayTextTypeHero::Thanks) {
    ExtensionMethods::SafeSetGOstate(openEffect, true);
    ExtensionsBase::Reaction(StaticType::PlayerData, Message::Reward,
                             {Stages()->SavedReward(), place, int64_t{1}, true});
  } else if (message == Message::ChainRewardReady) {
    Stages()->TakeSavedReward(place, parameters.Get<int64_t>(), parameters.Get<bool>(0),
                              parameters.Get<bool>(1));
  }
}

void StageController::Describe(engine::Type& type) {
  type.Field("salvableUnit", &StageController::salvableUnit);
  type.Field("listenerType", &StageController::listenerType);
  type.Field("objectsToEnable", &StageController::objectsToEnable);
  type.Field("objectsToDisable", &StageController::objectsToDisable);
  type.Field("openEffect", &StageController::openEffect);
}
ENGINE_TYPE(StageController)

}  // namespace Morvik
