// The coroutines of the unit that uses an ability or item. All but the watches run on every client.

#include "projects/skelvane/abilities/AbilitiesController.h"
#include "combat/health/IDamageProcessor.h"
#include "combat/impacts/IBuffInfo.h"
#include "core/debug/DebugTools.h"
#include "core/services/ExtensionsBase.h"
#include "economy/bonuses/TimeBonusLogic.h"
#include "engine/scene/Client.h"
#include "media/effects/ObjectControllerType.h"
#include "online/connector/NetEvent.h"
#include "projects/skelvane/abilities/AbilityAnimationType.h"
#include "projects/skelvane/abilities/AbilityFeedback.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/camera/CameraAnimation.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/network/MatchEvents.h"
#include "projects/skelvane/units/UnitControllerSkelvane.h"
#include "units/controllers/UnitCondition.h"

namespace Morvik {

// Drugs

Routine AbilitiesController::AbilityCoroutineAdrenaline(Ref<Settings> settings) {
  // Set before the wait below, which could otherwise pass at once and let the drug act while the
  // injection is still going on.
  AddCondition(UnitCondition::ActionFull);
  Pose(AbilityAnimationType::Injection);
  while (IsBusy()) co_await FrameEnd();
  Routine effect = RunDrug(ItemId::nomadrenaline, "buffs.nomadrenaline", settings, {settings});
  co_await effect;
}

Routine AbilitiesController::AbilityCoroutinePainkiller(Ref<Settings> settings, bool skipAnimation) {
  if (!skipAnimation) {
    Routine swallow = SwallowPills();
    co_await swallow;
    if (IsMine()) AbilityFeedback::CountTask("tasks.swallow");
  }
  Routine effect = RunDrug(ItemId::painkiller, "buffs.painkiller", settings, {});
  co_await effect;
}

Routine AbilitiesController::AbilityCoroutineSedative(Ref<Settings> settings) {
  Routine swallow = SwallowPills();
  co_await swallow;
  Routine effect = RunDrug(ItemId::sedative, "buffs.sedative", settings, {settings});
  co_await effect;
}

// Waits for this animation only: a unit in panic is busy too, and the sedative is there to end that.
Routine AbilitiesController::SwallowPills() {
  Pose(AbilityAnimationType::Pills);
  AddCondition(UnitCondition::ActionOnTheFly);
  // Nothing in this routine lifts the condition; as long as it stays, the drug doesn't act.
  while (unitController_->HasCondition({UnitCondition::ActionOnTheFly})) {
    co_await FrameEnd();
  }
}

// The strings, the stats and the parameters are taken by value because the routine reads them
// after its waits, when the temporaries made from the callers' literals are long gone.
Routine AbilitiesController::RunDrug(std::string item, std::string buffId, Ref<Settings> settings,
                                     Params effect) {
  SetAbilityEffectLocal(item, effect);
  const Ref<IBuffInfo> buff = ActivateBuff(buffId, true, false);
  const float time = settings->Get(SettingName::Spending)->current;
  // The buff's progress falls from nearly 1 towards 0: with a time of 10 and frames of 0.02 s, the
  // first value shown is 9.98 / 10 = 0.998. A time of 0 skips the loop, and with it the division.
  for (float left = time; left > 0;) {
    left -= FrameTime();
    AbilityFeedback::ShowProgress(buff, left / time);
    co_await FrameEnd();
  }
  // As long as the record stands, AddAbilityCoroutine refuses another dose under this id.
  abilitiesCoroutines_.erase(item);
  RemoveAbilityEffectLocal(item, effect);
  ActivateBuff(buffId, false, false);
}

Routine AbilitiesController::AbilityCoroutineBeer(Ref<Settings> settings) {
  AddCondition(UnitCondition::ActionFull);
  Pose(AbilityAnimationType::Beer);
  while (IsBusy()) co_await FrameEnd();
  // With a Spending of 12 and a DeltaTime of 2, the speed-up is asked for 10 seconds.
  const float time =
      settings->Get(SettingName::Spending)->current - settings->Get(SettingName::DeltaTime)->current;
  SpeedUp(settings->Get(SettingName::Accelerate)->current, time, "buffs.adrenaline", false);
  abilitiesCoroutines_.erase(LogicId::drink);
}

float AbilitiesController::FrameTime() { return engine::Client::Current().clock.Delta(); }

// Tools

Routine AbilitiesController::AbilityCoroutineClub(Ref<Settings> settings) {
  // Chosen before the blow and kept through the wait, so the unit that is turned to is the one
  // struck, even if another has come closer by then. There may be none; then the swing goes on
  // without sound or effect.
  const Link<IUnitController> struck = ClosestUnit(HuntTeams::hunter);
  if (struck) unitController_->RotateTo(struck->Transform(), 0);
  ActivateItem(ItemId::club, true);
  Pose(AbilityAnimationType::Club);
  AddCondition(UnitCondition::ActionFull);

  // The swing gets 0.4 s before the camera, the sound and the effect follow. Each client applies
  // the effect to its own copy of the struck unit, so no message is sent from here.
  co_await Seconds(0.4f);
  if (IsMine()) AbilityFeedback::AnimateCamera(CameraAnimation::DoorCutThrough);
  if (struck) {
    auto* club = ExtensionsBase::GetRef<ReferenceAbility>(ReferenceType::Abilities, ItemId::club);
    AbilityFeedback::PlayAt(AbilityFeedback::SoundOf(club, AbilityFeedback::impact), struck->Transform());
    struck->SetAbilityEffectLocal(ItemId::club, {settings});
  }

  while (IsBusy()) co_await FrameEnd();
  ActivateItem(ItemId::club, false);
  abilitiesCoroutines_.erase(ItemId::club);
}

Routine AbilitiesController::AbilityCoroutineTrap(Ref<Settings> settings) {
  AddCondition(UnitCondition::ActionFull);
  Pose(AbilityAnimationType::Trap);
  co_await Seconds(0.5f);
  RemoveCondition(UnitCondition::ActionFull);
  Pose(AbilityAnimationType::None);  // unlike most poses, this one doesn't end by itself
  // Only the hosting client spawns the trap, though the routine runs on every one; otherwise a
  // single use would lay a trap per client.
  if (IsLocal()) {
    DebugTools::Log(this, DebugSubject::DEV2, "Trap {0}", settings->Get(SettingName::Damage)->current);
    SpawnInFront(ObjectControllerType::Trap);
  }
  abilitiesCoroutines_.erase(ItemId::trap);
}

// Abilities

Routine AbilitiesController::AbilityCoroutineEavesdrop(Ref<Settings> settings) {
  const Ref<TimeBonusLogic> logic = Logic(LogicId::eavesdrop);
  logic->Count = 1;  // 0 again when the hunter stops listening
  eavesdropped_ = ClosestUnit(HuntTeams::survivors);
  if (eavesdropped_) eavesdropped_->SetAbilityEffectLocal(LogicId::eavesdrop, {});

  float time = 0;
  while (logic->Count == 1 && time < settings->Get(SettingName::Spending)->current) {
    time += FrameTime();
    co_await FrameEnd();
  }
  // The effect outlasts the listening in proportion to it: with a Coefficient of 0.5, 4 seconds of
  // listening keep it on the survivor for 2 more.
  co_await Seconds(time * settings->Get(SettingName::Coefficient)->current);
  StopEavesdropping();
  StopBonus(LogicId::eavesdrop);
  abilitiesCoroutines_.erase(LogicId::eavesdrop);
}

void AbilitiesController::StopEavesdropping() {
  // The field is emptied first, so a second call, as from WhenDestroyed after the routine has
  // ended, finds nothing to take back.
  IUnitController* heard = std::exchange(eavesdropped_, nullptr);
  if (heard && !heard->Transform()->IsDestroyed()) heard->RemoveAbilityEffectLocal(LogicId::eavesdrop, {});
}

Routine AbilitiesController::AbilityCoroutineMonkery(float delta) {
  // Runs until it is stopped from outside. Hosting is checked anew each second, so if another
  // client takes the unit over, the change goes on from there.
  while (true) {
    co_await Seconds(1);
    // The copies follow by the hit, or the change would count once for each client.
    if (!IsLocal()) continue;
    IDamageProcessor* hp = DamageProcessor();
    hp->ForceHPDelta(delta);
    hp->SendHP();
    // The sign turns round: a delta of -5 here is a hit of 5 for the others.
    SendHitThroughArmor(-delta);
  }
}

void AbilitiesController::SendHitThroughArmor(float damage) {
  const HitEvent hit{.target = DamageProcessor()->ViewID(), .damage = damage, .ignoresArmor = true};
  SendToOthers(NetEvent::Hit, hit.Write());
}

Routine AbilitiesController::AbilityCoroutineOwnBlood() {
  AddCondition(UnitCondition::ActionFull);
  Pose(AbilityAnimationType::OwnBlood);
  co_await Seconds(1);
  PlaySound("voice,angry");
}

}  // namespace Morvik
