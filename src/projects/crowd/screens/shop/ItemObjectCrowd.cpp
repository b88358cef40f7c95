/*
 * Draws one object of the shop and reports when it is picked. Initialize ties the item to its
 * record and subscribes UpdateData to the record's changes, so the locks, markers, colours and
 * price are read from the record anew each time. A pick goes out as an ItemClick message; the item
 * itself changes only its toggle and the record's mark for new objects.
 */
#include "projects/crowd/screens/shop/ItemObjectCrowd.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/profile/IProfileCommon.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/widgets/Toggle.h"
#include "engine/ui/widgets/ToggleGroup.h"
#include "media/colors/IColorScheme.h"
#include "projects/crowd/data/objects/DataObjectCrowd.h"
#include "screens/rewards/ItemPriceView.h"

namespace Morvik::UI {

void ItemObjectCrowd::Initialize(const Params& parameters) {
  dataObject_ = parameters.Get<DataObjectCrowd>();
  if (skinToggle) skinToggle->SetGroup(parameters.Get<engine::ToggleGroup>());
  // Covers later changes only; the direct call of UpdateData after it draws the first state.
  if (dataObject_) dataObject_->OnChangedItem.Add(this, &ItemObjectCrowd::UpdateData);
  UpdateData();
}

void ItemObjectCrowd::OnItemClick(bool forEnter) {
  if (skinToggle) skinToggle->SetValue(true);
  if (dataObject_ && dataObject_->Reference()) {
    // The reference type goes along so that a receiver can tell whether the click is meant for it:
    // WindowObjectsCrowdShop compares it with its refType.
    ExtensionsBase::Reaction(StaticType::UI, Message::ItemClick,
                             {dataObject_, dataObject_->Reference()->Type()});
    // Cleared before the UpdateData below, which then hides the warning marker.
    if (!forEnter) dataObject_->FirstTimeAvailable = false;
  }
  UpdateData();
}

void ItemObjectCrowd::UpdateData() {
  ReferenceObjectCrowd* reference = dataObject_ ? dataObject_->Reference() : nullptr;
  // Colorize and ShowPrice use the record and its reference without a check of their own, so they
  // rely on this return.
  if (!reference) return;
  const bool available = dataObject_->Available(Payer());
  ExtensionMethods::SafeSetGOstate(usedSkinCheckIcon, dataObject_->IsCurrent());
  ExtensionMethods::SafeSetGOstate(shoreImagePlacer, !available);
  ExtensionMethods::SafeSetGOstate(lockedBG, !available);
  // Buying the object hides the marker too, even if the player has never clicked it.
  ExtensionMethods::SafeSetGOstate(warningMarker, !dataObject_->Bought() && dataObject_->FirstTimeAvailable);
  ExtensionMethods::SafeSetSprite(skinIcon, reference->Icon());
  Colorize();
  ShowPrice();
}

void ItemObjectCrowd::Colorize() {
  IColorScheme* scheme = ColorScheme();
  if (!scheme) return;
  const std::string& type = dataObject_->Reference()->typeUnit;
  // An object without a type takes the colours "label_stock_back" and "label_stock_gradient".
  const std::string kind = type.empty() ? "label_stock" : type;
  ExtensionMethods::SafeSetColor(back, scheme->GetColor(kind + "_back", engine::Color::Gray()));
  ExtensionMethods::SafeSetColor(gradient, scheme->GetColor(kind + "_gradient", engine::Color::Gray()));
}

void ItemObjectCrowd::ShowPrice() {
  ReferenceObjectCrowd* reference = dataObject_->Reference();
  // An object that is neither available nor buyable stays locked but shows no price.
  const bool isForSale = !dataObject_->Available(Payer()) && reference->CanBuy();
  if (!isForSale) {
    if (itemPrice_) itemPrice_->DestroySelf();
  } else if (itemPrice_) {
    // UpdateData runs at each change of the record, so the view is reused; creating one each time
    // would pile them up in pricePlacement.
    itemPrice_->UpdateItem(reference->priceResource);
  } else {
    itemPrice_ = ExtensionMethods::Create<ItemPriceView>(UIItemType::ItemPriceView, pricePlacement,
                                                         {reference->priceResource});
  }
}

void ItemObjectCrowd::Describe(engine::Type& type) {
  type.Field("skinIcon", &ItemObjectCrowd::skinIcon);
  type.Field("lockedBG", &ItemObjectCrowd::lockedBG);
  type.Field("shoreImagePlacer", &ItemObjectCrowd::shoreImagePlacer);
  type.Field("usedSkinCheckIcon", &ItemObjectCrowd::usedSkinCheckIcon);
  type.Field("skinToggle", &ItemObjectCrowd::skinToggle);
  type.Field("back", &ItemObjectCrowd::back);
  type.Field("gradient", &ItemObjectCrowd::gradient);
  type.Field("pricePlacement", &ItemObjectCrowd::pricePlacement);
  type.Field("warningMarker", &ItemObjectCrowd::warningMarker);
  type.Method("OnItemClick", &ItemObjectCrowd::OnItemClick);
}
ENGINE_TYPE(ItemObjectCrowd)

}  // namespace Morvik::UI
