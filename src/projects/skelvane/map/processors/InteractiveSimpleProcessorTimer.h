#pragma once

#include <vector>

#include "combat/interaction/InteractiveSimpleProcessor.h"
#include "data/references/ReferenceGetter.h"
#include "engine/objects/Map.h"

namespace Morvik {

class IUnitController;
class ReferenceAbility;

// An interaction that completes when its time has run down. Every client runs its own copy, and every actor
// has a coroutine of his own that takes from the one shared time. On repair objects it also runs the tap
// mini-game.
class InteractiveSimpleProcessorTimer : public InteractiveSimpleProcessor {
 public:
  float fullTime = 15;           // seconds
  float rollbackTime = 0;        // seconds given back when the last actor leaves it unfinished
  bool independentTime = false;  // the actor's use multiplier is ignored
  bool singleUse = false;        // only the first actor advances it
  int32_t minActors = 0;         // it advances only with at least so many
  bool resetOnStop = false;      // it starts over when the last actor leaves it unfinished
  bool resetOnComplete = false;  // and after its completion
  // Until this is completed, the interaction takes a sixth of its time.
  ReferenceGetter tutorial{ReferenceType::Tutorials, "tutorials.main"};

  bool IndependentTime() const { return independentTime; }
  // Who takes part, in the order of their starts.
  const std::vector<Ref<IActor>>& Actors() const { return actors; }
  // A progress that was forced on it while in use has added time: somebody fumbled a tap on another client.
  engine::Event<>& OnSetBack() { return onSetBack_; }

  bool Completed() override { return currentTime <= 0; }
  bool IsInProcess() override { return currentTime < fullTime; }
  // Switching it on starts its time over.
  void SetAvailable(bool value) override;
  float BaseTime() override { return fullTime; }
  void SetBaseTime(float seconds) override;
  float CurrentTime() override { return currentTime; }
  // Sets the seconds that are left, within 0 and the full time.
  void ForceCurrentTime(float seconds);
  void ResetTimer() { ForceCurrentTime(fullTime); }
  void ForceTimer(float percent) override;
  void ForceTimer(float percent, bool delta) override;
  void ForceTimer(Clamper* value) override;
  // Counts for the actor whatever has changed since so many seconds were left.
  void CreditSince(float timeLeft, IActor* actor);
  void Reset() override;
  void SpeedDown(float factor) override { slacken = factor; }
  void SpeedUp(float factor) override { hasten = factor; }
  void Instanteneous(bool on) override { insta = on; }

  bool IsBeingUsed(IActor* actor) override;
  bool StartInteract(IActor* actor, Clamper* multiplier) override;
  void StopInteract(IActor* actor) override;
  // A tap of the mini-game.
  bool RepeatInteract(IActor* actor) override;
  void CompleteNet() override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override { currentTime = fullTime; }
  void WhenStarted() override;

  // The countdown of one actor.
  virtual Routine TimerCoroutine(Link<IActor> actor, Ref<Clamper> multiplier);
  // The time is up; with `net`, another client has said so.
  virtual void TimerComplete(bool net);
  // Counts a share of the work for the actor.
  virtual void Credit(IActor* actor, float share);
  // Ends all coroutines and forgets the actors, without any event.
  void ClearCoroutines();
  // None without one.
  IActor* FirstActor() const;
  // Logs a completion that found nobody at work. Among clients that is ordinary for an object that resets
  // itself, since each of them announces its own end.
  void ReportNoActor(bool net, const std::string& text);

  // The pieces of a countdown. The first answers how much faster the actor is at electronic objects.
  static float ElectronicCoefficient(IActor* actor);
  // Takes an actor whose unit has vanished out of the interaction, and answers whether it did.
  bool DropIfGone(const Link<IActor>& actor);
  // Takes this frame's work of the actor off the time.
  void Advance(IActor* actor, float speed, float electronicCoefficient);

  float currentTime = 15;
  std::vector<Ref<IActor>> actors;

 private:
  float ShareOf(float seconds) const { return fullTime > 0 ? seconds / fullTime : 0; }
  bool MustWait(IActor* actor) const;
  void Leave(Link<IActor> actor);

  void StartMiniGame(IActor* actor);
  Routine MiniGameCoroutine(Link<IActor> actor, Ref<ReferenceAbility> ability);
  Routine SimulateTap(Link<IActor> actor, float window);
  void AnnounceTap(IActor* actor, float timeLeft);
  void CountStreak(IUnitController* unit, bool success);

  float slacken = 1;
  float hasten = 1;
  bool insta = false;
  engine::Map<Link<IActor>, Routine> interactCoroutines;
  engine::Map<Link<IActor>, Routine> miniGameCoroutines;
  engine::Map<Link<IActor>, bool> miniGameInterval;  // whether his tap window is open
  engine::Map<Link<IActor>, Ref<ReferenceAbility>> miniGameAbilities;
  engine::Event<> onSetBack_;
};

}  // namespace Morvik
