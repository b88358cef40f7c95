/*
 * Turns a data record into a model in the scene. Init stores the record and OnChangeData follows
 * its reference to a template, asks the pool for an object and hands it to SetModel, which
 * replaces the old model and then raises onModelLoaded. SetData only stores, so OnChangeData must
 * follow before the new record shows.
 */
#include "units/models/ModelLoader.h"

#include "core/pools/IPool.h"
#include "data/records/Data.h"
#include "data/references/Reference.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

Data* ModelLoader::Data() const { return data_; }

void ModelLoader::SetData(Morvik::Data* data) { data_ = data; }

engine::Transform* ModelLoader::ModelTransform() const {
  return currentModel_ ? currentModel_->transform : nullptr;
}

void ModelLoader::Init(Morvik::Data* data) {
  data_ = data;
  OnChangeData();
}

void ModelLoader::OnChangeData() {
  Reference* reference = data_ ? As<Reference>(data_->Reference()) : nullptr;
  IPool* pool = Pool();
  engine::Transform* model =
      reference && pool ? pool->Get<engine::Transform>(reference->Id(), reference->prefab) : nullptr;
  // On failure the earlier model stays in place and onModelLoaded is not raised, though data_
  // already holds the new record.
  if (!model)
    return engine::Log::Error(object->name + " has no model for " + (data_ ? data_->ToString() : "NULL"),
                              this);
  SetModel(model->object);
}

void ModelLoader::SetModel(engine::SceneObject* model) {
  // Setting the current model again must not destroy it.
  if (currentModel_ && currentModel_ != model) engine::Scenes::Destroy(currentModel_);
  currentModel_ = model;
  model->transform->SetParent(modelParent ? modelParent.Get() : transform, false);
  onModelLoaded();
}

void ModelLoader::Describe(engine::Type& type) {
  type.Field("onModelLoaded", &ModelLoader::onModelLoaded);
  type.Field("modelParent", &ModelLoader::modelParent);
}
ENGINE_TYPE(ModelLoader)
ENGINE_TYPE(UnitModelLoader)

}  // namespace Morvik
