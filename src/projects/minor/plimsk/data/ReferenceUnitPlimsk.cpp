/*
 * Fills in what a skin's record leaves out, names its stored fields and numbers new skins by
 * place.
 */
#include "projects/minor/plimsk/data/ReferenceUnitPlimsk.h"

#include "engine/objects/Type.h"

namespace Morvik {

void ReferenceUnitPlimsk::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  // The defaults below are for reading only. An id of "a" gives the name "a.name" unless the
  // record has one.
  if (!keys.IsReading()) return;
  price->SetId(Id() + ".price");
  if (prefab.empty()) prefab = "Prefabs/Units/" + Id();
  if (name.empty()) name = Id() + ".name";
  if (icon.empty()) icon = Id() + ".icon";
}

void ReferenceUnitPlimsk::Describe(engine::Type& type) {
  type.Stored("price", &ReferenceUnitPlimsk::price);
  type.Stored("isDefault", &ReferenceUnitPlimsk::isDefault);
  type.Stored("boards", &ReferenceUnitPlimsk::boards);
}
ENGINE_TYPE(ReferenceUnitPlimsk)

IReference* ReferenceUnitsPlimsk::CreateItem(Dictionary* dictionary) {
  auto* skin = New<ReferenceUnitPlimsk>(dictionary);
  // Counted before the new skin is in the list: with three there, it gets 3.
  skin->order = std::ssize(items);
  return skin;
}
ENGINE_TYPE(ReferenceUnitsPlimsk)

}  // namespace Morvik
