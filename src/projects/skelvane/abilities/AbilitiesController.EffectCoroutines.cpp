// The coroutines of the unit on which an effect acts.

#include "projects/skelvane/abilities/AbilitiesController.h"

#include <utility>

#include "combat/health/IDamageProcessor.h"
#include "combat/impacts/IBuffInfo.h"
#include "combat/interaction/IActor.h"
#include "combat/interaction/IInteractive.h"
#include "combat/quests/QuestObjectExit.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "data/stats/Settings.h"
#include "economy/bonuses/TimeBonusLogic.h"
#include "media/sound/SoundGetter.h"
#include "online/connector/NetEvent.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/abilities/AbilityAnimationType.h"
#include "projects/skelvane/abilities/AbilityFeedback.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/camera/CameraAnimation.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/units/UnitControllerSkelvane.h"
#include "units/controllers/UnitCondition.h"

namespace Morvik {

// Both sides of a surprise get this: a hunter is held for a moment, a survivor flinches and runs.
Routine AbilitiesController::AbilityCoroutineFromTheCornerEffect(Ref<Settings> settings, float delay) {
  constexpr float fright = 0.5f;  // seconds
  const bool isSurvivor = Team() == HuntTeams::survivors;
  if (!isSurvivor) {
    AddCondition(UnitCondition::ActionFull);
    SetCustomBlocker(settings->Get(SettingName::Stun)->current);
  }
  co_await Seconds(delay);
  if (isSurvivor) {
    StopSurvivorSpeedBonuses();
    SetCustomBlocker(fright);
    Pose(AbilityAnimationType::Funk);
  }
  PlaySound(isSurvivor ? "voice,funk" : "voice,surprise");

  co_await Seconds(fright);
  RemoveCondition(UnitCondition::ActionFull);
  Pose(AbilityAnimationType::None);
  if (isSurvivor) {
    const float reduction = IsCrippled() ? settings->Get(SettingName::Reduction)->current : 0;
    SpeedUp(settings->Get(SettingName::Accelerate)->current - reduction,
            settings->Get(SettingName::Spending)->current, "", true);
  }
  // Only the other side has a delay. The user's camera is still moving from the start of his logic.
  if (IsMine() && delay > 0) AbilityFeedback::AnimateCamera(CameraAnimation::SpeedUp);
  abilitiesCoroutines_.erase(LogicId::fromTheCorner);
}

Routine AbilitiesController::AbilityCoroutineHeadStrike(Ref<Settings> settings) {
  co_await Seconds(settings->Get(SettingName::Spending)->current);
  if (IsMine()) Logic(LogicId::headStrike)->CustomEnd(unitController_);
  abilitiesCoroutines_.erase(LogicId::headStrike);
}

// The infection

Routine AbilitiesController::AbilityCoroutineInfection(Ref<Settings> settings, int32_t count) {
  infectionlevel_ = count;
  while (infectionlevel_ >= 1) {
    const float spread = ExtensionMethods::GetRndF(settings->Get(SettingName::TimeOut)->current);
    co_await Seconds(settings->Get(SettingName::TimeIn)->current + spread);
    if (PlayerHasState(PlayerState::Normal) && !IsGettingOut())
      Cough(settings->Get(SettingName::Duration)->current);
  }
  abilitiesCoroutines_.erase(LogicId::infection);
}

// Whoever coughs in the air would find himself on the ramp again, and the glider beside him.
bool AbilitiesController::IsGettingOut() {
  const auto* craft = As<engine::Component>(unitController_->Actor()->CurrentInteractive());
  return craft && craft->object->Get<QuestObjectExit>();
}

void AbilitiesController::Cough(float seconds) {
  infectionlevel_--;
  unitController_->Stun(seconds);
  unitController_->buffs.ActivateBuff("buffs.infection", seconds, true, false);
  AbilityVisualEffect(AbilityId::infection);
  SendToOthers(NetEvent::AbilityVisualEffect, {ViewID(), AbilityId::infection});
  if (IsMine()) DebugTools::Log(this, DebugSubject::DEV2, "InfectionLevel {0}", infectionlevel_);
}

// Memories

Routine AbilitiesController::AbilityCoroutineMemories(Ref<Settings> settings, bool memoriesStrike) {
  const Ref<IBuffInfo> buff = ActivateBuff("buffs.memories", true, true);
  const float time = settings->Get(SettingName::Duration)->current;
  const float warning = settings->Get(SettingName::TimeIn)->current;
  bool warned = false;
  for (float left = time; left > 0;) {
    // The last seconds wait for a survivor who lies or is caged, unless he has already seen them begin.
    if (warned || IsWalking() || left > warning) left -= FrameTime();
    AbilityFeedback::ShowProgress(buff, 1 - left / time);
    if (IsMine() && left <= warning && !std::exchange(warned, true)) {
      AbilityFeedback::PlayAt(soundAbilityMemoriesIn, transform);
      AbilityFeedback::ShowBorder({0, 0, 0, 1}, warning);
    }
    co_await FrameEnd();
  }
  if (IsMine()) AbilityFeedback::HideBorder();
  ActivateBuff("buffs.memories", false, true);
  EndMemories(memoriesStrike && Player() && Player()->IsFree());
}

void AbilitiesController::EndMemories(bool strike) {
  constexpr float damage = 100;
  if (strike && SedativeStage() > 1) {
    DebugTools::Log(this, DebugSubject::DEV2, "MEMORIES blocked because of sedative");
    strike = false;
  }
  if (strike) {
    SendHitThroughArmor(damage);
    DamageProcessor()->ProcessDamage(nullptr, damage, true);
  }
  if (IsMine())
    AbilityFeedback::PlayAt(strike ? soundAbilityMemoriesStrike : soundAbilityMemoriesOut, transform);
}

// The yellow drug

// The effect timer counts its time down, and another dose sets that anew.
Routine AbilitiesController::AbilityCoroutineNomadYellow(Ref<Settings> settings) {
  const float time = settings->Get(SettingName::Spending)->current;
  SetEffectDuration(ItemId::nomadYellow, time);
  const Ref<IBuffInfo> buff = ActivateBuff("buffs.nomadYellow", true, false);
  for (float* left; (left = effectDuration_.find(ItemId::nomadYellow)) && *left > 0;) {
    AbilityFeedback::ShowProgress(buff, *left / time);
    co_await Seconds(tick);
  }
  abilitiesCoroutines_.erase(ItemId::nomadYellow);
  RemoveAbilityEffectLocal(ItemId::nomadYellow, {settings});
  ActivateBuff("buffs.nomadYellow", false, false);
}

// Runs beside the hallucinations and only waits, for up to 39 seconds at a time.
Routine AbilitiesController::EffectCoroutineNomad() {
  while (true) co_await Seconds(static_cast<float>(ExtensionMethods::GetRnd(40)));
}

}  // namespace Morvik
