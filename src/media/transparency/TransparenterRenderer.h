#pragma once

#include <vector>

#include "engine/scene/Routine.h"

namespace engine {
class Material;
class Renderer;
}  // namespace engine

namespace Morvik {

// Fades one renderer out and in again. A whole fade takes half a second.
class TransparenterRenderer : public engine::Object {
 public:
  Ref<engine::Renderer> renderer;
  std::vector<Ref<engine::Material>> normalMaterials;       // the renderer's shared ones unless set
  std::vector<Ref<engine::Material>> transparentMaterials;  // which fade; its own copies unless set
  float targetAlpha = 0;                                    // at 0 the renderer ends switched off

  void Init();
  // Gives the renderer another look, at the alpha that it has now.
  void SetMaterial(engine::Material* material);
  // Fades in or out from where it stands, in a routine of the owner.
  void On(bool on, engine::Component* owner);

  static void Describe(engine::Type& type);

 private:
  Routine Hide();
  Routine Show();
  float Alpha() const;
  void SetAlpha(float alpha);
  // Moves the alpha by this frame's share, and returns it.
  float Approach(float alpha, float target);

  Routine fade_;
};

}  // namespace Morvik
