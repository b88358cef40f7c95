/*
 * Turns the current value of the count into text: rounded, with trailing zeros cut, and set
 * between prefix and postfix.
 */
#include "ui/displays/CounterAnimator.h"

#include <algorithm>

#include "core/helpers/DecimalMark.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void CounterAnimator::Show(float value) {
  if (!textCounter) return;
  const float rounded = ExtensionMethods::Round(value, roundPower) + 0.0f;  // never "-0"
  if (groupsThousands && roundPower <= 0)
    return textCounter->SetText(prefix + ExtensionMethods::ToFormatNumberSimple(rounded) + postfix);
  std::string number = engine::Text::Fixed(rounded, std::max(roundPower, 0));
  // With two decimals 2.50 becomes "2.5" and 3.00 first "3." and then "3". Without decimals this
  // must be skipped, or 100 would shrink to "1".
  if (roundPower > 0) {
    number.erase(number.find_last_not_of('0') + 1);
    if (number.ends_with('.')) number.pop_back();
  }
  // The decimal mark comes last because the trimming above looks for a point.
  textCounter->SetText(prefix + DecimalMark::In(number) + postfix);
}

void CounterAnimator::Describe(engine::Type& type) {
  type.Field("textCounter", &CounterAnimator::textCounter);
  type.Field("prefix", &CounterAnimator::prefix);
  type.Field("postfix", &CounterAnimator::postfix);
  type.Field("roundPower", &CounterAnimator::roundPower);
  type.Field("groupsThousands", &CounterAnimator::groupsThousands);
}
ENGINE_TYPE(CounterAnimator)

}  // namespace Morvik
