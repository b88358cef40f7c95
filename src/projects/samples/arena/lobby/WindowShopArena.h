#pragma once

#include <string>
#include <vector>

#include "screens/panels/WindowShop.h"

namespace engine {
class TextGraphic;
}  // namespace engine

namespace Morvik {
class IItemShop;
class IShopEntity;
class ShopEntity;
enum class ItemOperationType : int32_t;
}  // namespace Morvik

namespace Morvik::Samples {

// A card for each entry of the catalogue. It asks before each purchase and sale, and is the chooser of the
// slots: a weapon goes into the slot that was clicked, else into the first free one.
class WindowShopArena : public WindowShop {
 public:
  Ref<engine::Transform> itemsParent;
  Ref<engine::TextGraphic> credits;
  Ref<engine::TextGraphic> experience;
  Ref<engine::TextGraphic> hint;  // about the card that was clicked, or what to do next
  Ref<engine::Button> sellButton;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  struct Card {
    Ref<ShopEntity> entry;
    Ref<IItemShop> item;
  };

  void Fill(const std::vector<Ref<IShopEntity>>& entries);
  void Refresh();
  std::string Hint() const;

  void OnCard(Message message, IItemShop* item);
  void OnSlotChosen();
  void OnSell();
  void AfterOperation(IShopEntity* entry, ItemOperationType operation);
  void Ask(ShopEntity* entry, ItemOperationType operation);
  void Equip(IShopEntity* entry);
  void EquipChosenSlot(IShopEntity* entry);
  void CloseGaps();

  std::vector<Card> cards_;
  Ref<ShopEntity> chosen_;
  bool isSlotWaiting_ = false;
};

}  // namespace Morvik::Samples
