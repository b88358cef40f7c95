/*
 * Logs in by Facebook: after the sign-in, its accessToken goes to the base's LogIn, which decides
 * on the account.
 */
#pragma once

#include "online/login/requests/PlayFabBindRequestBase.h"

namespace Morvik {

class PlayFabLoginFacebookAccount : public PlayFabBindRequestBase {
 public:
  using PlayFabBindRequestBase::PlayFabBindRequestBase;

  std::string RequestName() override { return "LoginFacebookAccount"; }
  void SendToServer() override { LogIn(engine::LoginKind::Facebook, "accessToken"); }
};

}  // namespace Morvik
