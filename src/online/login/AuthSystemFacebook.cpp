/*
 * Signs in through the social account and adds its access token to the data. AuthCallback receives
 * the end of the login and leads into OnLoginSuccess of the base class, which sends the answer.
 */
#include "online/login/AuthSystemFacebook.h"

#include "engine/outside/signin/SocialAccount.h"
#include "engine/scene/Client.h"

namespace Morvik {

namespace {

engine::SocialAccount& SocialNetworkAccount() {
  return engine::Client::Current().Of<engine::SocialAccount>();
}

}  // namespace

void AuthSystemFacebook::Authentification(const engine::Event<Dictionary*>& onResult) {
  callback = onResult;
  // Asks for a login even when the account is already signed in, unlike the base class.
  SocialNetworkAccount().LogIn({"public_profile", "email"}, {this, &AuthSystemFacebook::AuthCallback});
}

// The argument is ignored in favour of the account's own state.
void AuthSystemFacebook::AuthCallback(bool) {
  const engine::SocialAccount& account = SocialNetworkAccount();
  if (account.IsAuthenticated()) {
    engine::Log::Info(account.UserId());
    for (const std::string& permission : account.Permissions()) engine::Log::Info(permission);
    // Has to be there before OnLoginSuccess sends the data.
    authData->Set("accessToken", account.AccessToken());
  } else {
    engine::Log::Error("User cancelled login");
  }
  OnLoginSuccess(account.IsAuthenticated());
}

engine::SignIn& AuthSystemFacebook::Account() { return SocialNetworkAccount(); }

void AuthSystemFacebook::SetAuthentificated(bool value) {
  AuthSystemBase::SetAuthentificated(value);
  if (!value) SocialNetworkAccount().SignOut();
}

ENGINE_TYPE(AuthSystemFacebook)

}  // namespace Morvik
