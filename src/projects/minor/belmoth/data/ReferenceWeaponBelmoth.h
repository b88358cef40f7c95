#pragma once

#include "data/references/ReferenceCollectionOf.h"
#include "data/references/ReferenceSelectableObject.h"
#include "data/stats/Settings.h"

namespace Morvik::BELMOTH {

// A gun. Its stats are RotationSpeed, AttackLength for the aiming line, and Speed for the bullets.
class ReferenceWeaponBelmoth : public ReferenceSelectableObject {
 public:
  Ref<Morvik::Settings> settings = New<Morvik::Settings>();
  std::string bulletTemplate;  // a resource path

  Morvik::Settings* Settings() const { return settings; }
  const std::string& BulletTemplate() const { return bulletTemplate; }
  // The current value of a stat.
  float Stat(SettingName name) const { return settings->Get(name)->current; }

  // By its id; none, and a line in the log, for an unknown one.
  static ReferenceWeaponBelmoth* Find(const std::string& id);

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;
};

class ReferenceWeaponsBelmoth : public ReferenceCollectionOf<ReferenceWeaponBelmoth, ReferenceType::Weapons> {
};

}  // namespace Morvik::BELMOTH
