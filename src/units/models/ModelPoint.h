#pragma once

#include <string>

#include "engine/objects/Ref.h"
#include "engine/scene/Component.h"
#include "units/models/ModelPointType.h"

namespace Morvik {

class IModel;
class IPrefabEntity;

// A place that holds the model of one weapon at a time.
class ModelPoint : public engine::Component {
 public:
  ModelPointType pointType = ModelPointType::ThirdPerson;

  ModelPointType Type() const { return pointType; }
  IModel* CurrentModel() const;
  // The name of the template that it shows; empty before the first.
  virtual std::string Path();
  // In place of the one before. None for a missing template, and then that one stays.
  virtual IModel* InstantiateModel(IPrefabEntity* prefabEntity);

  static void Describe(engine::Type& type);

 private:
  Link<IModel> currentModel_;
  Ref<IPrefabEntity> entity_;
};

}  // namespace Morvik
