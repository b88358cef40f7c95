#pragma once

#include "core/services/StaticBehaviour.h"
#include "world/input/IDragAndDropController.h"

namespace Morvik {

// Each change of the held object is told to everybody as DragEvent [object or none], then to the listeners.
class DragAndDropController : public StaticBehaviour, public virtual IDragAndDropController {
 public:
  Morvik::StaticType StaticType() override { return StaticType::DragAndDropController; }

  engine::Event<IDraggableObject*>& OnSetDraggable() override { return onSetDraggable_; }
  bool IsOnDrag() override;
  void StartDragObject(IDraggableObject* draggableObject) override { Hold(draggableObject); }
  void DropObject(IDroppableObject* droppableObject) override;
  void EndDragObject(IDraggableObject* draggableObject) override;

 private:
  void Hold(IDraggableObject* draggableObject);

  Ref<IDraggableObject> draggableObject_;
  engine::Event<IDraggableObject*> onSetDraggable_;
};

}  // namespace Morvik
