/*
 * Shows the icon and the translated name of the skin in the reward that came with the request, and
 * closes on the escape key.
 */
#include "projects/hero/screens/prizes/WindowSkinPrize.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/references/ReferenceName.h"
#include "economy/prices/IPrice.h"
#include "engine/objects/Type.h"
#include "ui/windows/EscapeKey.h"

namespace Morvik {

void WindowSkinPrize::EachFrame() {
  // The key is asked for last, so a window that is off screen doesn't take it.
  Window::EachFrame();
  // That doesn't answer the key, since the wheel stays the current page.
  if (onScreen && EscapeKey::IsReleased() && EscapeKey::Take(FirstPage())) Close();
}

void WindowSkinPrize::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  auto* reward = parameters.Get<IPrice>();
  ReferenceName* skin = reward ? reward->ReferenceResource() : nullptr;
  // Without a reward, or with one that has no resource, icon and name stay as they were.
  if (!skin) return;
  ExtensionMethods::SafeSetSprite(prizeIcon, skin->GetIcon({""}));
  ExtensionMethods::SafeSetText(prizeName, ExtensionMethods::Translate(skin->Name()));
}

void WindowSkinPrize::Describe(engine::Type& type) {
  type.Field("prizeIcon", &WindowSkinPrize::prizeIcon);
  type.Field("prizeName", &WindowSkinPrize::prizeName);
}
ENGINE_TYPE(WindowSkinPrize)

}  // namespace Morvik
