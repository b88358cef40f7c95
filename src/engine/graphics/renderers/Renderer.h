#pragma once

#include <vector>

#include "engine/objects/Ref.h"
#include "engine/scene/Component.h"

namespace engine {

class Material;

// What makes a scene object visible. Its materials are shared with all who use the same assets, until
// somebody asks for its own.
class Renderer : public Component {
 public:
  // The first material, or none; and all of them. Changes to a material show wherever it is used.
  Material* SharedMaterial() const;
  void SetSharedMaterial(Material* material);
  const std::vector<Ref<Material>>& SharedMaterials() const { return materials_; }
  void SetSharedMaterials(std::vector<Ref<Material>> materials) { materials_ = std::move(materials); }

  // The same as copies that belong to this renderer alone. They are made when first asked for, and take the
  // place of the shared ones.
  Material* OwnMaterial();
  std::vector<Ref<Material>> OwnMaterials();

  // It is on, and some of it may be in a camera's view, with a screen or without; what stands in front of it
  // doesn't count. While no camera is on, nothing is out of view.
  bool IsVisible() const;
  // For tests: the answer from now on.
  void SetVisible(bool visible) { visibility_ = visible ? 1 : -1; }

  static void Describe(engine::Type& type);

 protected:
  // How far from its object's origin it may show, before that is scaled; no end unless a subclass knows one.
  virtual float Reach() const;

  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  Material* MakeOwn(size_t place);

  std::vector<Ref<Material>> materials_;
  std::vector<Ref<Material>> own_;  // the copies made so far, by place
  size_t place_ = 0;                // in the scenery, while it is on
  int8_t visibility_ = 0;
};

}  // namespace engine
