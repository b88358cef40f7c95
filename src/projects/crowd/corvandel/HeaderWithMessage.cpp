/*
 * Shows one short message at a time and hides it again after its seconds. ShowMessage starts a
 * routine kept in messagePlay_, and ClearMessage stops that routine before it hides the place.
 */
#include "projects/crowd/corvandel/HeaderWithMessage.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "ui/pages/Page.h"

namespace Morvik::UI::CORVANDEL {

// Clearing first stops the old countdown, which would otherwise hide the new message too early.
void HeaderWithMessage::ShowMessage(const std::string& text, float seconds) {
  ClearMessage();
  ExtensionMethods::SafeSetText(messageText, ExtensionMethods::Translate(text));
  // Zero or negative seconds take defaultShowTime. On an inactive object no countdown starts, and
  // the place stays hidden.
  if (object->IsActive()) Start(MessageTimeShow(seconds > 0 ? seconds : defaultShowTime), &messagePlay_);
}

void HeaderWithMessage::ClearMessage() {
  messagePlay_.Stop();
  ExtensionMethods::SafeSetGOstate(messagePlace, false);
}

// What was told before a match would lie over its start.
void HeaderWithMessage::Reaction(Message message, const Params& parameters) {
  UTWindow::Reaction(message, parameters);
  if (message == Message::SetPage && parameters.Get<Page>() == Page::GameMode) ClearMessage();
}

Routine HeaderWithMessage::MessageTimeShow(float seconds) {
  ExtensionMethods::SafeSetGOstate(messagePlace, true);
  co_await Seconds(seconds);
  ExtensionMethods::SafeSetGOstate(messagePlace, false);
}

void HeaderWithMessage::Describe(engine::Type& type) {
  type.Field("messagePlace", &HeaderWithMessage::messagePlace);
  type.Field("messageText", &HeaderWithMessage::messageText);
  type.Field("defaultShowTime", &HeaderWithMessage::defaultShowTime);
}
ENGINE_TYPE(HeaderWithMessage)

}  // namespace Morvik::UI::CORVANDEL
