#pragma once

#include "ui/lists/ListItem.h"

namespace engine {
class Button;
class Slider;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataQuest;
class ItemPriceView;

// A quest: how far it is, what it pays, and the button that pays it.
class ItemQuestDunmarrows : public ListItem {
 public:
  Ref<engine::TextGraphic> txtDescription;
  Ref<engine::TextGraphic> txtProgress;
  Ref<engine::TextGraphic> btnClaimText;
  Ref<engine::Slider> sliderProgress;
  Ref<engine::Transform> rewardPricePlacer;
  Ref<engine::Button> btnClaim;
  int32_t soundClaim = 7;

  ItemQuestDunmarrows() { SetID(-1); }

  // Takes the player's record of the quest.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemQuestView; }

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override { UpdateItem(); }
  void WhenDestroyed() override;

 private:
  void UpdateItem();
  void TweenClaimButton();
  void OnClaimClick();

  Ref<DataQuest> quest_;
  Ref<ItemPriceView> priceView_;
};

}  // namespace Morvik
