#pragma once

#include <optional>
#include <string>

#include "core/services/BehaviourBase.h"
#include "core/values/Clamper.h"
#include "data/references/ReferenceGetter.h"
#include "projects/minor/krv/run/KRVResult.h"

namespace engine {
class AnimatorController;
class SceneObject;
struct RayHit;
}  // namespace engine

namespace Morvik {
class DataWeapon;
class SoundEventsContainerMono;
}  // namespace Morvik

namespace Morvik::KRV {

class BulletKRV;
class EnemyKRV;

// A weapon in the hand of the player's unit. Each shot has one or more pellets; their number, damage and
// spread come from the player's record of the weapon.
class WeaponKRV : public BehaviourBase {
 public:
  Ref<engine::SceneObject> muzzle;  // its flash; the shots begin here
  float muzzleTime = 0.05f;         // seconds of the flash
  Ref<SoundEventsContainerMono> soundEventsContainer;
  Ref<engine::AnimatorController> animatorController;  // for the unit that holds it
  Ref<Clamper> ammo = New<Clamper>(0, 50, 50);         // for a whole run
  float cooldown = 0.05f;                              // seconds between two shots
  bool twoHands = false;                               // the unit holds a second one in its left hand
  ReferenceGetter dataWeapon{ReferenceType::Weapons, ""};
  int32_t rayMask = 0;    // the layers that stop a shot
  Ref<BulletKRV> bullet;  // a template; may be none
  float recoil = 4;       // how far a shot kicks up the aim
  // Effects by their numbers: on a wall, and on an enemy.
  int32_t impactNormal = 0;
  int32_t impactBlood = 1;
  Ref<Clamper> aimSpeed = New<Clamper>(0.8f, 0.8f, 1.2f);  // of the swaying aim; a fight draws its own
  bool use = false;                                        // it fires for as long as the trigger is held

  bool TwoHands() const { return twoHands; }
  engine::AnimatorController* AnimatorController() const { return animatorController; }
  Clamper* Ammo() const { return ammo; }
  DataWeapon* Record();

  void SetEnemy(EnemyKRV* enemy);
  // A pause; the ammunition stays as it is.
  void Reload();
  // The trigger is held.
  KRVResult Use() { return use ? Shoot() : KRVResult::NotAvailable; }
  // The trigger is pulled.
  KRVResult Shoot();

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;
  void WhenDisabled() override;

 private:
  // What a shot has done so far.
  struct Impact {
    std::string sound = "rico";
    bool isHeadshot = false;
    bool isKill = false;
  };

  Routine Flash();
  // What it met, if anything.
  std::optional<engine::RayHit> FirePellet(Impact& impact);
  void StrikeEnemy(bool isHead, float damage, const engine::Vector3& offset, Impact& impact);
  void PlaySound(const std::string& event, engine::Transform* place, const engine::Vector3& point);

  Ref<EnemyKRV> enemy_;
  float shootTime_ = 0;  // from which the cooldown counts
  Routine muzzleRoutine_;
};

}  // namespace Morvik::KRV
