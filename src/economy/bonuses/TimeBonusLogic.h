#pragma once

#include <string>

#include "core/values/Clamper.h"
#include "economy/bonuses/IBonusActor.h"
#include "economy/bonuses/ITimeBonus.h"

namespace engine {
class Sprite;
}

namespace Morvik {

class BonusApplier;
class IUnitController;

// One kind of bonus on one unit; it serves every run of that kind. A run begins the effect, ends it when
// its time is over, and lasts until the cooldown is over too.
class TimeBonusLogic : public engine::Object, public virtual ITimeBonus {
 public:
  Link<IBonusActor> BonusActor;
  // Between Begin and End, for the kinds that keep track of it. Only those can be stopped early.
  bool Active = false;
  // Its icon.
  Ref<engine::Sprite> Sprite;
  // How often it was used.
  int32_t Count = 0;
  // Under this id the counter is sent.
  std::string AbilityID;
  // What the counter has gained since it last failed to.
  int32_t Streak = 0;

  // Names the effect to the actor.
  virtual std::string Type() = 0;
  // Of this run, for the kinds that have one.
  virtual std::string ID() { return id_; }
  virtual void SetID(const std::string& id) { id_ = id; }
  virtual Morvik::BonusApplier* BonusApplier();
  virtual void SetBonusApplier(Morvik::BonusApplier* applier);
  // Seconds of the effect: in all, and what is left of them.
  virtual float Duration() { return duration_; }
  virtual void SetDuration(float seconds) { duration_ = seconds; }
  virtual float Timer() { return timer_; }
  void SetTimer(float seconds) { timer_ = seconds; }

  // Begins a run, in the place of the one under way. The first float is its duration.
  virtual void Start(IBonusActor* bonusActor, const Params& parameters);
  virtual void Begin(IBonusActor* bonusActor);
  virtual void End(IBonusActor* bonusActor, const Params& parameters);
  virtual void CustomEnd(IUnitController* /*target*/) {}
  // Ends the effect early; the cooldown runs on.
  virtual void Stop(IBonusActor* bonusActor, const Params& parameters);
  // Ends the run, and tells nobody.
  virtual void Destroy();

  engine::Event<float>& OnCooldown() override { return onCooldown_; }
  engine::Event<>& OnCooldownComplete() override { return onCooldownComplete_; }
  Clamper* CooldownClamper() override { return cooldown_; }
  void SetCooldownClamper(Clamper* cooldown) override { cooldown_ = cooldown; }
  void ChangeCooldown(float max) override;
  // By so many seconds; to its end.
  virtual void FastenCooldown(float delta);
  virtual void ResetCooldown();

  // The actor hears of each new value.
  int32_t Counter() const { return counter_; }
  void SetCounter(int32_t value);
  void ResetCounter() override { SetCounter(0); }
  // Never below 0.
  virtual void IncrementCounter(int32_t delta);
  void IncrementCount(int32_t delta) { Count += delta; }

  // On the actor.
  virtual Routine StartRoutine(Routine routine, Routine* handle = nullptr);
  virtual void StopRoutine(const Routine& routine);

 protected:
  // The last step of a Start, when the duration and the cooldown are set.
  void Restart(IBonusActor* bonusActor);

 private:
  Routine Action(Link<IBonusActor> actor);
  bool IsCooling();
  void TellCooldown();

  std::string id_;
  Link<Morvik::BonusApplier> applier_;
  float duration_ = 0;
  float timer_ = 0;
  Ref<Clamper> cooldown_ = Clamper::Zero();
  engine::Event<float> onCooldown_;
  engine::Event<> onCooldownComplete_;
  int32_t counter_ = 0;
  Routine action_;
};

}  // namespace Morvik
