#pragma once

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"

namespace engine {
class SceneObject;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// The wait for a match: how many players are in the room, and the seconds before the battle.
class PanelWaiting : public BehaviourBase, public Subscriber {
 public:
  Ref<engine::TextGraphic> count;
  Ref<engine::TextGraphic> timer;
  Ref<engine::SceneObject> timerPanel;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void Hide();
};

}  // namespace Morvik
