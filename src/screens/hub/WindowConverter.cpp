/*
 * Lets the player pick a number of units, shows what they cost and makes the trade. The shared
 * state is units_: the buttons set it through Choose, while the field and the slider each set it
 * and then update the other. AfterShow has to load the action first, because the price and reward
 * clones made there carry the totals that UpdateTotal and Exchange fill in. A change of the
 * player's resources refreshes the whole view through UpdateInfo.
 */
#include "screens/hub/WindowConverter.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "data/profile/IProfileCommon.h"
#include "data/records/Data.h"
#include "data/references/ReferenceType.h"
#include "economy/offers/DataAction.h"
#include "economy/offers/ReferenceActionBase.h"
#include "economy/prices/IPrice.h"
#include "economy/resources/DataResources.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Slider.h"
#include "engine/ui/widgets/TextInput.h"
#include "screens/rewards/ItemPriceView.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

namespace {

// The reward of an exchange keeps so many decimals, where others are rounded to whole units.
constexpr int32_t exchangeDecimals = 6;

}  // namespace

void WindowConverter::WhenCreated() {
  Window::WhenCreated();
  UTExtensions::SafeSetPress(buttonMin, this, [this] { OnAmountButton(1); });
  // The bounds also pull in fractions and typed excess: from 0.5 minus leads to 1, and from a
  // typed 10 with a maximum of 4 plus leads to 4.
  UTExtensions::SafeSetPress(buttonMinus, this, [this] { OnAmountButton(std::max(units_ - 1, 1.0)); });
  UTExtensions::SafeSetPress(buttonPlus, this, [this] { OnAmountButton(std::min(units_ + 1, MaxUnits())); });
  UTExtensions::SafeSetPress(buttonMax, this, [this] { OnAmountButton(MaxUnits()); });
  UTExtensions::SafeSetPress(buttonExchange, this, &WindowConverter::Exchange);
}

void WindowConverter::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  dataAction_ = GetData<DataAction>(ReferenceType::Actions, actionId);
  dataResources_ = GetDatas<DataResources>(ReferenceType::Resources);
  if (!dataAction_ || !dataResources_)
    return engine::Log::Error("There is no action " + actionId + " to exchange with", this);
  // Added on each showing and taken off in AfterHide, so a hidden window doesn't react to
  // resources.
  dataResources_->OnChangedCollection.Add(this, &WindowConverter::UpdateInfo);

  ReferenceActionBase* action = dataAction_->Reference();
  // SetAmount will write totals into these, so they have to be clones. The action's own price must
  // stay that of a single unit, since UpdateTotal multiplies it by the units.
  fullPrice_ = action->Price()->Clone();
  fullReward_ = As<ReferenceRewardUniversal>(action->Reward()->Clone());
  fullReward_->round = exchangeDecimals;

  // The window can be shown again, so the items of the last showing go before new ones are made.
  for (ItemPriceView* item : items_) {
    if (item) item->DestroySelf();
  }
  items_ = {ExtensionMethods::Create<ItemPriceView>(UIItemType::ItemPriceViewConverter, placePrice,
                                                    {action->Price(), true}),
            ExtensionMethods::Create<ItemPriceView>(UIItemType::ItemPriceViewConverter, placeReward,
                                                    {action->Reward(), true}),
            ExtensionMethods::Create<ItemPriceView>(UIItemType::ItemPriceViewExchange, placeFullPrice,
                                                    {fullPrice_})};
  // This relies on the total being last in the list above.
  itemFullPrice_ = items_.back();
  // Also fills in the total, the field and the slider for the new items.
  OnAmountButton(1);
}

void WindowConverter::AfterHide(const Params& parameters) {
  Window::AfterHide(parameters);
  if (dataResources_) dataResources_->OnChangedCollection.RemoveAll(this);
}

// Choosing

double WindowConverter::MaxUnits() {
  if (!fullPrice_) return 1;
  Data* owned = GetData<Data>(fullPrice_->ResourceType(), fullPrice_->ResourceId());
  // At 10 a unit, 35 owned gives floor(3.5) = 3 units. With 5 owned the result 0 is raised to 1,
  // which also keeps SetSlide from dividing by zero.
  const double each = dataAction_->Reference()->Price()->GetAmount(Payer(), 1);
  return owned && each > 0 ? std::max(std::floor(owned->AmountValue() / each), 1.0) : 1;
}

void WindowConverter::OnAmountButton(double units) {
  PlaySound(soundOnButtonClick);
  Choose(units);
}

void WindowConverter::OnInputChanged() {
  // Text that the window itself writes must not come back as a choice, or rounding for display
  // would change units_.
  if (isWriting_ || !inputFieldAmount || !fullPrice_) return;
  const std::optional<double> typed = engine::Text::ParseDouble(inputFieldAmount->Text());
  // Text that isn't a number yet, such as an empty field, leaves the units and the total as they
  // were.
  if (!typed) return;
  // The field keeps what the player is typing: "0" may become "0.5".
  units_ = *typed > 0 ? *typed : 1;
  // Only the total is refreshed; SetLabel would rewrite the field under the player's cursor.
  UpdateTotal();
  SetSlide();
}

