#pragma once

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"

namespace engine {
class TextGraphic;
}

namespace Morvik::UI::PELLOCK {

// Says on its label what is special about the current road.
class RoadHint : public BehaviourBase, public Subscriber {
 public:
  Ref<engine::TextGraphic> text;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void Show();
};

}  // namespace Morvik::UI::PELLOCK
