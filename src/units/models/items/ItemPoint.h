#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "units/looks/CustomizeType.h"
#include "units/models/ModelPoint.h"

namespace engine {
class SkinnedRenderer;
}  // namespace engine

namespace Morvik {

class ModelItem;

// Where a character wears one kind of item: a skin of its own that takes the item's mesh.
class ItemPoint : public ModelPoint {
 public:
  CustomizeType type = CustomizeType::None;
  Ref<engine::Transform> rootBone;
  Ref<engine::SkinnedRenderer> skin;

  using ModelPoint::InstantiateModel;
  // Puts on the item with this id in the catalogue; -1 takes off.
  void InstantiateModel(int32_t itemID);
  // Takes the mesh of an item's skin, and in place of each of its bones the one that `find` knows by that
  // name.
  void Wear(engine::SkinnedRenderer* itemSkin,
            const std::function<engine::Transform*(const std::string&)>& find);
  // The root itself or a bone below it, but never one of those that items bring along.
  static engine::Transform* FindBone(engine::Transform* root, const std::string& name);

  static void Describe(engine::Type& type);

 private:
  Link<ModelItem> copy_;  // hidden
};

}  // namespace Morvik
