#pragma once

#include "core/messages/Sender.h"
#include "ui/lists/ListItem.h"

namespace engine {
class Button;
class Image;
class Sprite;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataPermanentBonus;

// A lasting upgrade with its grade. It leads to the shop that sells the next one.
class ItemEquipmentDunmarrows : public ListItem, public Sender {
 public:
  Ref<engine::Image> icon;
  Ref<engine::Button> button;
  Ref<engine::TextGraphic> captionText;
  Ref<engine::TextGraphic> levelText;
  Ref<engine::TextGraphic> descriptionText;
  Ref<engine::Sprite> emptySprite;

  ItemEquipmentDunmarrows() { SetID(-1); }

  // Takes the player's record of the bonus, and a number.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemEquipmentIcon; }
  std::string Description() override;
  void SetDescription(const std::string&) override {}

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  void UpdateItem();
  void TweenOnClickButton();
  void OnButtonClick();

  Ref<DataPermanentBonus> bonusData_;
};

}  // namespace Morvik
