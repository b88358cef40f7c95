/*
 * Gives the option controls their common part: type, id, the change message and the link to the UI
 * service. A derived control ends its Init with Connect; from then on OnValueChange reaches the
 * UI.
 */
#include "screens/options/ItemOptionElement.h"

#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "ui/pages/IUI.h"

namespace Morvik {

void ItemOptionElement::Connect(OptionType option) {
  // Set before subscribing, so that a change the UI hears about already names the right option.
  type = option;
  AddSubscriber(BehaviourBase::UI());
}

// GetValue is virtual, so the derived control supplies the number.
void ItemOptionElement::OnValueChange() { Event(Message::OptionChanged, {GetValue(), type}); }

float ItemOptionElement::NoValue(const char* widget) {
  // The one argument fills all three places: "Dropdown" gives "[ItemOptionDropdown] Error of
  // Dropdown get value! Dropdown is null".
  engine::Log::Error(engine::Text::Format("[ItemOption{0}] Error of {0} get value! {0} is null", widget),
                     this);
  return 0;
}

// Destroys the whole scene object, the widget included, not just this component.
void ItemOptionElement::DestroySelf() { engine::Scenes::Destroy(object); }

std::string ItemOptionElement::Description() {
  return engine::Text::Format("[{0}] {1}", ObjectType().ShortName(), object->name);
}

void ItemOptionElement::SetDescription(const std::string& description) { object->name = description; }

void ItemOptionElement::AddSubscriber(ISubscriber* subscriber) {
  // Connect passes on whatever UI() returns, so a null is logged and dropped here instead of being
  // stored.
  if (!subscriber)
    return engine::Log::Error("[ItemOptionElement] subscribers is null in addSubscriber!!!", this);
  Sender::AddSubscriber(subscriber);
}

void ItemOptionElement::Describe(engine::Type& type) {
  type.Field("type", &ItemOptionElement::type);
  type.Field("id", &ItemOptionElement::id);
  type.Method("OnValueChange", &ItemOptionElement::OnValueChange);
}
ENGINE_TYPE(ItemOptionElement)

}  // namespace Morvik
