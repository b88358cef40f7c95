#pragma once

#include <cstdint>

#include "projects/farm/board/WindowFarm.h"
#include "projects/farm/screens/CountUp.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// Greets the player after a long absence with the gold that waits on the plots. Now and then an advert
// doubles it.
class WindowIdleResult : public WindowFarm {
 public:
  Ref<engine::Button> btnClose;
  Ref<engine::Button> btnAction;
  Ref<engine::Image> buttonBgr;
  Ref<engine::TextGraphic> val;
  Ref<engine::TextGraphic> buttonText;
  Ref<engine::SceneObject> advertSign;  // on the button, while it takes an advert
  int32_t soundScoreUp = -1;

  double Percent() const { return percent_.Value(); }
  void SetPercent(double value);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;
  void EachFrame() override;

 private:
  void ShowIncome();
  void UpdateUI();
  void Action();
  void OnAdsComplete(bool complete);

  bool canDouble_ = false;
  bool actuateVal_ = true;  // the number follows the income, until it is doubled for the first time
  CountUp percent_;
};

}  // namespace Morvik
