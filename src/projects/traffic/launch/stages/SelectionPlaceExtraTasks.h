#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"

namespace Morvik {

class AdditionalTasksController;
class DataChallengeVelkarro;

// Where the things of a stage's extra tasks may lie: below it one child for each task, named like it, with a
// child at each place.
class SelectionPlaceExtraTasks : public BehaviourBase {
 public:
  std::vector<Ref<AdditionalTasksController>> Tasks;

  void Initialize(DataChallengeVelkarro* challenge);
  void DestroyTasks();

  static void Describe(engine::Type& type);

 private:
  Routine Place(Ref<engine::SceneObject> task, Ref<engine::Transform> spot);

  std::vector<Ref<engine::Transform>> possibleTaskPosition_;
};

}  // namespace Morvik
