#pragma once

#include "online/login/binding/PlayFabUnBindRequestBase.h"

namespace Morvik {

// Sends the request that unlinks its sign-in. It never ends itself.
class PlayFabUnBindRequestSwitcher : public PlayFabUnBindRequestBase {
 public:
  using PlayFabUnBindRequestBase::PlayFabUnBindRequestBase;

  void Do() override;
};

}  // namespace Morvik
