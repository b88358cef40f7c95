#pragma once

#include <cstdint>
#include <vector>

#include "combat/weapons/IStackController.h"
#include "core/services/PlainService.h"

namespace Morvik {

class StackItem;

// Keeps the player's row of primary weapons, saved slot by slot, and the row of a battle: its filled front,
// used up one by one. Each change of that one is told: StackWeaponTaken [Primary, weapon id, row].
class StackController : public PlainService, public virtual IStackController {
 public:
  using Stack = std::vector<Ref<StackItem>>;

  bool refreshOnHiding = false;     // the battle's row is also made anew in the game phase 3
  std::vector<int32_t> startItems;  // the weapons of a new player, by slot
  std::vector<int32_t> debugWeaponID;

  Morvik::StaticType StaticType() override { return StaticType::StackController; }

  // With as many slots as the profile has.
  Stack& StackBase() override;
  int32_t GetSlotID(int32_t weaponId) override;
  int32_t GetWeaponID(int32_t slotId) override;
  bool Contains(int32_t weaponId) { return GetSlotID(weaponId) >= 0; }
  std::vector<int32_t> GetWeaponIDList();
  // It leaves any other slot that held it.
  void AddToStack(int32_t weaponId, int32_t slotId);
  // Into the first empty slot, else over the weapon in the first.
  void AddNewWeapon(int32_t weaponId);
  // Until the next start.
  void DeselectSlot(int32_t slotId);

  Stack NormaliseStack() override { return NormaliseStack(StackBase()); }
  static Stack NormaliseStack(const Stack& list);
  // Makes the battle's row anew.
  void Refresh();
  void AddToBattleStack(int32_t weaponId) override;

  void RefreshDebugValues() { debugWeaponID = GetWeaponIDList(); }
  void RefreshDebugData() {}

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;

 private:
  bool HasSlot(int32_t slotId) { return slotId >= 0 && slotId < std::ssize(StackBase()); }
  bool WasEverSaved();
  void Sell(int32_t weaponId);
  // Of that place in the battle's row; -1 past its end.
  void TellTaken(int32_t place);
  void LogReaction(Message message, const Params& parameters);

  Stack stackBase_;
  Stack stackBattle_;
};

}  // namespace Morvik
