#pragma once

#include "online/login/requests/PlayFabBindRequestBase.h"

namespace Morvik {

class PlayFabBindFacebookAccountRequest : public PlayFabBindRequestBase {
 public:
  using PlayFabBindRequestBase::PlayFabBindRequestBase;

  bool forceLink = false;  // also when another account has the sign-in

  std::string RequestName() override { return "BindFacebookAccount"; }
  void SendToServer() override { LinkAccount(engine::LoginKind::Facebook, "accessToken", forceLink); }
};

}  // namespace Morvik
