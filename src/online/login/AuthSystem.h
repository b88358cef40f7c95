#pragma once

#include <vector>

#include "online/login/AuthSystemBase.h"

namespace Morvik {

// Sets up the sign-in services that a platform needs, and signs in with all of them.
class AuthSystem : public AuthSystemBase {
 public:
  // A phone adds its own.
  std::vector<Morvik::StaticType> authSystems;

  Morvik::StaticType StaticType() override { return StaticType::AuthSystem; }
  // The callback hears of the local user, and once of each service.
  void Authentification(const engine::Event<Dictionary*>& onResult) override;
  void Init() override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override { Init(); }

 private:
  engine::Map<Morvik::StaticType, Ref<IAuth>> authDict_;
};

}  // namespace Morvik
