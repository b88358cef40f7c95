#pragma once

#include <vector>

#include "ui/windows/Window.h"

namespace Morvik {

// Clouds over the whole page that drift apart once, when the game begins.
class WindowZShadowJumping : public Window {
 public:
  // Of a cloud: units of the canvas in a hundredth of a second.
  float minCloudSpeed = 0.1f;
  float maxCloudSpeed = 100;
  std::vector<Ref<engine::Rectangle>> cloudsToLeft;
  std::vector<Ref<engine::Rectangle>> cloudsToRight;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterHide(const Params& parameters) override;

 private:
  Routine MoveCloud();

  std::vector<float> spritesSpeed_;  // first those that go left
  Routine cloudMover_;
};

}  // namespace Morvik
