#pragma once

#include "ui/windows/Window.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik::CROWD {

// Congratulates on a reward. Besides that it gets a title, a text and a picture, each of which may be empty,
// and a factor of the amount.
class WindowRewardCrowd : public Window {
 public:
  Ref<engine::Image> rewardIcon;
  Ref<engine::TextGraphic> rewardName;
  Ref<engine::TextGraphic> rewardTitle;

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;
};

}  // namespace Morvik::CROWD
