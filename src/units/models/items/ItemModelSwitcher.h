#pragma once

#include <string>

#include "engine/objects/Map.h"
#include "units/looks/CustomizeType.h"
#include "units/models/ModelSwitcher.h"

namespace Morvik {

class ItemPoint;
class ModelItem;

// Dresses a character: the item of its message goes onto the item point for the message's slot.
class ItemModelSwitcher : public ModelSwitcher {
 public:
  Model* SetModel(const Params& parameters) override;
  using ModelSwitcher::InstantiateModel;
  Model* InstantiateModel(Model* model) override;

 private:
  ItemPoint* PointOf(CustomizeType type);
  engine::Transform* Bone(const std::string& name);

  engine::Map<CustomizeType, Link<ItemPoint>> points_;
  engine::Map<CustomizeType, Link<ModelItem>> itemsByType_;
  engine::Map<std::string, Link<engine::Transform>> bonesByName_;  // none for those that it lacks
};

}  // namespace Morvik
