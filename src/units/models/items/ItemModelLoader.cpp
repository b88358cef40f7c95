/*
 * Adds a step to the loading of a model: a routine that waits for the player's unit, compares
 * teams and may change the shader. It reads the record and the model after the wait, so it works
 * on whatever is current by then.
 */
#include "units/models/items/ItemModelLoader.h"

#include "core/services/OptionalServices.h"
#include "data/records/Data.h"
#include "data/references/IReference.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/renderers/Renderer.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "units/controllers/IUnitController.h"
#include "units/models/items/ITeamItem.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

void ItemModelLoader::SetModel(engine::SceneObject* model) {
  ModelLoader::SetModel(model);
  Start(MarkForeign());
}

Routine ItemModelLoader::MarkForeign() {
  while (!OptionalServices::GameManager() || !GameManager()->Current()) co_await FrameEnd();
  ITeamItem* item = Data() ? As<ITeamItem>(Data()->Reference()) : nullptr;
  if (!ModelTransform() || !item) co_return;
  const int64_t team = item->Team();
  // With the player on team 1, an item for team 0 goes on to the new shader; one for team 1 or
  // team 2 stops here.
  if ((team != 0 && team != 1) || team == GameManager()->Current()->Team()) co_return;
  auto* renderer = ModelTransform()->object->GetBelow<engine::Renderer>();
  if (engine::Material* material = renderer ? renderer->OwnMaterial() : nullptr)
    material->shader = "Mobile/Diffuse";
}

ENGINE_TYPE(ItemModelLoader)

}  // namespace Morvik
