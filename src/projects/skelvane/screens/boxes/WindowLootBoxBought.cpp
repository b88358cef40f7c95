/*
 * Shows the icon, amount and name of a purchase, and leaves when the player confirms. The price
 * object from the show parameters is kept, since it supplies the texts first and decides the next
 * page later. The button normally starts an animation, and its end moves on; without an animation
 * the click does so directly.
 */
#include "projects/skelvane/screens/boxes/WindowLootBoxBought.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/profile/IProfileCommon.h"
#include "data/records/Data.h"
#include "data/references/ReferenceType.h"
#include "economy/prices/IPrice.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "ui/pages/Page.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowLootBoxBought::WhenStarted() {
  WindowSkelvane::WhenStarted();
  UTExtensions::SafeSetPress(okButton, this, &WindowLootBoxBought::OnOkClick);
  UTExtensions::SafeSetComplete(view, this, &WindowLootBoxBought::OnViewAnimationComplete);
}

void WindowLootBoxBought::AfterShow(const Params& parameters) {
  WindowSkelvane::AfterShow(parameters);
  price_ = parameters.Get<IPrice>();
  UpdateData();
}

void WindowLootBoxBought::UpdateData() {
  // Without a price the widgets keep what they showed before.
  if (!price_) return;
  ExtensionMethods::SafeSetSprite(lootboxIcon, price_->GetIcon({}));
  ExtensionMethods::SafeSetText(amountText, price_->GetAmountString(Payer()));
  ExtensionMethods::SafeSetText(purchaseName, ExtensionMethods::Translate(price_->GetString({"name"})));
}

void WindowLootBoxBought::OnOkClick() {
  // SafeAnimate answers false when nothing was started. No completion event would follow then, so
  // the window must go on from here or the button would do nothing.
  if (!UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate)) GoOn();
}

void WindowLootBoxBought::OnViewAnimationComplete(UTView*, UIAnimationEvent event) {
  if (event == UIAnimationEvent::Actuate) GoOn();
}

void WindowLootBoxBought::GoOn() {
  // The animation may end after the window has gone; without this test it would still request a
  // page.
  if (!onScreen) return;
  // Anything but a loot box has no page to lead to, so the window just closes.
  if (!price_ || price_->ResourceType() != ReferenceType::LootBoxes) return Close();
  ExtensionsBase::Reaction(
      StaticType::UI, Message::RequestPage,
      {Page::LootBoxInfo, Page::Base, GetData<Data>(ReferenceType::LootBoxes, price_->ResourceId())});
}

void WindowLootBoxBought::Describe(engine::Type& type) {
  type.Field("okButton", &WindowLootBoxBought::okButton);
  type.Field("lootboxIcon", &WindowLootBoxBought::lootboxIcon);
  type.Field("purchaseName", &WindowLootBoxBought::purchaseName);
  type.Field("amountText", &WindowLootBoxBought::amountText);
}
ENGINE_TYPE(WindowLootBoxBought)

}  // namespace Morvik
