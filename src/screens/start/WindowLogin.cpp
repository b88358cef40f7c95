/*
 * Fills the login page from what is stored, writes changes back and leads to the base page. The
 * name lives in a data record, the password in password_ and, while the toggle is on, in the key
 * ring. SetLogin and SetPassword both end in UpdateButton, which opens the way on when both texts
 * are long enough. A player whose name differs from the record's default is passed on without a
 * click.
 */
#include "screens/start/WindowLogin.h"

#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "data/references/ReferenceType.h"
#include "data/saves/SaveKey.h"
#include "data/values/DataString.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/outside/secrets/KeyRing.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/TextInput.h"
#include "engine/ui/widgets/Toggle.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

namespace {

engine::KeyRing& TheKeyRing() { return engine::Client::Current().Of<engine::KeyRing>(); }

}  // namespace

void WindowLogin::WhenStarted() {
  Window::WhenStarted();
  dataLogin_ = GetData<DataString>(ReferenceType::Strings, dataLoginId);
}

// The parameters of the request are not used; the base gets empty ones.
void WindowLogin::AfterShow(const Params&) {
  Window::AfterShow({});
  if (!IsPlaying()) return;
  // Among the parts of the loading it has started before there were records.
  if (!dataLogin_) dataLogin_ = GetData<DataString>(ReferenceType::Strings, dataLoginId);
  // The toggle has to be set before Remembers is asked below, as that reads the toggle and not the
  // save. With nothing saved the default 1 turns it on.
  if (rememberPassword) rememberPassword->SetValue(ExtensionMethods::Get(SaveKey::RememberPassword, 1) == 1);
  if (loginInputField) loginInputField->SetText(Login());
  // Stored before the field gets its text: should that text come back through SetPassword, it
  // finds no change and writes nothing.
  password_ = Remembers() ? TheKeyRing().Read(engine::ToText(SaveKey::Password)) : "";
  if (passwordInputField) passwordInputField->SetText(password_);
  UpdateButton();
  // Compares the name alone; the password plays no part in passing the player on.
  if (dataLogin_ && Login() != dataLogin_->Reference()->DefaultValue()) Start(SignInAtFrameEnd());
}

std::string WindowLogin::Login() const { return dataLogin_ ? dataLogin_->Value() : ""; }

void WindowLogin::SetLogin(const std::string& login) {
  if (dataLogin_) dataLogin_->Set(login);
  UpdateButton();
}

void WindowLogin::SetPassword(const std::string& password) {
  // exchange returns the old password while storing the new one, so the key ring is written just
  // for a real change.
  const bool isNew = std::exchange(password_, password) != password;
  if (isNew && Remembers()) TheKeyRing().Write(engine::ToText(SaveKey::Password), password_);
  UpdateButton();
}

// A window without the toggle remembers nothing.
bool WindowLogin::Remembers() const { return rememberPassword && rememberPassword->Value(); }

void WindowLogin::SetRemember() { ExtensionMethods::Set(SaveKey::RememberPassword, Remembers() ? 1 : 0); }

void WindowLogin::UpdateButton() {
  // Both need at least three characters: "Bob" will do, "Al" won't. Without a record the name is
  // empty, so the button stays off.
  UTExtensions::SafeSetInteractable(toBattleButton,
                                    engine::Text::Length(Login()) > 2 && engine::Text::Length(password_) > 2);
}

Routine WindowLogin::SignInAtFrameEnd() {
  // Lets the showing of this page finish before the next page is requested.
  co_await FrameEnd();
  SignIn();
}

void WindowLogin::SignIn() { ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Base}); }

void WindowLogin::Describe(engine::Type& type) {
  type.Field("loginInputField", &WindowLogin::loginInputField);
  type.Field("passwordInputField", &WindowLogin::passwordInputField);
  type.Field("rememberPassword", &WindowLogin::rememberPassword);
  type.Field("toBattleButton", &WindowLogin::toBattleButton);
  type.Field("dataLoginId", &WindowLogin::dataLoginId);
  type.Method("SetLogin", &WindowLogin::SetLogin);
  type.Method("SetPassword", &WindowLogin::SetPassword);
  type.Method("SetRemember", &WindowLogin::SetRemember);
  type.Method("SignIn", &WindowLogin::SignIn);
}
ENGINE_TYPE(WindowLogin)

}  // namespace Morvik
