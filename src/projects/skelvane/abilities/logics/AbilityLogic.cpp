/*
 * Gives the ability logics their common tools: reading stats, reaching the target, and finding
 * other logics, abilities and survivors. End closes the run in the base and then calls Finish, so
 * a subclass undoes its Begin in Finish. The lookups ask the services anew at each call.
 */
#include "projects/skelvane/abilities/logics/AbilityLogic.h"

#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "economy/bonuses/BonusApplier.h"
#include "projects/skelvane/abilities/AbilityFeedback.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "units/controllers/IUnitController.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

void AbilityLogic::End(IBonusActor* bonusActor, const Params& parameters) {
  // Keeps undo steps from running twice, such as dividing a coefficient back.
  if (!Active) return;
  TimeBonusSettings::End(bonusActor, parameters);
  Finish(bonusActor);
}

float AbilityLogic::Acceleration(IBonusActor* bonusActor) {
  // Reduction is subtracted, not multiplied: 1.5 with a Reduction of 0.25 leaves 1.25.
  return Stat(SettingName::Accelerate) - (bonusActor->IsCrippled() ? Stat(SettingName::Reduction) : 0);
}

void AbilityLogic::AffectTarget() {
  if (Target) Target->SetAbilityEffectLocal(Type(), Parameters);
}

void AbilityLogic::AffectTargetWhereHosted() {
  if (Target && Target->IsLocal()) AffectTarget();
}

TimeBonusLogic* AbilityLogic::Sibling(const std::string& id) { return BonusApplier()->GetLogic(id, true); }

ReferenceAbility* AbilityLogic::FindAbility(const std::string& id) {
  ReferenceAbility* ability = nullptr;
  if (auto* all = ExtensionsBase::GetRefs<ReferenceAbilities>(ReferenceType::Abilities))
    all->TryGetReferenceAbility(id, ability);
  return ability;
}

float AbilityLogic::StatOf(const std::string& ability, SettingName name) {
  ReferenceAbility* found = FindAbility(ability);
  // The 0 stands for a missing ability; the stat itself must exist in its settings.
  return found ? found->Settings()->Get(name)->current : 0;
}

std::vector<Link<IUnitController>> AbilityLogic::Survivors() {
  std::vector<Link<IUnitController>> survivors;
  IGameManager* match = OptionalServices::GameManager();
  if (auto* team = match ? match->GetByTeam(HuntTeams::survivors) : nullptr) {
    for (IUnitController* unit : *team) {
      // Empty entries are left out, so a caller can use the units at once; one that keeps the list
      // must test them again later.
      if (unit) survivors.push_back(unit);
    }
  }
  return survivors;
}

void AbilityLogic::EndRinging(ReferenceAbility* ability, IUnitController* unit) {
  if (SoundGetter* ringing = AbilityFeedback::SoundOf(ability, AbilityFeedback::ringing)) ringing->Stop();
  AbilityFeedback::PlayAt(AbilityFeedback::SoundOf(ability, AbilityFeedback::recovery), unit->Transform());
}

}  // namespace Morvik
