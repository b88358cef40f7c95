// The player's state, and the conditions that block the unit's movement, its actor and its blows.
#include <algorithm>
#include <utility>

#include "combat/alerts/IAlertPoint.h"
#include "combat/health/IDamageActor.h"
#include "combat/interaction/IActor.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/content/Layers.h"
#include "engine/scene/SceneObject.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/abilities/AbilitiesController.h"
#include "projects/skelvane/units/UnitControllerSkelvane.h"
#include "units/controllers/UnitCondition.h"

namespace Morvik {

// Turns the player's state and a list of conditions into what the unit may do at the moment.
// AddCondition and RemoveCondition change the list and, on the local copy, lead through
// OnConditionsChanged to the movement and the actor, which are worked out afresh from the list. A
// timed blocker stands beside the list and holds up movement until CountDownBlocker has run it
// down. A new state also moves the body between its standing layer and the fallen one, and Escaped
// is final.
void UnitControllerSkelvane::SetState(PlayerState state) {
  // A blow that lands in the same moment must not call him back: the match would wait for him for ever.
  if (currentState == PlayerState::Escaped) return;
  UnitAnimatorController::SetState(state);
  UpdateBodyLayer();
  if (dataInited_ && isMine) abilitiesController->CheckAbilitiesAvailabilityForce();
}

void UnitControllerSkelvane::UpdateBodyLayer() {
  // Until the others hear that a cage has closed, their copies may still stand in it.
  const bool touchesNobody = currentState == PlayerState::Knocked || currentState == PlayerState::Dead ||
                             currentState == PlayerState::Imprisoned;
  // `standingLayer_` holds a value just while the body lies in the fallen layer. Going from
  // Knocked to Imprisoned therefore stops here; otherwise the fallen layer would be saved as the
  // standing one.
  if (!modelTransform_ || touchesNobody == standingLayer_.has_value()) return;
  engine::SceneObject* body = modelTransform_->object;
  if (touchesNobody) {
    standingLayer_ = body->Layer();
    body->SetLayer(engine::Layers::Find("Fallen"));
  } else {
    body->SetLayer(*std::exchange(standingLayer_, std::nullopt));
  }
}

// While he is down, the new layer is only noted and takes effect when he stands up again.
void UnitControllerSkelvane::SetBodyLayer(const std::string& layer) {
  const int32_t number = engine::Layers::Find(layer);
  if (standingLayer_) {
    standingLayer_ = number;
  } else {
    modelTransform_->object->SetLayer(number);
  }
}

bool UnitControllerSkelvane::PlayerHasState(PlayerState state) {
  return Player() && Player()->State() == state;
}

bool UnitControllerSkelvane::HasCondition(const std::vector<UnitCondition>& conditions) {
  return std::ranges::find_first_of(Conditions(), conditions) != Conditions().end();
}

bool UnitControllerSkelvane::HasCondition(std::initializer_list<UnitCondition> conditions) {
  return std::ranges::find_first_of(Conditions(), conditions) != Conditions().end();
}

bool UnitControllerSkelvane::IsPanicking() { return HasCondition({UnitCondition::Panic}); }

bool UnitControllerSkelvane::IsBusy() { return !Conditions().empty() || blockerCustom_ > 0; }

// Conditions are not counted: a second Stun is dropped here, and the first removal ends the stun
// for everybody who asked for it.
void UnitControllerSkelvane::AddCondition(UnitCondition condition) {
  if (HasCondition({condition})) return;
  if (isMine)
    DebugTools::Log(this, DebugSubject::DEV2, ExtensionMethods::Color("+ CONDITION: {0}", "magenta"),
                    condition);
  Conditions().push_back(condition);
  if (IsLocal()) OnConditionsChanged();
  if (condition == UnitCondition::Panic && alertFear_) alertFear_->SetTriggerAlways(true);
}

void UnitControllerSkelvane::RemoveCondition(UnitCondition condition) {
  if (!HasCondition({condition})) return;
  if (isMine)
    DebugTools::Log(this, DebugSubject::DEV2, ExtensionMethods::Color("- CONDITION: {0}", "magenta"),
                    condition);
  std::erase(Conditions(), condition);
  if (IsLocal()) OnConditionsChanged();
  if (condition == UnitCondition::Panic && alertFear_) alertFear_->SetTriggerAlways(false);
}

void UnitControllerSkelvane::OnConditionsChanged() {
  UpdateMoveState();
  UpdateActorState();
}

// Panic and ActionOnTheFly are left out, so he can still run with them, though UpdateActorState
// switches his actor off for both.
bool UnitControllerSkelvane::IsMovementBlocked() {
  return blockerCustom_ > 0 || HasCondition({UnitCondition::Attack, UnitCondition::ActionFull,
                                             UnitCondition::Autopilot, UnitCondition::Stun});
}

// Switching the actor off ends its use, which removes a condition and so comes back here.
void UnitControllerSkelvane::UpdateActorState() {
  IActor* actor = Actor();
  if (!actor || !abilitiesController) return;
  if (PlayerHasState(PlayerState::Knocked) || PlayerHasState(PlayerState::Dead) ||
      PlayerHasState(PlayerState::Escaped)) {
    abilitiesController->StopChannelingAbilities();
    abilitiesController->StopSurvivorSpeedBonuses();
    actor->SetEnabled(false);
  } else if (HasCondition({UnitCondition::ActionFull, UnitCondition::ActionOnTheFly, UnitCondition::Stun,
                           UnitCondition::Panic, UnitCondition::Autopilot})) {
    abilitiesController->StopChannelingAbilities();
    actor->SetEnabled(false);
  } else {
    actor->SetEnabled(true);
  }
  // Panic does not pause the blows, although it switches the actor off.
  if (IDamageActor* blows = DamageActor())
    blows->SetIsPaused(
        HasCondition({UnitCondition::ActionFull, UnitCondition::Stun, UnitCondition::Autopilot}));
}

void UnitControllerSkelvane::SetCustomBlocker(float time) {
  // A blocker is only ever lengthened: with 2 seconds left, a call with 1 changes nothing and a
  // call with 3 makes it 3.
  blockerCustom_ = std::max({blockerCustom_, time, 0.0f});
  UpdateMoveState();
}

void UnitControllerSkelvane::CountDownBlocker() {
  if (blockerCustom_ <= 0) return;
  blockerCustom_ -= engine::Client::Current().clock.Delta();
  // Tells the movement once, on the frame in which the time runs out. A remainder below zero does
  // no harm, as the tests ask for more than 0 and SetCustomBlocker starts from 0 at least.
  if (blockerCustom_ <= 0) UpdateMoveState();
}

void UnitControllerSkelvane::ResetMovement() { SetAxis(0, 0); }

}  // namespace Morvik
