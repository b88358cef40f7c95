#pragma once

#include "ui/lists/ListItem.h"
#include "world/input/IDroppableObject.h"

namespace engine {
class Group;
}  // namespace engine

namespace Morvik {

class ItemUnitSpawnDunmarrows;
class Way;

// A lane of the track, with room for one unit. It is invisible until the player has so many places.
class ItemWayDunmarrows : public ListItem, public virtual IDroppableObject {
 public:
  Ref<engine::Transform> unitsRoot;  // in whose space the points of the way lie
  Ref<engine::Group> group;          // its transparency says whether a unit runs here
  Ref<Morvik::Way> way;
  Ref<engine::SceneObject> back;      // shown on every other lane
  Ref<ItemUnitSpawnDunmarrows> Unit;  // the track panel sets it

  // Takes whether a unit runs here, and the number of the lane.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemWay; }
  void SetActive(bool active);
  void OnDeactivate();
  // A short pulse of its unit.
  void TweenShip();
  void Blink(int32_t times);

  // A unit that is dropped here only ends its drag.
  void OnDrop();
  void OnDropObject(IDraggableObject*) override {}

  static void Describe(engine::Type& type);

 private:
  Routine BlinkRoutine(int32_t times);

  Routine blinkRoutine_;
};

}  // namespace Morvik
