/*
 * Makes the button on its object a shop tab. A click sends TabShopSelect with the tab itself and
 * its itemType, but doesn't recolour it: that is left to whoever calls Open and Collapse.
 */
#include "screens/panels/WindowTabs.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "economy/offers/ItemShopType.h"
#include "engine/objects/Log.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/widgets/Button.h"
#include "ui/pages/IUI.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowTabs::WhenStarted() {
  // Outside of play neither the subscriber nor the click is connected.
  if (!IsPlaying()) return;
  if (IUI* ui = UI()) AddSubscriber(ui);
  UTExtensions::SafeSetComplete(object->Get<engine::Button>(), this, &WindowTabs::OnClick);
}

void WindowTabs::OnClick() {
  engine::Log::Info("[Window tab] " + object->name + " clicked!");
  Event(Message::TabShopSelect, {this, itemType});
}

void WindowTabs::Collapse() { ExtensionMethods::SafeSetColor(bodyImage, baseColor); }

void WindowTabs::Open() { ExtensionMethods::SafeSetColor(bodyImage, selectionColor); }

void WindowTabs::SetEnabled(bool state) {
  // The button is looked up at each call, so this doesn't depend on WhenStarted having run.
  UTExtensions::SafeSetInteractable(object->Get<engine::Button>(), state);
}

void WindowTabs::Describe(engine::Type& type) {
  type.Field("itemType", &WindowTabs::itemType);
  type.Field("selectionColor", &WindowTabs::selectionColor);
  type.Field("baseColor", &WindowTabs::baseColor);
  type.Field("bodyImage", &WindowTabs::bodyImage);
}
ENGINE_TYPE(WindowTabs)

}  // namespace Morvik
