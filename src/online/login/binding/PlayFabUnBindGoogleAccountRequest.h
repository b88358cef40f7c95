/*
 * Unlinks Google by giving its kind to the base's Unlink, which first secures the device's own way
 * in.
 */
#pragma once

#include "online/login/binding/PlayFabUnBindRequestBase.h"

namespace Morvik {

class PlayFabUnBindGoogleAccountRequest : public PlayFabUnBindRequestBase {
 public:
  using PlayFabUnBindRequestBase::PlayFabUnBindRequestBase;

  std::string RequestName() override { return "UnBindGoogleAccount"; }
  void Do() override { Unlink(engine::LoginKind::Google); }
};

}  // namespace Morvik
