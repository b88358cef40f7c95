#pragma once

#include "ui/windows/WindowCollection.h"

namespace engine {
class ScrollView;
class TextGraphic;
}  // namespace engine

namespace Morvik::UI::PLIMSK {

// All levels, to play any of them. It opens at the first that isn't painted.
class WindowLevels : public WindowCollection {
 public:
  Ref<engine::ScrollView> scroll;
  Ref<engine::TextGraphic> stars;  // how many there are, and how many can be had

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;

 private:
  void ShowStars();
  Routine RevealLevelToPlay();
};

}  // namespace Morvik::UI::PLIMSK
