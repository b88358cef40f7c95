#pragma once

#include "data/references/ReferenceCollectionOf.h"
#include "projects/crowd/data/objects/ReferenceObjectCrowd.h"

namespace engine {
class Material;
class Mesh;
class SkinnedRenderer;
}  // namespace engine

namespace Morvik {

// A look of the people in a crowd.
class ReferenceUnitCrowd : public ReferenceObjectCrowd {
 public:
  // That of people who belong to nobody.
  bool isNeutral = false;
  Ref<engine::Mesh> mesh;
  Ref<engine::Mesh> meshHQ;  // for close views
  Ref<engine::Mesh> meshNA;  // without animation, for gifts
  Ref<engine::Material> material;

  bool IsNeutral() const { return isNeutral; }
  engine::Mesh* Mesh() const { return mesh; }
  engine::Mesh* MeshHQ() const { return meshHQ; }
  engine::Mesh* MeshNA() const { return meshNA; }
  engine::Material* Material() const { return material; }
  // Kept by whoever has loaded the model of this look.
  engine::SkinnedRenderer* Skin() const;
  void SetSkin(engine::SkinnedRenderer* skin);

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  Ref<engine::SkinnedRenderer> skin_;
};

class ReferenceUnitsCrowd : public ReferenceCollectionOf<ReferenceUnitCrowd, ReferenceType::Units> {};

}  // namespace Morvik
