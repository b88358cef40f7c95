#pragma once

#include "online/login/requests/PlayFabBindRequestBase.h"

namespace Morvik {

// Sends the request that links its sign-in. It never ends itself.
class PlayFabBindRequestSwitcher : public PlayFabBindRequestBase {
 public:
  using PlayFabBindRequestBase::PlayFabBindRequestBase;

  void Do() override;
};

}  // namespace Morvik
