/*
 * Unlinks Game Center by giving its kind to the base's Unlink, which first secures the device's
 * own login.
 */
#pragma once

#include "online/login/binding/PlayFabUnBindRequestBase.h"

namespace Morvik {

class PlayFabUnBindGameCenterAccountRequest : public PlayFabUnBindRequestBase {
 public:
  using PlayFabUnBindRequestBase::PlayFabUnBindRequestBase;

  std::string RequestName() override { return "UnBindGameCenterAccount"; }
  void Do() override { Unlink(engine::LoginKind::GameCenter); }
};

}  // namespace Morvik
