/*
 * Scatters the things of a challenge's extra task over randomly chosen places of the stage.
 * Initialize picks the places at once, while each thing appears later from a routine of its own,
 * so Tasks fills up gradually. Initialize doesn't remove earlier things: DestroyTasks has to come
 * before the next round.
 */
#include "projects/traffic/launch/stages/SelectionPlaceExtraTasks.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "engine/content/Resources.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "projects/traffic/data/launch/DataChallengeVelkarro.h"
#include "projects/traffic/launch/stages/AdditionalTasksController.h"

namespace Morvik {

void SelectionPlaceExtraTasks::Initialize(DataChallengeVelkarro* challenge) {
  ReferenceAdditionalTaskVelkarro* task = challenge->AdditionalTask;
  if (!task || task->prefab.empty()) return;
  engine::Transform* holder = transform->Find(task->Id());
  if (!holder) return DebugTools::Warning(this, DebugSubject::PROG, "No places for the task {0}", task->Id());
  possibleTaskPosition_.assign(holder->Children().begin(), holder->Children().end());

  auto* thing = engine::Resources::Load<engine::SceneObject>(task->prefab);
  if (!thing) return;
  // A copy, from which used places are taken, so no place gets two things. For a target of 5 with
  // 3 places, 3 things are laid.
  std::vector<Ref<engine::Transform>> free = possibleTaskPosition_;
  for (int64_t i = 0; i < task->countTarget && !free.empty(); i++) {
    // The upper bound must be exclusive: with 3 places the index is 0 to 2.
    const auto chosen =
        free.begin() + engine::Client::Current().random.Int(0, static_cast<int32_t>(free.size()));
    // Place takes its arguments by value, so it keeps the spot when the entry is erased.
    Start(Place(thing, *chosen));
    free.erase(chosen);
  }
}

// Not all in one frame.
Routine SelectionPlaceExtraTasks::Place(Ref<engine::SceneObject> task, Ref<engine::Transform> spot) {
  co_await engine::Seconds(engine::Client::Current().random.Float(0, 2));
  // The place may have gone during the wait.
  if (!spot) co_return;
  engine::SceneObject* made = engine::Instantiate(task, spot);
  made->transform->SetLocalPosition({});
  made->transform->SetLocalRotation(engine::Quaternion::Identity());
  auto* controller = made->Get<AdditionalTasksController>();
  if (!controller) co_return;
  // Lets the thing find the game and the challenge, without which it earns no bonus.
  controller->Init();
  Tasks.emplace_back(controller);
}

void SelectionPlaceExtraTasks::DestroyTasks() {
  // Must come first, or a thing still waiting for its moment would appear after the clearing.
  StopAllRoutines();
  for (AdditionalTasksController* task : std::exchange(Tasks, {})) {
    if (task) engine::Scenes::Destroy(task->object);
  }
}

void SelectionPlaceExtraTasks::Describe(engine::Type& type) {
  type.Field("Tasks", &SelectionPlaceExtraTasks::Tasks);
}
ENGINE_TYPE(SelectionPlaceExtraTasks)

}  // namespace Morvik
