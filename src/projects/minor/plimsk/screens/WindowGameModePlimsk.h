#pragma once

#include "economy/prices/ReferencePriceAds.h"
#include "engine/ui/canvas/Pointer.h"
#include "ui/windows/Window.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {
class FieldPlimsk;
class UnitPlimsk;
}  // namespace Morvik

namespace Morvik::UI::PLIMSK {

// Lies over the board during play. After a while it offers to skip the level for an advert.
class WindowGameModePlimsk : public Window, public engine::HandlesBeginDrag {
 public:
  Ref<engine::Button> buttonSkip;
  Ref<engine::Rectangle> startPosition;   // where the button waits
  Ref<engine::Rectangle> targetPosition;  // and where it slides to
  float timeToSkip = 15;                  // seconds
  Ref<engine::TextGraphic> textLevel;
  Ref<engine::TextGraphic> textMoves;  // how many there were, and with how many it can be done
  Ref<engine::Button> buttonRestart;
  Ref<engine::TextGraphic> hint;  // what is new on this board
  Ref<ReferencePriceAds> priceSkipAds = New<ReferencePriceAds>();

  void Init() override;
  // As the window takes the drag, a swipe that begins on a button rolls the piece and presses nothing.
  void WhenDragBegins(const engine::Pointer&) override {}

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;

 private:
  void ShowMoves();
  void Restart();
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
