#pragma once

#include <string>

#include "data/references/ReferenceGetter.h"
#include "ui/windows/Window.h"

namespace engine {
class TextGraphic;
}

namespace Morvik::UI::RESQUE {

// The end of a run: the score, and for some seconds the offer to go on.
class WindowFailRescue : public Window {
 public:
  Ref<engine::TextGraphic> curPoints, bestPoints;
  std::string bestWordKey = "caption_best";
  Ref<engine::TextGraphic> reviveTimeText;
  Ref<engine::Rectangle> reviveButtonPlacer;
  float timeForRevive = 9;  // seconds
  Ref<engine::Button> buttonRestart, buttonRevive;
  ReferenceGetter pointsData, bestPointsData;  // resources or longs

  void Init() override;
  void UpdateCurrent();
  void UpdateBest();
  void UpdateData();
  void OnRestartClick();
  void OnReviveClick() {}

  static void Describe(engine::Type& type);

 protected:
  // True for the offer.
  void AfterShow(const Params& parameters) override;

 private:
  Routine CountDown();

  Routine countDown_;
};

}  // namespace Morvik::UI::RESQUE
