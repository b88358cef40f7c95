#pragma once

#include "ui/windows/Window.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik::UI::PELLOCK {

// The end of a road: it shows the car or the stars that the player has won there.
class WindowResultPellock : public Window {
 public:
  Ref<engine::Image> prizeImage;
  Ref<engine::TextGraphic> prizeText;

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;
};

}  // namespace Morvik::UI::PELLOCK
