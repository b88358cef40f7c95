#include "projects/skelvane/hints/ReferenceHint.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/content/ContentRule.h"
#include "screens/checks/ContentNames.h"

namespace Morvik {

void ReferenceHint::Print() {
  DebugTools::Log(this, DebugSubject::DEV2, ExtensionMethods::Color("{0}: {1}    {2}", "yellow"),
                  positioningType, Id(), ExtensionMethods::Translate(textKey));
}

void ReferenceHint::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  keys("showCount", showCount);
  keys("battlesCount", battlesCount);
  keys("showTime", showTime);
  keys("cooldown", cooldown);
  keys("textKey", textKey);
  keys("positioningType", positioningType);
}

void ReferenceHint::Describe(engine::Type& type) {
  type.Field("showCount", &ReferenceHint::showCount);
  type.Field("battlesCount", &ReferenceHint::battlesCount);
  type.Field("showTime", &ReferenceHint::showTime);
  type.Field("cooldown", &ReferenceHint::cooldown);
  type.Field("positioningType", &ReferenceHint::positioningType);
  type.Field("textKey", &ReferenceHint::textKey);
}
ENGINE_TYPE(ReferenceHint)
static const engine::ContentRule<ReferenceHint> hintRule([](ReferenceHint& hint, engine::Faults& faults) {
  ContentNames::CheckText(hint.textKey, faults);
});
ENGINE_TYPE(ReferenceHintsSkelvane)

}  // namespace Morvik
