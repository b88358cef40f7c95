/*
 * Carries out the shared life of a controller: it registers for updates and listens to triggers on
 * start, dies once when it meets a dead zone, and withdraws from updates on destruction. Setters
 * mostly store what the getters return, but enabling also reaches the AI. For bots it judges
 * availability by the player's state and offers itself as something to follow.
 */
#include "units/controllers/UnitControllerBase.h"

#include "combat/health/CollidersProcessor.h"
#include "combat/weapons/IWeaponSwitcher.h"
#include "core/routines/IUpdateSystem.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "data/stats/ISettingsContainer.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "media/effects/EffectSettings.h"
#include "media/effects/EffectTarget.h"
#include "online/players/IPlayer.h"
#include "units/bots/AIBehaviourName.h"
#include "units/bots/IAI.h"
#include "units/bots/IActionsFactory.h"
#include "units/controllers/PlayerState.h"

namespace Morvik {

// Gives both members an object from the beginning, so their getters return null only if a setter
// was handed null.
UnitControllerBase::UnitControllerBase()
    : waitAfterExecute_(New<Clamper>()), stats_(New<engine::Dictionary>()) {}

void UnitControllerBase::WhenStarted() {
  // Starts the second that Immortal measures.
  createTime = engine::Client::Current().clock.Now();
  AddToManager();
  collidersProcessor = object->Get<CollidersProcessor>();
  // The processor is optional; without one no trigger reaches this class and dead zones go
  // unnoticed.
  if (collidersProcessor) {
    collidersProcessor->onTriggerEnterCallback.Add(this, &UnitControllerBase::OnTriggerEnterReceive);
  }
  effectSettings = object->Get<EffectSettings>();
}

void UnitControllerBase::WhenDestroyed() { RemoveFromManager(); }

void UnitControllerBase::AddToManager() {
  // Without an update system, joining and leaving do nothing.
  if (auto* updates = OptionalServices::UpdateSystem()) updates->AddUpdatable(this);
}

void UnitControllerBase::RemoveFromManager() {
  if (auto* updates = OptionalServices::UpdateSystem()) updates->RemoveUpdatable(this);
}

// Only reports the state: Death does not ask it, so a dead zone kills in the first second too.
bool UnitControllerBase::Immortal() const { return engine::Client::Current().clock.Now() - createTime < 1; }

void UnitControllerBase::OnTriggerEnterReceive(engine::Collider* collider) {
  if (collider->object->tag == "DeadZone") OnDeadZoneEnter(collider);
}

void UnitControllerBase::OnDeadZoneEnter(engine::Collider* collider) {
  // The performer is looked up on the zone's object and may be null, so OnDeath listeners have to
  // expect that.
  Death(collider->object->Get<IPerformer>());
}

void UnitControllerBase::Death(IPerformer* performer) {
  if (Dead) return;
  // Listeners run before Dead is set and still read false from it. The effect comes last.
  onDeath_(this, performer);
  Dead = true;
  if (effectSettings) effectSettings->Play(EffectTarget::Destroy);
}

std::string UnitControllerBase::Description() {
  if (!description_.empty()) return description_;
  return "[" + std::string(ObjectType().ShortName()) + "] " + object->name;
}

std::string UnitControllerBase::Name() { return object->name; }

void UnitControllerBase::SetName(const std::string& name) { object->name = name; }

void UnitControllerBase::SetPlayer(IPlayer* player) { player_ = player; }

void UnitControllerBase::SetStats(engine::Dictionary* stats) { stats_ = stats; }

void UnitControllerBase::SetAI(IAI* ai) { ai_ = ai; }

void UnitControllerBase::SetWeaponSwitcher(IWeaponSwitcher* switcher) { weaponSwitcher_ = switcher; }

void UnitControllerBase::SetWaitAfterExecute(Clamper* wait) { waitAfterExecute_ = wait; }

// Stores only the request in controlAxis; the axis that GetAxis returns is left alone.
void UnitControllerBase::SetAxis(float x, float z) {
  controlAxis[0] = x;
  controlAxis[1] = z;
}

void UnitControllerBase::SetAxis(const engine::Map<int32_t, float>& axes) {
  const float* x = axes.find(0);
  const float* z = axes.find(1);
  SetAxis(x ? *x : 0, z ? *z : 0);
}

void UnitControllerBase::SetEnabled(bool enabled) {
  Component::SetEnabled(enabled);
  // The brain follows its controller, so a disabled unit does not go on with an enabled AI.
  if (IAI* brain = AI()) brain->SetEnabled(enabled);
}

ISettingsContainer* UnitControllerBase::SettingsContainer() {
  // Searched on first use and then kept. If nothing was found, the next call searches again, so a
  // container added later is still picked up.
  if (!settingsContainer) settingsContainer = object->GetBelow<ISettingsContainer>(!object->IsActive());
  return settingsContainer;
}

bool UnitControllerBase::AbilityIsAvailable(const std::string&, ReferenceAbility*& ability) {
  // Cleared although the answer is true, so a caller must check the pointer before using the
  // ability.
  ability = nullptr;
  return true;
}

bool UnitControllerBase::GetAvailable() {
  if (!Player()) return true;
  const PlayerState state = Player()->State();
  return state != PlayerState::Knocked && state != PlayerState::Imprisoned && state != PlayerState::Dead &&
         state != PlayerState::Escaped;
}

// Narrower than unavailability: Dead and Escaped fulfil both, while a Knocked or Imprisoned player
// is unavailable but not completed.
bool UnitControllerBase::GetCompleted() {
  return Player() && (Player()->State() == PlayerState::Dead || Player()->State() == PlayerState::Escaped);
}

// The AI is used without a check and must not be null. One of the same team is refused, as is any
// when there is no ActionsFactory. Otherwise it gets a follow action towards this unit under
// Calmness, with a random time from 12 to 18.
bool UnitControllerBase::Execute(IAI* ai) {
  IActionsFactory* factory = ActionsFactory();
  if (ai->Team() == Team() || !factory) return false;
  const float time = engine::Client::Current().random.Float(12, 18);
  ai->AddAction(AIBehaviourName::Calmness, factory->CreateFollow(TransformInterest(), ai, time, 1), false);
  return true;
}

void UnitControllerBase::Describe(engine::Type& type) {
  type.Field("isMine", &UnitControllerBase::isMine);
  type.Field("team", &UnitControllerBase::team_);
  type.Field("weightFactor", &UnitControllerBase::weightFactor);
  type.Field("waitAfterExecute", &UnitControllerBase::waitAfterExecute_);
}
ENGINE_TYPE(UnitControllerBase)

}  // namespace Morvik
