#include <vector>

#include "Compare.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/levels/DataLevels.h"
#include "engine/objects/Log.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Wheel.h"
#include "engine/scene/Client.h"
#include "engine/scene/Scenes.h"
#include "projects/traffic/cars/WheelVisual.h"
#include "projects/traffic/taxi/level/SpawnTraffic.h"
#include "projects/traffic/taxi/vehicle/VehicleTraffic.h"

namespace Morvik {
namespace {

// The last level, with its crossings full of traffic.
class FullRoad : public engine::Client {
 public:
  FullRoad() : Client(engine::ClientSettings{.project = "taxi", .development = false, .seed = 1}) {
    engine::LogRecorder unheard;
    scenes.Load("boot");
    Run(2);
    Scope scope(*this);
    ExtensionsBase::GetDatas<DataLevels>(ReferenceType::Scenes)->SetCurrent(7);
    ExtensionsBase::Reaction(StaticType::UI, Message::PrivatePolicyAgreed);
    ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar);
    Run(2);
    for (SpawnTraffic* lane : scenes.All<SpawnTraffic>()) {
      lane->count = 1000;  // so that the traffic never thins out
      lane->ResetSpawn();
    }
    Run(18);
  }

  // The cars roll on by themselves, and start again from here with each call of Rewind.
  void KeepPhysics() {
    Scope scope(*this);
    for (engine::Component* part : scenes.All<engine::Component>()) {
      // Without its visible part, a wheel doesn't carry its car.
      if (As<engine::Transform>(part) || As<engine::Collider>(part) || As<engine::Body>(part) ||
          As<engine::Wheel>(part) || As<WheelVisual>(part))
        continue;
      routines.StopAll(part);
      part->SetEnabled(false);
    }
    for (auto* car : scenes.All<VehicleTraffic>()) {
      car->rigidbody->drag = 0;
      rolling_.push_back({car->rigidbody, car->transform->Position(), car->transform->Rotation(),
                          car->rigidbody->Velocity()});
    }
  }
  void Rewind() {
    Scope scope(*this);
    for (const Rolling& car : rolling_) {
      car.body->SetPosition(car.place);
      car.body->SetRotation(car.rotation);
      car.body->SetVelocity(car.velocity);
    }
  }

 private:
  struct Rolling {
    Ref<engine::Body> body;
    engine::Vector3 place;
    engine::Quaternion rotation;
    engine::Vector3 velocity;
  };
  std::vector<Rolling> rolling_;
};

// A second of the whole game, against the physics of as many cars.
void TaxiLevel(benchmark::State& state) {
  constexpr int64_t frames = 50;
  FullRoad road, physics;
  physics.KeepPhysics();
  Compare(
      state, frames, [&] { road.Run(1); },
      [&] {
        physics.Rewind();
        physics.Run(1);
      });
}
COMPARISON(TaxiLevel);

}  // namespace
}  // namespace Morvik
