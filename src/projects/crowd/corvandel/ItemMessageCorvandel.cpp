/*
 * Places a message over its target and lets it run out; Initialize hands over to Show, which ends
 * in the inherited Pass.
 */
#include "projects/crowd/corvandel/ItemMessageCorvandel.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik::UI::CORVANDEL {

void ItemMessageCorvandel::Initialize(const Params& parameters) {
  const float seconds = parameters.Get<float>();
  ExtensionMethods::SafeSetText(textMessage, parameters.Get<std::string>());
  if (auto* target = parameters.Get<engine::Rectangle>()) transform->SetPosition(target->Position());
  // An inactive object gets its text and position, but no sound, callback or timer.
  if (!object->IsActive()) return;
  ExtensionMethods::SafePlay(soundOnCreate);
  // Zero or fewer seconds mean defaultShowTime, so 0 gives 2 unless that field was changed.
  Start(Show(parameters.Get<engine::Event<>>(), seconds > 0 ? seconds : defaultShowTime));
}

Routine ItemMessageCorvandel::Show(engine::Event<> placed, float seconds) {
  co_await FrameEnd();
  placed();
  Start(Pass(seconds));
}

void ItemMessageCorvandel::Describe(engine::Type& type) {
  type.Field("textMessage", &ItemMessageCorvandel::textMessage);
  type.Field("defaultShowTime", &ItemMessageCorvandel::defaultShowTime);
  type.Field("soundOnCreate", &ItemMessageCorvandel::soundOnCreate);
}
ENGINE_TYPE(ItemMessageCorvandel)

}  // namespace Morvik::UI::CORVANDEL
