/*
 * When the boarding completes, pairs the actors with the seats by index, copies the look of each
 * unit onto its figure and only then switches the figure on. With five actors and four seats, the
 * fifth isn't shown. The completion hands over the actors, so nothing is kept here between calls.
 */
#include "projects/skelvane/map/escapes/EscapePassengers.h"

#include <algorithm>

#include "combat/interaction/IActor.h"
#include "combat/interaction/InteractiveSimpleProcessor.h"
#include "engine/graphics/renderers/SkinnedRenderer.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void EscapePassengers::Dress(engine::SceneObject* figure, engine::SceneObject* unit) {
  // A part that is switched off itself isn't worn, but one below a switched-off parent still
  // counts, which lets a hidden unit be copied.
  for (auto* worn : unit->GetAllBelow<engine::SkinnedRenderer>(true)) {
    if (!worn->mesh || !worn->IsEnabled() || !worn->object->IsActiveSelf()) continue;
    auto* look =
        engine::SceneObject::Create(worn->object->name, figure->transform)->Add<engine::SkinnedRenderer>();
    look->mesh = worn->mesh;
    look->SetSharedMaterials(worn->SharedMaterials());
    look->FindBones();
  }
}

// Its own object is switched on by the completion, perhaps after this has been told of it.
void EscapePassengers::WhenCreated() {
  if (processor) processor->onComplete.Add(this, &EscapePassengers::OnComplete);
}

void EscapePassengers::OnComplete(const std::vector<Ref<IActor>>& actors) {
  for (size_t i = 0; i < std::min(actors.size(), seats.size()); i++) {
    // A missing actor leaves his seat empty; those after him keep theirs.
    if (!actors[i] || !seats[i]) continue;
    Dress(seats[i], actors[i]->Transform()->object);
    seats[i]->SetActive(true);
  }
}

void EscapePassengers::Describe(engine::Type& type) {
  type.Field("processor", &EscapePassengers::processor);
  type.Field("seats", &EscapePassengers::seats);
}
ENGINE_TYPE(EscapePassengers)

}  // namespace Morvik
