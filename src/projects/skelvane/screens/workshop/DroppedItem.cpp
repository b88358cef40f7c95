/*
 * Packs the news of a dropped item into message parameters, sends it over the drag-and-drop
 * service, and unpacks it again on the subscriber's side.
 */
#include "projects/skelvane/screens/workshop/DroppedItem.h"

#include <string>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/services/StaticType.h"
#include "world/input/IDragAndDropController.h"
#include "world/input/IDroppableObject.h"

namespace Morvik {

DroppedItem DroppedItem::Read(const Params& parameters) {
  // Must match the order in Send: `Get<bool>()` would return the fixed `true` there, so
  // `inWorkshop` is the second bool, at index 1.
  return {.itemId = parameters.Get<std::string>(),
          .receiver = parameters.Get<int32_t>(),
          .inWorkshop = parameters.Get<bool>(1)};
}

void DroppedItem::Send() const {
  ExtensionsBase::Event(StaticType::DragAndDropController, Message::DragItemDroped,
                        {itemId, receiver, true, inWorkshop});
}

void DroppedItem::DropOn(IDroppableObject* target) {
  if (auto* service = OptionalServices::ByKey<IDragAndDropController>(StaticType::DragAndDropController))
    service->DropObject(target);
}

}  // namespace Morvik
