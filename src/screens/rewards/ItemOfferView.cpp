/*
 * Fills an offer line from three strings, which are told apart by position because they share one
 * type. Each part is set on its own, so a call with only the middle string changes the text and
 * keeps both icons.
 */
#include "screens/rewards/ItemOfferView.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void ItemOfferView::Initialize(const Params& parameters) {
  Init(parameters.Get<std::string>(0), parameters.Get<std::string>(1), parameters.Get<std::string>(2));
}

void ItemOfferView::Init(const std::string& left, const std::string& text, const std::string& right) {
  if (!left.empty()) ExtensionMethods::SafeSetSprite(leftIcon, left);
  // Only the middle string is a key and gets translated; the outer two go on as paths.
  if (!text.empty()) ExtensionMethods::SafeSetText(middleText, ExtensionMethods::Translate(text));
  if (!right.empty()) ExtensionMethods::SafeSetSprite(rightIcon, right);
}

void ItemOfferView::Describe(engine::Type& type) {
  type.Field("leftIcon", &ItemOfferView::leftIcon);
  type.Field("rightIcon", &ItemOfferView::rightIcon);
  type.Field("middleText", &ItemOfferView::middleText);
}
ENGINE_TYPE(ItemOfferView)

}  // namespace Morvik
