#pragma once

#include <vector>

#include "projects/skelvane/screens/boxes/LootBoxControls.h"
#include "projects/skelvane/screens/frame/WindowSkelvane.h"

namespace engine {
class Button;
class Image;
class Rectangle;
}  // namespace engine

namespace Morvik {

class ItemRewardInfo;
class MessageBoxParams;

// The page of one loot box: its picture, what it may hold, and what the player can do with it now.
class WindowLootBoxInfo : public LootBoxControls<WindowSkelvane> {
 public:
  Ref<engine::Image> lootBoxBG;                      // the large picture
  Ref<engine::Rectangle> leftRewards, rightRewards;  // the rows go to each in turn
  Ref<engine::Button> buttonClose;                   // always leads to the main page

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;
  void UpdateLootInfo() override;
  void UpdateButtons() override;
  void OnMissingMoney(MessageBoxParams* warning) override;

 private:
  void UpdateRewards();

  std::vector<Ref<ItemRewardInfo>> rewardItems_;
};

}  // namespace Morvik
