#pragma once

#include "online/login/requests/PlayFabBindRequestBase.h"

namespace Morvik {

class PlayFabBindGoogleAccountRequest : public PlayFabBindRequestBase {
 public:
  using PlayFabBindRequestBase::PlayFabBindRequestBase;

  bool forceLink = false;  // also when another account has the sign-in

  std::string RequestName() override { return "BindGoogleAccount"; }
  void SendToServer() override { LinkAccount(engine::LoginKind::Google, "serverAuthCode", forceLink); }
};

}  // namespace Morvik
