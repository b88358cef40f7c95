/*
 * Keeps a hole usable again and again: each completed use resets the processor, makes the hole
 * interactable once more and sends the unit down to this object.
 */
#include "projects/skelvane/map/escapes/CollapseManager.h"

#include "combat/interaction/IActor.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "combat/interaction/InteractiveSimpleProcessor.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/map/MapUnits.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void CollapseManager::WhenStarted() {
  if (!processor) return;
  processor->Reset();
  processor->onComplete.Add(this, &CollapseManager::OnComplete);
}

void CollapseManager::OnComplete(const std::vector<Ref<IActor>>& actors) {
  // Without the reset and the line after it, the hole would serve a single jump.
  processor->Reset();
  if (behaviour) behaviour->SetInteractable(true);
  // The first actor of the list jumps; with an empty list, or an actor without a unit, nobody
  // does.
  if (IUnitController* jumper = actors.empty() ? nullptr : MapUnits::UnitOf(actors.front()))
    jumper->JumpDown(transform->Position());
}

void CollapseManager::Describe(engine::Type& type) { type.Field("behaviour", &CollapseManager::behaviour); }
ENGINE_TYPE(CollapseManager)

}  // namespace Morvik
