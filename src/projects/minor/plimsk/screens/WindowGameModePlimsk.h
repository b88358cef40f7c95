#pragma once

#include "economy/prices/ReferencePriceAds.h"
#include "ui/windows/Window.h"

namespace Morvik {
class FieldPlimsk;
class UnitPlimsk;
}  // namespace Morvik

namespace Morvik::UI::PLIMSK {

// Lies over the board during play. After a while it offers to skip the level for an advert.
class WindowGameModePlimsk : public Window {
 public:
  Ref<engine::Button> buttonSkip;
  Ref<engine::Rectangle> startPosition;   // where the button waits
  Ref<engine::Rectangle> targetPosition;  // and where it slides to
  float timeToSkip = 15;                  // seconds
  Ref<ReferencePriceAds> priceSkipAds = New<ReferencePriceAds>();

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;

 private:
  Routine Timer();
  void OnEndTween();
  void OnSkipClick();
  void OnEndTweenClick();
  void OnPay(bool result);
  UnitPlimsk* Unit();

  Routine timer_;
  Link<UnitPlimsk> unit_;
  Ref<FieldPlimsk> board_;  // for which the advert runs
  bool isArmed_ = false;
};

}  // namespace Morvik::UI::PLIMSK