void WindowConverter::OnPerecentSet() {
  if (isWriting_ || !slider) return;
  const double units = MaxUnits() * slider->Value();
  // Small differences are left alone, so that a fraction survives: with a maximum of 10, a slider
  // at 0.5 means 5 units and doesn't replace a typed 5.5.
  if (std::abs(units - units_) <= delta) return;
  units_ = units > 0 ? units : 1;
  // The slider already stands where the player put it, so only the field and the total follow.
  SetLabel();
}

void WindowConverter::Choose(double units) {
  units_ = units;
  UpdateInfo();
}

// Showing

void WindowConverter::UpdateInfo() {
  SetLabel();
  SetSlide();
}

void WindowConverter::SetLabel() {
  if (!fullPrice_) return;
  UpdateTotal();
  if (!inputFieldAmount) return;
  // The short form cuts a fraction off: half a unit would read as none.
  const bool showsFraction = units_ < 1000;
  isWriting_ = true;
  // Only the text is rounded: 2.347 units read as 2.35, while units_ keeps the full value for the
  // price.
  inputFieldAmount->SetText(showsFraction ? engine::ToText(ExtensionMethods::Round(units_, 2))
                                          : ExtensionMethods::ToFormatNumber(units_));
  isWriting_ = false;
}

void WindowConverter::UpdateTotal() {
  fullPrice_->SetAmount(units_ * dataAction_->Reference()->Price()->Amount());
  // One check decides both whether the button can be pressed and which colour the total gets.
  const bool isPayable = fullPrice_->Check(Payer(), 1);
  UTExtensions::SafeSetInteractable(buttonExchange, isPayable);
  if (!itemFullPrice_) return;
  itemFullPrice_->SetValue(fullPrice_->GetAmountString(Payer()));
  ExtensionMethods::SafeSetColor(itemFullPrice_->textRight, isPayable ? fullPrice_->Color() : lackingColor);
}

void WindowConverter::SetSlide() {
  // Staying within delta counts as being in place, the same tolerance that OnPerecentSet uses.
  if (!slider || std::abs(MaxUnits() * slider->Value() - units_) <= delta) return;
  isWriting_ = true;
  slider->SetValue(static_cast<float>(units_ / MaxUnits()));
  isWriting_ = false;
}

// Exchanging

void WindowConverter::Exchange() {
  if (!fullPrice_ || !onScreen) return;
  // A price is whole. The grant is what that buys, or a sliver of a unit would cost nothing.
  const double each = dataAction_->Reference()->Price()->Amount();
  // At a price of 3 a unit, 0.4 units would cost 1.2, which rounds to 1 and buys 1/3 of a unit.
  // For 0.1 units the cost rounds to 0, and the check below ends the exchange.
  const double paidUnits = each > 0 ? ExtensionMethods::Round(units_ * each, 0) / each : units_;
  fullPrice_->SetAmount(paidUnits * each);
  fullReward_->SetAmount(paidUnits);
  // The reward is paid only once the price has been. Should the payment report changed resources,
  // UpdateInfo rewrites fullPrice_ but leaves fullReward_ as set here.
  if (paidUnits <= 0 || !fullPrice_->Pay(Payer(), {}, 1)) return;
  fullReward_->Pay(Payer(), {}, 1);
  PlaySound(soundBuyPremiumCurrency);
  ExtensionsBase::Reaction(StaticType::UI, Message::Exchange);
  OnAmountButton(1);
}

void WindowConverter::Describe(engine::Type& type) {
  type.Field("inputFieldAmount", &WindowConverter::inputFieldAmount);
  type.Field("actionId", &WindowConverter::actionId);
  type.Field("placePrice", &WindowConverter::placePrice);
  type.Field("placeReward", &WindowConverter::placeReward);
  type.Field("placeFullPrice", &WindowConverter::placeFullPrice);
  type.Field("slider", &WindowConverter::slider);
  type.Field("buttonMin", &WindowConverter::buttonMin);
  type.Field("buttonMinus", &WindowConverter::buttonMinus);
  type.Field("buttonPlus", &WindowConverter::buttonPlus);
  type.Field("buttonMax", &WindowConverter::buttonMax);
  type.Field("buttonExchange", &WindowConverter::buttonExchange);
  type.Field("lackingColor", &WindowConverter::lackingColor);
  type.Field("soundBuyPremiumCurrency", &WindowConverter::soundBuyPremiumCurrency);
  type.Field("soundOnButtonClick", &WindowConverter::soundOnButtonClick);
  type.Field("delta", &WindowConverter::delta);
  // WhenCreated binds just the buttons, so the handlers for the field and the slider are
  // registered by name.
  type.Method("OnInputChanged", &WindowConverter::OnInputChanged);
  type.Method("OnPerecentSet", &WindowConverter::OnPerecentSet);
  type.Method("SetSlide", &WindowConverter::SetSlide);
  type.Method("SetLabel", &WindowConverter::SetLabel);
}
ENGINE_TYPE(WindowConverter)

}  // namespace Morvik
