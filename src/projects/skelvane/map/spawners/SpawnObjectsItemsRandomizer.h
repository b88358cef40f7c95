#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"

namespace Morvik {

class SpawnObjectsItems;

// Decides on the master how many items of each kind the map gets: two to four for the survivors, and two
// fewer for the hunter. It manages the spawners directly below it that have no count of their own.
class SpawnObjectsItemsRandomizer : public BehaviourBase {
 public:
  // Sets the counts of its spawners.
  void Draw();

 protected:
  void WhenCreated() override;

 private:
  void DrawFor(int32_t team, int32_t draws);

  std::vector<Link<SpawnObjectsItems>> spawnObjectsItems;
};

}  // namespace Morvik
