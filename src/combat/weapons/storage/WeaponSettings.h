#pragma once

#include <cstdint>
#include <string>
#include <utility>

#include "combat/weapons/IWeaponData.h"
#include "combat/weapons/WeaponClass.h"
#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"

namespace engine {
class AnimatorController;
class Dictionary;
class Sprite;
}  // namespace engine

namespace Morvik {

class Settings;

// A weapon that is described in a file of its own.
class WeaponSettings : public engine::Object, public virtual IWeaponData {
 public:
  std::string name;
  int32_t id = -1;
  Morvik::WeaponClass weaponClass = WeaponClass::AssaultRifle;
  Ref<Morvik::Settings> settings;
  std::string icon;  // in the bundle of the weapons' textures

  WeaponSettings() = default;
  explicit WeaponSettings(std::string name) : name(std::move(name)) {}

  std::string Name() override { return name; }
  int32_t Id() const { return id; }
  Morvik::WeaponClass WeaponClass() const { return weaponClass; }
  Morvik::Settings* Settings() override;
  std::string Icon() override { return icon; }
  // One that is missing is asked for again the next time.
  engine::Sprite* IconSprite();
  engine::AnimatorController* AnimatorController() override;
  void SetAnimatorController(engine::AnimatorController* controller);

  void Load(engine::Dictionary* dictionary);

  static void Describe(engine::Type& type);

 private:
  Ref<engine::AnimatorController> animatorController_;
  Ref<engine::Sprite> iconSprite_;
};

}  // namespace Morvik
