/*
 * Switches the stadium to the stage of a challenge and checks that each challenge can be
 * completed. Stages are found by the name of their object, which must equal the id of the
 * challenge, both in the game and in the check.
 */
#include "projects/traffic/launch/stages/StadiumController.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "engine/content/ContentRule.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "projects/traffic/data/launch/ReferenceChallengeVelkarro.h"
#include "projects/traffic/launch/props/CollisionController.h"
#include "projects/traffic/launch/stages/StageLogic.h"

namespace Morvik {

StageLogic* StadiumController::GetStage(const std::string& id) {
  StageLogic* found = nullptr;
  // The search goes on after a match, so of two stages with the same name the last is taken.
  for (StageLogic* stage : stages) {
    if (stage && stage->object->name == id) found = stage;
  }
  if (!found) DebugTools::Error(this, DebugSubject::DEV1, "STAGE LOGIC {0} was not found!", id);
  // Disabling hides a stage's own objects. One that is also listed by the found stage is hidden
  // here and shown again below; the other way round it would stay hidden.
  for (StageLogic* stage : stages) {
    if (stage && stage != found) stage->Enable(false);
  }
  // Last, since stages may share scenery.
  if (found) found->Enable(true);
  // Null for an unknown name, with all stages switched off.
  return found;
}

void StadiumController::Describe(engine::Type& type) { type.Field("stages", &StadiumController::stages); }
ENGINE_TYPE(StadiumController)

// The name of a challenge says what is measured. Elsewhere something has to be hit.
static const engine::ContentRule<ReferenceChallengeVelkarro> challengeRule(
    [](ReferenceChallengeVelkarro& challenge, engine::Faults& faults) {
      const std::string id = challenge.Id();
      if (engine::Text::Contains(id, "highjump") || engine::Text::Contains(id, "longjump")) return;
      for (StageLogic* stage : engine::Client::Current().scenes.All<StageLogic>(true)) {
        if (stage->object->name != id) continue;
        const auto things = stage->object->GetAllBelow<CollisionController>(true);
        // One winning thing on a stage of that name is enough.
        if (std::ranges::any_of(things, [](const auto* thing) { return thing->win; })) return;
      }
      // Reached as well when no stage has the name of the challenge.
      faults.push_back(
          engine::Text::Format("Nothing can complete {0}: it needs \"highjump\" or \"longjump\" in its id, "
                               "or a CollisionController with \"win\" on its stage",
                               id));
    });

}  // namespace Morvik
