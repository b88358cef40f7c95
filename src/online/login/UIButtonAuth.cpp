/*
 * Keeps a sign-in button in step with a linked flag and sends a request when it is used. The
 * button doesn't change the flag itself: OnTweenComplete sends a message, and a change of the flag
 * leads back to UpdateState through OnChangedItem. Enabling the button and a change of language
 * refresh it too.
 */
#include "online/login/UIButtonAuth.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/DataBool.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void UIButtonAuth::WhenStarted() {
  UIButtonBase::WhenStarted();
  // Added on start, not at each enabling, so that one change calls UpdateState once.
  if (DataBool* record = Record()) record->OnChangedItem.Add(this, &UIButtonAuth::UpdateState);
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
}

void UIButtonAuth::Reaction(Message message, const Params&) {
  // The label holds text that is already translated, so a new language needs it set again.
  if (message == Message::TranslateAll) UpdateState();
}

void UIButtonAuth::WhenEnabled() {
  UIButtonBase::WhenEnabled();
  // Covers a missing flag, which UpdateState passes over: the button can then be pressed only with
  // canUnauth.
  UTExtensions::SafeSetInteractable(button, canUnauth || (Record() && !Record()->Value()));
  UpdateState();
}

DataBool* UIButtonAuth::Record() { return connected.IsEmpty() ? nullptr : connected.GetData<DataBool>(); }

void UIButtonAuth::UpdateState() {
  if (DataBool* record = Record()) {
    const bool isLinked = record->Value();
    UTExtensions::SafeSetInteractable(button, !isLinked || canUnauth);
    for (engine::SceneObject* shown : connectedEnables) ExtensionMethods::SafeSetGOstate(shown, isLinked);
    const std::string& key = isLinked ? connectedTextString : noConnectedTextKey;
    // An empty key leaves the label as it was.
    if (!key.empty()) ExtensionMethods::SafeSetText(labelButton, ExtensionMethods::Translate(key));
  }
  UpdateWarningState();
}

void UIButtonAuth::UpdateWarningState() {
  if (DataBool* record = Record()) ExtensionMethods::SafeSetGOstate(warningIconPlace, !record->Value());
}

void UIButtonAuth::OnTweenComplete() {
  UIButtonBase::OnTweenComplete();
  DataBool* record = Record();
  // Without a flag this asks to bind, and passes null as the record.
  ExtensionsBase::Reaction(StaticType::UI,
                           record && record->Value() ? Message::AuthUnbind : Message::AuthBind,
                           {authSystem, record});
}

void UIButtonAuth::Describe(engine::Type& type) {
  type.Field("authSystem", &UIButtonAuth::authSystem);
  type.Field("connected", &UIButtonAuth::connected);
  type.Field("canUnauth", &UIButtonAuth::canUnauth);
  type.Field("labelButton", &UIButtonAuth::labelButton);
  type.Field("noConnectedTextKey", &UIButtonAuth::noConnectedTextKey);
  type.Field("connectedTextString", &UIButtonAuth::connectedTextString);
  type.Field("connectedEnables", &UIButtonAuth::connectedEnables);
  type.Field("warningIconPlace", &UIButtonAuth::warningIconPlace);
}
ENGINE_TYPE(UIButtonAuth)

}  // namespace Morvik
