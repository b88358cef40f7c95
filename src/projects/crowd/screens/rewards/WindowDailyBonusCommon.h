#pragma once

#include <string>
#include <vector>

#include "ui/windows/Window.h"

namespace engine {
class Button;
class Slider;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataRewardCounter;
class ItemDailyBonusCrowd;
class ReferenceRewardUniversal;

// The chain of daily rewards. The daily service offers one of them, and the player takes it here once.
class WindowDailyBonusCommon : public Window {
 public:
  Ref<engine::Rectangle> root;
  Ref<engine::Slider> slider;
  Ref<engine::TextGraphic> text;  // "2/7"
  Ref<engine::Button> buttonGet;
  Ref<engine::TextGraphic> captionGet;  // says when there is something to take
  std::string dataRewardCounterId = "rewards.counter.daily";
  ReferenceGetter lastTaken;  // a counter that keeps the time of the last offer that was taken

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void AfterShow(const Params& parameters) override;

 private:
  void MakeDays();
  bool IsOffered();
  void AllowGet(bool isOffered);
  int64_t OfferTime();
  void AfterTween();
  void Congratulate(ReferenceRewardUniversal* reward);

  Link<DataRewardCounter> rewardCounter_;
  std::vector<Ref<ItemDailyBonusCrowd>> items_;
};

}  // namespace Morvik
