#pragma once

#include "projects/hero/screens/run/PanelNotice.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class IPrice;

// The weapon that the hero has just got.
class PanelBonusItem : public PanelNotice {
 public:
  Ref<engine::Image> bonusIcon;
  Ref<engine::TextGraphic> bonusName;
  int32_t showTime = 2;  // seconds

  static void Describe(engine::Type& type);

 protected:
  int64_t Vibration() override { return 60; }
  void AfterShow(const Params& parameters) override;

 private:
  void UpdateData(IPrice* reward);
};

}  // namespace Morvik
