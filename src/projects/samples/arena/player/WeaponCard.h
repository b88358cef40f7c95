#pragma once

#include <string>

#include "combat/weapons/IWeaponData.h"
#include "engine/scene/Component.h"

namespace Morvik {
class WeaponEntity;
}

namespace Morvik::Samples {

// Gives the weapon on its object the name and the picture that it has in the lobby.
class WeaponCard : public engine::Component, public virtual IWeaponData {
 public:
  Ref<WeaponEntity> entity;

  std::string Name() override;
  std::string Icon() override;
  engine::AnimatorController* AnimatorController() override { return nullptr; }
  Morvik::Settings* Settings() override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
};

}  // namespace Morvik::Samples
