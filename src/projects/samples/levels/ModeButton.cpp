/*
 * Sends ToBattle with the button's mode on the UI channel, once the tween is complete and not at
 * the press.
 */
#include "projects/samples/levels/ModeButton.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"

namespace Morvik::Samples {

void ModeButton::OnTweenComplete() {
  UIButtonBase::OnTweenComplete();
  ExtensionsBase::Reaction(StaticType::UI, Message::ToBattle, {mode, true});
}

void ModeButton::Describe(engine::Type& type) { type.Field("mode", &ModeButton::mode); }
ENGINE_TYPE(ModeButton)

}  // namespace Morvik::Samples
