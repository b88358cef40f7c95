/*
 * Declares a window that buys in Action and gets the outcome back through OnAdsComplete.
 */
#pragma once

#include "projects/farm/board/WindowFarm.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {

// Offers the sun for an advert.
class WindowBonusSun : public WindowFarm {
 public:
  Ref<engine::Button> btnClose;
  Ref<engine::Button> btnAction;
  // Written anew at each showing, from the Duration setting of the bonus.
  Ref<engine::TextGraphic> period;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;

 private:
  void Action();
  void OnAdsComplete(bool complete);
};

}  // namespace Morvik
