#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"

namespace engine {
class Gui;
class Material;
class Renderer;
class Texture;
}  // namespace engine

namespace Morvik {

// Shows a model with one material and one "_MatCap" texture after another, and in its place the toon sample.
class SampleScene : public BehaviourBase {
 public:
  std::vector<Ref<engine::Texture>> textures;  // at least one of each
  std::vector<Ref<engine::Material>> materials;
  Ref<engine::Texture> checker;  // the main texture of all materials
  Ref<engine::SceneObject> model;
  bool toonSample = false;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

 private:
  void Draw();
  void DrawChoices(engine::Gui& gui, float width);
  void Wear(engine::Material* material, engine::Texture* matCap);

  Ref<engine::Renderer> modelRenderer_;
  Ref<engine::SceneObject> peanut_;  // the toon sample; far behind the camera while the model is seen
};

}  // namespace Morvik
