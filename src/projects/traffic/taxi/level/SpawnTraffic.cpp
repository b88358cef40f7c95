/*
 * Keeps lanes of traffic moving. Spawn() draws one speed for the round and starts SendCars(),
 * which takes cars from the pool one by one, dresses them, puts them on the way and has the
 * signals ring ahead of them. A car that reaches the end goes back to the pool, and the last one
 * to do so asks for the next round, while a crash halts the lane. spawned_ holds the cars that
 * SendCars() has sent, wrecks included, and spawning_ is set while a round is being sent.
 */
#include "projects/traffic/taxi/level/SpawnTraffic.h"

#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "core/pools/IPool.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/SceneObject.h"
#include "projects/traffic/taxi/level/SignalLogic.h"
#include "projects/traffic/taxi/vehicle/VehicleTraffic.h"
#include "units/navigation/Way.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

// With a probability of 0 nothing comes, as no draw lies below it.
engine::SceneObject* SpawnMoneySettings::CheckMoney() {
  return engine::Client::Current().random.Float(0, 1) < probability
             ? ExtensionMethods::RandomElement(randomObjects).Get()
             : nullptr;
}

void SpawnMoneySettings::Describe(engine::Type& type) {
  type.Field("name", &SpawnMoneySettings::name);
  type.Field("probability", &SpawnMoneySettings::probability);
  type.Field("randomObjects", &SpawnMoneySettings::randomObjects);
}
ENGINE_TYPE(SpawnMoneySettings)

void SpawnTraffic::WhenStarted() {
  Morvik::Spawn::WhenStarted();
  if (spawnOnStart) Spawn();
}

// The cars were given no parent, so they wouldn't go away with this object and are handed back
// here.
void SpawnTraffic::WhenDestroyed() {
  ClearSpawned();
  Morvik::Spawn::WhenDestroyed();
}

void SpawnTraffic::Spawn() {
  if (spawning_) return;
  // Looked up until it is found, then kept. Without a player no signal sounds and no crossing is
  // held empty.
  if (!player_) {
    IGameManager* manager = OptionalServices::GameManager();
    const engine::Transform* car = manager ? manager->CurrentTransform() : nullptr;
    player_ = car ? car->object->Get<VehicleTraffic>() : nullptr;
  }
  // Drawn once a round: the cars share this object, and the signals' delays are worked out from
  // the same value.
  speed->current = speed->RandomValue();
  Start(SendCars(), &spawning_);
}

Routine SpawnTraffic::SendCars() {
  co_await engine::FrameEnd();
  // A revived taxi may stand in the middle of the crossing, which stays empty until it has driven off.
  while (IsPlayerRevivedHere()) co_await engine::NextFrame();
  co_await engine::Seconds(startDelay->RandomValue());
  // Two cycles of three cars are three cars, each followed by spawnDelay, then cycleDelay, and the
  // same again. The pauses after the last car still belong to the round, so Spawn() does nothing
  // during them.
  for (int32_t batch = 0; batch < cycles; batch++) {
    for (int32_t i = 0; i < count; i++) {
      spawned_.push_back(Spawn(way));
      co_await engine::Seconds(spawnDelay->RandomValue());
    }
    if (cycles >= 2) co_await engine::Seconds(cycleDelay->RandomValue());
  }
  spawning_ = {};
}

// Only the spawner's own x axis counts: a taxi at -10 holds the lane back, one at 20 doesn't.
bool SpawnTraffic::IsPlayerRevivedHere() const {
  constexpr float crossing = 16;  // metres along the taxi's road; the next crossing is further away
  return player_ && player_->IsAtRevival() &&
         std::abs(transform->PointToLocal(player_->transform->Position()).x) < crossing;
}

VehicleTraffic* SpawnTraffic::GetVehicle() {
  return Pool()->Get<VehicleTraffic>(VehicleTraffic::poolKey, VehicleTraffic::path);
}

VehicleTraffic* SpawnTraffic::Spawn(Morvik::Way* lane) {
  VehicleTraffic* car = GetVehicle();
  car->transform->SetParent(nullptr);
  constexpr float slowestTrain = 25;  // metres a second
  // Judged by the lower end of the range, so the draw doesn't matter: 7 to 10 gives cars, 30 to 40
  // gives trains.
  car->IsTrain = speed->min > slowestTrain;
  car->Init(false);
  car->SetSpeed(speed);
  car->KinematicOnCrash = kinematicOnCrash;
  Dress(car);
  SetWay(car, lane);
  car->CanRotate = canRotation;
  car->OnEndMove.Add(this, &SpawnTraffic::OnEndWay);

  for (engine::SceneObject* signal : signals) {
    auto* logic = signal ? signal->Get<SignalLogic>() : nullptr;
    const float distance = signal ? signal->transform->Position().DistanceTo(transform->Position()) : 0;
    // The slower the train, the later the signal: 200 metres give 3 seconds at full speed, but 3 /
    // 0.7, about 4.3, if 7 of at most 10 was drawn.
    if (logic) Start(Warn(logic, distance * 0.015f / (speed->current / speed->max)));
  }
  return car;
}

