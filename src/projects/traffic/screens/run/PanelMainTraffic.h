#pragma once

#include "data/references/ReferenceGetter.h"
#include "ui/windows/Window.h"

namespace engine {
class Rectangle;
class Slider;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataLevels;
class VehicleBase;

// A threshold of the points counter.
class PointInterval : public engine::Object {
 public:
  int32_t value = 0;
  bool changeSizes = false;  // from here on the number has one more digit

  static void Describe(engine::Type& type);
};

// Stays on screen from the hub through every run: the way behind the taxi, its speed, and what a near miss
// earns, which hangs over the car.
class PanelMainTraffic : public Window {
 public:
  Ref<engine::Slider> sliderLevel;
  Ref<engine::TextGraphic> currentLevel;
  Ref<engine::TextGraphic> nextLevel;
  Ref<engine::TextGraphic> speed;
  Ref<engine::TextGraphic> nearMissValue;
  Ref<engine::TextGraphic> nearMissCaption;
  Ref<engine::Rectangle> nearMissParent;
  Ref<engine::Group> nearMissCanvasGroup;
  ReferenceGetter scores;  // which the points counter follows
  std::vector<Ref<PointInterval>> animatePointsIntervals;
  Ref<engine::Rectangle> backPoints;  // the plate behind the points, as wide as they need
  float startWidth = 86;
  float widthDelta = 32;  // for each digit
  Ref<engine::TextGraphic> quest;

  void Reaction(Message message, const Params& parameters) override;

  // For the clips of its animator.
  void AnimationOpen() override;
  void AnimationClose() override;
  void AnimationNearMissStart();
  void AnimationNearMissStop();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;
  void ProcessClose(const Params&) override {}

 private:
  void OnSetPage(Page page);
  void OnChangeLevels();
  void ShowLevels();
  void FollowCar(VehicleBase* car);
  void LeaveCar();
  void OnMove(float part);
  void OnSpeed(float speed);
  void PassOldPoints();
  void ProcessPoints();
  void ResizePlate();
  void SetTrigger(std::string_view name);
  Routine ShowNearMiss(Ref<engine::Transform> target, double amount, float time, std::string caption);
  Routine CountBonus(int32_t amount);

  size_t lastStep_ = 0;
  int32_t digits_ = 1;
  Ref<VehicleBase> vehicle_;
  Link<DataLevels> dataLevels_;
  Routine nearMiss_, counting_;
};

}  // namespace Morvik
