/*
 * Sets the engine's cursor, either on a direct call to EnableCursor or from the cursor key during
 * a battle. Button messages arrive through the subscription made at the start.
 */
#include "world/input/CursorController.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"
#include "world/levels/IScenesManager.h"

namespace Morvik {

void CursorController::WhenCreated() {
  // Set before the base runs, so that the base already finds it.
  dontDestroy = true;
  StaticBehaviour::WhenCreated();
}

void CursorController::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::Input, this); }

void CursorController::AddSubscriber(ISubscriber* subscriber) {
  if (subscriber) StaticBehaviour::AddSubscriber(subscriber);
}

void CursorController::Reaction(Message message, const Params& parameters) {
  if (message != Message::Button || parameters.Get<ButtonKey>() != ButtonKey::Cursor) return;
  auto* scenes = OptionalServices::ScenesManager();
  const ButtonMode mode = parameters.Get<ButtonMode>();
  // Down shows the cursor and Up locks it; Press repeats each frame and would only set the same
  // state again. Without a scenes manager, or outside a battle, the key does nothing.
  if (scenes && scenes->InBattle() && mode != ButtonMode::Press) EnableCursor(mode == ButtonMode::Down);
}

void CursorController::EnableCursor(bool enable) {
  using engine::CursorMode;
  const auto& device = engine::Client::Current().Of<engine::Device>();
  if (device.IsMobile()) return;
  engine::Log::Warning(engine::Text::Format("EnableCursor: {0}", enable), this);
  auto& input = engine::Client::Current().Of<engine::Input>();
  input.isCursorVisible = enable;
  // A shown cursor stays within the window, except in the editor, where it must reach the other
  // panels.
  input.cursorMode = !enable ? CursorMode::Locked : device.isEditor ? CursorMode::Free : CursorMode::Confined;
}

ENGINE_TYPE(CursorController)

}  // namespace Morvik
