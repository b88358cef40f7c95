#pragma once

#include <string>

#include "core/services/BehaviourBase.h"
#include "projects/skelvane/abilities/inventory/InventoryItemInBattle.h"
#include "units/controllers/IUnitInventory.h"

namespace Morvik {

class AbilitiesController;
class DataUnitSkelvane;
class IUnitController;
class ReferenceAbility;
class ReferenceGetter;

// The items that a unit carries in a match: those of its character's slots and those it has picked up. What
// they do is the matter of the AbilitiesController on the same object.
class UnitInventory : public BehaviourBase, public virtual IUnitInventory {
 public:
  // By the items' ids.
  const engine::Map<std::string, InventoryItemInBattle>& Items() const { return items_; }

  void Grant(const engine::Map<std::string, int64_t>& grant) override;
  // After Grant: the own unit's slot items replace those of the spawn data, and count against the stock.
  void Init(IUnitController* controller);
  // Tells the battle page of every item of the own unit.
  void SendInventory();
  // An item that it carries already is refilled.
  void PickUp(ReferenceGetter& item);
  // Spends one use. Most items are gone with their last one.
  void Use(const std::string& itemId) override;

 private:
  AbilitiesController* Abilities();
  void Announce(ReferenceAbility* item, bool passive);
  void TakeFromStock(const std::string& itemId);

  engine::Map<std::string, InventoryItemInBattle> items_;
  Link<DataUnitSkelvane> unit_;
  Link<IUnitController> unitController_;
  Link<AbilitiesController> abilitiesController_;
};

}  // namespace Morvik
