#pragma once

#include "combat/interaction/InteractiveSimpleProcessor.h"

namespace Morvik {

class IDamageProcessor;

// Lets the hunter wreck what survivors are repairing on the object above. The repair's progress is the
// thing's hit points, and these can be hit only while he is at it.
class BaseCrashSystem : public InteractiveSimpleProcessor {
 public:
  bool IsBeingUsed(IActor* actor) override;
  bool StartInteract(IActor* actor, Clamper* multiplier) override;
  void StopInteract(IActor* actor) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void OnProgress(float percent);
  void OnRepairProgress(float percent);
  void OnDeath();
  void Block();
  void Withdraw();
  void ExposeHitPoints(bool exposed);

  Link<IDamageProcessor> hpSystem;
  Link<IInteractiveProcessor> timerProcessor;
  Link<IInteractive> damageBehaviour;
  Link<IInteractive> timerBehaviour;
  Link<IActor> wrecker_;
  bool blocked = false;  // the repair is complete
};

}  // namespace Morvik
