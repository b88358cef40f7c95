/*
 * Keeps what a unit holds and takes it back when the unit loses it or goes. Init gathers the
 * character's abilities and the inventory's items and passes them to AddAbility, which makes the
 * entry, ties it to its logic in the bonus applier and lets an item act at once where it has to.
 * The map of entries and the list of ids name the same abilities, so both change together;
 * AddAbility, for a new entry, and RemoveAbility end by restarting the check of availability.
 * Running uses are recorded by id, one for each, and are stopped from that record when the unit is
 * destroyed.
 */
#include "projects/skelvane/abilities/AbilitiesController.h"

#include <algorithm>
#include <cmath>

#include "combat/health/IDamageProcessor.h"
#include "combat/interaction/IInteractive.h"
#include "combat/interaction/IInteractiveDispatcher.h"
#include "combat/quests/ISpecialDispatcher.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Log.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/abilities/AbilityAnimationType.h"
#include "projects/skelvane/abilities/AbilityFeedback.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/abilities/AbilityInBattle.h"
#include "projects/skelvane/abilities/effects/IObjectsContainer.h"
#include "projects/skelvane/abilities/inventory/UnitInventory.h"
#include "projects/skelvane/abilities/logics/BonusApplierSV.h"
#include "projects/skelvane/data/abilities/DataAbilityBindingBase.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/data/skins/SkinSimpleManager.h"
#include "projects/skelvane/map/cages/MoveToCage.h"
#include "projects/skelvane/map/traps/ObjectController.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/units/UnitControllerSkelvane.h"
#include "units/animation/AnimatorSystemBase.h"
#include "units/spawning/SpawnType.h"

