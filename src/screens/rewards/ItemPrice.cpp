/*
 * Fills a cell from a price and can later count its amount up to a multiple. UpdateItem stores the
 * price and writes the widgets; SetExtraReward reads that stored price, so it has nothing to count
 * until one is set. The count and the cells that hide a zero share ShowAmount, which picks the
 * number's format.
 */
#include "screens/rewards/ItemPrice.h"

#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/profile/IProfileCommon.h"
#include "data/references/ReferenceIcon.h"
#include "economy/prices/IPrice.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ItemPrice::WhenStarted() {
  if (!button) return;
  // The price is read at the press and not when the handler is bound, so a refilled cell sends its
  // present one.
  UTExtensions::SafeSetPress(
      button, this, [this] { ExtensionsBase::Reaction(StaticType::UI, Message::ItemClick, {price_}); });
  button->SetEnabled(enableButton);
}

void ItemPrice::Initialize(const Params& parameters) { UpdateItem(parameters.Get<IPrice>()); }

void ItemPrice::UpdateItem(IPrice* price) {
  price_ = price;
  // A null price is stored, but the widgets keep what they showed.
  if (!price) return;
  const bool hidden = price->Hidden();
  auto* sprite = ReferenceIcon::Load<engine::Sprite>(price->GetIcon({}));
  // The price's own sprite has to load even when the hidden one takes its place; otherwise the
  // icon stays as it is.
  if (sprite && icon) icon->SetSprite(hidden ? hiddenSprite.Get() : sprite);
  if (imageBG) ExtensionMethods::SafeSetSprite(imageBG, price->GetIcon({"bg"}));

  const double value = price->GetAmount(Payer(), 1);
  ExtensionMethods::SafeSetText(textLeftText, hidden ? "" : ExtensionMethods::Translate(price->TextLeft()));
  ExtensionMethods::SafeSetText(textRightText, hidden ? "" : ExtensionMethods::Translate(price->TextRight()));
  // The plain double, 100 for 50, stands here until SetExtraReward writes its own multiple.
  ExtensionMethods::SafeSetText(amountx2, hidden ? "" : engine::ToText(2 * value));
  // The fraction is cut before the test for zero: 0.4 becomes 0 and empties the label.
  if (hideZeroAmount && !hidden) return ShowAmount(std::trunc(value));
  ExtensionMethods::SafeSetText(amount, hidden ? "" : price->GetAmountString(Payer()));
}

void ItemPrice::SetExtraReward(float coef) {
  // An older count has to stop first, or two routines would write the same label in turn.
  getExtraRewardPlay_.Stop();
  if (!price_) return;
  // The count needs an active cell, while the multiple below is written either way.
  if (amount && object->IsActive()) Start(CountUp(coef), &getExtraRewardPlay_);
  ExtensionMethods::SafeSetText(amountx2, engine::ToText(price_->GetAmount(Payer(), 1) * coef));
}

Routine ItemPrice::CountUp(float coef) {
  constexpr int32_t steps = 40;
  const double start = std::trunc(price_->GetAmount(Payer(), 1));
  const double target = start * coef;
  // From 10 with a coef of 2 the steps run 10, 10.25, 10.5 and so on to 19.75, and the line after
  // the loop shows 20. The waits add up to 0.4 seconds or more. If the target isn't above the
  // start, as with a coef of 1, the loop is skipped and the target shows at once.
  for (int32_t step = 0; step < steps && start < target; step++) {
    ShowAmount(start + (target - start) * step / steps);
    co_await Seconds(0.01f);
  }
  ShowAmount(target);
}

void ItemPrice::ShowAmount(double value) {
  if (!hideZeroAmount)
    return ExtensionMethods::SafeSetText(amount, engine::Text::Fixed(std::trunc(value), 0));
  // The test is on the value as it comes, so 0.9 gives an empty label here, where the branch above
  // would write 0.
  ExtensionMethods::SafeSetText(amount,
                                value < 1 ? "" : ExtensionMethods::ToFormatNumber(value, digitsCount));
}

void ItemPrice::Describe(engine::Type& type) {
  type.Field("icon", &ItemPrice::icon);
  type.Field("imageBG", &ItemPrice::imageBG);
  type.Field("hiddenSprite", &ItemPrice::hiddenSprite);
  type.Field("button", &ItemPrice::button);
  type.Field("enableButton", &ItemPrice::enableButton);
  type.Field("textLeftText", &ItemPrice::textLeftText);
  type.Field("textRightText", &ItemPrice::textRightText);
  type.Field("amount", &ItemPrice::amount);
  type.Field("amountx2", &ItemPrice::amountx2);
  type.Field("hideZeroAmount", &ItemPrice::hideZeroAmount);
  type.Field("digitsCount", &ItemPrice::digitsCount);
}
ENGINE_TYPE(ItemPrice)

}  // namespace Morvik
