// What follows from a mini-game that was won or lost, on the client that hosts the unit.

#include <algorithm>

#include "combat/quests/ISpecialDispatcher.h"
#include "core/messages/Message.h"
#include "data/stats/ISettingsContainer.h"
#include "engine/objects/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "online/connector/NetEvent.h"
#include "projects/skelvane/abilities/AbilitiesController.h"
#include "projects/skelvane/abilities/AbilityFeedback.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/abilities/MiniGameType.h"
#include "projects/skelvane/abilities/logics/BonusApplierSV.h"
#include "projects/skelvane/data/abilities/AbilityMode.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/map/cages/ICage.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/match/StepHelper.h"
#include "projects/skelvane/units/UnitControllerSkelvane.h"

namespace Morvik {

// The cage

void AbilitiesController::MiniGameCageResult(bool success) {
  ICage* cage = MyCage();
  if (!cage) return;
  ReportCageAttempt(cage, success);
  if (!success) return;
  // This comes before ForceFreeUnit, while the unit is still the cage's prisoner; the cage's level
  // is read and its counter raised here.
  DamageProperty(cage);
  const int32_t escapes = CountEscape(LogicId::cage);
  cage->ForceFreeUnit();
  // Equality lets the task count at the second escape alone; a third makes the counter 3 and adds
  // nothing.
  if (escapes == 2 && IsMine()) AbilityFeedback::CountTask("tasks.mGSZevezad");
}

void AbilitiesController::MiniGameLockpicksSuccess(bool success) {
  ICage* cage = MyCage();
  if (!cage) return engine::Log::Error("Lockpicks successed, but cage is NULL", this);
  ReportCageAttempt(cage, success);
  if (!success) return;
  DamageProperty(cage);
  if (CountEscape(ItemId::lockpicks) == 3 && IsMine()) AbilityFeedback::CountTask("tasks.lockpicks");
  cage->ForceFreeUnit();
}

// A failed try switches the processors back on, which UseAbilityReceived had switched off for the
// mini-game. A success leaves them off.
void AbilitiesController::ReportCageAttempt(ICage* cage, bool success) {
  cage->EnableProcessors(!success);
  SendToOthers(NetEvent::MiniGame,
               {success ? MiniGameType::CageSuccess : MiniGameType::CageFailure, cage->ID()});
}

void AbilitiesController::DamageProperty(ICage* cage) {
  ReferenceAbility* ability = Available(AbilityId::propertyDamage);
  if (!ability) return;
  const int32_t level = cage->CageLevel();
  // Written before UseAbilityHost, since UseAbilityLocal hands these settings to the logic. The
  // count is the level as it was before the counter rises: level 2 adds 1 to the counter, level 3
  // adds 2.
  GetAbilitySettings(ability->id)->Set(SettingName::Count, New<Clamper>(static_cast<float>(level)));
  cage->IncrementCounter(level < 3 ? 1 : 2);
  UseAbilityHost(ability, AbilityMode::None);
}

int32_t AbilitiesController::CountEscape(const std::string& logic) {
  Logic(logic)->IncrementCounter(1);
  return Logic(logic)->Counter();
}

// The others

void AbilitiesController::MiniGameInspirationResult(bool success) {
  // A win still uses the ability only if it is available at that moment. A loss costs the streak
  // and one of the count.
  if (success) return ForceUseAbilityLocal(AbilityId::inspiration);
  bonusApplier_->ResetStreak(LogicId::inspiration);
  bonusApplier_->IncrementCount(LogicId::inspiration, -1);
}

void AbilitiesController::MiniGameCloudSuccess(int32_t successes) {
  // No success counts as -1 for the logic but shortens nothing, as max(0, gain) makes it 0 below.
  // With 3 successes and a Reduction of 5 the cooldown is hastened by 15 seconds.
  const int32_t gain = successes != 0 ? successes : -1;
  bonusApplier_->IncrementCounter(LogicId::ambre, gain);
  ReferenceAbility* vomit = nullptr;
  // The returned bool isn't needed: an ability on cooldown is unavailable, and that is the case to
  // hasten. The pointer is filled whenever the unit holds the ability.
  AbilityIsAvailable(AbilityId::vomit, vomit);
  if (!vomit) return;
  const float seconds = vomit->Settings()->Get(SettingName::Reduction)->current;
  Logic(vomit->logic)->FastenCooldown(seconds * static_cast<float>(std::max(0, gain)));
}

void AbilitiesController::MiniGamePursuitSuccess(bool success, engine::Transform* step) {
  // The helper is looked for below the parent, or below the step itself if it has none. A lost
  // game does this too, and a null step skips it.
  engine::Transform* footprint = step && step->Parent() ? step->Parent() : step;
  if (auto* helper = footprint ? footprint->object->GetBelow<StepHelper>() : nullptr) helper->Put();
  Logic(LogicId::pursuit)->Count = 0;
  ReferenceAbility* ability = success ? Available(AbilityId::pursuit) : nullptr;
  if (!ability) return;
  const float gain = ability->Settings()->Get(SettingName::Speed)->current;
  // The gain goes on top of the stat's maximum: 4 and 1.5 give 5.5.
  unitController_->speed.SetMaximumSpeed(SettingsContainer()->GetSetting(SettingName::Speed)->max + gain);
  UseAbilityHost(ability, AbilityMode::None);
}

Routine AbilitiesController::TeleportCoroutine(Corner corner) {
  co_await Seconds(1);
  // With no free point the unit stays where it is, but its own player still gets the closing
  // message.
  if (engine::Transform* point = SpecialDispatcher()->GetFreePoint(Team() == HuntTeams::hunter, corner))
    transform->SetPosition(point->Position());
  if (IsMine()) AbilityFeedback::Publish(Message::MiniGameTeleport, {false});
}

}  // namespace Morvik
