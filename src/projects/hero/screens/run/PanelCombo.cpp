/*
 * Writes the combo count from the message into the notice each time it is shown, then closes it
 * after showTime seconds, counted afresh for each showing.
 */
#include "projects/hero/screens/run/PanelCombo.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void PanelCombo::AfterShow(const Params& parameters) {
  PanelNotice::AfterShow(parameters);
  ExtensionMethods::SafeSetText(comboValueText, std::to_string(parameters.Get<int32_t>()));
  Close(static_cast<float>(showTime));
}

void PanelCombo::Describe(engine::Type& type) {
  type.Field("comboValueText", &PanelCombo::comboValueText);
  type.Field("showTime", &PanelCombo::showTime);
}
ENGINE_TYPE(PanelCombo)

}  // namespace Morvik
