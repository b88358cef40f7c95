/*
 * Holds a stack of equal pieces as one inventory item, whose count Inventory::GetConsumable lowers
 * as pieces are taken.
 */
#pragma once

#include <cstdint>
#include <string>

#include "combat/weapons/inventory/IInventoryItem.h"
#include "core/messages/Sender.h"
#include "economy/offers/ItemShopType.h"
#include "engine/objects/Object.h"

namespace Morvik {

// So many pieces of one thing, such as rounds.
class Consumable : public engine::Object, public Sender, public virtual IInventoryItem {
 public:
  Consumable(int32_t id, int32_t count) : id_(id), count_(count) {}

  int32_t Id() override { return id_; }
  int32_t Count() const { return count_; }
  // Stores the number without a range test, so the caller keeps it from going negative.
  void SetCount(int32_t count) { count_ = count; }
  ItemShopType ItemType() override { return ItemShopType::ItemConsumable; }
  // For the whole stack: 42 pieces weigh as much as one.
  int32_t Weight() override { return 1; }
  void Drop() override;

  std::string Description() override { return description_; }
  void SetDescription(const std::string& description) override { description_ = description; }

 private:
  int32_t id_;
  int32_t count_;
  std::string description_;
};

}  // namespace Morvik
