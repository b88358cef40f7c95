/*
 * Runs a timed bonus as one routine on its actor, which counts the effect's time down and the
 * cooldown up side by side. Start stores the duration and Restart replaces the routine; the
 * routine calls Begin at once and End when the timer runs out, and leaves when the cooldown is
 * full too. Subclasses change what Begin and End tell the actor.
 */
#include "economy/bonuses/TimeBonusLogic.h"

#include <algorithm>

#include "economy/bonuses/BonusApplier.h"
#include "engine/scene/Client.h"

namespace Morvik {

BonusApplier* TimeBonusLogic::BonusApplier() { return applier_; }

void TimeBonusLogic::SetBonusApplier(Morvik::BonusApplier* applier) { applier_ = applier; }

// A run

void TimeBonusLogic::Start(IBonusActor* bonusActor, const Params& parameters) {
  SetDuration(parameters.Get<float>());
  Restart(bonusActor);
}

void TimeBonusLogic::Restart(IBonusActor* bonusActor) {
  // The first actor is kept, and all routines of this bonus start and stop on it.
  if (!BonusActor) BonusActor = bonusActor;
  // The old run is cut off without its End, so a restart reaches the actor as a second Begin.
  if (action_) StopRoutine(action_);
  StartRoutine(Action(bonusActor), &action_);
}

Routine TimeBonusLogic::Action(Link<IBonusActor> actor) {
  timer_ = Duration();
  if (Clamper* cooldown = CooldownClamper()) cooldown->current = 0;
  Begin(actor);
  if (!IsCooling()) ResetCooldown();

  bool ended = false, cooled = false;
  while (true) {
    co_await FrameEnd();
    // The actor may vanish between frames, hence the check after each wait.
    if (!actor || (ended && timer_ <= 0 && !IsCooling())) co_return;
    const float delta = engine::Client::Current().clock.Delta();
    timer_ -= delta;
    // The timer stays below 0 while the cooldown goes on, so the flag lets End run once per run.
    // With a duration of 5 and a cooldown of 20, End comes after about 5 seconds and the routine
    // leaves after about 20.
    if (timer_ <= 0 && !std::exchange(ended, true)) End(actor, {});
    if (IsCooling()) {
      CooldownClamper()->current += delta;
      TellCooldown();
    }
    if (!IsCooling() && !std::exchange(cooled, true)) onCooldownComplete_();
  }
}

void TimeBonusLogic::Begin(IBonusActor* bonusActor) {
  Active = true;
  bonusActor->BeginBonus(Type(), {});
}

void TimeBonusLogic::End(IBonusActor* bonusActor, const Params&) {
  // After an early Stop the run still gets here when its time is over; the cleared flag keeps the
  // actor from hearing of the end twice.
  if (std::exchange(Active, false)) bonusActor->EndBonus(Type(), {});
}

void TimeBonusLogic::Stop(IBonusActor* bonusActor, const Params& parameters) {
  if (Active && bonusActor) End(bonusActor, parameters);
}

void TimeBonusLogic::Destroy() {
  if (action_) StopRoutine(action_);
  action_ = nullptr;
}

Routine TimeBonusLogic::StartRoutine(Routine routine, Routine* handle) {
  return BonusActor ? BonusActor->StartRoutine(std::move(routine), handle) : nullptr;
}

void TimeBonusLogic::StopRoutine(const Routine& routine) {
  if (BonusActor) BonusActor->StopRoutine(routine);
}

// The cooldown

bool TimeBonusLogic::IsCooling() {
  Clamper* cooldown = CooldownClamper();
  return cooldown && !cooldown->Peaked();
}

void TimeBonusLogic::TellCooldown() {
  Clamper* cooldown = CooldownClamper();
  // With 5 of 20 seconds passed, 1 - 5 / 20 tells 0.75. A maximum of 0 counts as no cooldown and
  // isn't divided by.
  onCooldown_(cooldown->max > 0 ? 1 - cooldown->current / cooldown->max : 0);
}

void TimeBonusLogic::ChangeCooldown(float max) {
  if (Clamper* cooldown = CooldownClamper()) cooldown->max = max;
}

void TimeBonusLogic::FastenCooldown(float delta) {
  Clamper* cooldown = CooldownClamper();
  if (!cooldown) return;
  *cooldown += delta;
  TellCooldown();
  if (cooldown->Peaked()) onCooldownComplete_();
}

void TimeBonusLogic::ResetCooldown() {
  if (Clamper* cooldown = CooldownClamper()) cooldown->Refresh();
  onCooldown_(0);
  onCooldownComplete_();
}

// The counter

void TimeBonusLogic::SetCounter(int32_t value) {
  if (std::exchange(counter_, value) != value && BonusActor) BonusActor->SendAbilityCounter(AbilityID, value);
}

void TimeBonusLogic::IncrementCounter(int32_t delta) {
  // A delta of 2 raises a streak of 3 to 5, while 0 or less resets it.
  Streak = delta < 1 ? 0 : Streak + delta;
  SetCounter(std::max(0, counter_ + delta));
}

}  // namespace Morvik
