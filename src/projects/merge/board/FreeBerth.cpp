#include "projects/merge/board/FreeBerth.h"

#include "core/services/OptionalServices.h"
#include "projects/merge/data/board/DataSlots.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "world/input/IDragAndDropController.h"

namespace Morvik {

DataSlot* FreeBerth::ForArrivals(DataSlots* slots) {
  auto* dragging = OptionalServices::ByKey<IDragAndDropController>(StaticType::DragAndDropController);
  IUI* ui = OptionalServices::UI();
  const bool isTaken = (dragging && dragging->IsOnDrag()) || (ui && ui->CurrentPage() == Page::Shop);
  return isTaken ? nullptr : slots->GetFree();
}

}  // namespace Morvik
