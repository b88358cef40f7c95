/*
 * Logs in by Game Center: after the sign-in, its playerId goes to the base's LogIn, which decides
 * the account.
 */
#pragma once

#include "online/login/requests/PlayFabBindRequestBase.h"

namespace Morvik {

class PlayFabLoginGameCenterAccount : public PlayFabBindRequestBase {
 public:
  using PlayFabBindRequestBase::PlayFabBindRequestBase;

  std::string RequestName() override { return "LoginGameCenterAccount"; }
  void SendToServer() override { LogIn(engine::LoginKind::GameCenter, "playerId"); }
};

}  // namespace Morvik
