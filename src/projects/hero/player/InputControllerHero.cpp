/*
 * Passes touches on the play area to the hero as movement, unless the current page blocks them.
 * Starting subscribes it to UI messages and to the trigger; from then on page messages set the
 * flag that CheckTouch reads. Quitting ends the message subscription and writes 0 to a stored
 * preference.
 */
#include "projects/hero/player/InputControllerHero.h"

#include "core/debug/DebugTools.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/files/Preferences.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Pointer.h"
#include "engine/ui/canvas/PointerEvents.h"
#include "projects/hero/player/IPlayerHero.h"
#include "projects/hero/world/ICameraController.h"
#include "ui/pages/Page.h"

namespace Morvik {

std::string InputControllerHero::Description() { return "[InputController] " + object->name; }

void InputControllerHero::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  // The trigger may be left unset; page messages still arrive, but touches have to come through
  // CheckTouch from elsewhere.
  if (trigger) trigger->down.Add(this, [this](const engine::Pointer&) { CheckTouch(); });
}

void InputControllerHero::CheckTouch() {
  auto* player = OptionalServices::PlayerData<IPlayerHero>();
  auto* camera = OptionalServices::MainCamera<ICameraController>();
  if (!player) return DebugTools::Error(this, DebugSubject::PROG, "PlayerData == null!");
  // A missing camera doesn't hold the touch back; one that is showing content does, and this is
  // logged as an error, whereas a blocked input is dropped silently.
  if (camera && camera->ShowingContent())
    return DebugTools::Error(this, DebugSubject::PROG, "CameraController.ShowingContent!");
  if (!inputBlocked) player->PerformMovement();
}

void InputControllerHero::Reaction(Message message, const Params& parameters) {
  if (message != Message::SetPage) return;
  const Page page = parameters.Get<Page>();
  // Other pages leave the flag alone: after Base, input stays blocked through whatever follows
  // until GameMode comes.
  if (page == Page::Base) inputBlocked = true;
  if (page == Page::GameMode) inputBlocked = false;
}

void InputControllerHero::WhenQuitting() {
  ExtensionsBase::RemoveSubscriber(StaticType::UI, this);
  engine::Client::Current().Of<engine::Preferences>().SetInt(APPLICATION_HOLDER_PREFS, 0);
}

void InputControllerHero::Describe(engine::Type& type) {
  type.Field("inputBlocked", &InputControllerHero::inputBlocked);
  type.Field("trigger", &InputControllerHero::trigger);
}
ENGINE_TYPE(InputControllerHero)

}  // namespace Morvik
