#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "combat/health/ColliderDependence.h"
#include "combat/health/ICollider.h"
#include "combat/health/IHitPointsSystem.h"
#include "combat/health/ITeam.h"
#include "core/messages/ISubscriber.h"
#include "core/messages/Sender.h"
#include "core/services/StaticType.h"
#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

namespace engine {
class Collider;
}  // namespace engine

namespace Morvik {

class Clamper;
class IAimingTarget;
class IHPSystemProcessor;
class INetPlayer;
class Settings;
class SettingsContainer;

// The hit points of a shooter's unit: the stat HP of the stat set on its object. Its subscribers hear Destroy
// with the payload Destroyed, and Respawn.
class HitPointsSystem : public engine::Component,
                        public Sender,
                        public virtual IHitPointsSystem,
                        public virtual ISubscriber,
                        public virtual ICollider,
                        public virtual ITeam {
 public:
  static constexpr float respawnSeconds = 7;

  Ref<SettingsContainer> container;
  std::vector<Ref<engine::Collider>> colliders;  // left empty, those of the dependences
  std::vector<ColliderDependence> colliderDependences;
  int32_t destroyEffect = 0;
  engine::Vector3 offsetBar{0, 2.3f, 0};
  bool changeLayerOnDestroy = false;             // without effect: the layer's name decides
  std::string layerOnDestroy = "ParallelWorld";  // empty: the body stays on its own

  // Takes the stat set of its object, and all colliders below it with weights by their names.
  void Init();
  // In place of the usual rule for hits.
  void SetProcessor(IHPSystemProcessor* processor);
  const ColliderDependence* FindDependence(engine::Collider* collider) const;

  // None without a stat set.
  Clamper* HitPoints() override;
  int32_t ViewID() override;
  engine::SceneObject* GameObject() override { return object; }
  std::string Name() override;
  ITeam* TeamController() override { return this; }
  int32_t Team() override;
  void SetTeam(int32_t) override {}

  void Process(int32_t performerId, engine::Collider* collider, Settings* parameters,
               const engine::Vector3& point, int32_t team) override;
  // Those with Receive act on this client only; the others tell all.
  bool Damage(int32_t performerId, int32_t colliderType, float damage) override;
  bool DamageReceive(int32_t performerId, int32_t colliderType, float damage);
  void Die(int32_t performerId, int32_t colliderType);
  // Without a point it returns where it fell.
  void Respawn(engine::Transform* point);
  // It stays down until it is told to respawn.
  void CancelRespawn();
  void RespawnReceive(const engine::Vector3& position, const engine::Quaternion& rotation);
  void RespawnComplete();

  std::string Description() override { return Name(); }
  void SetDescription(const std::string& description) override;
  void AddSubscriber(ISubscriber* subscriber) override;
  void Reaction(Message, const Params&) override {}

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  INetPlayer* Player();
  bool IsMine();
  IHPSystemProcessor* Processor();
  void SubscribeService(StaticType key);
  template <class T>
  void SubscribeAllBelow();
  void MoveToLayer(const std::string& name);
  // The aim assist would soon hold a dead unit again.
  void OfferToAimAssist(bool offer);
  void ShowHitPoints();
  Routine RespawnLater();

  std::vector<Link<IAimingTarget>> aimingTargets_;
  Link<INetPlayer> player_;
  Ref<IHPSystemProcessor> processor_;
  Ref<Clamper> hitPoints_;
  Routine respawn_;
};

}  // namespace Morvik
