#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"
#include "core/values/Clamper.h"

namespace engine {
class Animator;
class SpriteRenderer;
}  // namespace engine

namespace Morvik {

class DataUnitHero;
class Spawn;

// A skin that the player owns and doesn't wear: it idles at the tower.
class UnitFakeHero : public BehaviourBase {
 public:
  Ref<engine::SpriteRenderer> sprite;
  Ref<engine::Animator> animator;                          // its "State" chooses the pose
  Ref<Clamper> stateTimer = New<Clamper>(0, 0.1f, 0.75f);  // seconds before it takes a pose
  std::vector<int32_t> states = {1, 2, 3};

  DataUnitHero* Unit() const { return unit_; }
  void SetUnit(DataUnitHero* unit);
  Morvik::Spawn* Spawn() const { return spawn_; }
  void SetSpawn(Morvik::Spawn* spawn);

  // Shows the unit at its spawn point. Both are set before.
  void Init();

  static void Describe(engine::Type& type);

 private:
  Routine SetState();

  Ref<DataUnitHero> unit_;
  Ref<Morvik::Spawn> spawn_;
};

}  // namespace Morvik
