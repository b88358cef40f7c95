// Whether an ability can be used, and the way of a use from its host to every client.

#include <algorithm>

#include "combat/interaction/IInteractive.h"
#include "combat/interaction/IInteractiveProcessor.h"
#include "combat/quests/ISpecialDispatcher.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "engine/scene/Transform.h"
#include "online/connector/IConnector.h"
#include "online/connector/NetEvent.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/abilities/AbilitiesController.h"
#include "projects/skelvane/abilities/AbilityFeedback.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/abilities/IAbilityInBattle.h"
#include "projects/skelvane/abilities/inventory/UnitInventory.h"
#include "projects/skelvane/abilities/logics/BonusApplierSV.h"
#include "projects/skelvane/data/abilities/AbilityMode.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/map/cages/ICage.h"
#include "projects/skelvane/map/cages/ICagesDispatcher.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/network/MatchEvents.h"
#include "projects/skelvane/units/UnitControllerSkelvane.h"
#include "units/controllers/UnitCondition.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

namespace {

// Decides whether an ability can be used and carries a use from the host to the other clients.
// UpdateAvailability runs the common checks and the ability's own rule, and reports a change.
// UseAbilityHost settles target and chance, sends an AbilityTriggered event and runs
// UseAbilityLocal; a received use joins at UseAbilityReceived and mostly ends in the same method,
// which starts cooldown, bonus, sound and effect. Channeling ties both halves together: while
// channelingAbilities_ has an entry, no ability is available, until StopChannelingAbilities or the
// logic's own end empties it.
bool WorksWhileBusy(const std::string& id, ReferenceAbility* ability) {
  return ability->IsPassive() || id == ItemId::painkiller || id == ItemId::sedative ||
         id == AbilityId::respawn || id == AbilityId::concentration;
}

bool OpensCage(const std::string& id) { return id == AbilityId::cage || id == ItemId::lockpicks; }

}  // namespace

// Availability

bool AbilitiesController::AbilityIsAvailable(const std::string& id, ReferenceAbility*& ability) {
  // The ability is filled in even when the answer is false, so a caller can tell one that is held
  // but not ready from one that isn't held, where it is null.
  IAbilityInBattle* held = GetAbilityInBattle(id);
  ability = held ? held->Ability() : nullptr;
  return held && UpdateAvailability(id);
}

// Null covers both cases, not held and not usable now, so callers need a single test.
ReferenceAbility* AbilitiesController::Available(const std::string& id) {
  ReferenceAbility* ability = nullptr;
  return AbilityIsAvailable(id, ability) ? ability : nullptr;
}

bool AbilitiesController::UpdateAvailability(const std::string& id) {
  IAbilityInBattle* held = GetAbilityInBattle(id);
  const bool available = CheckAbilityAvailability(id);
  // Only a change is reported, which keeps the repeated checks of the coroutine quiet. The new
  // state is stored before the event goes out, so a listener that asks finds it up to date.
  if (held && held->Available() != available) {
    held->SetAvailable(available);
    unitController_->SendAbilityChanged(id, available);
  }
  return available;
}

bool AbilitiesController::CheckAbilityAvailability(const std::string& id) {
  IAbilityInBattle* held = GetAbilityInBattle(id);
  // One channeled ability blocks all others, passive ones included. An id that isn't held ends
  // here too, so the code below may use held freely.
  if (!held || held->OnCooldown() || !channelingAbilities_.empty()) return false;
  if (IGameManager* match = OptionalServices::GameManager(); match && match->EndCoroutineStarted())
    return false;
  ReferenceAbility* ability = held->Ability();
  if (IsBusy() && !WorksWhileBusy(id, ability)) return false;
  // A second speed-up waits for the running one, unless the ability is marked as overriding it.
  if (ability->IsSpeedUp() && !ability->IsSpeedUpOverride() && unitController_->speed.SpeedUpCor())
    return false;
  return MeetsOwnRule(id, ability);
}

