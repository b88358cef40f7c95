#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "combat/weapons/IWeaponBehaviour.h"
#include "combat/weapons/firing/WeaponType.h"
#include "core/messages/Sender.h"
#include "core/values/Clamper.h"
#include "economy/offers/WeaponSlot.h"
#include "engine/scene/Component.h"
#include "media/effects/HitType.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"

namespace Morvik {

class IInventory;
class ISettingsContainer;
class ISoundSettings;
class IWeaponData;
class Settings;
class WeaponLogic;
class WeaponPoint;

// A weapon in the scene, beside its stats. It turns buttons into shots, which its logic carries out, and
// tells the UI of its magazine: ParameterChanged [Cage, rounds, reserve].
class WeaponBehavior : public engine::Component, public Sender, public virtual IWeaponBehaviour {
 public:
  WeaponType type = WeaponType::Ray;
  ButtonKey keyShoot = ButtonKey::Fire1;
  ButtonMode mode = ButtonMode::Press;  // that fires; the other phases of the key ready the shot
  HitType hit = HitType::Bullet;
  std::vector<Ref<engine::Transform>> points;  // its muzzles
  int32_t mask = 0;                            // the layers that it hits
  int32_t shellId = -1;                        // -1: it fires none
  // With a profile and a catalogue, it becomes the weapon in this slot, and shows its model there.
  Ref<WeaponPoint> modelPoint;
  WeaponSlot slot = WeaponSlot::None;
  // While the player zooms, it fires by itself at another player who stays in its sight for so long.
  bool autoShotEnabled = true;
  Ref<Clamper> autoShotTime = New<Clamper>();

  // Takes all "use_point" below it as muzzles, and makes its logic anew.
  void Init(WeaponType type, HitType hit, IInventory* inventory);
  // Made when first asked for. Init and the start replace it, with its subscribers.
  WeaponLogic* Weapon();
  void SetWeapon(WeaponLogic* weapon);

  // Whether it fired.
  bool Use();
  // Repeats the shot of another client, whatever the rate of fire says.
  void UseByNet();
  void Prepare();
  void ButtonProcess(const Params& parameters);
  void SendMagazine();
  // Fills the magazine and ends a reload.
  virtual void Refresh();

  const std::vector<Ref<engine::Transform>>& Points() const { return points; }
  // The layers that it hits, until the next Init.
  void SetMask(int32_t layers);
  bool AutoShot() const { return autoShot_; }
  void SetAutoShot(bool on) { autoShot_ = on; }
  IWeaponData* WeaponData() override;
  void SetWeaponData(IWeaponData* data) override;
  ISettingsContainer* SettingsContainer() override;
  int32_t PerformerId() override;
  void SetPerformerId(int32_t id) override;
  int32_t Team() override { return team_; }
  void SetTeam(int32_t team) override;
  virtual void SetParent(engine::Transform* parent, bool worldPositionStays);
  virtual void SetActive(bool active);

  std::string Description() override;
  void SetDescription(const std::string& description) override;
  void AddSubscriber(ISubscriber* subscriber) override;
  void AddSubscriberToWeapon(ISubscriber* subscriber) override;
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
  void WhenEnabled() override;
  void WhenDisabled() override;
  void WhenDestroyed() override;
  void EachStep() override;

 private:
  void BecomeEquippedWeapon();
  WeaponLogic* NewLogic(IInventory* inventory);
  Settings* Stats();
  void TellShot();
  // The object in the line of fire, if it is another player.
  engine::SceneObject* PlayerInSight();

  Link<ISettingsContainer> container_;
  Link<ISoundSettings> soundSettings_;
  Ref<WeaponLogic> weapon_;
  Ref<IWeaponData> weaponData_;
  int32_t performerId_ = -1;
  int32_t team_ = 0;
  bool autoShot_ = false;
};

}  // namespace Morvik
