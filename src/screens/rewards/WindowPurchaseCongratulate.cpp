/*
 * Fills a window from the offer behind the DataAction in its request: the translated name, the
 * icon and, if the offer has one, the reward. The button is wired once at creation, while the
 * content is set again at each show.
 */
#include "screens/rewards/WindowPurchaseCongratulate.h"

#include "core/helpers/ExtensionMethods.h"
#include "economy/offers/DataAction.h"
#include "economy/offers/ReferenceActionBase.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "screens/rewards/ItemPrice.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowPurchaseCongratulate::WhenCreated() {
  UTWindow::WhenCreated();
  UTExtensions::SafeSetPress(buttonClose, this, [this] { Close(); });
}

void WindowPurchaseCongratulate::AfterShow(const Params& parameters) {
  UTWindow::AfterShow(parameters);
  action_ = parameters.Get<DataAction>();
  ReferenceActionBase* offer = action_ ? action_->Reference() : nullptr;
  // Without an offer the name, icon and reward stay as they were, and the button still closes the
  // window.
  if (!offer) return;
  if (itemPriceReward && offer->Reward()) itemPriceReward->Initialize({offer->Reward()});
  // An offer without a reward hides the item, which would otherwise still show the reward of an
  // earlier offer.
  ExtensionMethods::SafeSetGOstate(itemPriceReward, offer->Reward() != nullptr);
  ExtensionMethods::SafeSetText(textName, ExtensionMethods::Translate(offer->GetString({"name"})));
  ExtensionMethods::SafeSetSprite(imagePurchaseIcon, offer->Icon());
}

void WindowPurchaseCongratulate::Describe(engine::Type& type) {
  type.Field("buttonClose", &WindowPurchaseCongratulate::buttonClose);
  type.Field("textName", &WindowPurchaseCongratulate::textName);
  type.Field("itemPriceReward", &WindowPurchaseCongratulate::itemPriceReward);
  type.Field("imagePurchaseIcon", &WindowPurchaseCongratulate::imagePurchaseIcon);
}
ENGINE_TYPE(WindowPurchaseCongratulate)

}  // namespace Morvik
