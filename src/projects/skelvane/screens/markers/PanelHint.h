#pragma once

#include <string>

#include "core/messages/Message.h"
#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"

namespace engine {
class TextGraphic;
}  // namespace engine

namespace Morvik {

// Shows the last hint of the kind Panel in a fixed place, until any hint ends.
class PanelHint : public BehaviourBase, public Subscriber {
 public:
  Ref<engine::TextGraphic> label, labelSize;  // the second holds the first, and is the one that is hidden

  void Reaction(Message message, const Params& parameters) override;
  std::string Description() override { return "PanelHint"; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
