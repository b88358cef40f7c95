#pragma once

#include <vector>

#include "economy/bonuses/ReferencePermanentBonus.h"

namespace Morvik {

class ReferenceBonusFarm : public ReferencePermanentBonus {
 public:
  // There is always a next grade. The grades are then computed, not authored.
  bool dynamic = false;
  // The group of the plot that it belongs to, or -1.
  int32_t slotGroup = -1;

  bool Dynamic() const { return dynamic; }
  void SetDynamic(bool value) { dynamic = value; }
  int32_t SlotGroup() const { return slotGroup; }
  void SetSlotGroup(int32_t value) { slotGroup = value; }
  bool SlotAttachment() const { return slotGroup >= 0; }

  static void Describe(engine::Type& type);
};

class ReferenceBonusesFarm
    : public ReferenceCollectionOf<ReferenceBonusFarm, ReferenceType::PermatentBonuses> {
 public:
  // How many grades above the current one are computed, and how many offers a tab of the shop shows.
  int32_t shopItemsCount = 10;
  // For each plot, the gold for the first grade of its profits.
  std::vector<double> slotProfitsStartValue;

  int32_t ShopItemsCount() const { return shopItemsCount; }
  const std::vector<double>& SlotProfitsStartValue() const { return slotProfitsStartValue; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
