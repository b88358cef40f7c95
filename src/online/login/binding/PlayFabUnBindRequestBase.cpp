#include "online/login/binding/PlayFabUnBindRequestBase.h"

#include "core/services/OptionalServices.h"
#include "online/login/IAuth.h"

namespace Morvik {

void PlayFabUnBindRequestBase::OnSuccess() {
  PlayFabRequestBase::OnSuccess();
  if (auto* signIn = OptionalServices::ByKey<IAuth>(authSystem)) signIn->SetAuthentificated(false);
}

void PlayFabUnBindRequestBase::Unlink(engine::LoginKind kind) {
  PlayFabRequestBase::Do();
  Backend().Unlink(MyAuthenticationContext(), kind, {this, &PlayFabUnBindRequestBase::OnLinkSuccess},
                   Failure());
}

}  // namespace Morvik
