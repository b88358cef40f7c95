/*
 * Adds to the common effect what some traps do at the moment of entry. All but the stack counter
 * call the base first, which switches the effect on, and then do their own work, for which the
 * owner is not left out. Amounts come from the trap's settings.
 */
#include "projects/skelvane/map/traps/TrapLogics.h"

#include "combat/alerts/IAlertPoint.h"
#include "combat/interaction/LocalUnit.h"
#include "core/debug/DebugTools.h"
#include "core/values/Clamper.h"
#include "data/records/Data.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/SettingName.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/map/MapEvents.h"
#include "projects/skelvane/map/MapUnits.h"
#include "units/controllers/IUnitController.h"
#include "units/controllers/PlayerState.h"

namespace Morvik {

namespace {

float TrapStat(const TrapContact& contact, SettingName name) {
  // Without settings a stat counts as 0.
  return contact.settings ? contact.settings->GetSetting(name)->current : 0;
}

}  // namespace

void TrapForceAlert::OnEnter(const TrapContact& contact) {
  TrapLogicBase::OnEnter(contact);
  if (!contact.victim) return;
  for (IAlertPoint* alert : contact.victim->Transform()->object->GetAllBelow<IAlertPoint>()) {
    // The return ends the search, so only the first matching alert is raised.
    if (alert->Type() == AlertType::AlertInPoint && alert->Source() == AlertSource::Fear)
      return alert->Alert(0, 0);
  }
}

void TrapDamage::OnEnter(const TrapContact& contact) {
  TrapLogicBase::OnEnter(contact);
  if (!contact.victim || !contact.hitPoints || !contact.victim->IsLocal()) return;
  MapUnits::Hurt(contact.hitPoints, TrapStat(contact, SettingName::Damage), contact.owner);
}

void TrapCharactersPenalty::OnEnter(const TrapContact& contact) {
  TrapLogicBase::OnEnter(contact);
  // The setting is in percent and the unit takes a fraction: 25 becomes 0.25.
  if (contact.victim)
    contact.victim->ChangeAbilityPenaltyPercent(TrapStat(contact, SettingName::Penalty) / 100);
}

void TrapMGStack::OnEnter(const TrapContact& contact) {
  // The base is not called, so no victim is remembered and there is nothing to switch off later;
  // the owner's unit is told instead.
  if (contact.victim && contact.owner && !contact.victim->PlayerHasState(PlayerState::Dead))
    contact.owner->TrapEffectOwner(Type(), true);
}

void TrapQuest::OnEnter(const TrapContact& contact) {
  TrapLogicBase::OnEnter(contact);
  DebugTools::Log(DebugSubject::DEV2, "Quest");
  IUnitController* player = LocalUnit::Current();
  // The tag is looked for on the collider that came in, which needs no unit, while the player
  // asked about is the one of this client.
  if (!player || !player->Data() || !engine::Text::Contains(contact.collider->object->tag, "Quest")) return;
  if (engine::Text::Contains(player->Data()->ReferenceId(), "lucky")) MapEvents::CountTask("tasks.vomitFire");
}

}  // namespace Morvik
