/*
 * Keeps the one dragged object and announces each change of it. Starting, dropping and ending a
 * drag all go through Hold, so the field and both notices stay in step.
 */
#include "world/input/DragAndDropController.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "world/input/IDraggableObject.h"
#include "world/input/IDroppableObject.h"

namespace Morvik {

bool DragAndDropController::IsOnDrag() { return static_cast<bool>(draggableObject_); }

void DragAndDropController::DropObject(IDroppableObject* droppableObject) {
  // The local pointer still names the object if OnEndDragObject comes back through EndDragObject
  // and empties the field.
  if (IDraggableObject* held = draggableObject_) {
    held->OnEndDragObject();
    if (droppableObject) droppableObject->OnDropObject(held);
  }
  Hold(nullptr);
}

void DragAndDropController::EndDragObject(IDraggableObject* draggableObject) {
  // By identity: an item also calls this while it is destroyed, when references to it read none.
  if (draggableObject && draggableObject_ == Ref<IDraggableObject>(draggableObject)) Hold(nullptr);
}

void DragAndDropController::Hold(IDraggableObject* draggableObject) {
  // Set before the notices, so a listener that asks IsOnDrag gets the new state.
  draggableObject_ = draggableObject;
  ExtensionsBase::Reaction(StaticType::UI, Message::DragEvent, {draggableObject});
  onSetDraggable_(draggableObject_);
}

ENGINE_TYPE(DragAndDropController)

}  // namespace Morvik
