#pragma once

#include <string>
#include <vector>

#include "screens/wallet/ItemSkelvane.h"
#include "ui/displays/TeamState.h"

namespace engine {
class Button;
class Image;
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataUnitSkelvane;
class IPrice;
class ImageColorSwitcher;

// One reward that flies out of a box. A character's card also shows how many his next grade needs.
class ItemLootBoxReward : public ItemSkelvane {
 public:
  Ref<engine::Image> icon;
  Ref<engine::Image> imageBG;  // for a card the next two take its place
  Ref<engine::Image> imageAlternateBG1, imageAlternateBG2;
  std::vector<Ref<engine::Image>> coloredBGImages;  // they take the reward's colour
  Ref<engine::TextGraphic> textTop, textBottom;     // name and amount
  int32_t digitsCount = 5;
  Ref<engine::Button> button;  // brings it to the front

  // For cards
  Ref<engine::Rectangle> cardsPlace;
  Ref<engine::TextGraphic> textCardsAmount;
  Ref<engine::Rectangle> maxCountMark;  // shown when the player has enough of them
  std::vector<Ref<ImageColorSwitcher>> colorSwitches;
  std::vector<TeamState> teamStates;

  // Takes the reward, its index, and the offset from the chest to its place.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemLootBoxReward; }
  // The first reward stays; a negative index keeps the one that it has.
  void UpdateItem(IPrice* reward, int32_t index);
  void UpdateCardsInfo();
  IPrice* Reward() const { return reward_; }
  std::string GetAmountText(IPrice* reward) const;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;

 private:
  DataUnitSkelvane* FindCardOwner();

  Ref<IPrice> reward_;
};

}  // namespace Morvik
