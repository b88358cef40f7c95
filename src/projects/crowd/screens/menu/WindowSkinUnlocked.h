#pragma once

#include "ui/windows/Window.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik::CROWD {

// Congratulates on a look or an effect that has just become available. Without one in its request it stays
// hidden: the page also serves short notices.
class WindowSkinUnlocked : public Window {
 public:
  Ref<engine::Image> skinIcon;
  Ref<engine::TextGraphic> skinName;
  Ref<engine::TextGraphic> title;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;
};

}  // namespace Morvik::CROWD
