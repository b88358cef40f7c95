#pragma once

#include "projects/skelvane/map/processors/InteractiveSimpleProcessorManaged.h"

namespace Morvik {

class Cage;

// The mini-game with which a prisoner works himself free. Each success takes two seconds off the time that a
// rescue would need.
class InteractiveProcessorMGCageEscapeTool : public InteractiveSimpleProcessorManaged {
 public:
  // An upgrade has changed the times.
  OnVoidEvent& OnCageUpgraded() { return onCageUpgraded; }
  // Takes over the cage's rescue time, less the progress made so far.
  void Setup();
  // The hunter has upgraded the cage with so many successes.
  void Upgraded(int32_t delta);
  void ShakeCage();
  // The prisoner had a success on another client.
  void SuccessReceived(const Params& parameters);
  // Ends the simulation of a bot.
  void StopSumulate() { simulation_.Stop(); }

  // For a new prisoner.
  void Reset() override;
  bool GetAvailable(IActor* user) override;
  bool StartInteract(IActor* user, Clamper* multiplier) override;
  void StopInteract(IActor* user) override;
  void Simulate(const Params& parameters) override;
  void Success(const Params& parameters) override;
  void Failure(const Params& parameters) override;

 protected:
  void WhenStarted() override;
  void ProgressComplete(bool net) override;

 private:
  Routine Struggle();
  void SetTimeLeft(float seconds);
  void Report(const std::string& action);

  float timeOnLaunch = 0;  // seconds that the whole escape takes
  int32_t successes = 0;
  Link<Cage> cage;
  Routine simulation_;
  float userPercent = 0;  // the share of the escape that the local player has done himself
  Link<IActor> currentActor;
  OnVoidEvent onCageUpgraded;
  int32_t shake_ = -1;
};

}  // namespace Morvik
