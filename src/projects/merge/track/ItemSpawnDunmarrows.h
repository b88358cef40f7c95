#pragma once

#include "ui/lists/ListItem.h"
#include "world/input/IDroppableObject.h"

namespace engine {
class Toggle;
}  // namespace engine

namespace Morvik {

class DataSlots;

// The light of one place on the track, on while it is taken. A unit that is dropped here goes on the track
// too.
class ItemSpawnDunmarrows : public ListItem, public virtual IDroppableObject {
 public:
  Ref<engine::Toggle> toggle;

  // Takes whether it is on.
  void Initialize(const Params& parameters) override { SetActive(parameters.Get<bool>()); }
  UIItemType ItemType() override { return UIItemType::ItemSpawn; }
  void SetActive(bool active);
  // A place is free.
  bool CheckAvailable();

  void OnDrop();
  void OnDropObject(IDraggableObject* draggableObject) override;

  static void Describe(engine::Type& type);

 private:
  Link<DataSlots> dataSlots_;
};

}  // namespace Morvik
