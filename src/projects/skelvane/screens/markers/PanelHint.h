#pragma once

#include <string>
#include <vector>

#include "core/messages/Message.h"
#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"

namespace engine {
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// Shows the last hint of the kind Panel in a fixed place, until any hint ends. Meanwhile it gives way to the
// pop-ups of the icons above it.
class PanelHint : public BehaviourBase, public Subscriber {
 public:
  Ref<engine::TextGraphic> label, labelSize;  // the second holds the first, and is the one that is hidden
  std::vector<Ref<engine::Rectangle>> icons;  // the rows of those icons

  void Reaction(Message message, const Params& parameters) override;
  std::string Description() override { return "PanelHint"; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  bool IsCovered() const;
  Routine GiveWay();

  bool isShown_ = false;
  Routine givingWay_;
};

}  // namespace Morvik
