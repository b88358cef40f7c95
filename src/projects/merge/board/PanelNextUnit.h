#pragma once

#include "ui/pages/UIBase.h"

namespace engine {
class Image;
class Slider;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataSlot;
class DataSlots;
class DataUnitsMerge;
class ItemUnitDunmarrows;

// The best kind of unit so far, the one that comes next, and how much of it stands on the board already.
class PanelNextUnit : public UIBase {
 public:
  Ref<engine::Image> currentUnit;
  Ref<engine::Image> nextUnit;
  Ref<engine::TextGraphic> nextLevel;
  Ref<engine::TextGraphic> curLevel;
  Ref<engine::Slider> progress;
  // One of these lies on the bar, and says what it is for or what brings the next kind nearer.
  Ref<engine::Transform> hint;
  Ref<engine::Transform> ready;       // the bar is full, and two of the units that fill it can be merged
  Ref<engine::Transform> crate;       // one of them is in a crate; or no two are equal, and a crate may help
  Ref<engine::Transform> homecoming;  // one has to come back from the track
  Ref<engine::Transform> room;        // a ship has to go, since no two are equal on a full board

  // 1 and more when the next kind can be made. Each level below the best counts half as much.
  float Progress();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void OnChangeUnits();
  engine::Transform* FindAdvice();
  // If the bar is full, one of the units that make the next kind: to be merged, taken out of its crate or
  // called home, as its state tells.
  DataSlot* FindStep();
  DataSlot* FindAway();
  bool IsSentToSea();
  // Marks the ship that the bar wants back from the track; none: it wants no one.
  void Call(DataSlot* slot);

  Link<DataUnitsMerge> dataUnits_;
  Link<DataSlots> dataSlots_;
  Link<ItemUnitDunmarrows> called_;
};

}  // namespace Morvik
