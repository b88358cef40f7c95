/*
 * Loads a weapon's model by name and shows it at this point, in the view that pointType names. The
 * model and its entity change together, after the template has been found, so Path and
 * CurrentModel speak of the same weapon.
 */
#include "units/models/ModelPoint.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/content/Resources.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "units/entities/IPrefabEntity.h"
#include "units/models/Model.h"

namespace Morvik {

IModel* ModelPoint::CurrentModel() const { return currentModel_; }

std::string ModelPoint::Path() { return entity_ ? entity_->PrefabBase() : std::string(); }

IModel* ModelPoint::InstantiateModel(IPrefabEntity* prefabEntity) {
  // A subfolder "Rifle" and a base name "Gun1" give "Models/Weapons/Rifle/Gun1".
  const std::string path =
      engine::Text::Format("Models/Weapons/{0}/{1}", prefabEntity->Subfolder(), prefabEntity->PrefabBase());
  Model* original = engine::Resources::Load<Model>(path);
  if (!original) {
    engine::Log::Error(object->name + " path: " + path + " - not found!", this);
    return nullptr;
  }
  // Waits until the template is known to exist; earlier, a wrong path would leave the point empty.
  if (currentModel_) currentModel_->DestroySelf();
  Model* model = engine::Instantiate(original);
  currentModel_ = model;
  entity_ = prefabEntity;
  model->SetParent(transform, pointType);
  const std::string line = object->name + " path: " + prefabEntity->PrefabBase() + " - instantiated!";
  engine::Log::Info(ExtensionMethods::FormatString(line, "color:cyan"), this);
  return model;
}

void ModelPoint::Describe(engine::Type& type) { type.Field("pointType", &ModelPoint::pointType); }
ENGINE_TYPE(ModelPoint)

}  // namespace Morvik
