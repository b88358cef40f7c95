#pragma once

#include "core/messages/Subscriber.h"
#include "ui/pages/UIBase.h"

namespace engine {
class Image;
}  // namespace engine

namespace Morvik {

// Carries the picture of what is dragged under the pointer.
class PanelDrag : public UIBase, public Subscriber {
 public:
  Ref<engine::Rectangle> rect;  // what moves; tied to the lower left corner of the screen
  Ref<engine::Image> icon;
  bool drag = false;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;
};

}  // namespace Morvik
