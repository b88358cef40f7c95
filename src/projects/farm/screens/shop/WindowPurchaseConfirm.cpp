/*
 * Shows an offer with its price and buys it only after a press on the action button. AfterShow
 * stores the offer and the page to return to, and both buttons end in Back, which requests that
 * page. Action empties data_ as it buys, so one showing leads to one purchase at most.
 */
#include "projects/farm/screens/shop/WindowPurchaseConfirm.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "economy/prices/ReferencePriceResource.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowPurchaseConfirm::WhenCreated() {
  Window::WhenCreated();
  // The buttons are wired in play only.
  if (!IsPlaying()) return;
  UTExtensions::SafeSetPress(btnAction, this, &WindowPurchaseConfirm::Action);
  UTExtensions::SafeSetPress(btnClose, this, &WindowPurchaseConfirm::Back);
}

void WindowPurchaseConfirm::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  backTo_ = parameters.Get<Page>(1);
  data_ = parameters.Get<IShopItemData>();
  // With no offer the texts stay as they were, and Action merely goes back. The page is read
  // before this, so Back has its target even then.
  if (!data_) return;
  std::string name = data_->Name();
  // The 4 is the length of "name"; the key of the title differs from the name's key in that word
  // alone. A key without it is translated unchanged.
  if (const size_t place = name.find("name"); place != std::string::npos) name.replace(place, 4, "title");
  ExtensionMethods::SafeSetSprite(icon, data_->Icon());
  ExtensionMethods::SafeSetText(title, ExtensionMethods::Translate(name));
  ExtensionMethods::SafeSetText(
      price, ExtensionMethods::ToFormatNumberFarm(data_->Price()->GetAmount(Payer(), 1), 3));
}

void WindowPurchaseConfirm::Action() {
  // A second press, while the window closes, must not buy again.
  if (const Ref<IShopItemData> offer = std::exchange(data_, nullptr)) offer->Buy(Payer(), true);
  Back();
}

void WindowPurchaseConfirm::Back() {
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {backTo_});
}

void WindowPurchaseConfirm::Describe(engine::Type& type) {
  type.Field("btnClose", &WindowPurchaseConfirm::btnClose);
  type.Field("btnAction", &WindowPurchaseConfirm::btnAction);
  type.Field("icon", &WindowPurchaseConfirm::icon);
  type.Field("title", &WindowPurchaseConfirm::title);
  type.Field("price", &WindowPurchaseConfirm::price);
}
ENGINE_TYPE(WindowPurchaseConfirm)

}  // namespace Morvik
