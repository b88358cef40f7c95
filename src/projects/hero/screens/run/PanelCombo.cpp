#include "projects/hero/screens/run/PanelCombo.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

// His death ends the row.
void PanelCombo::Reaction(Message message, const Params& parameters) {
  PanelNotice::Reaction(message, parameters);
  if (message == Message::PlayerDie) Close();
}

void PanelCombo::AfterShow(const Params& parameters) {
  PanelNotice::AfterShow(parameters);
  shownAt_ = engine::Client::Current().clock.Now();
  ExtensionMethods::SafeSetText(comboValueText, std::to_string(parameters.Get<int32_t>()));
  Close(static_cast<float>(showTime));
}

void PanelCombo::EachFrame() {
  PanelNotice::EachFrame();
  const float passed = engine::Client::Current().clock.Now() - shownAt_;
  if (timeLeft) timeLeft->SetFillAmount(1 - passed / static_cast<float>(showTime));
}

void PanelCombo::Describe(engine::Type& type) {
  type.Field("comboValueText", &PanelCombo::comboValueText);
  type.Field("timeLeft", &PanelCombo::timeLeft);
  type.Field("showTime", &PanelCombo::showTime);
}
ENGINE_TYPE(PanelCombo)

}  // namespace Morvik
