/*
 * Compares a list's content with its view on each frame and switches a sign accordingly.
 */
#include "ui/lists/MoreBelow.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/ScrollView.h"

namespace Morvik {

void MoreBelow::EachFrame() {
  constexpr float end = 0.01f;
  const auto* view = list ? As<engine::Rectangle>(list->transform) : nullptr;
  const bool isLonger = view && list->content && list->content->Height() > view->Height();
  // The small margin counts a position such as 0.005 as the end. A missing view or content counts
  // as not longer, so the sign goes off.
  ExtensionMethods::SafeSetGOstate(sign, isLonger && list->VerticalPosition() > end);
}

void MoreBelow::Describe(engine::Type& type) {
  type.Field("list", &MoreBelow::list);
  type.Field("sign", &MoreBelow::sign);
}
ENGINE_TYPE(MoreBelow)

}  // namespace Morvik
