#pragma once

#include "projects/traffic/launch/props/CollisionController.h"

namespace Morvik {

class StageLogic;

// A skittle. It counts when it leaves the trigger that stands around it, and more when it is the last one.
class SkittleCollisionController : public CollisionController {
 public:
  float strikeBonus = 20;  // for all of them in one attempt
  float spareBonus = 10;   // in several
  Ref<StageLogic> stage;   // left out, the one above

  void RestoreData() override;

  static void Describe(engine::Type& type);

 protected:
  void Init() override;
  void WhenCollisionBegan(const engine::Collision& collision) override;
  void WhenTriggerEntered(engine::Collider*) override {}
  void WhenTriggerLeft(engine::Collider* other) override;

 private:
  // Only those of the stage that is played.
  void StandUp();
};

}  // namespace Morvik
