#pragma once

#include <vector>

#include "data/references/ReferenceCollectionOf.h"
#include "data/references/ReferenceSelectableObject.h"
#include "economy/prices/ReferencePriceResource.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector2.h"

namespace engine {
class Material;
class Mesh;
}  // namespace engine

namespace Morvik {

// A colour of a car. Its paint is a place in a palette texture, so a car changes its colour by other texture
// coordinates.
class ReferenceColorTraffic : public ReferenceSelectableObject {
 public:
  engine::Color color = engine::Color::White();  // of its swatch
  Ref<engine::Material> material;
  Ref<ReferencePriceResource> price =
      New<ReferencePriceResource>(ReferenceType::Resources, "resources.money", 500);
  // The same car in this paint: its texture coordinates are those of the colour.
  Ref<engine::Mesh> painted;

  const engine::Color& Color() const { return color; }
  engine::Material* Material() const { return material; }
  IPrice* Price() const { return price; }
  // One a vertex of the car's mesh.
  const std::vector<engine::Vector2>& UV() const;
  void SetUV(std::vector<engine::Vector2> coordinates) { uv_ = std::move(coordinates); }

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  std::vector<engine::Vector2> uv_;
};

class ReferenceColorsTraffic : public ReferenceCollectionOf<ReferenceColorTraffic, ReferenceType::Colors> {};

}  // namespace Morvik
