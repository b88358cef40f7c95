/*
 * Runs a list of logics on whatever enters the colliders below the trap. At its start it makes a
 * logic for each known type and subscribes to the collider relays. Entries and exits are then
 * counted per unit, so that a unit with several colliders is handled as one. Both handlers build a
 * TrapContact and pass it to the logics in the order of their types. Disarming ends the
 * subscriptions, and destruction lets the logics undo what they still hold.
 */
#include "projects/skelvane/map/traps/TrapController.h"

#include <algorithm>

#include "combat/health/CollidersProcessor.h"
#include "combat/health/IDamageProcessor.h"
#include "data/stats/SettingsContainer.h"
#include "engine/animation/Animator.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "media/effects/IEffects.h"
#include "projects/skelvane/map/MapUnits.h"
#include "projects/skelvane/map/traps/TrapLogics.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void TrapController::WhenCreated() {
  // Looked up at creation and not at the start, so that SetSetting finds it in the frame in which
  // the trap is made.
  if (!settingsContainer) settingsContainer = object->GetBelow<SettingsContainer>(true);
}

void TrapController::WhenStarted() {
  if (effectId != -1) PlayEffect();
  for (TrapLogicType logicType : logicTypes) {
    // Unknown types give null and are left out, so the loops over the logics need no check.
    if (ITrapLogic* logic = GetTrapLogic(logicType)) logics.emplace_back(logic);
  }
  for (CollidersProcessor* relay : object->GetAllBelow<CollidersProcessor>()) {
    processors.emplace_back(relay);
    relay->onTriggerEnterCallback.Add(this, &TrapController::OnTriggerEnterProcess);
    relay->onTriggerExitCallback.Add(this, &TrapController::OnTriggerExitProcess);
  }
}

void TrapController::WhenDestroyed() {
  for (ITrapLogic* logic : logics) logic->OnDestroy(settingsContainer);
}

void TrapController::PlayEffect() {
  engine::Transform* played =
      Effects() ? Effects()->Play(effectId, transform->Position(), transform->Rotation()) : nullptr;
  // Without an effect service, or when nothing was played, the trap works on without a visible
  // effect.
  if (!played) return;
  effect = played->object->Get<engine::ParticleSystem>();
  if (modelParent) played->SetParent(modelParent->transform);
}

ITrapLogic* TrapController::GetTrapLogic(TrapLogicType logic) {
  switch (logic) {
    case TrapLogicType::ForceAlert:
      return New<TrapForceAlert>();
    case TrapLogicType::Damage:
      return New<TrapDamage>();
    case TrapLogicType::Debuff:
      return New<TrapDebuff>();
    case TrapLogicType::Stagger:
      return New<TrapStagger>();
    case TrapLogicType::Slow:
      return New<TrapSlow>();
    case TrapLogicType::Smell:
      return New<TrapSmell>();
    case TrapLogicType::FullScreenEffect:
      return New<TrapFullScreenEffect>();
    case TrapLogicType::Cough:
      return New<TrapCough>();
    case TrapLogicType::CharactersPenalty:
      return New<TrapCharactersPenalty>();
    case TrapLogicType::MGStack:
      return New<TrapMGStack>();
    case TrapLogicType::Quest:
      return New<TrapQuest>();
    default:
      return nullptr;
  }
}

void TrapController::SetSetting(SettingName name, Clamper* value) {
  if (settingsContainer) settingsContainer->SetSetting(name, value);
}

int32_t TrapController::ChangeInside(engine::Object* key, int32_t delta) {
  if (!key) return -1;
  // A known key never falls below 0. Two colliders of one unit that enter give 1 and then 2; when
  // they leave, they give 1 and then 0.
  int32_t* count = inside.find(key);
  return count ? *count = std::max(0, *count + delta) : inside.set(key, delta);
}

TrapContact TrapController::ContactWith(engine::Collider* other) const {
  return {MapUnits::UnitOf(other), other->object->GetBelow<IDamageProcessor>(), other, settingsContainer,
          Owner()};
}

void TrapController::OnTriggerEnterProcess(engine::Collider* other) {
  const TrapContact contact = ContactWith(other);
  // The key is the unit, whichever of its colliders has touched, or the collider itself when it
  // has no unit. Only a count of 1 reaches the logics, so a second collider of the same unit does
  // not start the effects again.
  if (ChangeInside(contact.victim ? contact.victim->AsObject() : other, 1) != 1) return;
  for (ITrapLogic* logic : logics) logic->OnEnter(contact);
  if (animator) animator->SetEnabled(true);
}

void TrapController::OnTriggerExitProcess(engine::Collider* other) {
  const TrapContact contact = ContactWith(other);
  // Only units have an exit, and only with their last collider: from 2 to 1 nothing happens, from
  // 1 to 0 the effects end.
  if (!contact.victim || ChangeInside(contact.victim->AsObject(), -1) != 0) return;
  for (ITrapLogic* logic : logics) logic->OnExit(contact);
}

void TrapController::DestoyrIn(float seconds) { Start(Disarm(seconds / 2)); }

Routine TrapController::Disarm(float delay) {
  // After the wait exits go unheard as well, so an effect on a unit still inside lasts until
  // WhenDestroyed.
  co_await Seconds(delay);
  for (CollidersProcessor* relay : processors) {
    // A relay may have been destroyed during the wait.
    if (!relay) continue;
    relay->onTriggerEnterCallback.RemoveAll(this);
    relay->onTriggerExitCallback.RemoveAll(this);
  }
}

void TrapController::Describe(engine::Type& type) {
  type.Field("effectId", &TrapController::effectId);
  type.Field("animator", &TrapController::animator);
  type.Field("modelParent", &TrapController::modelParent);
  type.Field("logicTypes", &TrapController::logicTypes);
  type.Field("settingsContainer", &TrapController::settingsContainer);
}
ENGINE_TYPE(TrapController)

}  // namespace Morvik
