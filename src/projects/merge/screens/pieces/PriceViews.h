#pragma once

#include "core/helpers/ExtensionMethods.h"
#include "ui/lists/IUIItem.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

// The prices that stand on buttons.
struct PriceViews {
  // Makes one in the place of the last, whose price may have changed.
  template <class View>
  static void Renew(Ref<View>& view, UIItemType kind, engine::Transform* place, const Params& parameters) {
    if (view) view->DestroySelf();
    view = ExtensionMethods::Create<View>(kind, place, parameters);
  }
};

}  // namespace Morvik