namespace Morvik {

AbilitiesController::AbilitiesController()
    : bonusApplier_(New<BonusApplierSV>()), abilityRespawnNumber_(DrawRespawnNumber()) {}

// The links come first, because AddAbility works with them: without the skin manager, say,
// ActivateItem would return without showing the headphones. Without character data or a player,
// only the items are added.
void AbilitiesController::Init(UnitControllerSkelvane* unitController, DataUnitSkelvane* dataUnit,
                               IPlayer* player) {
  skinManager_ = object->GetBelow<SkinSimpleManager>(true);
  if (!moveToCageMine) moveToCageMine = object->GetBelow<MoveToCage>(true);
  unitInventory_ = object->Get<UnitInventory>();
  unitController_ = unitController;
  bonusApplier_->SetBonusActor(this);

  if (dataUnit && player) AddCharacterAbilities(dataUnit, player->Level());
  if (unitInventory_) {
    for (auto [id, item] : unitInventory_->Items()) {
      if (auto* reference = ExtensionsBase::GetRef<ReferenceAbility>(ReferenceType::Abilities, id))
        AddAbility(id, reference, static_cast<int32_t>(item.Grade));
    }
  }
  Start(CheckAurasCoroutine());
  RestartAbilitiesAvailablityCoroutine();
}

void AbilitiesController::AddCharacterAbilities(DataUnitSkelvane* dataUnit, int64_t level) {
  if (!dataUnit->Abilities) return;
  for (DataAbilityBindingBase* binding : dataUnit->Abilities->Bindings()) {
    ReferenceAbility* ability = binding->GetAvailable(level) ? binding->Ability() : nullptr;
    if (ability && !binding->IsSuspended(dataUnit)) AddAbility(ability->id, ability, 0);
  }
}

// Set here as well as in Init, so the applier has its actor whichever of the two comes first.
void AbilitiesController::WhenStarted() { bonusApplier_->SetBonusActor(this); }

void AbilitiesController::WhenDestroyed() {
  // Stopped but not erased, so the map doesn't change while the loop walks it.
  for (auto [id, routine] : abilitiesCoroutines_) routine.Stop();
  // Nobody else would take back what this unit has put on others.
  StopEavesdropping();
  for (auto [id, reached] : affectedByAurasFromMe_) WithdrawAura(id);
  // The clouds are looked up in the container, because clouds_ is filled only where the unit is
  // hosted.
  for (ObjectController* cloud : FindClouds()) ObjectsContainer()->DestroyLocal(cloud->ID(), 0);
}

// Adding and removing

void AbilitiesController::AddAbility(const std::string& id, ReferenceAbility* reference, int32_t grade) {
  IAbilityInBattle* held = GetAbilityInBattle(id);
  if (held) {
    Clamper* usages = held->Settings()->Get(SettingName::Usages);
    DebugTools::Log(this, DebugSubject::DEV2, "Add existing ability {0}; usages {1}->{2}", id,
                    usages->current, usages->max);
    // The entry keeps the settings that it has: a copy of another grade brings only a refill.
    usages->Refresh();
    unitController_->SendUsages(id, static_cast<int32_t>(usages->current));
  } else {
    DebugTools::Log(this, DebugSubject::DEV2, "Add ability {0}; grade {1}", id, grade);
    AbilityInBattle* added = New<AbilityInBattle>(reference);
    // Cloned, so that what this unit spends or changes stays out of the settings shared through
    // the reference.
    added->SetSettings(reference->GetGrade(grade)->settings->Clone());
    abilitiesInBattle_.set(id, added);
    abilitiesID_.push_back(id);
  }

  TimeBonusLogic* logic = Logic(reference->logic);
  if (!logic) {
    return DebugTools::ErrorTo(this, DebugSubject::DEV1, DebugSubject::DEV2, "This logic '{0}' didn't find",
                               reference->logic);
  }
  // Hooked up for a new entry only; a refill would otherwise add a second handler to the same
  // logic. The id is captured by value, since the argument may be gone when the cooldown ends.
  if (!held) {
    logic->AbilityID = id;
    logic->OnCooldownComplete().Add(this, [this, id] { OnAbilityCooldown(id); });
  }
  // Runs for a refill too, and after it, since some counters are taken from the usages: a
  // transponder refilled to 3 sets its logic's counter to 3.
  ApplyItemExtras(id, logic);
  if (!held) RestartAbilitiesAvailablityCoroutine();
}

void AbilitiesController::ApplyItemExtras(const std::string& id, TimeBonusLogic* logic) {
  IAbilityInBattle* item = GetAbilityInBattle(id);
  if (id == ItemId::transponder || id == ItemId::nomadYellow || id == ItemId::muzzle) {
    logic->SetCounter(static_cast<int32_t>(item->Settings()->Get(SettingName::Usages)->current));
  } else if (id == ItemId::pda) {
    if (unitInventory_) unitInventory_->Use(id);
    if (IsMine()) RevealOnMap(item->Settings());
  } else if (id == ItemId::money) {
    CollectMoney(logic);
  } else if (id == ItemId::headphones) {
    ActivateItem(id, true);
  } else if (id == ItemId::club) {
    // The hunter must not see who can hit back.
    IUnitController* viewer = IsMine() ? unitController_.Get() : unitController_->Current();
    if (viewer && viewer->Team() == HuntTeams::survivors) ActivateItem(id, true);
  } else if (id == ItemId::bodyArmor) {
    PutOnArmor(item->Ability());
  }
}

void AbilitiesController::RevealOnMap(Settings* pda) {
  IInteractiveDispatcher* interactives = OptionalServices::InteractiveDispatcher();
  if (!interactives) return;
  // Up to Stage 1 only generators are shown; above that, the other static objects too.
  const bool onlyGenerators = pda->Get(SettingName::Stage)->current <= 1;
  engine::Map<SpawnType, std::vector<IInteractive*>> groups;
  for (auto [id, interactive] : interactives->Items()) {
    if (!interactive || !interactive->Static()) continue;
    if (!onlyGenerators || interactive->Type() == SpawnType::Generator)
      groups[interactive->Type()].push_back(interactive);
  }
  const float percent = pda->Get(SettingName::Reveal)->current;
  for (auto [type, group] : groups) {
    // Counted for each type apart and rounded down: at 50 percent, 2 of 5 generators are shown,
    // and a type with a single object stays hidden. Those shown are the first in the dispatcher's
    // order, not drawn at random.
    const float shown = std::floor(percent * static_cast<float>(group.size()) / 100);
    for (size_t i = 0; i < group.size() && static_cast<float>(i) < shown; i++) group[i]->SetShowOnMap(true);
  }
}

void AbilitiesController::CollectMoney(TimeBonusLogic* logic) {
  if (IsMine()) AbilityFeedback::PlayAt(soundNotificationMoney, transform);
  int32_t coins = 1;
  // A find is worth 1 coin and up to 4 more, one for each draw that gives 0. With 3 on the counter
  // and two such draws, it becomes 3 + 1 + 2 = 6.
  for (int32_t odds : {3, 4, 5, 6}) coins += ExtensionMethods::GetRnd(odds) == 0;
  logic->SetCounter(logic->Counter() + coins);
}

void AbilitiesController::PutOnArmor(ReferenceAbility* armor) {
  if (IDamageProcessor* hp = DamageProcessor()) hp->SetImmuneToHit(hp->ImmuneToHit() + 1);
  // Remembered so that TakeOffArmor can subtract exactly what was added. Each further armour adds
  // another entry here and another point of immunity.
  armorBonuses_.push_back(armor->Settings());
  ChangeAbilitySettings(SettingName::Agility, armor->Settings(), true);
  ActivateItem(ItemId::bodyArmor, true);
}

// The immunity stays: only a hit uses it up.
void AbilitiesController::TakeOffArmor() {
  // The list is emptied as the loop begins, so a repeated call takes nothing off twice. The
  // bonuses of all armours come off together.
  for (Settings* bonus : std::exchange(armorBonuses_, {}))
    ChangeAbilitySettings(SettingName::Agility, bonus, false);
  ActivateItem(ItemId::bodyArmor, false);
}

void AbilitiesController::RemoveAbility(const std::string& abilityId) {
  const std::string id = abilityId;  // the argument may be one of the strings that are erased below
  IAbilityInBattle* held = GetAbilityInBattle(id);
  if (!held) return;
  if (id == ItemId::bodyArmor) TakeOffArmor();
  DebugTools::Log(this, DebugSubject::DEV2, "RemoveAbility {0}", id);
  // Has to precede the erasing: held is a plain pointer to an entry that the map keeps alive.
  if (IsMine()) AbilityFeedback::Publish(Message::LoseItem, {unitController_->Data(), held->Ability(), true});
  std::erase(abilitiesID_, id);
  abilitiesInBattle_.erase(id);
  RestartAbilitiesAvailablityCoroutine();
}

void AbilitiesController::OnAbilityCooldown(const std::string& id) {
  // The ability may be lost while its logic still cools down. RemoveAbility leaves the handler
  // hooked up, so a missing entry can occur here and is only warned of.
  if (IAbilityInBattle* held = GetAbilityInBattle(id)) return held->SetOnCooldown(false);
  DebugTools::Warning(this, DebugSubject::DEV2, "Cooldown complete {0}, but is missing", id);
}

// Looking up

bool AbilitiesController::HasAbilityInBattle(const std::string& id) {
  return abilitiesInBattle_.contains(id);
}

IAbilityInBattle* AbilitiesController::GetAbilityInBattle(const std::string& id) {
  Ref<IAbilityInBattle>* held = abilitiesInBattle_.find(id);
  return held ? held->Get() : nullptr;
}

Settings* AbilitiesController::GetAbilitySettings(const std::string& id) {
  if (IAbilityInBattle* held = GetAbilityInBattle(id)) return held->Settings();
  engine::Log::Info(engine::Text::Format("Ability in battle is NULL {0}", id), this);
  return nullptr;
}

void AbilitiesController::SetAbilitiesInBattle(
    const engine::Map<std::string, Ref<IAbilityInBattle>>& abilities) {
  abilitiesInBattle_ = abilities;
  // The ids are rebuilt to match the new map. Unlike AddAbility, this hooks up no logic and
  // applies no item extras; the entries are taken as they come.
  abilitiesID_.clear();
  for (auto [id, held] : abilitiesInBattle_) abilitiesID_.push_back(id);
}

IBonusApplier* AbilitiesController::BonusApplier() { return bonusApplier_; }

TimeBonusLogic* AbilitiesController::Logic(const std::string& id) {
  return bonusApplier_->GetLogic(id, true);
}

void AbilitiesController::StopBonus(const std::string& id, const Params& parameters) {
  bonusApplier_->TryStopBonus(id, this, parameters);
}

IUnitController* AbilitiesController::ClosestUnit(int32_t team) {
  float distance = 0;
  return SpecialDispatcher()->GetClosestUnit(transform->Position(), distance, team);
}

// The model

void AbilitiesController::ActivateItem(const std::string& id, bool activate) {
  DebugTools::Log(this, DebugSubject::DEV2, "ActivateItem {0} {1}", id, activate);
  if (!skinManager_) return;
  // Models are matched by name, and only the first that fits is switched; an id without a model
  // changes nothing.
  for (engine::SceneObject* model : skinManager_->items) {
    if (model && model->name == id) return model->SetActive(activate);
  }
}

void AbilitiesController::Pose(AbilityAnimationType pose) {
  if (AnimatorSystemBase* animator = AnimatorSystem()) animator->Ability(static_cast<int32_t>(pose));
}

// Coroutines

void AbilitiesController::AddAbilityCoroutine(const std::string& id, Routine routine) {
  if (abilitiesCoroutines_.contains(id))
    return engine::Log::Error(engine::Text::Format("Can't add AbilityCoroutine {0}", id), this);
  // Recorded first, since it may end and erase its record within the start.
  abilitiesCoroutines_.set(id, routine);
  // A routine that couldn't be started must not leave its record, which would block the id for
  // later uses.
  if (!Start(routine)) abilitiesCoroutines_.erase(id);
}

void AbilitiesController::StopAbilityCoroutine(const std::string& id) {
  // A stopped routine doesn't reach its own erase, so the record is removed here.
  if (Routine* routine = abilitiesCoroutines_.find(id)) routine->Stop();
  abilitiesCoroutines_.erase(id);
}

Routine AbilitiesController::StartRoutine(Routine routine, Routine* handle) {
  return Start(std::move(routine), handle);
}

void AbilitiesController::StopRoutine(const Routine& routine) { routine.Stop(); }

void AbilitiesController::Describe(engine::Type& type) {
  type.Field("soundAbilitySurvivors", &AbilitiesController::soundAbilitySurvivors);
  type.Field("soundAbilityManiacs", &AbilitiesController::soundAbilityManiacs);
  type.Field("soundAbilityMemoriesIn", &AbilitiesController::soundAbilityMemoriesIn);
  type.Field("soundAbilityMemoriesOut", &AbilitiesController::soundAbilityMemoriesOut);
  type.Field("soundAbilityMemoriesStrike", &AbilitiesController::soundAbilityMemoriesStrike);
  type.Field("soundNotificationMoney", &AbilitiesController::soundNotificationMoney);
  type.Field("moveToCageMine", &AbilitiesController::moveToCageMine);
}
ENGINE_TYPE(AbilitiesController)

}  // namespace Morvik
