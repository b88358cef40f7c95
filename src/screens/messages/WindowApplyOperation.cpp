/*
 * Asks the player to confirm a shop operation and sends the choice back under the same message
 * type. Ask keeps the operation and its entry and switches the object on without Show; Answer
 * switches it off and returns both with the choice. EachFrame handles Escape itself while a
 * question is open that way.
 */
#include "screens/messages/WindowApplyOperation.h"

#include <string>

#include "core/helpers/ExtensionMethods.h"
#include "economy/offers/IShopEntity.h"
#include "engine/device/Input.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "screens/messages/ShopOperation.h"
#include "ui/windows/EscapeKey.h"

namespace Morvik {

void WindowApplyOperation::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message == Message::ItemShopOperation) Ask(ShopOperation::Read(parameters));
  if (message == Message::ItemShopOperationAply) Answer(true);
  if (message == Message::ItemShopOperationCancel) Answer(false);
}

void WindowApplyOperation::Ask(const ShopOperation& question) {
  // Answers use the same message type as questions, so without this test an answer would be opened
  // as a new question.
  if (question.isAnswer) return;
  ExtensionMethods::SafeSetText(captionTitle, question.title);
  ExtensionMethods::SafeSetText(captionText, question.text);
  operationType_ = question.operation;
  entity_ = question.entry;
  object->SetActive(true);
  // Show isn't called for a question, so the opacity is set by hand; a group left faded out would
  // hide it.
  ExtensionMethods::SafeSetAlpha(canvasGroup, 1);
  // EachFrame repeats this, but the first call must not wait for the next frame.
  EscapeKey::Cover();
}

// A question switches the object on without a page, so the base doesn't take the key for it.
void WindowApplyOperation::EachFrame() {
  if (onScreen) return Window::EachFrame();
  EscapeKey::Cover();
  if (!enableEsc || !engine::Client::Current().Of<engine::Input>().WasReleased(engine::Key::Escape)) return;
  Answer(false);
}

void WindowApplyOperation::Answer(bool applied) {
  object->SetActive(false);  // first: who hears the answer may ask again
  // The answer is built from the fields before Event runs, so a listener that asks again
  // overwrites them only afterwards.
  Event(Message::ItemShopOperation, ShopOperation::Answer(entity_, operationType_, applied));
}

void WindowApplyOperation::Show(bool show, const Params& parameters) {
  Window::Show(show, parameters);
  transform->SetSiblingIndex(INT32_MAX);  // on top
}

void WindowApplyOperation::Describe(engine::Type& type) {
  type.Field("captionTitle", &WindowApplyOperation::captionTitle);
  type.Field("captionText", &WindowApplyOperation::captionText);
}
ENGINE_TYPE(WindowApplyOperation)

}  // namespace Morvik
