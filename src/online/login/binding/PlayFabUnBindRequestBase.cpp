#include "online/login/binding/PlayFabUnBindRequestBase.h"

#include "core/services/ExtensionsBase.h"
#include "online/login/IAuth.h"

namespace Morvik {

void PlayFabUnBindRequestBase::OnSuccess() {
  PlayFabRequestBase::OnSuccess();
  if (auto* signIn = As<IAuth>(ExtensionsBase::Instance(authSystem))) signIn->SetAuthentificated(false);
}

void PlayFabUnBindRequestBase::Unlink(engine::LoginKind kind) {
  PlayFabRequestBase::Do();
  Backend().Unlink(MyAuthenticationContext(), kind, {this, &PlayFabUnBindRequestBase::OnLinkSuccess},
                   Failure());
}

}  // namespace Morvik
