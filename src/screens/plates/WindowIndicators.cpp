/*
 * Answers two messages by making items: a damage number for a hit and a name plate for a
 * highlightable. Numbers hang under parent and are made only while the window is active. Plates
 * hang under the window itself and have no such condition, since they outlast the moment.
 */
#include "screens/plates/WindowIndicators.h"

#include "combat/health/IDamageHandler.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "engine/graphics/Camera.h"
#include "engine/objects/Type.h"
#include "screens/plates/IHighlightable.h"
#include "ui/lists/UIItemType.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

void WindowIndicators::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message == Message::Hit) {
    ShowDamage(parameters);
  } else if (message == Message::HighlighlerCreated) {
    ExtensionMethods::Create(
        UIItemType::ItemLoginContext, transform,
        {parameters.Get<IHighlightable>(), parameters.Get<bool>(), parameters.Get<IDamageHandler>()});
  }
}

void WindowIndicators::ShowDamage(const Params& parameters) {
  // A number ends with its clip, and one that isn't shown plays none.
  auto* struck = parameters.Get<engine::Transform>();
  if (!struck || !object->IsActive()) return;
  // The camera is looked up at the first shown hit, and again whenever the link reads null. With
  // no main camera the number is still made, and gets a null one.
  if (!camera_) {
    if (auto* main = OptionalServices::MainCamera()) camera_ = main->Camera();
  }
  ExtensionMethods::Create(
      UIItemType::ItemDamageContext, parent,
      {camera_.Get(), parameters.Get<engine::Vector3>(), parameters.Get<float>(), struck});
}

void WindowIndicators::Describe(engine::Type& type) { type.Field("parent", &WindowIndicators::parent); }
ENGINE_TYPE(WindowIndicators)

}  // namespace Morvik
