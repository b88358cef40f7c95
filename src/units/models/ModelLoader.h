#pragma once

#include "core/services/BehaviourBase.h"
#include "engine/objects/Event.h"

namespace Morvik {

class Data;

// Shows the model of one of the player's records: the template that its reference names.
class ModelLoader : public BehaviourBase {
 public:
  engine::Event<> onModelLoaded;
  Ref<engine::Transform> modelParent;  // none: its own transform

  engine::Event<>& OnModelLoaded() { return onModelLoaded; }
  Morvik::Data* Data() const;
  void SetData(Morvik::Data* data);
  // None before the first.
  engine::Transform* ModelTransform() const;

  // Sets the record and loads its model. That is there when the call returns.
  void Init(Morvik::Data* data);
  void OnChangeData();
  // Destroys the one before.
  virtual void SetModel(engine::SceneObject* model);

  static void Describe(engine::Type& type);

 private:
  Link<engine::SceneObject> currentModel_;
  Ref<Morvik::Data> data_;
};

class UnitModelLoader : public ModelLoader {};

}  // namespace Morvik
