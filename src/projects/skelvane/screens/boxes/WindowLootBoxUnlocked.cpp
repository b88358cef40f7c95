/*
 * Shows a timed notice about one box and offers a way to its page. Showing it stores the box,
 * fills in text and picture, opens the inner panel and then sets the closing time. The stored box
 * is read again when the button is pressed, and hiding the window closes the inner panel as well.
 */
#include "projects/skelvane/screens/boxes/WindowLootBoxUnlocked.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "ui/pages/Page.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowLootBoxUnlocked::WhenStarted() {
  Window::WhenStarted();
  // Two separate events of the same button: the end of its animation closes the panel, while the
  // press requests the page.
  UTExtensions::SafeSetComplete(toLootBoxButton, this,
                                [this] { UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Close); });
  UTExtensions::SafeSetPress(toLootBoxButton, this, [this] {
    // The handler is set once but reads lootbox_ at the press, so it passes the box of the latest
    // showing.
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::LootBoxInfo, lootbox_.Get()});
  });
}

void WindowLootBoxUnlocked::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  // Must come before UpdateData, which takes its text and picture from the stored box.
  lootbox_ = parameters.Get<DataLootBoxUniversal>();
  UpdateData();
  UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Open);
  const float seconds = parameters.Get<float>();
  // A request with 3 closes the notice after 3 seconds; 0 or less falls back on showTime.
  Close(seconds > 0 ? seconds : showTime);
}

void WindowLootBoxUnlocked::AfterHide(const Params& parameters) {
  Window::AfterHide(parameters);
  UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Close);
}

void WindowLootBoxUnlocked::UpdateData() {
  // Without a box the text and picture stay as they were.
  if (!lootbox_) return;
  ExtensionMethods::SafeSetText(
      messageText,
      engine::Text::Format(ExtensionMethods::Translate(unlockedLootKey),
                           ExtensionMethods::Translate(lootbox_->Reference()->GetString({"name"}))));
  ExtensionMethods::SafeSetSprite(lootBoxIcon, lootbox_->Reference()->GetIcon());
}

void WindowLootBoxUnlocked::Describe(engine::Type& type) {
  type.Field("toLootBoxButton", &WindowLootBoxUnlocked::toLootBoxButton);
  type.Field("messageText", &WindowLootBoxUnlocked::messageText);
  type.Field("lootBoxIcon", &WindowLootBoxUnlocked::lootBoxIcon);
  type.Field("unlockedLootKey", &WindowLootBoxUnlocked::unlockedLootKey);
  type.Field("viewPanel", &WindowLootBoxUnlocked::viewPanel);
  type.Field("showTime", &WindowLootBoxUnlocked::showTime);
}
ENGINE_TYPE(WindowLootBoxUnlocked)

}  // namespace Morvik
