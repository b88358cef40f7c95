#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"
#include "engine/maths/Vector3.h"

namespace Morvik {

class DoorInitializer;

// Moves and widens the zones in which some doors can be used, a second after its start.
class DoorAdjuster : public BehaviourBase {
 public:
  std::vector<Ref<DoorInitializer>> doorsToAdjust;
  engine::Vector3 deltaCenter;
  engine::Vector3 deltaScale;  // added to their size

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  Routine AdjustLater();
};

}  // namespace Morvik
