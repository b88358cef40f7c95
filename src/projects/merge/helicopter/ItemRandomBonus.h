#pragma once

#include "projects/merge/board/ItemUnitDunmarrows.h"

namespace Morvik {

class DataRandomBonus;
class DataRandomBonuses;
class ItemUnitHelicopter;

// The helicopter on a slot of the board, with an offer for the player. It leaves when the offer is taken, or
// when its window was closed without that.
class ItemRandomBonus : public ItemUnitDunmarrows {
 public:
  Ref<engine::Button> button;
  Ref<ItemUnitHelicopter> helic;
  Ref<engine::Transform> helicopter;
  Ref<engine::SceneObject> call;  // for a tap, once it has landed
  int32_t soundRandomBonus = -1;
  int32_t soundButtonClick = 12;
  int32_t soundLand = 12;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemRandomBonus; }
  // The first call lets it come down, any other lets it leave.
  void UpdateInfo() override;
  // The panel takes the helicopter over, and the slot is free.
  void DestroySelf() override;
  void StopTweens() override;

  static void Describe(engine::Type& type);

 protected:
  void WhenDestroyed() override;

 private:
  Routine HideProp();
  Routine Update1S();
  void OnArrived();
  void OnClick();

  Link<DataRandomBonus> randomBonus_;
  Link<DataRandomBonus> randomBonus1_;
  Link<DataRandomBonuses> randomBonuses_;
  bool secondState_ = false;
  bool isDestroying_ = false;
  bool bought_ = true;
};

}  // namespace Morvik
