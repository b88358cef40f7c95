#pragma once

#include <string>
#include <vector>

#include "engine/objects/Map.h"
#include "projects/crowd/data/objects/ObjectGroup.h"
#include "ui/windows/Window.h"

namespace engine {
class Button;
class TextGraphic;
class ToggleGroup;
}  // namespace engine

namespace Morvik {

class DataObjectCrowd;
class DataObjectsCrowd;
class DragSnapper;
class ItemPriceView;

namespace CROWD {
class ItemSkinInformer;
}
namespace UI {
class ItemObjectCrowd;
}

// Sells the looks or one group of the effects. What is picked is tried on by the crowd on the map.
class WindowObjectsCrowdShop : public Window {
 public:
  Ref<DragSnapper> dragger;
  Ref<engine::Button> purchaseButtonMoney;
  Ref<engine::Rectangle> priceParent;
  Ref<engine::Rectangle> purchaseButtonParent;
  Ref<engine::Rectangle> buttonsParent;
  Ref<engine::Rectangle> adsButtonParent;
  Ref<engine::Rectangle> skinInformerPlacer;
  Ref<engine::Rectangle> root;  // of the items
  Ref<engine::ToggleGroup> skinsToggleGroup;
  Ref<engine::TextGraphic> skinNameText;
  ReferenceType refType = ReferenceType::Units;
  ObjectGroup group = ObjectGroup::None;

  void Reaction(Message message, const Params& parameters) override;
  void Close(float timeout = -1, const Params& parameters = {}) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  using Records = std::vector<Ref<DataObjectCrowd>>;

  DataObjectsCrowd* Objects();
  void MakeItems();
  void UpdateItemsOrders();
  void SelectCurrent();
  void SetupCurrentPurchase(DataObjectCrowd* object);
  void UpdateInfo();
  void ShowPurchase();
  void OnPurchaseMoneyClick();

  engine::Map<std::string, Ref<UI::ItemObjectCrowd>> items_;  // by the ids of their records
  Ref<CROWD::ItemSkinInformer> skinInformer_;
  Ref<ItemPriceView> itemPrice_;
  Link<DataObjectsCrowd> dataObjects_;
  Link<DataObjectCrowd> dataUnit_;  // that is picked
  bool isFilled_ = false;
};

}  // namespace Morvik
