/*
 * Sends vehicles off in a coroutine and keeps a list of those under way. Spawn starts a run, Run
 * fills the list, and OnEndWay takes out each vehicle that reaches its end and asks for the next
 * run once the list is empty. A crash breaks this circle: the coroutine stops, and the lane stays
 * closed until ResetSpawn.
 */
#include "projects/minor/wendrake/road/SpawnResque.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "engine/device/Input.h"
#include "engine/objects/Log.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "projects/minor/wendrake/road/RoadUnit.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik::WENDRAKE {

void SpawnResque::WhenStarted() {
  if (spawnOnStart) Spawn();
}

void SpawnResque::WhenDestroyed() { Clear(); }

void SpawnResque::Spawn() {
  if (run_.IsRunning() || isClosed_) return;
  // Drawn once a run, because the vehicles share this object and so have one speed.
  speed->current = speed->RandomValue();
  Start(Run(), &run_);
}

void SpawnResque::ResetSpawn() {
  // Spawn does nothing while a run is under way or the lane is closed, so both must be undone
  // first.
  run_.Stop();
  isClosed_ = false;
  lastSent_ = -INFINITY;
  Clear();
  Spawn();
}

void SpawnResque::Clear() {
  for (RoadUnit* vehicle : spawned_) {
    if (vehicle) engine::Scenes::Destroy(vehicle->object);
  }
  spawned_.clear();
}

Routine SpawnResque::Run() {
  co_await FrameEnd();
  co_await Seconds(startDelay->RandomValue());
  for (int32_t cycle = 0; cycle < cycles; cycle++) {
    for (int32_t i = 0; i < count; i++) {
      if (IsQuiet()) co_await Until(this, &SpawnResque::IsDue);
      lastSent_ = engine::Client::Current().clock.Now();
      RoadUnit* vehicle = SpawnUnit();
      if (!vehicle) co_return;
      spawned_.push_back(vehicle);
      co_await Seconds(spawnDelay->RandomValue());
    }
    // This wait also follows the last cycle, while the run still counts as running. So with
    // several cycles the last vehicle must be on its way for longer than both delays, by default
    // 1.5 + 3 = 4.5 seconds.
    if (cycles >= 2) co_await Seconds(cycleDelay->RandomValue());
  }
}

bool SpawnResque::IsQuiet() {
  return UI()->CurrentPage() == Page::Base && engine::Client::Current().Of<engine::Input>().IsLeftAlone();
}

bool SpawnResque::IsDue() {
  constexpr float pause = 45;  // seconds
  // After a vehicle at 100 the next one is due past 145, or as soon as the quiet ends. The initial
  // -INFINITY lets the first one go at once.
  return !IsQuiet() || engine::Client::Current().clock.Now() > lastSent_ + pause;
}

RoadUnit* SpawnResque::SpawnUnit() {
  RoadUnit* vehicle = engine::Instantiate(ResourcesLoader()->Load<RoadUnit>("Prefabs/Units/units.logic"));
  if (!vehicle) return nullptr;
  vehicle->speed = speed;
  if (!randomModels.empty())
    vehicle->SetModel(engine::Instantiate(ExtensionMethods::RandomElement(randomModels)));
  vehicle->OnEndMove.Add(this, &SpawnResque::OnEndWay);
  vehicle->SetPosition(transform->Position());
  vehicle->transform->SetRotation(transform->Rotation());
  // Only after SetModel, which fetches the animator that has to show the movement.
  vehicle->SetCanMove(true);
  for (engine::SceneObject* signal : signals) {
    if (!signal) engine::Log::Error("A signal is missing", this);
  }
  return vehicle;
}

void SpawnResque::OnEndWay(RoadUnit* vehicle, bool result) {
  if (!result) {
    vehicle->Crash();
    run_.Stop();
    // The crashed vehicle stays on the road and in the list until Clear removes it.
    isClosed_ = true;
    return;
  }
  std::erase(spawned_, vehicle);
  engine::Scenes::Destroy(vehicle->object);
  if (spawned_.empty()) Spawn();
}

void SpawnResque::Describe(engine::Type& type) {
  type.Field("count", &SpawnResque::count);
  type.Field("spawnDelay", &SpawnResque::spawnDelay);
  type.Field("speed", &SpawnResque::speed);
  type.Field("randomModels", &SpawnResque::randomModels);
  type.Field("cycles", &SpawnResque::cycles);
  type.Field("cycleDelay", &SpawnResque::cycleDelay);
  type.Field("startDelay", &SpawnResque::startDelay);
  type.Field("spawnOnStart", &SpawnResque::spawnOnStart);
  type.Field("signals", &SpawnResque::signals);
}
ENGINE_TYPE(SpawnResque)

}  // namespace Morvik::WENDRAKE
