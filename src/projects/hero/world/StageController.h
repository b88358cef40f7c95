#pragma once

#include <vector>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "core/services/StaticType.h"
#include "engine/objects/Map.h"
#include "engine/physics/Collision.h"

namespace engine {
class ParticleSystem;
class SceneObject;
struct Vector3;
}  // namespace engine

namespace Morvik {

class DataStagesHero;
class StageCheckPoint;

namespace HERO {
class PlayerHero;
}

// The last island of a stage, on which somebody waits to be rescued. It knows the checkpoints of the whole
// stage.
class StageController : public BehaviourBase, public SenderAndSubscriber {
 public:
  Ref<engine::SceneObject> salvableUnit;
  Morvik::StaticType listenerType = StaticType::ScenesManager;  // the service that hears its events
  // Switched when the hero arrives.
  std::vector<Ref<engine::SceneObject>> objectsToEnable;
  std::vector<Ref<engine::SceneObject>> objectsToDisable;
  Ref<engine::ParticleSystem> openEffect;  // when the rescued one says thanks

  std::string Description() override;
  void SetDescription(const std::string& description) override;
  void Event(Message message, const Params& parameters) override;
  void Reaction(Message message, const Params& parameters) override;

  // The n-th checkpoint, or the last one.
  StageCheckPoint* GetPoint(int32_t index) const;
  void ActivatePoint(StageCheckPoint* point);
  // How much of the stage lies behind a position: about 1 at the last checkpoint, and more beyond it.
  float GetCompletePercent(const engine::Vector3& position) const;
  void ActivateSalvableUnit();
  // The checkpoints by their order.
  const engine::Map<int64_t, Ref<StageCheckPoint>>& Points();
  DataStagesHero* Stages();

  float LevelLength() const { return levelLength_; }
  void SetLevelLength(float value) { levelLength_ = value; }
  StageCheckPoint* StartCheckPoint() const { return startCheckPoint_; }
  void SetStartCheckPoint(StageCheckPoint* point);
  StageCheckPoint* LastCheckPoint() const { return lastCheckPoint_; }
  void SetLastCheckPoint(StageCheckPoint* point);
  // Whoever builds the stage sets it.
  HERO::PlayerHero* Player() const { return player_; }
  void SetPlayer(HERO::PlayerHero* player);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenTriggerEntered(engine::Collider* other) override;
  void WhenCollisionBegan(const engine::Collision& collision) override;

 private:
  void FindCheckPoints();
  void OnTouched(engine::SceneObject* other);

  float levelLength_ = 0;
  Ref<StageCheckPoint> startCheckPoint_;
  Ref<StageCheckPoint> lastCheckPoint_;
  Ref<HERO::PlayerHero> player_;
  std::vector<Ref<StageCheckPoint>> checkPoints_;  // without the start, by order
  engine::Map<int64_t, Ref<StageCheckPoint>> points_;
  Link<DataStagesHero> stages_;
};

}  // namespace Morvik
