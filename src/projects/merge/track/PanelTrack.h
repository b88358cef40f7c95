#pragma once

#include <vector>

#include "ui/pages/UIBase.h"
#include "world/input/IDroppableObject.h"

namespace Morvik {

class DataSlot;
class DataSlots;
class ItemWayDunmarrows;
class PanelGold;

// The track. A unit runs on it for each slot of the board that is Busy, on a lane of its own; the player has
// as many lanes as places. A tap on a unit speeds up all of them, and what they earn, for a few seconds.
class PanelTrack : public UIBase, public virtual IDroppableObject {
 public:
  Ref<engine::Transform> waysRoot;  // of the lanes
  Ref<PanelGold> panelGold;         // is told when K changes
  int32_t soundAccelerate = -1;

  // The factor on speed and earnings: 1, and up to 4 after a tap.
  float K() const { return k_; }
  void SetK(float value);

  // For the pointer events of its template, and for the units.
  void OnDrop();
  void OnDropObject(IDraggableObject* draggableObject) override;
  void OnAccelerate();

  // The lanes in the order in which they lie, and those that are open in the order in which they opened.
  const std::vector<Ref<ItemWayDunmarrows>>& AllWays() const { return allWays_; }
  const std::vector<Ref<ItemWayDunmarrows>>& OpenWays() const { return ways_; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  void UpdateWays();
  void UpdateSlots();
  void PutOn(DataSlot* slot);
  void TakeOff(ItemWayDunmarrows* way);
  // The lane on which the slot's unit runs, or null.
  ItemWayDunmarrows* WayOf(DataSlot* slot);
  // The first without a unit; null when there is none.
  ItemWayDunmarrows* GetFreeWay();
  void TweenShips();
  void OnEndTween();
  Routine Slow();

  float k_ = 1;
  Link<DataSlots> dataSlots_;
  std::vector<Ref<ItemWayDunmarrows>> allWays_;
  std::vector<Ref<ItemWayDunmarrows>> ways_;
  bool firstUpdate_ = true;
  Routine slow_;
  float time_ = -1000;  // of the last tap that counted
};

}  // namespace Morvik
