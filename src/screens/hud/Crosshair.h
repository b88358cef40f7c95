#pragma once

#include "core/messages/Subscriber.h"
#include "ui/pages/UIBase.h"

namespace engine {
class Image;
}  // namespace engine

namespace Morvik {

// Widens with each Shot and shrinks back. It is hidden during a Zoom.
class Crosshair : public UIBase, public Subscriber {
 public:
  Ref<engine::Image> image;
  float dumpForce = 1;    // the largest spread; 1 doubles the size
  float dumpDelta = 5;    // so many quick shots reach it
  float dumpTime = 0.5f;  // spread lost in a second
  float currentValue = 0;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;
};

}  // namespace Morvik
