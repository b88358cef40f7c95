/*
 * Completes the record of a look with a default currency for its price and holds the renderer that
 * SetSkin hands over, which is not among the described fields.
 */
#include "projects/crowd/data/objects/ReferenceUnitCrowd.h"

#include "engine/graphics/Material.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/renderers/SkinnedRenderer.h"
#include "engine/objects/Type.h"

namespace Morvik {

engine::SkinnedRenderer* ReferenceUnitCrowd::Skin() const { return skin_; }

void ReferenceUnitCrowd::SetSkin(engine::SkinnedRenderer* skin) { skin_ = skin; }

void ReferenceUnitCrowd::Keys(RecordKeys& keys) {
  ReferenceObjectCrowd::Keys(keys);
  if (!keys.IsReading()) return;

  // Type and id are filled in one by one: a record that names only the id keeps it and just gets
  // the type. Both tests need the price that the base has read above.
  if (priceResource->ResourceType() == ReferenceType::None)
    priceResource->SetResourceType(ReferenceType::Resources);
  if (priceResource->ResourceId().empty()) priceResource->SetResourceId("resources.money");
}

void ReferenceUnitCrowd::Describe(engine::Type& type) {
  type.Stored("isNeutral", &ReferenceUnitCrowd::isNeutral);
  type.Field("mesh", &ReferenceUnitCrowd::mesh);
  type.Field("meshHQ", &ReferenceUnitCrowd::meshHQ);
  type.Field("meshNA", &ReferenceUnitCrowd::meshNA);
  type.Field("material", &ReferenceUnitCrowd::material);
}
ENGINE_TYPE(ReferenceUnitCrowd)
ENGINE_TYPE(ReferenceUnitsCrowd)

}  // namespace Morvik
