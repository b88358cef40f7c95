#pragma once

#include <vector>

#include "combat/highlights/IInteractiveContainer.h"
#include "core/services/StaticBehaviour.h"
#include "engine/objects/Map.h"

namespace Morvik {

// Highlights the behaviour nearest to the controlled unit, and tells its subscribers SetCurrentInteract [its
// transform], or nothing for none.
class InteractiveContainer : public StaticBehaviour, public virtual IInteractiveContainer {
 public:
  float interactiveDistance = 4;  // what is farther isn't highlighted

  // The service, or none.
  static IInteractiveContainer* Instance();

  Morvik::StaticType StaticType() override { return StaticType::InteractiveContainer; }
  void Reaction(Message message, const Params& parameters) override;
  void UsedReactor(int32_t id, int32_t playerId) override;
  void AddReactor(IInteractiveReactor* reactor) override;
  void RemoveReactor(IInteractiveReactor* reactor) override;
  void AddInteractive(IInteractiveBehaviour* interactive) override;
  void RemoveInteractive(IInteractiveBehaviour* interactive) override;

  const std::vector<Ref<IInteractiveBehaviour>>& Interactives() const { return interactives_; }
  // Keeps the highlight where it is.
  void LockCurrent(bool locked) { lockCurrent_ = locked; }
  // From where nearness is measured; none is ignored.
  void SetController(engine::Transform* controller);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

 private:
  IInteractiveBehaviour* Nearest();
  void Highlight(IInteractiveBehaviour* interactive);
  void LogChange(const char* verb, IInteractiveBehaviour* interactive);

  std::vector<Ref<IInteractiveBehaviour>> interactives_;
  engine::Map<int32_t, Link<IInteractiveReactor>> reactors_;
  Link<engine::Transform> controller_;
  Link<IInteractiveBehaviour> current_;
  bool lockCurrent_ = false;
  int32_t lastInteractiveId_ = -1;
};

}  // namespace Morvik
