#pragma once

#include <string>

#include "combat/interaction/IInteractiveDispatcher.h"
#include "core/services/StaticBehaviour.h"

namespace Morvik {

class IUnitController;
struct InteractionEvent;

// No client arbitrates: who runs a unit announces its starts and stops, and on whom an object completes first
// announces that.
class InteractiveDispatcher : public StaticBehaviour, public virtual IInteractiveDispatcher {
 public:
  bool debugEnabled = false;

  Morvik::StaticType StaticType() override { return StaticType::DispatcherInteractive; }
  void Reaction(Message message, const Params& parameters) override;

  bool DebugEnabled() override { return debugEnabled; }
  engine::Map<std::string, Ref<IInteractive>>& Items() override { return items_; }
  void AddInteractive(IInteractive* interactive) override;
  void RemoveInteractive(IInteractive* interactive) override;
  void ForceState(const std::string& id, InteractiveState* state) override;
  void StartInteract(IActor* actor, IInteractive* interactive, Clamper* multiplier) override;
  void StartInteractReceive(IActor* actor, const std::string& id, Clamper* multiplier) override;
  void ForceTime(const std::string& id, float percent) override;
  void CompleteInteract(IInteractive* interactive) override;
  void CompleteInteractReceive(const std::string& id, int32_t completion) override;
  void StopInteract(IActor* actor, IInteractive* interactive) override;
  void StopInteractReceive(IActor* actor, const std::string& id) override;
  IInteractive* GetByID(const std::string& id) override;

  // For authors: gives all active interactive objects the ids "SCENE.interactive.0" and so on.
  void InitInteracts();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  IInteractive* Find(const std::string& id);
  Routine TakeCurrent();
  Routine StartOnceRegistered(Ref<IActor> actor, std::string id, Ref<Clamper> multiplier);
  static void Announce(const InteractionEvent& event);

  engine::Map<std::string, Ref<IInteractive>> items_;
  engine::Map<std::string, int32_t> completions_;  // of each object in this match
  Link<IUnitController> current_;
  Routine takingCurrent_;
};

}  // namespace Morvik
