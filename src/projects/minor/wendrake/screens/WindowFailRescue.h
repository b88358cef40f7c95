#pragma once

#include <string>

#include "data/references/ReferenceGetter.h"
#include "ui/windows/Window.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik::WENDRAKE {
struct Accident;
}

namespace Morvik::UI::RESQUE {

// The end of a run: what happened, the score, and for some seconds the offer to go on.
class WindowFailRescue : public Window {
 public:
  Ref<engine::TextGraphic> curPoints, bestPoints;
  Ref<engine::TextGraphic> textScore;          // says what the points are, and whether they are a record
  Ref<engine::Image> picture, vehiclePicture;  // of the animal that was hit, and by what
  Ref<engine::TextGraphic> textAdvice, textLost;
  std::string bestWordKey = "caption_best";
  Ref<engine::TextGraphic> reviveTimeText;
  Ref<engine::Rectangle> reviveButtonPlacer;
  float timeForRevive = 9;  // seconds
  Ref<engine::Button> buttonRestart, buttonRevive;
  ReferenceGetter pointsData, bestPointsData;  // resources or longs
  ReferenceGetter money, farm;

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
  void Explain(const WENDRAKE::Accident& accident);
  // What is gone and what stays, with the building for which the player saves.
  void ShowLoss();
  Routine CountDown();

  int32_t herd_ = 0;  // that was lost
  Routine countDown_;
};

}  // namespace Morvik::UI::RESQUE
