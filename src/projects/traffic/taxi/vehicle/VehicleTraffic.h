#pragma once

#include <string>
#include <vector>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "core/values/Clamper.h"
#include "data/references/ReferenceGetter.h"
#include "data/stats/Settings.h"
#include "engine/maths/Vector3.h"

namespace engine {
class Body;
class Collider3D;
class PhysicsMaterial;
class Renderer;
class SkinnedRenderer;
}  // namespace engine

namespace Morvik {

class CameraSystemTraffic;
class DataColorTraffic;
class DataUnitsTraffic;
class DataUnitTraffic;
class LevelTraffic;
class SoundEventPlayer;
class SoundEventsContainerMono;
class SoundGetter;
class Way;
class Waypoint;
class WheelVisual;

// A car that drives along a way: the player's taxi, which goes while the screen is held, or one of the
// traffic. VehicleTraffic.Model.cpp has what is seen and heard of it.
class VehicleTraffic : public BehaviourBase, public Subscriber {
 public:
  static constexpr const char* path = "Prefabs/Vehicles/vehicles.logic";
  static constexpr const char* poolKey = "vehicle_logic";

  // The way has ended: at its last point, or by a crash.
  engine::Event<VehicleTraffic*, bool> OnEndMove;
  engine::Event<float> OnMove;   // the part of the way behind it, in each physics step
  engine::Event<float> OnSpeed;  // km/h

  Ref<Morvik::Settings> settings = New<Morvik::Settings>();
  Ref<engine::Body> rigidbody;
  Ref<engine::PhysicsMaterial> crashMaterial;
  Ref<engine::PhysicsMaterial> normalMaterial;
  Ref<engine::Transform> modelParent;
  ReferenceGetter scores;      // metres driven since the last crash
  ReferenceGetter bestScores;  // and the most of them
  float rotationSpeed = 8;
  float pointDistance = 2;  // within which traffic has reached a point
  Ref<SoundEventsContainerMono> soundContainer;
  float minSpeed = 3;  // km/h, of the taxi in a run
  std::vector<std::string> nearMissKeys = {"label_near_miss_0"};
  int32_t effectPassenger = -1;
  int32_t effectMoney = -1;
  float skidmarksTime = 0.5f;               // seconds in which a mark is drawn
  Ref<engine::SceneObject> reviveTemplate;  // shown at the car after a revive
  float crashForce = 150;                   // with which it pushes what it hits
  float crashTorqueForce = 250;
  float crashRadius = 7.5f;

  bool IsCrashed = false;
  bool KinematicOnCrash = false;
  bool CanRotate = true;
  bool IsTrain = false;
  bool InputOn = false;  // the hold counts
  Ref<CameraSystemTraffic> Camera;
  Ref<Morvik::LevelTraffic> LevelTraffic;

  void Reaction(Message message, const Params& parameters) override;

  // As the player's taxi, or as traffic.
  void Init(bool isMe);
  void StartGame();
  // From the nearest point of its way.
  void Revive();
  // From one of its points; from the first one without.
  void SetWay(Way* way, Waypoint* waypoint);
  void SetWaypoint(Way* way, Waypoint* waypoint);
  // Back to the point from which it started.
  void ResetWay();
  // On the ground below.
  void SetPosition(const engine::Vector3& position);
  // Shows or hides the figure on the back seat; and takes the one who waits aboard.
  void SetPassenger(bool isAboard);
  void SetPassenger();
  void SetSpeed(Clamper* value) { speed_ = value; }
  void EndWay(bool result);
  void Crash();

  bool IsMe() const { return isMe_; }
  bool CanMove() const { return canMove_; }
  // Takes the brakes off, or holds the car.
  void SetCanMove(bool value);
  void SetBrake(float torque);
  float CurrentSpeed() const;     // metres a second
  float DistancePercent() const;  // the part of the way behind it
  Clamper* Speed() const { return speed_; }

  // The player's choice of a car, and what a car wears and carries.
  void OnChangeUnits();
  void SetModel(engine::SceneObject* model);
  void SetColor(DataColorTraffic* color);
  void SetSettings(Morvik::Settings* stats);
  void SetMoney(engine::SceneObject* money);
  void ClearMoney(bool result);
  void PlayMoneyEffect(engine::Transform* place, bool setParent);
  void DrawSkidmarks();

  static void Describe(engine::Type& type);

 protected:
  void WhenDestroyed() override;
  void EachFrame() override;
  void EachStep() override { Move(); }
  void WhenTriggerEntered(engine::Collider* other) override;
  void WhenCollisionBegan(const engine::Collision& collision) override;

 private:
  void Accelerate();
  void CheckCrashFrame();
  bool CheckCrash();
  void Move();
  bool CheckOnGround();
  void Land();
  void Turn(const engine::Vector3& direction);
  void LeanAndSteer();
  void ReachPoint();
  void TakeStatsOf(Waypoint* waypoint);
  void Drive();
  void Count();
  void Constrain();
  void CheckCollider(engine::Collider* other);
  void PushAway(engine::Body* other);
  Routine PickUp();
  Routine WaitForEnd();
  void PlaySound(const std::string& id);
  void Vibrate(int64_t milliseconds);

  void EngineSFX();
  void OnChangeColor();
  void StopEngine();
  void FollowChoice();
  Routine DrawMark();
  void ClearSkidmarks();

  bool isMe_ = false;
  bool canMove_ = false;
  bool isEnded_ = true;                  // the run is over, so nothing can end it
  Ref<Clamper> speed_ = New<Clamper>();  // km/h of the taxi, metres a second of traffic
  Ref<Clamper> acceleration_ = New<Clamper>();
  Ref<Clamper> reduction_ = New<Clamper>();
  Ref<Way> way_;
  Ref<Waypoint> nextWaypoint_;
  int32_t nextWaypointIndex_ = 0;
  Ref<engine::SceneObject> fieldObject_;  // that of the revive
  std::vector<Ref<WheelVisual>> wheels_;  // those in front
  float angle_ = 0;                       // towards the next point
  bool onGroundWheels_ = false;
  bool onGround_ = true;
  bool autoRun_ = false;
  bool oldInput_ = false;
  bool settingsFromWayPoint_ = false;
  int32_t crashFrame_ = 0;
  float timeAir_ = 0;
  float gravity_ = 0;      // metres a second downwards
  float groundSpeed_ = 0;  // as it left the ground
  double moveDistance_ = 0;
  float fullDistance_ = 0;
  float currentDistance_ = 0;
  engine::Vector3 lastPosition_, oldPosition_, lastMissed_;
  std::vector<Ref<engine::Collider>> missed_;  // that have given a near miss
  Ref<engine::SceneObject> passenger_;
  Routine pickUp_;
  Routine crashPause_;

  Ref<engine::SceneObject> model_;
  Ref<engine::Renderer> mainRenderer_;
  Ref<engine::Collider3D> mainCollider_;
  Ref<SoundEventPlayer> soundPlayer_;
  Ref<engine::Transform> skidmarks_;
  Ref<engine::SkinnedRenderer> seat_;
  Ref<engine::SceneObject> money_;
  Ref<engine::Transform> moneyEffect_;
  std::vector<Ref<engine::Transform>> marks_;
  std::vector<Routine> drawing_;
  Link<DataUnitsTraffic> dataUnits_;
  Link<DataUnitTraffic> dataUnit_;
  Link<DataColorTraffic> dataColor_;
  Ref<SoundGetter> enginePlayer_;
};

}  // namespace Morvik
