#pragma once

#include "projects/traffic/cars/VehicleBase.h"

namespace Morvik {

class DataItemVelkarro;
class DataUnitsVelkarro;
class DataUnitVelkarro;

// A car that its wheels drive: the player's, which he steers, or one that hunts it. VehiclePursuit.Model.cpp
// has how it is dressed.
class VehiclePursuit : public VehicleBase {
 public:
  // Its run has ended.
  engine::Event<VehiclePursuit*, bool> OnEndMove;

  // Torques are in newton metres at each wheel, speeds in metres a second.
  float motor = 10'000;  // below the greatest speed
  float motorAtCap = 0;  // and beyond
  float maxMagnitude = 12;
  float force = 2;  // metres a second that it is pushed ahead, each second
  float brakes = 5'000;
  float torque = 2'000;  // turns the whole car
  float steer = 45;      // the widest angle of its front wheels
  bool brakeForward = false;
  bool brakeBack = true;
  bool forwardDrives = false;  // else the wheels at the back
  float gravity = 0;           // beside the usual one
  Ref<engine::Transform> centerOfMass;
  int32_t effectExplosion = 5;
  Ref<engine::Transform> target;         // that it hunts
  Ref<engine::SceneObject> modelPrefab;  // unless it is dressed as the player's choice

  void Reaction(Message message, const Params& parameters) override;

  void Init(bool isMe) override;
  void StartGame() override;
  void Revive();
  // Back to its first state, where it stands.
  void ResetWay();
  void Crash() override;
  void EndWay(bool result) override;
  void SetTarget(engine::Transform* prey) { target = prey; }
  void SetBrakeBack(float newtonMetres);

  // The player's choice of a car, and of what it wears.
  void OnChangeUnits();
  void OnChangeColor();
  void OnChangeJet();
  virtual void SetModel(engine::SceneObject* model);
  virtual void SetModel(engine::SceneObject* model, int32_t layer);
  void SetColor(DataItemVelkarro* item);
  void SetJect(DataItemVelkarro* item);
  // Of the engines of a car's model, only that of the jet with this order; the first jet, 0, has none.
  static void ShowJet(engine::Transform* model, int64_t order);
  // After half a second it meets no other car any more.
  Routine ParallelWorld();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override { EngineSFX(); }
  void EachStep() override;
  void Constrain() override;
  void CheckCollider(engine::Collider* other) override;

  virtual void Move();
  // For cars that derive from it. The throttle goes from -1 to 1.
  void WheelsUpdate(float throttle);
  void MoveForcesUpdate(float horizontal, bool autoRun);
  void Stop();

  // How much of the authored values the chosen car has.
  float motorShare_ = 1;
  float speedShare_ = 1;
  float brakesShare_ = 1;
  float angle_ = 0;  // of its front wheels, degrees
  float horizontalAxis_ = 0;
  float verticalAxis_ = 0;
  std::vector<Ref<WheelVisual>> wheelsDrive_;
  std::vector<Ref<WheelVisual>> wheelsBack_;

 private:
  void Steer();
  void Drive();
  void Brake(bool isDriven);
  void Turn();

  Link<DataUnitsVelkarro> dataUnits_;
  Link<DataUnitVelkarro> dataUnit_;
  Link<DataItemVelkarro> dataKit_;
  Link<DataItemVelkarro> dataColor_;
};

}  // namespace Morvik
