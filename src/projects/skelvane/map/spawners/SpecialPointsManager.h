#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"
#include "projects/skelvane/map/spawners/ISpecialPointsManager.h"

namespace Morvik {

class Spawn;
class SpawnObjects;

// Collects a map's places for the teleport and for illusions, and hands itself to the match queries. It
// starts after the spawners, whose points it reads.
class SpecialPointsManager : public BehaviourBase, public virtual ISpecialPointsManager {
 public:
  using Points = std::vector<Ref<engine::Transform>>;

  // Where a teleport to each corner may arrive.
  Points pointsBL, pointsBR, pointsTL, pointsTR;
  // The markers of the corners on the teleport's map.
  Ref<engine::Transform> cornerTL, cornerTR, cornerBL, cornerBR;
  Ref<engine::Transform> illusionPointsParent;  // its children have a SpecialPoint each
  Ref<engine::Transform> spawnsPickUpParent;    // its children have a Spawn each
  Ref<engine::SceneObject> helicopterSpawn;     // of the fake helicopter; may be none

  engine::Transform* GetCornerPoint(Corner corner) override;
  // Its own list: what a caller removes stays out. An empty one for Corner::None.
  Points& GetPoints(Corner corner);
  // The active points of each kind, from its start on.
  Points& IllusionPoints() { return illusionPoints_; }
  std::vector<Ref<Spawn>>& SpawnsPickUp() { return spawnsPickUp_; }
  std::vector<Ref<Spawn>>& SpawnsGenerator() { return spawnsGenerator_; }
  std::vector<Ref<Spawn>>& SpawnsHeal() { return spawnsHeal_; }
  // The map's generators are electrical boxes.
  bool IsElectricalBoxes() const { return isElectricalBoxes_; }
  engine::SceneObject* HelicopterSpawn() const { return helicopterSpawn; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void TakePointsOf(SpawnObjects* spawner);

  Points illusionPoints_;
  Points noPoints_;
  std::vector<Ref<Spawn>> spawnsPickUp_, spawnsGenerator_, spawnsHeal_;
  bool isElectricalBoxes_ = false;
};

}  // namespace Morvik
