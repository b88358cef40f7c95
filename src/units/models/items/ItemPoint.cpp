/*
 * Lets a figure wear an item by giving the item's mesh to a skin that is already part of the
 * figure. The item's bones are exchanged for the figure's bones of the same names, so the mesh
 * follows the figure's movement. InstantiateModel finds the item by id and keeps a hidden copy,
 * while Wear and FindBone also serve callers that bring their own copy.
 */
#include "units/models/items/ItemPoint.h"

#include "combat/weapons/IWeaponEntity.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "economy/offers/WeaponSlot.h"
#include "engine/content/Resources.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/renderers/SkinnedRenderer.h"
#include "engine/objects/Log.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "units/models/items/ModelItem.h"
#include "world/flow/IEntitiesContainer.h"

namespace Morvik {

void ItemPoint::InstantiateModel(int32_t itemID) {
  if (itemID == -1 && skin) skin->mesh = nullptr;
  auto* entities = OptionalServices::Entities();
  IWeaponEntity* entity = entities ? entities->GetWeaponByID(itemID) : nullptr;
  // An unknown id other than -1 leaves what is worn unchanged.
  if (!entity) return;
  const std::string path = "Models/Items/" + engine::ToText(entity->Slot()) + "/" + entity->PrefabBattle();
  ModelItem* original = engine::Resources::Load<ModelItem>(path);
  if (!original) return engine::Log::Error("Item path '" + path + "' is not found!", this);

  // The bones of the common figure have no "Root" above them.
  engine::Transform* root = FindBone(transform->Root(), "Root");
  if (!root) root = rootBone;
  // Only after the template has loaded, so a wrong path keeps the earlier copy.
  if (copy_) copy_->DestroySelf();
  copy_ = engine::Instantiate(original, transform);
  Wear(copy_->Skin(), [&](const std::string& name) { return FindBone(root, name); });
  copy_->SetActive(false);
}

void ItemPoint::Wear(engine::SkinnedRenderer* itemSkin,
                     const std::function<engine::Transform*(const std::string&)>& find) {
  if (!skin || !itemSkin) return;
  skin->mesh = itemSkin->mesh;
  skin->bones.clear();
  // A mesh refers to its bones by index, so a bone that is not found keeps its place as null. If
  // the second of three is lacking, the third must still be at index 2.
  for (engine::Transform* bone : itemSkin->bones)
    skin->bones.emplace_back(bone ? find(bone->object->name) : nullptr);
}

engine::Transform* ItemPoint::FindBone(engine::Transform* root, const std::string& name) {
  // Copies of items hang below the figure and have bones with the same names. Stopping at a
  // ModelItem shuts out its whole branch, so the search cannot end on an item's bone.
  if (!root || root->object->Get<ModelItem>()) return nullptr;
  if (root->object->name == name) return root;
  // Goes depth first, so of two bones with one name the first in child order wins.
  for (engine::Transform* child : root->Children()) {
    if (engine::Transform* bone = FindBone(child, name)) return bone;
  }
  return nullptr;
}

void ItemPoint::Describe(engine::Type& type) {
  type.Field("type", &ItemPoint::type);
  type.Field("rootBone", &ItemPoint::rootBone);
  type.Field("skin", &ItemPoint::skin);
}
ENGINE_TYPE(ItemPoint)

}  // namespace Morvik