// Runs after the common checks. An id without a rule here is available once those have passed, so
// a new ability needs a line only if it has a condition of its own.
bool AbilitiesController::MeetsOwnRule(const std::string& id, ReferenceAbility* ability) {
  if (id == ItemId::nomadrenaline) return !HasAbilityEffect(id);
  if (id == ItemId::sedative) return HasHandsFree() && !HasAbilityEffect(id);
  if (id == ItemId::club) return HasHandsFree();
  if (id == ItemId::painkiller) return HasHandsFree() && IsCrippled();
  if (id == AbilityId::healing) return PlayerHasState(PlayerState::Injured);
  if (OpensCage(id)) return IsAloneWithCage();
  if (id == AbilityId::respawn) return PlayerHasState(PlayerState::Knocked);
  if (id == AbilityId::sprint) return IsWalking() && !unitController_->HasNoTerrainCollision();
  if (id == AbilityId::alert || id == AbilityId::monkery) return IsWalking();
  if (id == AbilityId::fromTheCorner)
    return IsWalking() && !unitController_->HasCondition({UnitCondition::Interaction});
  if (id == AbilityId::concentration) {
    IInteractive* work = unitController_->CurrentInteractive();
    // The test for null stands before Hasten(), as the unit may have no current interactive.
    return unitController_->HasCondition({UnitCondition::Interaction}) && work && work->Hasten();
  }
  if (id == AbilityId::teleport || id == AbilityId::frighten) {
    // One radius splits the two abilities. With a Radius of 10, a survivor at 8 allows frighten;
    // at exactly 10 or beyond, teleport is allowed instead, so they are not available together.
    const bool near = SurvivorDistance() < ability->Settings()->Get(SettingName::Radius)->current;
    return id == AbilityId::frighten ? near : !near;
  }
  return true;
}

bool AbilitiesController::HasHandsFree() {
  return !unitController_->HasCondition(
      {UnitCondition::ActionFull, UnitCondition::ActionOnTheFly, UnitCondition::Stun});
}

bool AbilitiesController::IsWalking() { return Player() && Player()->IsWalking(); }

float AbilitiesController::SurvivorDistance() {
  return SpecialDispatcher()->GetClosestUnitDist(transform->Position(), HuntTeams::survivors);
}

bool AbilitiesController::IsAloneWithCage() {
  // The cage is looked up only for an imprisoned unit; for others it stays null and the answer is
  // false.
  ICage* cage = PlayerHasState(PlayerState::Imprisoned) ? MyCage() : nullptr;
  return cage && !cage->InteractiveProcessor()->IsBeingUsed(nullptr);
}

ICage* AbilitiesController::MyCage() {
  auto* cages = ICagesDispatcher();
  return cages ? cages->GetMyCage(DamageProcessor()) : nullptr;
}

void AbilitiesController::CheckAbilitiesAvailabilityForce() {
  // A listener may add or remove an ability.
  for (const std::string& id : std::vector(abilitiesID_)) UpdateAvailability(id);
}

// Only the buttons of the player's own unit follow it; whoever else wants to know asks at that moment.
void AbilitiesController::RestartAbilitiesAvailablityCoroutine() {
  if (!IsMine()) return;
  // The old coroutine holds the old ids, so it is stopped before a new one starts with the present
  // list. A change to abilitiesID_ needs this restart to be followed.
  abilitiesAvailabilityCoroutine_.Stop();
  Start(CheckAbilitiesAvailabilityCoroutine(abilitiesID_), &abilitiesAvailabilityCoroutine_);
}

// The ids are taken by value on purpose of lifetime: the coroutine outlives the call, and its copy
// stays whole while abilitiesID_ changes.
Routine AbilitiesController::CheckAbilitiesAvailabilityCoroutine(std::vector<std::string> ids) {
  while (true) {
    for (const std::string& id : ids) UpdateAvailability(id);
    co_await Seconds(tick);
  }
}

// A use

