/*
 * Makes a hint's content known to the engine and checks it: Describe registers the stored fields,
 * and a content rule passes each text key to ContentNames::CheckText, which gets the list of
 * faults.
 */
#include "projects/skelvane/hints/ReferenceHint.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/content/ContentRule.h"
#include "screens/checks/ContentNames.h"

namespace Morvik {

void ReferenceHint::Print() {
  // The colour is applied to the template; {0}, {1} and {2} stand for the positioning type, id and
  // translated text.
  DebugTools::Log(this, DebugSubject::DEV2, ExtensionMethods::Color("{0}: {1}    {2}", "yellow"),
                  positioningType, Id(), ExtensionMethods::Translate(textKey));
}

void ReferenceHint::Describe(engine::Type& type) {
  type.Stored("showCount", &ReferenceHint::showCount);
  type.Stored("battlesCount", &ReferenceHint::battlesCount);
  type.Stored("showTime", &ReferenceHint::showTime);
  type.Stored("cooldown", &ReferenceHint::cooldown);
  type.Stored("positioningType", &ReferenceHint::positioningType);
  type.Stored("textKey", &ReferenceHint::textKey);
}
ENGINE_TYPE(ReferenceHint)
static const engine::ContentRule<ReferenceHint> hintRule([](ReferenceHint& hint, engine::Faults& faults) {
  ContentNames::CheckText(hint.textKey, faults);
});
ENGINE_TYPE(ReferenceHintsSkelvane)

}  // namespace Morvik
