/*
 * Dresses a figure in two stages. The inherited path loads a template and comes back to
 * InstantiateModel here, which copies it to the point for its type and files it in itemsByType_.
 * SetModel then lends the copy's mesh, bones and texture to the point's own skin and hides the
 * copy's. Points and bones are looked up once and kept.
 */
#include "units/models/items/ItemModelSwitcher.h"

#include "core/helpers/ExtensionMethods.h"
#include "economy/offers/WeaponSlot.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/renderers/SkinnedRenderer.h"
#include "engine/objects/Log.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "units/models/items/ItemPoint.h"
#include "units/models/items/ModelItem.h"

namespace Morvik {

Model* ItemModelSwitcher::SetModel(const Params& parameters) {
  const CustomizeType slot = ExtensionMethods::ToType(parameters.Get<WeaponSlot>());
  if (slot == CustomizeType::None) return nullptr;
  // The old item goes before the new one is loaded, so a failed load does not bring it back.
  if (ModelItem* worn = itemsByType_[slot]) worn->DestroySelf();
  if (!ModelSwitcher::SetModel(parameters)) return nullptr;
  // InstantiateModel files the item under its own type, so the new one is found here only if that
  // type matches the slot.
  ModelItem* item = itemsByType_[slot];
  ItemPoint* point = PointOf(slot);
  if (!item || !point) return nullptr;

  engine::SkinnedRenderer* itemSkin = item->Skin();
  if (!itemSkin || !point->skin) return item;
  point->Wear(itemSkin, [&](const std::string& name) { return Bone(name); });
  engine::Material* material = point->skin->OwnMaterial();
  if (material && itemSkin->SharedMaterial()) material->SetTexture(itemSkin->SharedMaterial()->Texture());
  // Else it would be seen a second time, on its own bones.
  itemSkin->SetEnabled(false);
  return item;
}

Model* ItemModelSwitcher::InstantiateModel(Model* model) {
  auto* original = As<ModelItem>(model);
  // A template of another class stops the call with an exception, unlike a missing point, which is
  // logged and answered with null.
  if (!original) throw engine::InvalidCast(model->object->name + " is no ModelItem");
  ItemPoint* point = PointOf(original->type);
  if (!point) {
    engine::Log::Error(object->name + " ItemPoint '" + engine::ToText(original->type) + "' was not found!",
                       this);
    return nullptr;
  }
  ModelItem* item = engine::Instantiate(original, point->transform);
  itemsByType_[item->type] = item;
  if (item->Skin()) item->Skin()->rootBone = point->rootBone;
  return item;
}

ItemPoint* ItemModelSwitcher::PointOf(CustomizeType type) {
  // Searches until at least one point is found; points added after that are not noticed. Of two
  // for one type the later counts.
  if (points_.empty()) {
    for (ItemPoint* point : object->GetAllBelow<ItemPoint>(true)) points_[point->type] = point;
  }
  const Link<ItemPoint>* point = points_.find(type);
  return point ? point->Get() : nullptr;
}

engine::Transform* ItemModelSwitcher::Bone(const std::string& name) {
  if (const Link<engine::Transform>* known = bonesByName_.find(name)) return *known;
  // A failed search is stored as well, so a lacking bone costs one walk through the figure, not
  // one for each item.
  return bonesByName_.set(name, ItemPoint::FindBone(root, name));
}

ENGINE_TYPE(ItemModelSwitcher)

}  // namespace Morvik
