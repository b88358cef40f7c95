#pragma once

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "data/references/ReferenceGetter.h"

namespace engine {
class Button;
}

namespace Morvik {

// Opens the pause menu. It is there during a launch, once the guide is complete.
class PanelButtonPause : public BehaviourBase, public Subscriber {
 public:
  Ref<engine::Button> buttonPause;
  ReferenceGetter dataTutorial{ReferenceType::Tutorials, "tutorials.main"};

  std::string Description() override { return "[PanelButtonPause]"; }
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;

 private:
  void OnPause();
};

}  // namespace Morvik
