#pragma once

#include "ui/windows/Window.h"

namespace Morvik {

// The player's skins, laid out for the way the screen is held.
class WindowInventoryHero : public Window {
 public:
  Ref<engine::Rectangle> vElements;  // upright
  Ref<engine::Rectangle> hElements;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;

 private:
  void UpdateOrientation(bool isLandscape);
};

}  // namespace Morvik
