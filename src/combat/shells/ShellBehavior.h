#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "combat/health/ITeam.h"
#include "combat/shells/ShellType.h"
#include "engine/scene/Component.h"

namespace engine {
class Body;
}

namespace Morvik {

class Settings;
class Shell;

// A shell in flight. It explodes when its trigger meets something that isn't of its team, or when its
// LifeTime is over.
class ShellBehavior : public engine::Component, public virtual ITeam {
 public:
  ShellType type = ShellType::None;
  Ref<engine::Body> rigidbody;
  int32_t vfxId = 0;  // the effect of its explosion

  ShellType Type() const { return type; }
  engine::Body* Rig() const;
  void Init(Settings* settings, Shell* shell);

  int32_t PerformerId() const { return performerId_; }
  void SetPerformerId(int32_t id) { performerId_ = id; }
  int32_t Team() override { return team_; }
  void SetTeam(int32_t team) override { team_ = team; }

  static void Describe(engine::Type& type);

 protected:
  void EachStep() override;
  void WhenTriggerEntered(engine::Collider* other) override;

 private:
  Routine LifeTime(float seconds);
  void Explode(engine::Collider* touched);
  void Check(std::vector<std::string>& faults);

  Ref<Settings> settings_;
  Ref<Shell> shell_;
  int32_t performerId_ = 0;
  int32_t team_ = 0;
};

}  // namespace Morvik
