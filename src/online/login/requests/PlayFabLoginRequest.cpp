/*
 * Logs the player in and then fetches his room service token. Do starts a request for the chosen
 * sign-in, or LogInByDevice one for the platform, and their results return to OnLoginSuccess or
 * the failure path. OnLoginSuccess shares the session, tells the listeners and only then calls
 * RequestPhotonToken, whose answer fills the RoomService credentials. RenewPhotonToken enters at
 * that last step, without a login.
 */
#include "online/login/requests/PlayFabLoginRequest.h"

#include "core/debug/DebugTools.h"
#include "core/services/OptionalServices.h"
#include "data/values/DataString.h"
#include "economy/prices/Reports.h"
#include "engine/device/Device.h"
#include "engine/outside/rooms/RoomService.h"
#include "engine/scene/Client.h"
#include "online/connector/IConnector.h"
#include "online/login/DeviceLogin.h"
#include "online/login/requests/PlayFabLoginAndroidDevice.h"
#include "online/login/requests/PlayFabLoginEditorDevice.h"
#include "online/login/requests/PlayFabLoginFacebookAccount.h"
#include "online/login/requests/PlayFabLoginGameCenterAccount.h"
#include "online/login/requests/PlayFabLoginGoogleAccount.h"
#include "online/login/requests/PlayFabLoginiOSDevice.h"

namespace Morvik {

void PlayFabLoginRequest::Do() {
  PlayFabRequestBase::Do();
  // The inner request reports to these callbacks, so this request is the one that ends with a
  // success or a failure.
  const engine::Backend::OnResult<engine::LoginResult> onSuccess(this, &PlayFabLoginRequest::OnLoginSuccess);
  const engine::Event<const engine::BackendError*> onError(this, &PlayFabLoginRequest::OnFailure);
  switch (authSystem_) {
    case StaticType::AuthSystemAndroid:
      return New<PlayFabLoginGoogleAccount>(onSuccess, onError, authSystem_)->Do();
    case StaticType::AuthSystemiOS:
      return New<PlayFabLoginGameCenterAccount>(onSuccess, onError, authSystem_)->Do();
    case StaticType::AuthSystemFacebook:
      return New<PlayFabLoginFacebookAccount>(onSuccess, onError, authSystem_)->Do();
    case StaticType::AuthSystemGuest:
      return LogInByDevice();
    default:
      return;
  }
}

void PlayFabLoginRequest::LogInByDevice() {
  using enum engine::Platform;
  const auto& device = engine::Client::Current().Of<engine::Device>();
  const engine::Backend::OnResult<engine::LoginResult> onSuccess(this, &PlayFabLoginRequest::OnLoginSuccess);
  // The editor is tested first, so it logs in by CustomId whatever platform it reports.
  if (device.isEditor || device.platform == Windows || device.platform == Linux) {
    New<PlayFabLoginEditorDevice>()->Do(onSuccess, Failure());
  } else if (device.platform == Android) {
    New<PlayFabLoginAndroidDevice>()->Do(onSuccess, Failure());
  } else if (device.platform == IOS) {
    New<PlayFabLoginiOSDevice>()->Do(onSuccess, Failure());
  }
}

void PlayFabLoginRequest::OnFailure(const engine::BackendError* error) {
  // A null error, as from a sign-in that was refused, doesn't count as unreachable.
  isUnreachable_ = error && !error->isRefusal;
  PlayFabRequestBase::OnFailure(error);
}

void PlayFabLoginRequest::OnLoginSuccess(const engine::LoginResult& result) {
  // Shared before anything else, so that OnCompleteLogin and whatever follows OnSuccess work with
  // the new session.
  Shared().session = result.session;
  Shared().isNewAccount = result.newlyCreated;
  Shared().isOutdated = result.isOutdated;
  // The sign-in may be gone one day: the device has a way of its own.
  if (authSystem_ != StaticType::AuthSystemGuest) DeviceLogin::MakeCurrent(result.session, {}, {});
  if (auto* playerId = playerIdref.GetData<DataString>()) playerId->Set(MyPlayFabId());
  // A new account sends both events, a known one only the login.
  if (result.newlyCreated) Reports::SendEvent("profile_creation", {{"success", true}});
  Reports::SendEvent("login", {{"success", true}});
  OnCompleteLogin(result);
  OnSuccess();
  // Comes after OnSuccess, so a missing token can't turn the login into a failure.
  RequestPhotonToken(result);
}

void PlayFabLoginRequest::RenewPhotonToken(const engine::Event<bool>& done) {
  // Serves only to carry the callbacks: Do isn't called, so the guest type has no effect and the
  // current session stays.
  auto* request = New<PlayFabLoginRequest>(StaticType::AuthSystemGuest);
  // Set before the token is requested, so that the answer finds it.
  request->photonAnswered_ = done;
  request->RequestPhotonToken({.session = MyAuthenticationContext()});
}

void PlayFabLoginRequest::RequestPhotonToken(const engine::LoginResult& result) {
  if (IsDebug()) DebugTools::Log(DebugSubject::DEV1, "0. PlayFab authenticated. Requesting photon token...");
  // The token's callback receives only the token, but the credentials need the player id as well.
  playFabPlayerIdCache_ = result.session.playerId;
  auto* connector = OptionalServices::Connector();
  Backend().GetMultiplayerToken(result.session, connector ? connector->AppID() : "",
                                {this, &PlayFabLoginRequest::AuthenticateWithPhoton},
                                {this, &PlayFabLoginRequest::OnFailurePhoton});
}

void PlayFabLoginRequest::AuthenticateWithPhoton(const std::string& token) {
  engine::Client::Current().Of<engine::RoomService>().credentials = {playFabPlayerIdCache_, token};
  if (IsDebug())
    DebugTools::Log(DebugSubject::DEV1, "The token has been acquired. The authentication is complete.");
  photonAnswered_(true);
}

// The login itself has succeeded, and the start-up is under way.
void PlayFabLoginRequest::OnFailurePhoton(const engine::BackendError& error) {
  engine::Log::Error("OnFailurePhoton: " + error.message);
  photonAnswered_(false);
}

}  // namespace Morvik
