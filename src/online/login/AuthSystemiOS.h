#pragma once

#include "online/login/AuthSystemBase.h"

namespace Morvik {

// Signs in with Game Center, as the platform's local user.
class AuthSystemiOS : public AuthSystemBase {
 public:
  Morvik::StaticType StaticType() override { return StaticType::AuthSystemiOS; }
  Dictionary* GetAuthData() override;
};

}  // namespace Morvik
