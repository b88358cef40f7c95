/*
 * Runs a platform sign-in and then the backend call that needs its data. Do asks the IAuth
 * service, OnAuthentification keeps the answer in authData, and the subclass's SendToServer goes
 * on with LogIn or LinkAccount. A link ends in OnSuccess or Failure(), while the backend's answer
 * to a login goes straight to the callbacks from the constructor. Only a filled onError_ tells
 * OnFailure that it serves a login.
 */
#include "online/login/requests/PlayFabBindRequestBase.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/profile/ProfileBase.h"
#include "engine/device/Mishaps.h"
#include "online/login/IAuth.h"

namespace Morvik {

void PlayFabBindRequestBase::Do() {
  PlayFabRequestBase::Do();
  auto* signIn = OptionalServices::ByKey<IAuth>(authSystem);
  // Without a service for this sign-in a link fails silently, and a login hears a null error.
  if (!signIn) return OnFailure(nullptr);
  signIn->Authentification({this, &PlayFabBindRequestBase::OnAuthentification});
}

void PlayFabBindRequestBase::OnAuthentification(Dictionary* data) {
  // Kept first, since SendToServer reads the proof from it.
  authData = data;
  if (data->Get<bool>("success")) return SendToServer();
  // A local object: handlers may use the pointer only during the call.
  const engine::BackendError unreachable{"SignIn", "The service can't be reached", false};
  OnFailure(data->Get<bool>("unreachable") ? &unreachable : nullptr);
}

void PlayFabBindRequestBase::OnSuccess() {
  PlayFabRequestBase::OnSuccess();
  if (auto* signIn = OptionalServices::ByKey<IAuth>(authSystem)) signIn->SetAuthentificated(true);
}

void PlayFabBindRequestBase::OnFailure(const engine::BackendError* error) {
  PlayFabRequestBase::OnFailure(error);
  const bool isUnreachable = error && !error->isRefusal;
  // A login is tried again. Of all else the player has pressed the button, and would see nothing happen.
  if (!onError_.IsEmpty()) return onError_(isUnreachable ? error : nullptr);
  if (!error) return;
  // Must come before the general report, which would treat this refusal as a plain mishap.
  if (error->message == engine::BackendError::signInTaken)  // he chooses between the two accounts
    return ExtensionsBase::Reaction(StaticType::UI, Message::AuthLogin, {authSystem});
  engine::Mishaps::Repeat(isUnreachable ? engine::Mishap::BackendUnreachable : engine::Mishap::SignInTaken);
}

// The two searches run one after the other, so found can rely on both lists. An error in either
// ends the chain at onError.
void PlayFabBindRequestBase::FindAccounts(engine::LoginKind kind, std::string_view key,
                                          const engine::Event<>& found,
                                          const engine::Backend::OnError& onError) {
  const auto onDevice = [this, found](const DeviceLogin::Sessions& sessions) {
    ofDevice = sessions;
    found();
  };
  const auto onSignIn = [this, onDevice, onError](const DeviceLogin::Sessions& sessions) {
    ofSignIn = sessions;
    DeviceLogin::FindAccounts({this, onDevice}, onError);
  };
  Backend().FindAccounts(kind, authData->Get<std::string>(key), {this, onSignIn}, onError);
}

// True if the login must go by the device instead of the sign-in. With A on the device and a
// sign-in of B it is true, unless the device's records belong to B: then the sign-in may lead
// there. A device without accounts gives false.
bool PlayFabBindRequestBase::LeadsElsewhere() const {
  if (ofDevice.empty()) return false;
  return ofSignIn.empty() || (ofSignIn[0].playerId != ofDevice[0].playerId &&
                              ofSignIn[0].playerId != DeviceProfile()->Origin().account);
}

void PlayFabBindRequestBase::LogIn(engine::LoginKind kind, std::string_view key) {
  // Backend errors reach onError_ unchanged here, refusals included, whereas OnFailure turns a
  // refusal into null.
  const engine::Backend::OnError onError(this,
                                         [this](const engine::BackendError& error) { onError_(&error); });
  const auto onFound = [this, kind, proof = authData->Get<std::string>(key), onError] {
    LeadsElsewhere() ? DeviceLogin::LogIn(onSuccess_, onError)
                     : Backend().LogIn(kind, proof, onSuccess_, onError);
  };
  FindAccounts(kind, key, {this, onFound}, onError);
}

void PlayFabBindRequestBase::LinkAccount(engine::LoginKind kind, std::string_view key, bool forceLink) {
  Backend().Link(MyAuthenticationContext(), kind, authData->Get<std::string>(key), forceLink,
                 {this, &PlayFabBindRequestBase::OnLinkSuccess}, Failure());
}

}  // namespace Morvik
