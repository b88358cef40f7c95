#pragma once

#include "ui/windows/Window.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class IPrice;

// Congratulates on one reward, and closes by itself. It gets the reward, and as the second page the one to
// return to.
class WindowsCongratulationReward : public Window {
 public:
  Ref<engine::Button> okButton;
  Ref<engine::TextGraphic> rewardCaptionText;
  Ref<engine::Image> rewardIcon;
  int32_t timeCount = 3;  // seconds, but at least one

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  void UpdateData();
  Routine Wait();
  void OnRewardOk();

  Ref<IPrice> reward_;
  Routine wait_;
};

}  // namespace Morvik
