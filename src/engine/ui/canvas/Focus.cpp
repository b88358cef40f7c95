/*
 * Keeps the one selected object of a client and hands it the typed keys. Changes of the selection
 * go through Select, which also tells the input device whether text is wanted.
 */
#include "engine/ui/canvas/Focus.h"

#include "engine/device/Input.h"
#include "engine/scene/Callout.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/widgets/Dropdown.h"
#include "engine/ui/widgets/TextInput.h"

namespace engine {

void Focus::Select(SceneObject* object) {
  if (selected_ == object) return;
  SceneObject* before = selected_;
  // Set before anybody is told, so a handler that asks for the selection sees the new one.
  selected_ = object;
  TextInput* input = object ? object->Get<TextInput>() : nullptr;
  Client::Current().Of<Input>().SetWantsText(input);
  const auto tell = [](SceneObject* told, bool focused) {
    HandlesFocus* handler = told ? told->Get<HandlesFocus>() : nullptr;
    if (handler) Callout::To(As<Component>(handler), [&] { handler->WhenFocused(focused); });
  };
  tell(before, false);
  tell(object, true);
}

void Focus::Leave(SceneObject* pressed) {
  // A press on nothing, which is null, also takes the focus away.
  if (selected_ && !(pressed && pressed->transform->IsBelow(selected_->transform))) Select(nullptr);
}

void Focus::Update() {
  Input& keys = Client::Current().Of<Input>();
  // The selected object is looked up again for each key, because an edit may move the focus.
  for (const Input::Typed& typed : keys.Typing()) {
    // Else it would close the window around the list as well.
    Dropdown* dropdown = selected_ ? selected_->Get<Dropdown>() : nullptr;
    if (typed.key == Key::Escape && dropdown && dropdown->IsOpen()) {
      dropdown->Close();
      keys.Consume(Key::Escape);
    }
    TextInput* input = selected_ ? selected_->Get<TextInput>() : nullptr;
    if (input && input->IsOn() && input->interactable) Callout::To(input, [&] { input->Edit(typed); });
  }
}

}  // namespace engine
