/*
 * Carries the facts of one hit: its source, its strength, the kind of collider struck, and whether
 * it hurts the source's own team. The base class stores the first three and leaves the last to
 * each kind, so it can't be created by itself. All values can be changed after construction
 * through IDamageInfo, save the team rule of a blast.
 */
#pragma once

#include <cstdint>
#include <string>

#include "combat/explosions/IDamageInfo.h"
#include "combat/health/ColliderType.h"
#include "engine/objects/Object.h"

namespace Morvik {

// What the kinds of hits have in common.
class DamageInfo : public engine::Object, public virtual IDamageInfo {
 public:
  // Values are stored as given, with no check of their range.
  DamageInfo(int32_t sourceId, float damage, Morvik::ColliderType colliderType)
      : sourceId_(sourceId), damage_(damage), colliderType_(colliderType) {}

  int32_t SourceId() override { return sourceId_; }
  void SetSourceId(int32_t id) override { sourceId_ = id; }
  float Damage() override { return damage_; }
  void SetDamage(float damage) override { damage_ = damage; }
  // Within the class the bare name ColliderType means this method, so the enum needs its
  // namespace.
  Morvik::ColliderType ColliderType() override { return colliderType_; }
  void SetColliderType(Morvik::ColliderType type) override { colliderType_ = type; }

  // "BulletDamageInfo(7, 12.5, Head)"
  std::string ToString() override;

 private:
  int32_t sourceId_;
  float damage_;
  Morvik::ColliderType colliderType_;
};

// A blast spares no team.
class ExplosionDamageInfo : public DamageInfo {
 public:
  using DamageInfo::DamageInfo;

  bool TeamDamage() override { return true; }
  // Ignores its argument, so code that holds only an IDamageInfo can't make a blast spare a team.
  void SetTeamDamage(bool) override {}
};

// Here the team rule belongs to the single hit: it is given at construction and may be changed
// later.
class BulletDamageInfo : public DamageInfo {
 public:
  BulletDamageInfo(int32_t sourceId, float damage, Morvik::ColliderType colliderType, bool teamDamage)
      : DamageInfo(sourceId, damage, colliderType), teamDamage_(teamDamage) {}

  bool TeamDamage() override { return teamDamage_; }
  void SetTeamDamage(bool hurts) override { teamDamage_ = hurts; }

 private:
  bool teamDamage_;
};

}  // namespace Morvik
