/*
 * Runs the sign-in page: it offers the buttons that fit the device, holds them back until consent
 * is given, and sends AuthLogin with the chosen method. A button stores its method in loginType_,
 * and SignIn sends what it finds there. UpdateState derives the tick and the state of the buttons
 * from the consent record, so it has to run after a change of that record. SignIn turns the
 * buttons off; the next showing or a change of consent brings them back.
 */
#include "screens/start/WindowFastLogin.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "data/references/ReferenceType.h"
#include "data/values/DataBool.h"
#include "engine/device/Device.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "screens/start/UserSteps.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowFastLogin::WhenCreated() {
  Window::WhenCreated();
  ExtensionMethods::SafeSetGOstate(buttonUrl, !url.empty());
  UTExtensions::SafeSetComplete(buttonUrl, this,
                                [this] { engine::Client::Current().Of<engine::Device>().OpenAddress(url); });
  Offer(buttonFacebook, StaticType::AuthSystemFacebook);
  Offer(buttonGooglePlay, StaticType::AuthSystemAndroid);
  Offer(buttonGameCenter, StaticType::AuthSystemiOS);
  Offer(buttonGuest, StaticType::AuthSystemGuest);
  UTExtensions::SafeSetPress(acceptPrivacyButton, this, &WindowFastLogin::ToggleConsent);

  const bool isAndroid = engine::Client::Current().Of<engine::Device>().platform == engine::Platform::Android;
  // One platform test decides both, so a device gets one of the two, and one that isn't Android
  // gets Game Center.
  ExtensionMethods::SafeSetGOstate(buttonGooglePlay, isAndroid);
  ExtensionMethods::SafeSetGOstate(buttonGameCenter, !isAndroid);
}

// Gives the button two handlers: one stores the method, the other calls SignIn, which takes no
// argument and reads loginType_.
void WindowFastLogin::Offer(engine::Button* button, StaticType method) {
  UTExtensions::SafeSetComplete(button, this, [this, method] { loginType_ = method; });
  UTExtensions::SafeSetPress(button, this, &WindowFastLogin::SignIn);
}

void WindowFastLogin::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  const bool binds = parameters.Get<bool>();
  ExtensionMethods::SafeSetGOstate(messageBindAccountPlace, binds);
  ExtensionMethods::SafeSetGOstate(warningIcon, binds);
  ExtensionMethods::SafeSetGOstate(loginCaption, !binds);
  const std::string reason = parameters.Get<std::string>();
  // A request without a text falls back to "login_bind". The key is kept, not the text, so that
  // ShowReason can translate it again after TranslateAll.
  reason_ = reason.empty() ? "login_bind" : reason;
  ShowReason();
  ExtensionMethods::SafeSetGOstate(closeWindowButton, !binds);
  // Goes with the close button: whoever has to bind his account can't leave by either way.
  enableEsc = !binds;
  transform->SetSiblingIndex(INT32_MAX);  // on top
  UpdateState();
  UserSteps::Send(1, "show_login");
}

void WindowFastLogin::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message == Message::TranslateAll) ShowReason();
}

// After a sign-in that has failed, it is asked for while it is open.
void WindowFastLogin::Show(bool show, const Params& parameters) {
  // Asked before the base call, onScreen still tells whether the window was open already. In that
  // case SignIn may have left the buttons off, and UpdateState turns them on again if consent
  // stands.
  if (show && onScreen) UpdateState();
  Window::Show(show, parameters);
}

void WindowFastLogin::ShowReason() {
  if (auto* text = messageBindAccountPlace ? messageBindAccountPlace->Get<engine::TextGraphic>() : nullptr)
    text->SetText(ExtensionMethods::Translate(reason_));
}

void WindowFastLogin::ToggleConsent() {
  if (auto* consent = dataPrivacyBool.GetData<DataBool>()) consent->Set(!consent->Value());
  UpdateState();
}

void WindowFastLogin::UpdateState() {
  auto* consent = dataPrivacyBool.GetData<DataBool>();
  const bool isGiven = !consent || consent->Value();  // a game without the record doesn't ask
  ExtensionMethods::SafeSetGOstate(acceptImage, isGiven);
  AllowSignIn(isGiven);
}

void WindowFastLogin::AllowSignIn(bool allow) {
  for (engine::Button* button : {buttonFacebook, buttonGooglePlay, buttonGameCenter, buttonGuest})
    UTExtensions::SafeSetInteractable(button, allow);
}

void WindowFastLogin::SignIn() {
  // Comes before the message, so that a second click can't send another request, and so that an
  // answer arriving inside the call can still turn the buttons on.
  AllowSignIn(false);
  ExtensionsBase::Reaction(StaticType::UI, Message::AuthLogin, {loginType_});
}

void WindowFastLogin::Describe(engine::Type& type) {
  type.Field("buttonFacebook", &WindowFastLogin::buttonFacebook);
  type.Field("buttonGooglePlay", &WindowFastLogin::buttonGooglePlay);
  type.Field("buttonGameCenter", &WindowFastLogin::buttonGameCenter);
  type.Field("buttonGuest", &WindowFastLogin::buttonGuest);
  type.Field("buttonUrl", &WindowFastLogin::buttonUrl);
  type.Field("acceptPrivacyButton", &WindowFastLogin::acceptPrivacyButton);
  type.Field("acceptImage", &WindowFastLogin::acceptImage);
  type.Field("messageBindAccountPlace", &WindowFastLogin::messageBindAccountPlace);
  type.Field("warningIcon", &WindowFastLogin::warningIcon);
  type.Field("loginCaption", &WindowFastLogin::loginCaption);
  type.Field("url", &WindowFastLogin::url);
  type.Field("dataPrivacyBool", &WindowFastLogin::dataPrivacyBool);
  type.Field("view", &WindowFastLogin::view);
}
ENGINE_TYPE(WindowFastLogin)

}  // namespace Morvik
