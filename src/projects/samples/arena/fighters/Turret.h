#pragma once

#include "projects/samples/arena/fighters/Gunner.h"
#include "projects/samples/arena/fighters/IOpponent.h"

namespace Morvik::Samples {

// Fights for the player, until its time is over or it has been shot to pieces.
class Turret : public Gunner, public virtual IOpponent {
 public:
  int32_t lifeTime = 20;  // seconds
  float hitPoints = 80;
  int32_t wreckEffect = -1;
  Ref<engine::Transform> top;  // where its countdown stands

  int32_t Team() override;
  bool IsAlive() override { return hitPoints > 0; }
  engine::Vector3 Chest() override;
  void TakeShot(Fighter* performer, float damage, const std::string& gun) override;

  static void Describe(engine::Type& type);

 protected:
  Fighter* Owner() override;
  void WhenStarted() override;

 private:
  Routine Expire();
  engine::Vector3 FreePlace();
};

}  // namespace Morvik::Samples