bool AbilitiesController::IsAimed(const std::string& id) {
  // For these ids a use needs a target: UseAimed gives up without one, and UseAbilityReceived
  // drops the event.
  return id == AbilityId::frighten || id == AbilityId::favorite || id == AbilityId::headStrike ||
         id == AbilityId::fromTheCorner || id == AbilityId::memories || id == AbilityId::infection ||
         id == ItemId::muzzle || id == ItemId::nomadYellow;
}

void AbilitiesController::UseAbilityHost(ReferenceAbility* ability, AbilityMode mode) {
  const auto modeByte = static_cast<uint8_t>(mode);
  // Tested before IsAimed, which also contains frighten, because this one looks for the closest
  // survivor instead of taking the last interacted unit.
  if (ability->id == AbilityId::frighten) return UseFrighten(ability, modeByte);
  if (IsAimed(ability->id)) return UseAimed(ability, modeByte);
  UseAbilityLocal(ability, {modeByte});
  const AbilityEvent event{.caster = ViewID(), .ability = ability->id, .mode = modeByte};
  SendToOthers(NetEvent::AbilityTriggered, event.Write());
}

void AbilitiesController::UseFrighten(ReferenceAbility* ability, uint8_t mode) {
  IUnitController* target = ClosestUnit(HuntTeams::survivors);
  SetLastInteractedUnit(target);
  // A sedated or absent target ends the use before UseAbilityLocal, so no cooldown starts and
  // nothing is sent.
  if (!target || target->IsSedated()) return;
  UseAbilityLocal(ability, {target});
  const AbilityEvent event{
      .caster = ViewID(), .target = target->ViewID(), .ability = ability->id, .mode = mode};
  SendToOthers(NetEvent::AbilityTriggered, event.Write());
}

void AbilitiesController::UseAimed(ReferenceAbility* ability, uint8_t mode) {
  IUnitController* target = LastInteractedUnit();
  if (!target) return;
  // What the host decides travels with the use, so that all clients agree on it.
  Params decided;
  if (ability->id == AbilityId::memories)
    decided.Add(ExtensionMethods::GetRnd(100) < Logic(ability->logic)->Count);
  // The counter of alertMan becomes the infection's strength, which InfectionCount reads back and
  // ApplyInfection clamps.
  if (ability->id == AbilityId::infection) decided.Add(Logic(LogicId::alertMan)->Counter());

  const AbilityEvent event{.caster = ViewID(),
                           .target = target->ViewID(),
                           .ability = ability->id,
                           .decided = decided,
                           .mode = mode};
  SendToOthers(NetEvent::AbilityTriggered, event.Write());
  UseAbilityLocal(ability, ExtensionMethods::Append(decided, true, {target}));
}

void AbilitiesController::UseAbilityReceived(const std::string& id, const Params& parameters) {
  DebugTools::Log(this, DebugSubject::DEV2, ExtensionMethods::Color("UseAbilityReceived {0}", "green"), id);
  IAbilityInBattle* held = GetAbilityInBattle(id);
  IUnitController* target = parameters.Get<IUnitController>();
  if (!held || !held->Ability() || (IsAimed(id) && !target))
    return DebugTools::Log(this, DebugSubject::DEV2, "UseAbilityNet isn't available {0}", id);
  if (OpensCage(id)) {
    // The mini-game is played on the prisoner's client, which reports how it ends.
    if (ICage* cage = MyCage()) cage->EnableProcessors(false);
    // The use stops here without cooldown or bonus; ForceUseItem takes the lockpicks from the
    // inventory and does nothing for the cage ability, unless that is an item.
    return ForceUseItem(id);
  }
  // Stored first, so that code which asks for the last interacted unit finds the same target as on
  // the host.
  if (target) SetLastInteractedUnit(target);
  UseAbilityLocal(held->Ability(), parameters);
}

