/*
 * Unlinks a sign-in in two steps: DeviceLogin::MakeCurrent has to succeed first, and its callback
 * then sends the backend's Unlink. Success ends in OnSuccess, which clears the IAuth flag and the
 * stored login choice. An error of either step goes to Failure(), and OnFailure sets the flag by
 * what the account itself says.
 */
#include "online/login/binding/PlayFabUnBindRequestBase.h"

#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/references/ReferenceType.h"
#include "data/values/DataLong.h"
#include "engine/device/Mishaps.h"
#include "online/login/DeviceLogin.h"
#include "online/login/IAuth.h"

namespace Morvik {

void PlayFabUnBindRequestBase::OnSuccess() {
  PlayFabRequestBase::OnSuccess();
  if (auto* signIn = OptionalServices::ByKey<IAuth>(authSystem)) signIn->SetAuthentificated(false);
  auto* last = ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.autologin");
  // A stored value that names another sign-in stays: unlinking Facebook leaves a stored Google
  // login alone.
  if (last && last->Value() == static_cast<int64_t>(authSystem))
    last->Set(static_cast<int64_t>(StaticType::AuthSystemGuest));
}

void PlayFabUnBindRequestBase::OnFailure(const engine::BackendError* error) {
  PlayFabRequestBase::OnFailure(error);
  // Without an answer nothing new is known about the account, so the flag stays. A null error goes
  // on to the lookup.
  if (error && !error->isRefusal) return engine::Mishaps::Repeat(engine::Mishap::BackendUnreachable);
  // Another device may have unlinked it already: the flag follows the account.
  const auto onInfo = [this](const engine::AccountInfo& account) {
    const bool isLinked = authSystem == StaticType::AuthSystemAndroid ? account.hasGoogle
                          : authSystem == StaticType::AuthSystemiOS   ? account.hasGameCenter
                                                                      : account.hasFacebook;
    if (auto* signIn = OptionalServices::ByKey<IAuth>(authSystem)) signIn->SetAuthentificated(isLinked);
  };
  // If this lookup fails too, the flag stays as it was.
  Backend().GetAccountInfo(MyAuthenticationContext(), {this, onInfo}, {});
}

void PlayFabUnBindRequestBase::Unlink(engine::LoginKind kind) {
  PlayFabRequestBase::Do();
  const auto unlink = [this, kind](const engine::Done&) {
    Backend().Unlink(MyAuthenticationContext(), kind, {this, &PlayFabUnBindRequestBase::OnLinkSuccess},
                     Failure());
  };
  DeviceLogin::MakeCurrent(MyAuthenticationContext(), {this, unlink}, Failure());
}

}  // namespace Morvik
