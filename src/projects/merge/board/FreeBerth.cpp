#include "projects/merge/board/FreeBerth.h"

#include <algorithm>

#include "core/services/OptionalServices.h"
#include "projects/merge/data/board/DataSlots.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "world/input/IDragAndDropController.h"

namespace Morvik {

namespace {

// The shop, and what it offers for a ship that has just been bought.
constexpr Page shopping[] = {Page::Shop, Page::UnitFreeUpgrade, Page::UnitFreeUpgradeWow};

}  // namespace

DataSlot* FreeBerth::ForArrivals(DataSlots* slots) {
  auto* dragging = OptionalServices::ByKey<IDragAndDropController>(StaticType::DragAndDropController);
  IUI* ui = OptionalServices::UI();
  const bool isTaken =
      (dragging && dragging->IsOnDrag()) || (ui && std::ranges::count(shopping, ui->CurrentPage()));
  return isTaken ? nullptr : slots->GetFree();
}

}  // namespace Morvik
