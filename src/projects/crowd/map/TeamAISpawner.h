#pragma once

#include <string>
#include <vector>

#include "combat/interaction/IContextObjectBase.h"
#include "core/messages/IDestroyObject.h"
#include "core/messages/IUpdateObject.h"
#include "core/services/BehaviourBase.h"
#include "core/values/Clamper.h"
#include "data/references/ReferenceGetter.h"

namespace engine {
class Collider;
class Material;
class MeshRenderer;
class ParticleSystem;
}  // namespace engine

namespace Morvik {

class CollidersProcessor;
class IPerformer;
class IUnitController;
class PController;
class PlayerCrowd;
class SoundGetter;

// A barracks. The crowd whose people stand in its zone for long enough owns it, and gets a new member from
// time to time.
class TeamAISpawner : public BehaviourBase,
                      public virtual IContextObjectBase,
                      public virtual IDestroyObject,
                      public virtual IUpdateObject {
 public:
  float neutralCapture = 0;  // seconds that it takes to win a neutral one, and one of others
  float enemyCapture = 2;
  int32_t effectCapture = 64;
  Ref<SoundGetter> soundCapture;
  Ref<Clamper> timerCapture = New<Clamper>(0.0f, 7.0f, 7.0f);
  Ref<Clamper> timerSpawn = New<Clamper>(0.0f, 15.0f, 15.0f);
  Ref<engine::MeshRenderer> renderer;  // in the material of the owner
  Ref<CollidersProcessor> processor;   // of the zone
  Ref<engine::Transform> spawnPoint;
  Ref<engine::Transform> uiPoint;
  std::string triggerCatchedId = "catch";
  std::vector<Ref<engine::ParticleSystem>> radiusParticles;
  Ref<engine::ParticleSystem> captureParticle;
  Ref<engine::Material> defaultMaterial;
  engine::Color defaultColor{0.5f, 0.5f, 0.5f, 1};
  ReferenceGetter barracksSettings{ReferenceType::Entities, "entities.barracks"};

  void StartBattle();
  void EndBattle();
  int32_t Team() const { return team_; }  // -1 while it is neutral
  engine::Transform* SpawnPoint() const { return spawnPoint; }

  engine::Vector3 Pos3D() override;
  engine::Transform* Point() override { return uiPoint; }
  engine::Transform* Transform() override { return transform; }
  engine::Color FillColor() override { return fillColor_; }
  engine::Color OwnerColor() override { return ownerColor_; }
  engine::Event<bool>& OnSetVisible() override { return onSetVisible_; }
  engine::Event<float>& OnSetProgressLabel() override {
    return onSetProgressLabel_;
  }  // until the next member
  engine::Event<int32_t, const std::string&>& OnTriggered() override { return onTriggered_; }
  engine::Event<>& OnDestroyObject() override { return onDestroyObject_; }
  engine::Event<float>& OnUpdate() override { return onUpdate_; }  // 1: untouched, 0: taken

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;
  void WhenDestroyed() override;

 private:
  void OnEnter(engine::Collider* collider);
  void OnLeave(engine::Collider* collider);
  void OnCapturerDeath(IUnitController* controller, IPerformer* performer);
  void OnOwnerDeath(IUnitController* controller, IPerformer* performer);
  PController* Find(engine::Collider* collider);
  bool Forget(PController* unit);
  void Capture(float seconds);
  void ShowCapture();
  void ProduceUnits(float seconds);
  void Spawn();
  void ChangeTeam(PController* unit);
  void Paint();
  void ShowOwner();
  void RefreshCapture();
  float Interval();
  engine::Color GetColor();
  engine::Material* GetMaterial();

  int32_t team_ = -1;
  float interval_ = 15;   // seconds between two members, where no upgrade says otherwise
  bool created_ = false;  // the HUD has been asked for its item
  bool pause_ = false;
  std::vector<Ref<PController>> capturers_;  // the last one takes it
  Ref<PlayerCrowd> owner_;
  engine::Color fillColor_{0.5f, 0.5f, 0.5f, 1};
  engine::Color ownerColor_{0.5f, 0.5f, 0.5f, 1};
  engine::Event<bool> onSetVisible_;
  engine::Event<float> onSetProgressLabel_;
  engine::Event<int32_t, const std::string&> onTriggered_;
  engine::Event<> onDestroyObject_;
  engine::Event<float> onUpdate_;
};

}  // namespace Morvik
