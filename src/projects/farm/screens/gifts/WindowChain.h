#pragma once

#include <vector>

#include "projects/farm/board/WindowFarm.h"

namespace engine {
class Image;
class TextGraphic;
class Toggle;
class ToggleGroup;
}  // namespace engine

namespace Morvik {

class DataRewardCounter;
class ItemChain;

// The chain: each advert climbs a step, and when its timer has run out all steps are paid at once. The sixth
// is a plant that the player chooses.
class WindowChain : public WindowFarm {
 public:
  Ref<engine::Rectangle> itemsParent;
  Ref<engine::Rectangle> itemsParentChoose;
  Ref<engine::Button> buttonAction;
  Ref<engine::Image> buttonIcon;  // for an advert
  Ref<engine::TextGraphic> textButton;
  ReferenceGetter chainID{ReferenceType::RewardsCounter, "rewards.counter.chain"};
  Ref<engine::TextGraphic> timeValue;
  Ref<engine::TextGraphic> timeCaption;
  Ref<engine::Image> itemClock;
  Ref<engine::TextGraphic> text;
  Ref<engine::TextGraphic> subtitle1;
  Ref<engine::TextGraphic> subtitle2;
  Ref<engine::TextGraphic> title1;
  Ref<engine::TextGraphic> title2;
  // The four plants.
  Ref<engine::ToggleGroup> toggleGroup;
  std::vector<Ref<engine::Toggle>> toggles;
  std::vector<Ref<ItemChain>> itemsChoose;

  DataRewardCounter* Chain();
  void UpdateUI();
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  void Choosed(int32_t plant, bool on);
  void ForgetChoice();
  void ButtonAction();
  void OnAdsComplete(bool watched);
  void Collect();
  void DrawSteps(int32_t count);
  void DrawChoice();
  void ShowTime(double left);

  std::vector<Ref<ItemChain>> items_;
  int32_t rewardSelected_ = -1;
};

}  // namespace Morvik
