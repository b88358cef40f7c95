#pragma once

#include "core/values/Clamper.h"
#include "units/spawning/Spawn.h"

namespace Morvik {

class SignalLogic;
class VehicleTraffic;
class Way;

// What some cars of a lane carry on their roof.
class SpawnMoneySettings : public engine::Object {
 public:
  std::string name;
  float probability = 1;
  std::vector<Ref<engine::SceneObject>> randomObjects;

  // One of the templates, or none if luck is against it.
  engine::SceneObject* CheckMoney();

  static void Describe(engine::Type& type);
};

// Sends cars along a lane, in batches. Its team says when: 0 is the player's own way, 1 begins with the level
// and after each reset, and those above wait for a SpawnReactor.
class SpawnTraffic : public Spawn {
 public:
  int32_t count = 1;                                         // cars in a batch
  Ref<Clamper> spawnDelay = New<Clamper>(1.5f, 1.5f, 1.5f);  // seconds between them
  Ref<Morvik::Way> way;
  Ref<Clamper> speed = New<Clamper>(7.0f, 10.0f, 10.0f);  // metres a second, shared by all cars of the lane
  std::vector<Ref<engine::SceneObject>> randomModels;
  bool canRotation = false;  // the cars turn towards their next point
  int32_t cycles = 1;        // batches
  Ref<Clamper> cycleDelay = New<Clamper>(3.0f, 3.0f, 3.0f);
  Ref<Clamper> startDelay = New<Clamper>(0.0f, 0.0f, 0.0f);
  bool spawnOnStart = false;
  bool kinematicOnCrash = false;
  std::vector<Ref<engine::SceneObject>> signals;
  std::vector<Ref<SpawnMoneySettings>> moneySettings;

  Morvik::Way* Way() const { return way; }
  // All batches; nothing while they are under way.
  void Spawn();
  // One car.
  VehicleTraffic* Spawn(Morvik::Way* lane);
  // Clears the wrecks away.
  void DeleteCrashes();
  // Clears the lane, which starts anew if it is one of the level's.
  void ResetSpawn();
  void ClearSpawned();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  Routine SendCars();
  bool IsPlayerRevivedHere() const;
  Routine Warn(Ref<SignalLogic> signal, float delay);
  VehicleTraffic* GetVehicle();
  void Dress(VehicleTraffic* car);
  void SetWay(VehicleTraffic* car, Morvik::Way* lane);
  void OnEndWay(VehicleTraffic* car, bool result);
  void PutIntoPool(VehicleTraffic* car);
  void Release(VehicleTraffic* car);

  std::vector<Ref<VehicleTraffic>> spawned_;
  std::vector<Ref<VehicleTraffic>> crashed_;
  std::vector<Ref<engine::SceneObject>> currentRandomModels_;  // those that this round still has
  Ref<VehicleTraffic> player_;
  Routine spawning_;
};

// Lets an event of the content start lanes: a point that the player has reached.
class SpawnReactor : public engine::Component {
 public:
  std::vector<Ref<SpawnTraffic>> spawns;

  void React();

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
