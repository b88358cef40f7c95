/*
 * Shows one translated line and hides it after a fixed time. Initialize subscribes the window to
 * the Master service, and each Annoncement restarts the Display routine.
 */
#include "screens/messages/WindowAnnoncement.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void WindowAnnoncement::Initialize() {
  Window::Initialize();
  ExtensionsBase::AddSubscriber(StaticType::Master, this);
}

void WindowAnnoncement::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message != Message::Annoncement) return;
  // The wait of the previous line would otherwise hide the new one early.
  display_.Stop();
  // Hidden first, so that the next call is a real change even when a line is already up.
  Show(false);
  Show(true);
  if (object->IsActive()) Start(Display(parameters.Get<std::string>()), &display_);
}

// The key is taken by value because the routine outlives the call that started it.
Routine WindowAnnoncement::Display(std::string key) {
  ExtensionMethods::SafeSetText(label, ExtensionMethods::Translate(key));
  co_await Seconds(time);
  Show(false);
}

void WindowAnnoncement::Describe(engine::Type& type) {
  type.Field("label", &WindowAnnoncement::label);
  type.Field("time", &WindowAnnoncement::time);
}
ENGINE_TYPE(WindowAnnoncement)

}  // namespace Morvik