Routine SpawnTraffic::Warn(Ref<SignalLogic> signal, float delay) {
  co_await engine::Seconds(delay);
  // Tested after the wait, as either may have gone in the meantime.
  if (signal && player_) signal->Play(player_->transform);
}

// Models are drawn without repeats until the round's list is used up, and then it is filled again.
// Of A, B and C, three cars show each once; the fourth may repeat the third. Without models a car
// gets no money either.
void SpawnTraffic::Dress(VehicleTraffic* car) {
  if (randomModels.empty()) return;
  if (currentRandomModels_.empty()) currentRandomModels_ = randomModels;
  const Ref<engine::SceneObject> model = ExtensionMethods::RandomElement(currentRandomModels_);
  std::erase(currentRandomModels_, model);
  car->SetModel(Pool()->Get<engine::Transform>(model->name, model->transform)->object);
  // The first entry that hits ends the search, so a car carries one thing at most. Two entries of
  // 0.5 come on a half and a quarter of the cars.
  for (SpawnMoneySettings* money : moneySettings) {
    if (engine::SceneObject* found = money->CheckMoney()) return car->SetMoney(engine::Instantiate(found));
  }
}

void SpawnTraffic::SetWay(VehicleTraffic* car, Morvik::Way* lane) {
  car->SetWay(lane, nullptr);
  car->transform->SetRotation(transform->Rotation());
  car->SetCanMove(true);
}

void SpawnTraffic::OnEndWay(VehicleTraffic* car, bool result) {
  car->OnEndMove.Remove(this, &SpawnTraffic::OnEndWay);
  if (result) {
    std::erase(spawned_, car);
    PutIntoPool(car);
    if (spawned_.empty()) Spawn();
    return;
  }
  // The lane halts behind the wreck.
  crashed_.emplace_back(car);
  // This ends SendCars() before its last line, so spawning_ has to be emptied by hand, or Spawn()
  // would refuse from then on.
  StopAllRoutines();
  spawning_ = {};
  for (VehicleTraffic* other : spawned_) {
    if (other) other->SetCanMove(false);
  }
}

void SpawnTraffic::PutIntoPool(VehicleTraffic* car) { Pool()->PutIntoPool(VehicleTraffic::poolKey, car); }

// The subscription goes before the pool gets the car, or its next use would still report here.
void SpawnTraffic::Release(VehicleTraffic* car) {
  car->OnEndMove.RemoveAll(this);
  if (OptionalServices::ByKey<IPool>(StaticType::Pool)) PutIntoPool(car);
}

void SpawnTraffic::DeleteCrashes() {
  for (const Ref<VehicleTraffic>& car : std::exchange(crashed_, {})) {
    if (!car || !car->IsCrashed) continue;
    // A wreck is in spawned_ as well; left there, ClearSpawned() would hand it to the pool a
    // second time.
    std::erase(spawned_, car);
    Release(car);
  }
}

void SpawnTraffic::ResetSpawn() {
  DeleteCrashes();
  // Before the signals are stopped, or a waiting Warn() could set one off again afterwards.
  StopAllRoutines();
  spawning_ = {};
  for (engine::SceneObject* signal : signals) {
    if (auto* logic = signal ? signal->Get<SignalLogic>() : nullptr) logic->Stop();
  }
  ClearSpawned();
  if (team == 1) Spawn();
}

void SpawnTraffic::ClearSpawned() {
  for (const Ref<VehicleTraffic>& car : std::exchange(spawned_, {})) {
    if (car) Release(car);
  }
}

void SpawnTraffic::Describe(engine::Type& type) {
  type.Field("count", &SpawnTraffic::count);
  type.Field("spawnDelay", &SpawnTraffic::spawnDelay);
  type.Field("way", &SpawnTraffic::way);
  type.Field("speed", &SpawnTraffic::speed);
  type.Field("randomModels", &SpawnTraffic::randomModels);
  type.Field("canRotation", &SpawnTraffic::canRotation);
  type.Field("cycles", &SpawnTraffic::cycles);
  type.Field("cycleDelay", &SpawnTraffic::cycleDelay);
  type.Field("startDelay", &SpawnTraffic::startDelay);
  type.Field("spawnOnStart", &SpawnTraffic::spawnOnStart);
  type.Field("kinematicOnCrash", &SpawnTraffic::kinematicOnCrash);
  type.Field("signals", &SpawnTraffic::signals);
  type.Field("moneySettings", &SpawnTraffic::moneySettings);
}
ENGINE_TYPE(SpawnTraffic)

void SpawnReactor::React() {
  // A lane that is still sending its cars ignores the call; one that has finished sending starts a
  // new round even if its cars still drive.
  for (SpawnTraffic* spawn : spawns) {
    if (spawn) spawn->Spawn();
  }
}

void SpawnReactor::Describe(engine::Type& type) {
  type.Field("spawns", &SpawnReactor::spawns);
  type.Method("React", &SpawnReactor::React);
}
ENGINE_TYPE(SpawnReactor)

}  // namespace Morvik
