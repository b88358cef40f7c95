/*
 * Logs in by Google: after the sign-in, its serverAuthCode goes to the base's LogIn, which decides
 * the account.
 */
#pragma once

#include "online/login/requests/PlayFabBindRequestBase.h"

namespace Morvik {

class PlayFabLoginGoogleAccount : public PlayFabBindRequestBase {
 public:
  using PlayFabBindRequestBase::PlayFabBindRequestBase;

  std::string RequestName() override { return "LoginGoogleAccount"; }
  void SendToServer() override { LogIn(engine::LoginKind::Google, "serverAuthCode"); }
};

}  // namespace Morvik
