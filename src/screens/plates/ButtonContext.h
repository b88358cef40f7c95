#pragma once

#include <cstdint>

#include "screens/plates/WorldItem.h"
#include "ui/lists/UIItemType.h"

namespace engine {
class Image;
}  // namespace engine

namespace Morvik {

enum class ItemShopType : int32_t;
enum class WeaponSlot : int32_t;

// The button over a piece of equipment in the world. Content wires its pointer events to Click, OnHover and
// OffHover.
class ButtonContext : public WorldItem {
 public:
  Ref<engine::Image> image;
  ItemShopType itemType{};
  WeaponSlot slot{};
  int32_t itemId = -1;

  // [transform to follow, sprite, ItemShopType, WeaponSlot]
  void Initialize(const Params& parameters) override;
  // It shares the kind with the name plate: ask the factory for this class.
  UIItemType ItemType() override { return UIItemType::ItemLoginContext; }

  // Asks the shop to select its item.
  void Click();
  void OnHover();
  void OffHover();

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override { JumpToTarget(); }
};

}  // namespace Morvik
