#pragma once

#include "online/login/AuthSystemBase.h"

namespace Morvik {

// Signs in with Google, through the game services.
class AuthSystemAndroid : public AuthSystemBase {
 public:
  Morvik::StaticType StaticType() override { return StaticType::AuthSystemAndroid; }
  void Init() override;
  void SetAuthentificated(bool value) override;
  Dictionary* GetAuthData() override;
};

}  // namespace Morvik
