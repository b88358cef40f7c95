#pragma once

#include "core/services/IStatic.h"
#include "engine/objects/Event.h"

namespace Morvik {

class IDraggableObject;
class IDroppableObject;

// Holds the one object that is being dragged in the UI.
class IDragAndDropController : public virtual IStatic {
 public:
  // Gets the object when a drag begins, and none when it ends.
  virtual engine::Event<IDraggableObject*>& OnSetDraggable() = 0;
  virtual bool IsOnDrag() = 0;
  virtual void StartDragObject(IDraggableObject* draggableObject) = 0;
  // Hands the held object to the target, which may be none, and lets go of it.
  virtual void DropObject(IDroppableObject* droppableObject) = 0;
  // Lets go of the object if it is the held one.
  virtual void EndDragObject(IDraggableObject* draggableObject) = 0;
};

}  // namespace Morvik
