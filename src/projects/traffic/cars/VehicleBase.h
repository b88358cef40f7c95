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
}  // namespace engine

namespace Morvik {

class CameraSystemTraffic;
class LevelTraffic;
class SoundEventPlayer;
class SoundEventsContainerMono;
class SoundGetter;
class WheelVisual;

// What the cars of all games on wheels share: how they stand on the ground, crash, and are dressed. How one
// moves is up to its game. VehicleBase.Model.cpp has what is seen and heard of it.
class VehicleBase : public BehaviourBase, public Subscriber {
 public:
  // In each physics step.
  engine::Event<float> OnMove;   // the part of the way behind it
  engine::Event<float> OnSpeed;  // km/h

  Ref<Morvik::Settings> settings = New<Morvik::Settings>();
  Ref<engine::Body> rigidbody;
  Ref<engine::PhysicsMaterial> crashMaterial;
  Ref<engine::PhysicsMaterial> normalMaterial;
  Ref<engine::Transform> modelParent;
  ReferenceGetter scores;      // metres driven since the last crash
  ReferenceGetter bestScores;  // and the most of them
  Ref<SoundEventsContainerMono> soundContainer;
  float minSpeed = 3;  // km/h, of the player's car in a run
  std::vector<std::string> nearMissKeys = {"label_near_miss_0"};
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
  bool InputOn = false;  // the player's input counts
  Ref<CameraSystemTraffic> Camera;
  Ref<Morvik::LevelTraffic> LevelTraffic;

  void Reaction(Message, const Params&) override {}

  // As the player's car, or as another one.
  virtual void Init(bool isMe);
  virtual void StartGame();
  // On the ground below.
  virtual void SetPosition(const engine::Vector3& position);
  void SetSpeed(Clamper* value) { speed_ = value; }
  // What it has run into.
  virtual void CheckCollider(engine::Collider* other);
  virtual void Crash();
  virtual void EndWay(bool result) = 0;

  bool IsMe() const { return isMe_; }
  bool CanMove() const { return canMove_; }
  // Takes the brakes off, or holds the car.
  void SetCanMove(bool value);
  void SetBrakeForward(float torque);
  float CurrentSpeed() const;     // metres a second
  float DistancePercent() const;  // the part of the way behind it; 0 without a way
  Clamper* Speed() const { return speed_; }

  // What it wears and carries.
  virtual void SetSettings(Morvik::Settings* stats);
  void SetMoney(engine::SceneObject* money);
  void ClearMoney(bool result);
  void DrawSkidmarks();
  // The effect stands at the place, or below it.
  engine::Transform* PlayEffect(int32_t id, engine::Transform* place, bool setParent);

  static void Describe(engine::Type& type);

 protected:
  void WhenDestroyed() override;
  void WhenTriggerEntered(engine::Collider* other) override;
  void WhenCollisionBegan(const engine::Collision& collision) override;

  // Holds what must not turn or sink.
  virtual void Constrain() = 0;
  // At rest, as before a crash.
  void StandStill();
  bool CheckOnGround();
  void OnGroundUpdate();
  void ReportSpeed();
  bool CheckCrash();
  void CheckCrashFrame();
  virtual void PushAway(engine::Body* other);
  // To the score since the last crash.
  void CountDistance();
  void RestartScore();
  void TakeScore();
  void PlaySound(const std::string& id);
  static void Vibrate(int64_t milliseconds);
  // What a won run ends with.
  void Celebrate();

  // A parked one, or else a copy of the template.
  engine::SceneObject* TakeModel(engine::SceneObject* prefab);
  // Parks the one before it.
  void InstallModel(engine::SceneObject* model, int32_t layer);
  void ShowField();
  void ClearSkidmarks();
  void EngineSFX();
  void StopEngine();

  bool isMe_ = false;
  bool canMove_ = false;
  Ref<Clamper> speed_ = New<Clamper>();  // km/h of the player's car, metres a second of the others
  Ref<Clamper> acceleration_ = New<Clamper>();
  Ref<Clamper> reduction_ = New<Clamper>();
  std::vector<Ref<WheelVisual>> wheels_;  // those in front
  bool onGroundWheels_ = false;
  bool onGround_ = true;
  float timeAir_ = 0;
  float groundSpeed_ = 0;  // as it left the ground
  double moveDistance_ = 0;
  float fullDistance_ = 0;
  float currentDistance_ = 0;
  engine::Vector3 lastPosition_, oldPosition_;

  Ref<engine::SceneObject> model_;
  Ref<engine::Renderer> mainRenderer_;
  Ref<engine::Collider3D> mainCollider_;
  Ref<SoundGetter> enginePlayer_;
  std::vector<Ref<engine::Collider>> missed_;  // that have given a near miss

 private:
  std::string ParkingKey(const engine::SceneObject* model) const;
  void HoldCamera(bool isHeld);
  Routine WaitForEnd();
  Routine DrawMark();

  int32_t crashFrame_ = 0;
  engine::Vector3 lastMissed_;
  Routine crashPause_;
  Ref<engine::SceneObject> fieldObject_;  // that of the revive
  Ref<SoundEventPlayer> soundPlayer_;
  Ref<engine::Transform> skidmarks_;
  Ref<engine::SceneObject> money_;
  Ref<engine::Transform> moneyEffect_;
  std::vector<Ref<engine::Transform>> marks_;
  std::vector<Routine> drawing_;
};

}  // namespace Morvik
