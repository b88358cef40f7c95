#pragma once

#include <cmath>
#include <vector>

#include "core/values/Clamper.h"
#include "units/spawning/Spawn.h"

namespace Morvik::WENDRAKE {

class RoadUnit;

// Sends vehicles down one lane. A run is a number of them, one after another; the next run begins when the
// last one has reached the far end. So each must be on its way for longer than `spawnDelay`.
class SpawnResque : public Morvik::Spawn {
 public:
  static constexpr int32_t traffic = 1;  // the team of those that a level starts

  int32_t count = 1;                                         // vehicles in a cycle
  Ref<Clamper> spawnDelay = New<Clamper>(1.5f, 1.5f, 1.5f);  // seconds after each of them
  Ref<Clamper> speed = New<Clamper>(7.0f, 10.0f, 10.0f);     // shared by all that are on their way
  std::vector<Ref<engine::SceneObject>> randomModels;        // none: as their template is
  int32_t cycles = 1;                                        // in a run
  Ref<Clamper> cycleDelay = New<Clamper>(3.0f, 3.0f, 3.0f);  // seconds after each of several cycles
  Ref<Clamper> startDelay = New<Clamper>(0.0f, 0.0f, 0.0f);  // seconds before the first vehicle of a run
  bool spawnOnStart = false;
  std::vector<Ref<engine::SceneObject>> signals;  // only checked to be complete

  // Begins a run, unless one is under way or a crash has closed the lane.
  void Spawn();
  // Clears the lane and begins anew, also after a crash.
  void ResetSpawn();
  RoadUnit* SpawnUnit();

  const std::vector<Ref<RoadUnit>>& Spawned() const { return spawned_; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  Routine Run();
  // Behind a menu that nobody touches, only now and then a vehicle passes: each one costs many pictures.
  bool IsQuiet();
  bool IsDue();
  void OnEndWay(RoadUnit* vehicle, bool result);
  void Clear();

  std::vector<Ref<RoadUnit>> spawned_;
  Routine run_;
  bool isClosed_ = false;       // by a crash
  float lastSent_ = -INFINITY;  // when the last vehicle set out
};

}  // namespace Morvik::WENDRAKE
