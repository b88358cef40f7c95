#pragma once

#include <string>

#include "combat/highlights/IInteractiveReactor.h"
#include "engine/scene/Component.h"

namespace engine {
class Animator;
}  // namespace engine

namespace Morvik {

class IInteractiveBehaviour;

// Answers the use of an interactive behaviour by setting a parameter of an animator to 1.
class InteractiveReactor : public engine::Component, public virtual IInteractiveReactor {
 public:
  Ref<engine::Animator> animator;
  std::string parameter = "State";
  Ref<IInteractiveBehaviour> interactive;  // left out, that of its object
  bool oneTime = false;

  std::string Description() override { return "[InteractiveReactor] " + Name(); }
  void SetDescription(const std::string& description) override;
  void Reaction(Message message, const Params& parameters) override;
  int32_t ID() override { return id_; }
  void SetID(int32_t id) override { id_ = id; }
  std::string Name() override;
  bool OneTime() const { return oneTime; }
  void SetOneTime(bool once) { oneTime = once; }
  void Use(int32_t playerId) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  // Tells the container of the use; after the last one it leaves that, with its behaviour.
  void Report(int32_t playerId, bool isLast);

 private:
  int32_t id_ = -1;
};

}  // namespace Morvik