void AbilitiesController::UseAbilityLocal(ReferenceAbility* ability, const Params& parameters) {
  const std::string& id = ability->id;
  const auto mode = static_cast<AbilityMode>(parameters.Get<uint8_t>());
  DebugTools::Log(this, DebugSubject::DEV2, ExtensionMethods::Color("UseAbilityLocal {0} {1}", "green"), id,
                  mode);
  // Logic and settings come first, then what the host sent, and the bonus gets all of it in one
  // list.
  Params start{ability->logic, GetAbilitySettings(id)};
  start.Append(parameters);

  if (ability->IsChanneling()) {
    // Kept by logic, while aurasFromMe_ keeps the ability's id; StopChannelingAbilities erases by
    // logic. From here on CheckAbilityAvailability refuses further uses.
    channelingAbilities_.push_back(ability->logic);
    if (ability->IsAura()) aurasFromMe_.push_back(id);
  }
  unitController_->SendAbilityUsed(ability);
  if (mode != AbilityMode::NoAnimation && ability->logic == LogicId::ownBlood)
    Start(AbilityCoroutineOwnBlood());
  // The cooldown begins before the bonus, so a logic that checks availability while it starts
  // finds this ability already used.
  if (IAbilityInBattle* held = GetAbilityInBattle(id)) held->SetOnCooldown(true);
  bonusApplier_->StartBonus(ability->logic, start);

  if (IsMine() && !ability->IsPassive() && ability->PlayBaseSound())
    AbilityFeedback::PlayAt(Team() == HuntTeams::hunter ? soundAbilityManiacs : soundAbilitySurvivors,
                            transform);
  PlayAbilityEffect(ability);
  if (ability->abilityType == AbilityType::Item && unitInventory_) unitInventory_->Use(id);
}

void AbilitiesController::ForceUseAbilityLocal(const std::string& id) {
  // Despite the name the availability check applies, and UseAbilityHost then tells the other
  // clients.
  if (ReferenceAbility* ability = Available(id)) UseAbilityHost(ability, AbilityMode::None);
}

void AbilitiesController::ForceUseItem(const std::string& id) {
  IAbilityInBattle* held = GetAbilityInBattle(id);
  // Spends the item without running its ability: no bonus, cooldown or sound.
  if (held && held->Ability()->abilityType == AbilityType::Item && unitInventory_) unitInventory_->Use(id);
}

void AbilitiesController::SendToOthers(NetEvent event, const Params& payload) {
  // Without a connector nothing is sent, and the local part of the use goes on as before.
  if (IConnector* connector = OptionalServices::Connector()) connector->SendNetEventToOthers(event, payload);
}

// Stopping

void AbilitiesController::StopChannelingAbilities() {
  while (!channelingAbilities_.empty()) {
    // A copy, because the erase below destroys the string in the list. That erase also guarantees
    // progress: the logic leaves the list whether or not stopping it removed it already, so the
    // loop ends.
    const std::string logic = channelingAbilities_.back();
    SendToOthers(NetEvent::StopChanneling, {ViewID(), logic});
    StopChannelingAbility(logic);
    std::erase(channelingAbilities_, logic);
  }
}

void AbilitiesController::StopChannelingAbility(const std::string& id) {
  DebugTools::Log(this, DebugSubject::DEV2, "StopChannelingAbility {0}", id);
  if (id == LogicId::eavesdrop) {
    Logic(id)->Count = 0;  // its coroutine sees that, and ends the logic when the echo has faded
  } else {
    StopBonus(id);
  }
}

// The sprint's logic gets the distance run along with the order to stop.
void AbilitiesController::StopSprint() { StopBonus(LogicId::sprint, {unitController_->SprintDist()}); }

// Ends the speed bonuses in one go; the sprint goes through StopSprint so that its distance is
// passed on here too.
void AbilitiesController::StopSurvivorSpeedBonuses() {
  StopSprint();
  StopBonus(LogicId::lastManStanding);
  StopBonus(LogicId::fromTheCorner);
  StopBonus(LogicId::alert);
}

}  // namespace Morvik
