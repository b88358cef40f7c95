/*
 * Handles items that need more than timekeeping: ending a club's daze, spending charges, acting on
 * a caged survivor and opening the lockpicks' page. The charge is spent first, then the use
 * begins, then the target is affected.
 */
#include "projects/skelvane/abilities/logics/ItemLogics.h"

#include "combat/health/IDamageProcessor.h"
#include "core/debug/DebugTools.h"
#include "engine/objects/Type.h"
#include "projects/skelvane/abilities/AbilityFeedback.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "ui/pages/Page.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void TimeBonusClub::CustomEnd(IUnitController* target) {
  AbilityFeedback::EndDaze();
  DebugTools::Log(DebugSubject::DEV2, "target {0}", target->IsMine());
  // The sounds belong to the victim's own client.
  if (!target->IsMine()) return;
  ReferenceAbility* club = FindAbility(ItemId::club);
  if (AbilityFeedback::SoundOf(club, AbilityFeedback::ringing)) DebugTools::Log(DebugSubject::DEV2, "STOP");
  if (AbilityFeedback::SoundOf(club, AbilityFeedback::recovery)) DebugTools::Log(DebugSubject::DEV2, "PLAY");
  EndRinging(club, target);
}

void TimeBonusTransponder::Begin(IBonusActor* bonusActor) {
  // Before the base's Begin, so that the use starts with the lower count: 3 charges already read
  // 2.
  IncrementCounter(-1);
  AbilityLogic::Begin(bonusActor);
}

void PrisonerItemLogic::Begin(IBonusActor* bonusActor) {
  TimeBonusTransponder::Begin(bonusActor);
  AffectTarget();
}

Params SKELVANE::TimeBonusLockpicks::PageRequest(IBonusActor* bonusActor) {
  // Unlike the ordinary cage page, this one gets no counter.
  return {Page::MGLockpicks, bonusActor->DamageProcessor(), settings};
}

// The framework's applier makes it by name.
ENGINE_TYPE(TimeBonusLockpicks)

}  // namespace Morvik
