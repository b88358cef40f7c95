/*
 * Keeps the list of time warps current while the window is open. AfterShow starts a routine that
 * calls UpdateWarps about once a second, and AfterHide stops it.
 */
#include "projects/merge/screens/shop/WindowShopBoostDunmarrow.h"

#include "core/helpers/ExtensionMethods.h"
#include "economy/timers/DataTimeWarp.h"
#include "engine/objects/Type.h"
#include "projects/merge/screens/shop/ItemShopBoostDunmarrows.h"
#include "projects/merge/screens/shop/ShopWallet.h"

namespace Morvik {

void WindowShopBoostDunmarrow::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  ShopWallet::Show();
  // Showing the window twice in a row must not leave two routines running.
  refresh_.Stop();
  Start(Refresh(), &refresh_);
}

void WindowShopBoostDunmarrow::AfterHide(const Params& parameters) {
  Window::AfterHide(parameters);
  refresh_.Stop();
}

// What a warp pays changes with what the board earns.
Routine WindowShopBoostDunmarrow::Refresh() {
  while (true) {
    UpdateWarps();
    co_await Seconds(1);
  }
}

void WindowShopBoostDunmarrow::UpdateWarps() {
  // Existing items are only redrawn. They are created in the first pass that finds the data, so if
  // it is absent at opening, a later pass tries again.
  for (ItemShopBoostDunmarrows* item : warpItems_) item->UpdateItem();
  auto* warps = GetDatas<DataTimeWarps>(ReferenceType::TimeWarps);
  if (!warps || !warpItems_.empty()) return;
  for (DataTimeWarp* warp : warps->ItemsOf<DataTimeWarp>()) {
    auto* item = ExtensionMethods::Create<ItemShopBoostDunmarrows>(UIItemType::ItemShopBoost,
                                                                   warpElementsPlacer, {warp, Payer()});
    if (item) warpItems_.push_back(item);
  }
}

void WindowShopBoostDunmarrow::Describe(engine::Type& type) {
  type.Field("warpElementsPlacer", &WindowShopBoostDunmarrow::warpElementsPlacer);
}
ENGINE_TYPE(WindowShopBoostDunmarrow)

}  // namespace Morvik
