#pragma once

#include "economy/prices/IPrice.h"
#include "media/sound/SoundGetter.h"
#include "ui/lists/ListItem.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {
class DataLootBoxUniversal;
}  // namespace Morvik

namespace Morvik::UI::TRAFFIC {

// A box that a key opens, once.
class ItemLootboxTraffic : public ListItem {
 public:
  Ref<engine::Image> imageRewrad;  // for money only
  Ref<engine::TextGraphic> textReward;
  std::string rewardPartKey = "label_new_part";
  std::vector<Ref<engine::SceneObject>> commonLootboxes;
  std::vector<Ref<engine::SceneObject>> advancedLootboxes;  // for the rarest cars
  Ref<engine::Rectangle> closedPlace;
  Ref<engine::Rectangle> openedPlace;
  Ref<engine::Button> buttonOpen;
  bool hideOnOpen = false;
  float hideDelay = 2;             // seconds
  int32_t effectOnGetDetail = -1;  // the number of an effect; -1 for none
  std::string moneyRefId = "resources.soft";
  Ref<SoundGetter> soundOnOpen;
  Ref<UTView> view;
  Ref<UTView> viewReward;

  // Takes the record of the boxes, what lies in this one, and its row.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemLootBox; }

  // Also while a press is on its way, and after one without a key.
  bool Opened() const;
  void SetLootboxAdvanced(bool advanced);
  void TweenOpenBtn();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  bool IsMoney() const { return reward_->ResourceId() == moneyRefId; }
  void UpdateData();
  void OnOpenClick();
  void Grant();
  void ShowOpened();
  void OnViewComplete(UTView* source, UIAnimationEvent event);
  Routine DelayHide();

  bool opened_ = false;
  bool isGranted_ = false;
  Ref<IPrice> reward_;
  Ref<DataLootBoxUniversal> lootbox_;
  int32_t index_ = 0;
};

}  // namespace Morvik::UI::TRAFFIC
