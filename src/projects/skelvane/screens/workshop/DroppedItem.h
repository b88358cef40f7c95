#pragma once

#include <string>

#include "engine/objects/Params.h"

namespace Morvik {

class IDroppableObject;

// The payload of DragItemDroped, which goes to the subscribers of the drag-and-drop service: an item has a
// new place, so every other slot of that kind lets go of it.
struct DroppedItem {
  std::string itemId;
  int32_t receiver = 0;  // the instance id of the slot that took it; 0 for a window
  bool inWorkshop = false;

  static DroppedItem Read(const Params& parameters);
  void Send() const;
  // Hands whatever is being dragged to the target.
  static void DropOn(IDroppableObject* target);
};

}  // namespace Morvik
