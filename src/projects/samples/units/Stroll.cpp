#include "projects/samples/units/Stroll.h"

#include "core/services/ExtensionsBase.h"
#include "engine/device/Input.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "world/cameras/IMainCamera.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"

namespace Morvik::Samples {
namespace {

void ToggleMouseLock() {
  engine::CursorMode& mode = engine::Client::Current().Of<engine::Input>().cursorMode;
  mode = mode == engine::CursorMode::Locked ? engine::CursorMode::Free : engine::CursorMode::Locked;
}

}  // namespace

void Stroll::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::Input, this);
  if (auto* camera = As<IMainCamera>(ExtensionsBase::Instance(StaticType::MainCamera)))
    camera->SetTarget(cameraPoint);
  ToggleMouseLock();
}

void Stroll::Reaction(Message message, const Params& parameters) {
  if (message != Message::Button || parameters.Get<ButtonMode>() != ButtonMode::Down) return;
  if (parameters.Get<ButtonKey>() == ButtonKey::Use) NextSkin();
  if (parameters.Get<ButtonKey>() == ButtonKey::Cancel) ToggleMouseLock();
}

void Stroll::Jump() {
  ExtensionsBase::Event(StaticType::Input, Message::Button, {ButtonKey::Jump, ButtonMode::Down});
}

void Stroll::ToggleSprint() {
  sprints_ = !sprints_;
  ExtensionsBase::Event(StaticType::Input, Message::Button,
                        {ButtonKey::Sprint, sprints_ ? ButtonMode::Down : ButtonMode::Up});
}

void Stroll::NextSkin() { ExtensionsBase::Reaction(StaticType::UI, Message::NextSkin, {1}); }

void Stroll::Describe(engine::Type& type) {
  type.Field("cameraPoint", &Stroll::cameraPoint);
  type.Method("Jump", &Stroll::Jump);
  type.Method("ToggleSprint", &Stroll::ToggleSprint);
  type.Method("NextSkin", &Stroll::NextSkin);
}
ENGINE_TYPE(Stroll)

}  // namespace Morvik::Samples
