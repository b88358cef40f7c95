/*
 * Gives a car colour its texture coordinates and its record, for which Keys writes the colour and
 * material but doesn't read them back.
 */
#include "projects/traffic/data/cars/ReferenceColorTraffic.h"

#include "engine/graphics/Material.h"
#include "engine/graphics/Mesh.h"

namespace Morvik {

const std::vector<engine::Vector2>& ReferenceColorTraffic::UV() const {
  // Coordinates from SetUV win. The painted mesh is asked only while there are none, and without a
  // mesh the result is empty.
  return uv_.empty() && painted ? painted->uv : uv_;
}

void ReferenceColorTraffic::Keys(RecordKeys& keys) {
  ReferenceSelectableObject::Keys(keys);
  if (keys.IsReading()) {
    if (name.empty()) name = Id() + ".name";
    return;
  }
  keys.Write("color", Value(color));
  keys.Write("material", Value(static_cast<Object*>(material.Get())));
}

void ReferenceColorTraffic::Describe(engine::Type& type) {
  type.Field("color", &ReferenceColorTraffic::color);
  type.Field("material", &ReferenceColorTraffic::material);
  type.Field("price", &ReferenceColorTraffic::price);
  type.Field("painted", &ReferenceColorTraffic::painted);
}
ENGINE_TYPE(ReferenceColorTraffic)
ENGINE_TYPE(ReferenceColorsTraffic)

}  // namespace Morvik
