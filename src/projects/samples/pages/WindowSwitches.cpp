/*
 * Refreshes the whole collection after each showing, once the base class has done its part, and
 * passes a chosen language on to the localizator.
 */
#include "projects/samples/pages/WindowSwitches.h"

#include "engine/objects/Type.h"
#include "ui/texts/ILocalization.h"

namespace Morvik::Samples {

void WindowSwitches::AfterShow(const Params& parameters) {
  UTWindowCollection::AfterShow(parameters);
  UpdateAll();
}

void WindowSwitches::ChooseLanguage(DeviceLanguage language) { Localizator()->SetSystemLanguage(language); }

void WindowSwitches::Describe(engine::Type& type) {
  type.Method("ChooseLanguage", &WindowSwitches::ChooseLanguage);
}
ENGINE_TYPE(WindowSwitches)

}  // namespace Morvik::Samples
