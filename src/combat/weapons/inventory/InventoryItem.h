#pragma once

#include <cstdint>
#include <string>

#include "combat/weapons/inventory/IInventoryItem.h"
#include "core/messages/Sender.h"
#include "economy/offers/ItemShopType.h"
#include "engine/scene/Component.h"

namespace Morvik::WEAPONS {

// Lets an object of the scene be carried.
class InventoryItem : public engine::Component, public Sender, public virtual IInventoryItem {
 public:
  int32_t id = -1;
  int32_t weight = 0;
  ItemShopType itemType = ItemShopType::ItemEmpty;

  int32_t Id() override { return id; }
  ItemShopType ItemType() override { return itemType; }
  int32_t Weight() override { return weight; }
  // It stays where it is, without a parent.
  void Drop() override;

  std::string Description() override;
  void SetDescription(const std::string& description) override;
  // "Rifle=>[Type: ItemPrimary; Weight: 10]"
  std::string ToString() override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik::WEAPONS
