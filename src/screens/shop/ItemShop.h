#pragma once

#include <cstdint>
#include <string>

#include "core/messages/Sender.h"
#include "screens/shop/IItemShop.h"
#include "ui/lists/ListItem.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// The card of one entry of a shooter's shop. It only reports what the player does, each time with itself as
// payload: ItemShopClick, ItemDoubleClick, ItemShopBuy, ItemShopSelect. The window that made it answers.
class ItemShop : public ListItem, public Sender, public virtual IItemShop {
 public:
  Ref<engine::TextGraphic> title;
  Ref<engine::Image> icon;
  Ref<engine::SceneObject> lockedIcon;
  Ref<engine::SceneObject> selectedIcon;
  Ref<engine::SceneObject> borderIcon;
  Ref<engine::SceneObject> newIcon;
  Ref<engine::TextGraphic> price;
  Ref<engine::SceneObject> noMoneyIcon;
  Ref<engine::SceneObject> buyIcon;
  Ref<engine::Button> buyButton;
  Ref<engine::SceneObject> boughtIcon;
  Ref<engine::TextGraphic> level;
  float doubleClickTime = 0.5f;  // seconds

  // [place in its row, entry]; it takes the ID of the entry.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemShop; }
  void Move(int32_t index) { PlaceInRow(index); }

  void ResetIcons() override;
  void SetShopItemStateIcon(IShopEntity* entry) override;
  void SetCurrentBorder(bool bordered) override;
  void Active(bool enable) override { object->SetActive(enable); }
  void ResetNewStatus() override;
  Morvik::ItemShopType ItemShopType() override { return itemType_; }
  std::string Name() override { return object->name; }
  void SetName(const std::string& name) override { object->name = name; }
  bool IsScroolItem() override { return isScroolItem_; }
  void SetIsScroolItem(bool value) override { isScroolItem_ = value; }
  void ToFirst() override { transform->SetSiblingIndex(0); }

  std::string Description() override { return "[ItemShop] " + object->name; }
  void SetDescription(const std::string& description) override { object->name = description; }

  // For its buttons.
  void OnClick();
  void Buy();
  void Select();

  static void Describe(engine::Type& type);

 protected:
  void WhenDisabled() override { clicked_ = false; }

 private:
  void ShowPrice(IShopEntity* entry);
  Routine AwaitSecondClick();

  Morvik::ItemShopType itemType_{};
  bool isScroolItem_ = false;
  bool clicked_ = false;  // a first click waits for its second
  Routine wait_;
};

}  // namespace Morvik
