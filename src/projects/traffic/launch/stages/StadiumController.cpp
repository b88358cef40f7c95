#include "projects/traffic/launch/stages/StadiumController.h"

#include "core/debug/DebugTools.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/traffic/launch/stages/StageLogic.h"

namespace Morvik {

StageLogic* StadiumController::GetStage(const std::string& id) {
  StageLogic* found = nullptr;
  for (StageLogic* stage : stages) {
    if (stage && stage->object->name == id) found = stage;
  }
  if (!found) DebugTools::Error(this, DebugSubject::DEV1, "STAGE LOGIC {0} was not found!", id);
  for (StageLogic* stage : stages) {
    if (stage && stage != found) stage->Enable(false);
  }
  // Last, since stages may share scenery.
  if (found) found->Enable(true);
  return found;
}

void StadiumController::Describe(engine::Type& type) { type.Field("stages", &StadiumController::stages); }
ENGINE_TYPE(StadiumController)

}  // namespace Morvik
