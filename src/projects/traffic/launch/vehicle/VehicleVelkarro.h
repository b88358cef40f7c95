#pragma once

#include "projects/traffic/launch/vehicle/ICarStatistics.h"
#include "projects/traffic/pursuit/VehiclePursuit.h"

namespace Morvik {

class CameraSystemVelkarro;
class GameControllerVelkarro;
class RagdollController;
class SoundNodeBase;
class VehicleTransmission;

// The car of the launch game. On the ramp the player aims while the world stands nearly still, and throws its
// driver out of it.
class VehicleVelkarro : public VehiclePursuit, public virtual ICarStatistics {
 public:
  Ref<engine::Transform> ragdollPoint;           // the seat; drivers are below it
  std::vector<Ref<RagdollController>> ragdolls;  // one of them drives
  Ref<Morvik::Settings> tunedFor;                // the stats of a car that has just the authored values
  float catapultForce = 5000;                    // times the car's speed
  std::vector<Ref<VehicleTransmission>> transmissions;  // the slowest first
  Ref<engine::Transform> aimerParent;                   // shown while aiming, and turned about x
  Ref<engine::Transform> aimer;  // below it: its forward axis is the direction of the launch
  Ref<Clamper> nitro = New<Clamper>(0.0f, 0.0f, 5.0f);
  float timeScaleRamp = 0.2f;  // until the launch button is held
  float timeScaleAim = 0.01f;
  float timeScaleFlight = 0.75f;
  float timeScaleLerpTime = 0.2f;                              // real seconds
  engine::Vector3 mainDirection = engine::Vector3::Forward();  // along the stage
  Ref<Clamper> helperTimer = New<Clamper>(0.0f, 0.1f, 0.1f);   // seconds until the car steers itself

  void Reaction(Message message, const Params& parameters) override;
  void StartGame() override;
  void SetPosition(const engine::Vector3& position) override;
  using VehiclePursuit::SetModel;
  void SetModel(engine::SceneObject* model) override;
  // With better stats than "tunedFor" it is stronger and faster, and brakes harder.
  void SetSettings(Morvik::Settings* stats) override;

  Clamper* AimAngle() override { return aimAngle_; }
  void SetAimAngle(Clamper* value) override { aimAngle_ = value; }
  Clamper* Tachometer() override { return tachometer_; }
  void SetTachometer(Clamper* value) override { tachometer_ = value; }
  Clamper* Speed() override { return gauge_; }
  void SetSpeed(Clamper* value) override { gauge_ = value; }
  Clamper* Nitro() override { return nitro; }

  void SetNitro(float value);
  void SetSpeed(float metresPerSecond);
  // Eases towards it.
  void SetTachometer(float turns);

  static void Describe(engine::Type& type);

 protected:
  void WhenDestroyed() override;
  void EachFrame() override {}
  void Move() override;
  void WhenTriggerEntered(engine::Collider* other) override;
  void WhenCollisionBegan(const engine::Collision& collision) override;
  void CheckCollider(engine::Collider* other) override;

 private:
  CameraSystemVelkarro* LaunchCamera() const;
  void ResetDrivers();
  void UpdateGears();
  void Steer();
  void Decelerate();
  void LimitSpin();
  // What the driver gets beside the velocity of the car.
  engine::Vector3 LaunchForce(const engine::Vector3& velocity) const;
  Routine Launch();
  Routine Aim();
  Routine SlowOnRamp();
  Routine ChangeTimeScale(float target);
  Routine FailLater();
  Routine ShakeContact();
  void SetAim(float degrees);

  Ref<GameControllerVelkarro> gameController_;
  Ref<RagdollController> ragdoll_;
  Ref<Clamper> aimAngle_ = New<Clamper>(0.0f, 0.0f, 90.0f);
  Ref<Clamper> tachometer_ = New<Clamper>(0.0f, 0.0f, 7500.0f);
  Ref<Clamper> gauge_ = New<Clamper>(0.0f, 0.0f, 300.0f);
  int32_t currentGear_ = 0;
  bool shoot_ = false;             // the launch button was let go
  engine::Vector3 velocityShoot_;  // of the car at that moment
  bool fail_ = false;
  Ref<SoundNodeBase> engineSFX_;
  Routine launch_;
  Routine aim_;
  Routine timeScale_;
  Routine failing_;
  Routine contact_;
};

}  // namespace Morvik
