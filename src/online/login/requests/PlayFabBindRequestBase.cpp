#include "online/login/requests/PlayFabBindRequestBase.h"

#include "core/services/OptionalServices.h"
#include "engine/device/Mishaps.h"
#include "online/login/IAuth.h"

namespace Morvik {

void PlayFabBindRequestBase::Do() {
  PlayFabRequestBase::Do();
  auto* signIn = OptionalServices::ByKey<IAuth>(authSystem);
  if (!signIn) return OnFailure(nullptr);
  signIn->Authentification({this, &PlayFabBindRequestBase::OnAuthentification});
}

void PlayFabBindRequestBase::OnAuthentification(Dictionary* data) {
  authData = data;
  data->Get<bool>("success") ? SendToServer() : OnFailure(nullptr);
}

void PlayFabBindRequestBase::OnSuccess() {
  PlayFabRequestBase::OnSuccess();
  if (auto* signIn = OptionalServices::ByKey<IAuth>(authSystem)) signIn->SetAuthentificated(true);
}

void PlayFabBindRequestBase::OnFailure(const engine::BackendError* error) {
  PlayFabRequestBase::OnFailure(error);
  if (error && error->message == engine::BackendError::signInTaken)
    engine::Mishaps::Repeat(engine::Mishap::SignInTaken);
  onError_(nullptr);
}

void PlayFabBindRequestBase::LogIn(engine::LoginKind kind, std::string_view key) {
  Backend().LogIn(kind, authData->Get<std::string>(key), onSuccess_,
                  {this, [this](const engine::BackendError& error) { onError_(&error); }});
}

void PlayFabBindRequestBase::LinkAccount(engine::LoginKind kind, std::string_view key, bool forceLink) {
  Backend().Link(MyAuthenticationContext(), kind, authData->Get<std::string>(key), forceLink,
                 {this, &PlayFabBindRequestBase::OnLinkSuccess}, Failure());
}

}  // namespace Morvik
