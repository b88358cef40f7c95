#pragma once

#include <cstdint>
#include <vector>

#include "engine/drawing/MeshDrawing.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Ref.h"

namespace engine {

class Camera;
class Component;
class Painter;
class ParticleSystem;
class Renderer;
class RichLabel;
class SpriteRenderer;
class StripRenderer;
class Viewpoint;

// Draws what stands in the world.
class SceneDrawing {
 public:
  // All cameras, in their order.
  void Draw(Painter& painter, Vector2 screenSize);
  // One thing that stands in the UI, in front of all that was drawn before.
  void DrawEffect(Painter& painter, Vector2 screenSize, Renderer& renderer, float alpha);

 private:
  // What lets something through: these are drawn after the solids, from far to near.
  struct Layer {
    int32_t order;
    float distance;
    Component* component;  // a renderer or a label
  };

  void DrawCamera(Painter& painter, const Camera& camera, Vector2 screenSize);
  void Draw(Painter& painter, const Viewpoint& viewpoint, Component& component, float alpha);
  void DrawSprite(Painter& painter, const Viewpoint& viewpoint, const SpriteRenderer& renderer, float alpha);
  void DrawParticles(Painter& painter, const Viewpoint& viewpoint, const ParticleSystem& particles,
                     float alpha);
  void DrawStrip(Painter& painter, const Viewpoint& viewpoint, const StripRenderer& strip, float alpha);
  void DrawLabel(Painter& painter, const Viewpoint& viewpoint, const RichLabel& label);

  MeshDrawing meshes_;
  std::vector<Layer> layers_;    // these two are kept for their memory
  std::vector<Vector3> points_;  // of a strip
  Ref<Texture> dot_;             // a particle without a texture
  Ref<Texture> vignette_;
};

}  // namespace engine
