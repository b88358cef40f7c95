/*
 * Keeps an icon and a text in step with the record behind getter. The start subscribes to the
 * record's changes and to the localization, and then draws once. After that both sources lead to
 * Redraw, which reads the record anew each time, so no value is stored here that could grow old. A
 * derived class can change how a number looks by overriding DrawNumber.
 */
#include "screens/rewards/ItemReferenceUniversalDrawer.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "data/records/Data.h"
#include "data/references/ReferenceIcon.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void ItemReferenceUniversalDrawer::WhenStarted() {
  // The record has to exist by now: without one there is no subscription and no drawing.
  if (!getter.Data()) return;
  ExtensionMethods::SafeSubscribe(getter, this, &ItemReferenceUniversalDrawer::Redraw);
  ExtensionsBase::AddSubscriber(StaticType::Localization, this);
  Redraw();
}

// Each language writes large numbers in its own way.
void ItemReferenceUniversalDrawer::Reaction(Message message, const Params&) {
  if (message == Message::TranslateAll) Redraw();
}

void ItemReferenceUniversalDrawer::Redraw() {
  // Icon and record are looked up apart, so the icon can change while a missing record leaves the
  // text as it is.
  if (auto* reference = getter.GetRef<ReferenceIcon>())
    ExtensionMethods::SafeSetSprite(icon, reference->Icon());
  Data* record = getter.Data();
  if (!record) return;
  // Digits come first: with asDigits set, needTranslate has no effect.
  if (asDigits) return DrawNumber(record->AmountValue());
  ExtensionMethods::SafeSetText(
      text, needTranslate ? ExtensionMethods::Translate(record->AmountString()) : record->AmountString());
}

void ItemReferenceUniversalDrawer::DrawNumber(double number) {
  ExtensionMethods::SafeSetText(text, ExtensionMethods::ToFormatNumber(number, digitsCount));
}

void ItemReferenceUniversalDrawer::Describe(engine::Type& type) {
  type.Field("getter", &ItemReferenceUniversalDrawer::getter);
  type.Field("icon", &ItemReferenceUniversalDrawer::icon);
  type.Field("text", &ItemReferenceUniversalDrawer::text);
  type.Field("needTranslate", &ItemReferenceUniversalDrawer::needTranslate);
  type.Field("asDigits", &ItemReferenceUniversalDrawer::asDigits);
  type.Field("digitsCount", &ItemReferenceUniversalDrawer::digitsCount);
}
ENGINE_TYPE(ItemReferenceUniversalDrawer)

}  // namespace Morvik
