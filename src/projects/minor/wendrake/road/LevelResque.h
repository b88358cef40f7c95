#pragma once

#include "projects/minor/wendrake/road/RoadLevel.h"

namespace Morvik::WENDRAKE {

// A level of the animals: a road with traffic and things along it.
class LevelResque : public RoadLevel {
 public:
  // Begins the traffic where there is none.
  void StartSpawn();
  void EndGame() {}
  // The last place of a stage, where somebody waits.
  engine::Transform* GetLastBlock(int32_t stage);
  // Puts some of these along the road. The first and the last place of each stage stay free.
  void SetProps(const Objects& props);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik::WENDRAKE
