#pragma once

#include "core/messages/Subscriber.h"
#include "ui/pages/UIBase.h"

namespace engine {
class Image;
}  // namespace engine

namespace Morvik {

// An overlay that is the stronger the more hit points the player lacks.
class PanelDamage : public UIBase, public Subscriber {
 public:
  Ref<engine::Image> damageImage;
  Ref<engine::Image> deathImage;  // left to animations

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
