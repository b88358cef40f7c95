/*
 * Writes the seconds from Timer messages as a time, and puts the first text back when the Game
 * phase begins.
 */
#include "screens/hud/PanelTimer.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "world/rules/GamePhase.h"

namespace Morvik {

void PanelTimer::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  object->SetActive(true);
  // This has to be read before the first Timer message writes over it.
  if (timer) wholeTime_ = timer->Text();
}

void PanelTimer::Reaction(Message message, const Params& parameters) {
  // Messages must reach the hidden object too, as HidePanels with false brings it back.
  if (message == Message::HidePanels) object->SetActive(!parameters.Get<bool>());
  if (message == Message::GamePhase && parameters.Get<GamePhase>() == GamePhase::Game)
    ExtensionMethods::SafeSetText(timer, wholeTime_);
  // A count below 0 is shown as 0.
  if (message == Message::Timer)
    ExtensionMethods::SafeSetText(timer, ExtensionMethods::ToTime(std::max(0, parameters.Get<int32_t>())));
}

void PanelTimer::Describe(engine::Type& type) { type.Field("timer", &PanelTimer::timer); }
ENGINE_TYPE(PanelTimer)

}  // namespace Morvik
