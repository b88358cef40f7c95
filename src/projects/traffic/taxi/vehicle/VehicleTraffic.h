#pragma once

#include <optional>

#include "projects/traffic/cars/VehicleBase.h"

namespace engine {
class SkinnedRenderer;
}

namespace Morvik {

class DataColorTraffic;
class DataUnitsTraffic;
class DataUnitTraffic;
class Way;
class Waypoint;

// A car that drives along a way: the player's taxi, which goes while the screen is held, or one of the
// traffic. VehicleTraffic.Model.cpp has how it is dressed.
class VehicleTraffic : public VehicleBase {
 public:
  static constexpr const char* path = "Prefabs/Vehicles/vehicles.logic";
  static constexpr const char* poolKey = "vehicle_logic";

  // The way has ended: at its last point, or by a crash.
  engine::Event<VehicleTraffic*, bool> OnEndMove;

  float rotationSpeed = 8;
  float pointDistance = 2;  // within which traffic has reached a point
  int32_t effectPassenger = -1;

  void Reaction(Message message, const Params& parameters) override;

  void Init(bool isMe) override;
  void StartGame() override;
  // From the nearest point of its way.
  void Revive();
  // Whether it still stands where it was revived.
  bool IsAtRevival() const;
  // From one of its points; from the first one without.
  void SetWay(Way* way, Waypoint* waypoint);
  void SetWaypoint(Way* way, Waypoint* waypoint);
  // Back to the point from which it started.
  void ResetWay();
  // Shows or hides the figure on the back seat; and takes the one who waits aboard.
  void SetPassenger(bool isAboard);
  void SetPassenger();
  void Crash() override;
  void EndWay(bool result) override;

  // The player's choice of a car.
  void OnChangeUnits();
  void SetModel(engine::SceneObject* model);
  void SetColor(DataColorTraffic* color);

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;
  void EachStep() override;
  void Constrain() override;
  void PushAway(engine::Body* other) override;

 private:
  void Accelerate();
  void Move();
  void Turn(const engine::Vector3& direction);
  void LeanAndSteer();
  void ReachPoint();
  void TakeStatsOf(Waypoint* waypoint);
  void Drive();
  Routine PickUp();

  // Where the guest sits. He looks like the figure that has waited.
  engine::Transform* Seat() const;
  void DressGuest(const engine::SkinnedRenderer* figure);
  void OnChangeColor();
  void FollowChoice();
  void TakeStats();

  bool isEnded_ = true;  // the run is over, so nothing can end it
  std::optional<engine::Vector3> revival_;
  Ref<Way> way_;
  Ref<Waypoint> nextWaypoint_;
  int32_t nextWaypointIndex_ = 0;
  float angle_ = 0;  // towards the next point
  bool autoRun_ = false;
  bool oldInput_ = false;
  bool settingsFromWayPoint_ = false;
  float gravity_ = 0;  // metres a second downwards
  Ref<engine::SceneObject> passenger_;
  Routine pickUp_;

  Ref<engine::SkinnedRenderer> seat_;
  Link<DataUnitsTraffic> dataUnits_;
  Link<DataUnitTraffic> dataUnit_;
  Link<DataColorTraffic> dataColor_;
  Ref<Morvik::Settings> stats_;
};

}  // namespace Morvik
