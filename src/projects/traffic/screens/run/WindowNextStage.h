#pragma once

#include "projects/traffic/screens/pieces/PassingWindow.h"

namespace engine {
class Image;
}  // namespace engine

namespace Morvik {

// Shows the player's car while the next level is built.
class WindowNextStage : public PassingWindow {
 public:
  Ref<engine::Image> car;

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;
};

}  // namespace Morvik
