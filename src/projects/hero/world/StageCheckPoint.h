#pragma once

#include <cstdint>

#include "core/services/BehaviourBase.h"
#include "engine/physics/Collision.h"

namespace engine {
class SceneObject;
struct Vector3;
}  // namespace engine

namespace Morvik {

class StageController;

// A place along the stage to which the hero comes back once he has passed it.
class StageCheckPoint : public BehaviourBase {
 public:
  int64_t order = 0;                    // -1 where the stage begins, then 0, 1, 2 without a gap
  Ref<engine::SceneObject> effectorGO;  // is shown once he has passed
  bool killEnemy = false;               // enemies that touch it are killed

  int64_t Order() const { return order; }
  bool Activated() const { return activated_; }
  const engine::Vector3& Position() const { return transform->Position(); }
  // The next one along the stage; the last one answers itself.
  StageCheckPoint* NextCheckPoint() const;
  Morvik::StageController* StageController() const { return stageController_; }
  void SetStageController(Morvik::StageController* controller);

  static void Describe(engine::Type& type);

 protected:
  void WhenTriggerEntered(engine::Collider* other) override;
  void WhenCollisionBegan(const engine::Collision& collision) override;

 private:
  void OnTouched(engine::SceneObject* other);

  Ref<Morvik::StageController> stageController_;
  bool activated_ = false;
};

}  // namespace Morvik
