#pragma once

#include "ui/windows/Window.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class IPrice;

// A short notice of a bonus that has begun. It closes by itself.
class WindowBonusInfoDunmarrow : public Window {
 public:
  Ref<engine::TextGraphic> txtBonusName;
  Ref<engine::Image> imgBonusIcon;
  Ref<engine::Image> back;
  Ref<engine::Transform> header;
  Ref<engine::Transform> informerC;
  // For the multiplied earnings, golden boxes and boosts.
  Ref<engine::Transform> bonusDecor1;
  Ref<engine::Transform> bonusDecor2;
  Ref<engine::Transform> bonusDecor3;
  float timeoutSec = 5;

  static void Describe(engine::Type& type);

 protected:
  // Takes the bonus.
  void AfterShow(const Params& parameters) override;

 private:
  void UpdateInfo(IPrice* price);
};

}  // namespace Morvik
