/*
 * Loads the object at the path and places an instance of it below the point. If nothing can be
 * loaded, the component starts without hands and reports nothing.
 */
#include "units/animation/hands/HandsController.h"

#include "engine/content/Resources.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void HandsController::WhenStarted() {
  if (auto* hands = engine::Resources::Load<engine::SceneObject>(path))
    engine::Instantiate(hands, point.Get());
}

void HandsController::Describe(engine::Type& type) {
  type.Field("point", &HandsController::point);
  type.Field("path", &HandsController::path);
}
ENGINE_TYPE(HandsController)
ENGINE_TYPE(FPBodyAnimator)

}  // namespace Morvik
