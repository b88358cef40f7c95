/*
 * Fills a notice from a price and closes it after a delay. UpdateInfo has to run before Close,
 * because it chooses timeoutSec from the kind of bonus, along with the decoration and the darkness
 * of the background.
 */
#include "projects/merge/screens/gains/WindowBonusInfoDunmarrow.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "economy/prices/IPrice.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void WindowBonusInfoDunmarrow::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  // Without a price the content and timeoutSec stay as they were, and the window still closes.
  if (auto* price = parameters.Get<IPrice>()) UpdateInfo(price);
  Close(timeoutSec);
}

void WindowBonusInfoDunmarrow::UpdateInfo(IPrice* price) {
  const std::string left = price->TextLeft(), right = price->TextRight();
  // The first text that is not empty wins: left, then right, then the amount. An empty left with
  // "X5" on the right gives "X5", which is then translated.
  const std::string text = !left.empty() ? left : !right.empty() ? right : price->GetAmountString(Payer());
  ExtensionMethods::SafeSetText(txtBonusName, ExtensionMethods::Translate(text));
  const bool isUnit = price->ResourceType() == ReferenceType::Units;
  engine::Sprite* sprite =
      price->GetSprite(isUnit ? std::vector<std::string>{"slot", "hr"} : std::vector<std::string>{});
  ExtensionMethods::SafeSetSprite(imgBonusIcon, sprite);

  // The icon's path says what it shows; a sprite without a file of its own has no name.
  const bool isBoost = sprite && engine::Text::Contains(price->Icon(), "boost");
  // The box is found by a substring of the left text, while the multiplier needs an exact match,
  // so "X2" would not count.
  const bool isGoldBox = engine::Text::Contains(left, "goldbox"), isMultiplied = right == "X5";
  ExtensionMethods::SafeSetGOstate(bonusDecor1, isMultiplied);
  ExtensionMethods::SafeSetGOstate(bonusDecor2, isGoldBox);
  ExtensionMethods::SafeSetGOstate(bonusDecor3, isBoost);
  const bool isShort = isGoldBox || isMultiplied || isBoost;
  // This replaces any value set for the field: 2.5 seconds if at least one of the three kinds
  // applies, otherwise 5.
  timeoutSec = isShort ? 2.5f : 5;
  if (back) {
    back->color = engine::Color::Black().WithAlpha(isShort ? 0 : 0.8f);
    back->catchesPointer = !isShort;  // where nothing is dark, the player goes on
  }
  // The header and the informer belong to the long form only, the one with the dark background.
  ExtensionMethods::SafeSetGOstate(informerC, !isShort);
  ExtensionMethods::SafeSetGOstate(header, !isShort);
}

void WindowBonusInfoDunmarrow::Describe(engine::Type& type) {
  type.Field("txtBonusName", &WindowBonusInfoDunmarrow::txtBonusName);
  type.Field("imgBonusIcon", &WindowBonusInfoDunmarrow::imgBonusIcon);
  type.Field("back", &WindowBonusInfoDunmarrow::back);
  type.Field("header", &WindowBonusInfoDunmarrow::header);
  type.Field("informerC", &WindowBonusInfoDunmarrow::informerC);
  type.Field("bonusDecor1", &WindowBonusInfoDunmarrow::bonusDecor1);
  type.Field("bonusDecor2", &WindowBonusInfoDunmarrow::bonusDecor2);
  type.Field("bonusDecor3", &WindowBonusInfoDunmarrow::bonusDecor3);
  type.Field("timeoutSec", &WindowBonusInfoDunmarrow::timeoutSec);
}
ENGINE_TYPE(WindowBonusInfoDunmarrow)

}  // namespace Morvik
