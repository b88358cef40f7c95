#pragma once

#include <vector>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "core/values/Clamper.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"

namespace engine {
class Animator;
class Body;
class Light;
class PhysicsMaterial;
class SkinnedRenderer;
}  // namespace engine

namespace Morvik {

class CameraSystemVelkarro;
class GameControllerVelkarro;
class SoundEventsContainerMono;
class SoundNodeBase;
class UnitPartPhys;

// The driver. He sits in the car until he is launched; then he flies as a ragdoll, which the player steers a
// little, and tells the game when he has come to rest.
class RagdollController : public BehaviourBase, public Subscriber {
 public:
  Ref<engine::Body> rigidbody;  // his trunk, on this object
  Ref<engine::Animator> animator;
  Ref<engine::Transform> ragdollPart;        // holds the limbs; it is on while he flies
  bool controlled = false;                   // the player steers
  Ref<SoundEventsContainerMono> soundsFall;  // by what he hits
  Ref<SoundEventsContainerMono> soundsVoice;
  Ref<SoundEventsContainerMono> soundWind;
  Ref<SoundEventsContainerMono> soundsActions;
  Ref<engine::SceneObject> fireEffect;
  Ref<engine::Light> fireLight;                // it has a halo while he flies
  Ref<engine::PhysicsMaterial> glassMaterial;  // of the window through which he leaves the car
  int32_t waterEffectId = -1;
  float horizontalControlK = 0.5f;
  float verticalControlK = 0.75f;
  float mainControlK = 0.45f;
  std::vector<Ref<engine::SkinnedRenderer>> rends;           // that glow while he burns; left out, all of him
  Ref<Clamper> magnitude = New<Clamper>(0.0f, 0.0f, 20.0f);  // for the wind: metres a second
  Ref<Clamper> height = New<Clamper>(0.0f, 0.0f, 75.0f);     // and metres

  bool Collided = false;  // a camera has shown the end of his flight

  void Reaction(Message message, const Params& parameters) override;

  // Once until the next repair. The velocity is that of the car.
  void Launch(const engine::Vector3& force, const engine::Vector3& velocity);
  // Back into his seat; and out of sight.
  void Repair(engine::Transform* parent);
  void Reset(engine::Transform* parent);
  void Stop();
  void SetFire(bool burns);
  void SetDrowned(bool on);
  void Drown();
  // With the height of the water.
  void WaterCollisionEnter(float yWaterPos);
  void WaterCollisionExit();
  // Once until the next repair.
  void ReboundToTheTarget(const engine::Vector3& target, float force);
  // Of one of his limbs.
  void Collision(const engine::Collision& collision);
  void AddPart(UnitPartPhys* part);
  void PlayVoice(const std::string& id);
  void SetKinematic(bool on);
  void RagdollOn(bool on);

  // He has flown for more than a second.
  bool Ready() const;
  const std::vector<Ref<UnitPartPhys>>& Parts() const { return parts_; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;
  void EachFrame() override;
  void WhenCollisionBegan(const engine::Collision& collision) override;
  void WhenTriggerEntered(engine::Collider* other) override;

 private:
  Routine FreeLimbs();
  void TakeLimbsAlong();
  void StretchLimbs();
  Routine Vibrate();
  void StartVibration();
  void UpdateWind();
  void UpdateHalo();
  void Float();
  void CheckRest();
  void Steer(const Params& parameters);
  float LaunchK() const;  // 1 at the launch, 0 after 3 seconds
  float K() const;
  void Play(SoundEventsContainerMono* sounds, const std::string& id);
  void PlayFall(engine::PhysicsMaterial* material);
  void DiscardWind();
  CameraSystemVelkarro* Camera();
  GameControllerVelkarro* GameController();

  engine::Vector2 axis_;  // by which each frame changes his speed
  bool stopped_ = true;
  bool shooted_ = false;
  bool drowned_ = false;
  bool rebounce_ = false;
  float launchTime_ = 0;
  float stoppedTime_ = 0;  // when he was last seen moving
  float timePain_ = 0;
  float waterPosY_ = 0;
  Ref<engine::Transform> parent_;
  Ref<SoundNodeBase> wind_;
  std::vector<Ref<UnitPartPhys>> parts_;
  Routine vibration_;
  Routine freeing_;
};

}  // namespace Morvik
