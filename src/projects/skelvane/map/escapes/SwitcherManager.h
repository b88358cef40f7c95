#pragma once

#include "combat/scenery/SimpleEnabler.h"
#include "core/messages/ISubscriber.h"
#include "engine/objects/Params.h"

namespace engine {
class ParticleSystem;
}  // namespace engine

namespace Morvik {

class EscapeFunicularManager;
class EscapeMineManager;
class InteractiveSimpleBehaviour;
class SoundGetter;

// The power lever: with the power on the funicular runs, with it off the mine is open. It also receives the
// master's word on the funicular's cashier.
class SwitcherManager : public SimpleEnabler, public virtual ISubscriber {
 public:
  Ref<InteractiveSimpleBehaviour> behaviour;
  bool powerOn = true;
  Ref<SoundGetter> ambient;
  Ref<engine::ParticleSystem> effect;
  Ref<EscapeMineManager> mine;
  Ref<EscapeFunicularManager> funicular;

  bool PowerOn() const { return powerOn; }
  // A pull was completed less than three seconds ago. Only then may a client announce another power.
  bool WasJustPulled() const { return resetting_.IsRunning(); }
  // Applies a payload of MapObjectsSync: -1 or 1 for the cashier, a bool for the power, or none for power
  // off.
  void Sync(const Params& parameters);
  void Reaction(Message message, const Params& parameters) override;
  // These raise an error.
  std::string Description() override;
  void SetDescription(const std::string& description) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void OnComplete(const std::vector<Ref<IActor>>& actors) override;

 private:
  Routine ResetLater();
  void SetPower(bool power);
  void RunMachinery(bool power);

  Routine resetting_;
};

}  // namespace Morvik
