/*
 * Sends the request to start a battle and blocks its button until the base page returns. Both
 * ToBattle forms go through Ask, and Reaction shows the object and frees the button again.
 */
#include "screens/hud/ButtonToBattle.h"

#include "engine/objects/Type.h"
#include "engine/ui/widgets/Button.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "world/flow/GameMode.h"

namespace Morvik {

void ButtonToBattle::WhenStarted() {
  if (hideOnStart) object->SetActive(false);
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  if (IUI* ui = UI()) AddSubscriber(ui);
}

void ButtonToBattle::Reaction(Message message, const Params& parameters) {
  if (message != Message::SetPage && message != Message::SignIn) return;
  // SignIn counts too, but only if it carries Page::Base.
  if (parameters.Get<Page>() != Page::Base) return;
  object->SetActive(true);
  if (button) button->interactable = true;
}

void ButtonToBattle::ToBattle() { Ask({gameMode, true}); }

void ButtonToBattle::ToBattle(int32_t players) { Ask({players, gameMode, true}); }

void ButtonToBattle::Ask(const Params& parameters) {
  // Blocked before the event, so that a subscriber which brings back the base page during it can
  // free the button.
  if (button) button->interactable = false;
  Event(Message::ToBattle, parameters);
}

void ButtonToBattle::Describe(engine::Type& type) {
  type.Field("button", &ButtonToBattle::button);
  type.Field("hideOnStart", &ButtonToBattle::hideOnStart);
  type.Field("gameMode", &ButtonToBattle::gameMode);
  // The casts pick one of the two overloads, whose bare name would be ambiguous.
  type.Method("ToBattle", static_cast<void (ButtonToBattle::*)()>(&ButtonToBattle::ToBattle));
  type.Method("ToBattleWith", static_cast<void (ButtonToBattle::*)(int32_t)>(&ButtonToBattle::ToBattle));
}
ENGINE_TYPE(ButtonToBattle)

}  // namespace Morvik
