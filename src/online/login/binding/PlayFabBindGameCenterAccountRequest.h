#pragma once

#include "online/login/requests/PlayFabBindRequestBase.h"

namespace Morvik {

class PlayFabBindGameCenterAccountRequest : public PlayFabBindRequestBase {
 public:
  using PlayFabBindRequestBase::PlayFabBindRequestBase;

  bool forceLink = false;  // also when another account has the sign-in

  std::string RequestName() override { return "BindGameCenterAccount"; }
  void SendToServer() override { LinkAccount(engine::LoginKind::GameCenter, "playerId", forceLink); }
};

}  // namespace Morvik
