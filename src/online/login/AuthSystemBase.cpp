/*
 * Runs a sign-in and hands its result to one callback. Authentification stores the callback,
 * OnLoginSuccess fills authData, and SendAuthentificated passes on what GetAuthData returns, so a
 * derived class can add to the data there. authData is one dictionary that each sign-in writes to
 * again.
 */
#include "online/login/AuthSystemBase.h"

#include "data/values/DataBool.h"
#include "engine/objects/Text.h"
#include "engine/outside/signin/LocalUser.h"
#include "engine/scene/Client.h"

namespace Morvik {

void AuthSystemBase::Authentification(const engine::Event<Dictionary*>& onResult) {
  // Stored first, because an account that is already signed in is answered before this call
  // returns.
  callback = onResult;
  engine::SignIn& user = Account();
  engine::Log::Warning(engine::Text::Format("LOGIN WITH {0}: {1}=>{2}", engine::ToText(StaticType()),
                                            user.IsAuthenticated(), user.UserId()));
  if (user.IsAuthenticated()) return OnLoginSuccess(true);
  user.Authenticate({this, &AuthSystemBase::OnLoginSuccess});
}

void AuthSystemBase::SetAuthentificated(bool value) {
  if (auto* isLinked = boolBind.GetData<DataBool>()) isLinked->Set(value);
}

engine::SignIn& AuthSystemBase::LocalUser() {
  return engine::Client::Current().Of<engine::LocalUser>().Provider();
}

void AuthSystemBase::OnLoginSuccess(bool value) {
  engine::Log::Warning(engine::Text::Format("OnLoginSuccess {0}: {1}", engine::ToText(StaticType()), value));
  authData->Set("success", value);
  // Stays false after a success, whatever the account says.
  authData->Set("unreachable", !value && Account().IsUnreachable());
  SendAuthentificated();
}

// Once: two quick presses of a button ask twice, and the second caller would hear both answers.
void AuthSystemBase::SendAuthentificated() { std::exchange(callback, {})(GetAuthData()); }

void AuthSystemBase::Describe(engine::Type& type) { type.Field("boolBind", &AuthSystemBase::boolBind); }
ENGINE_TYPE(AuthSystemBase)

}  // namespace Morvik
