#pragma once

#include <cstdint>
#include <vector>

#include "engine/drawing/EffectDrawing.h"
#include "engine/drawing/MeshDrawing.h"
#include "engine/maths/Vector2.h"

namespace engine {

class Camera;
class Component;
class Painter;
class Renderer;
class RichLabel;
class Viewpoint;

// Draws what stands in the world.
class SceneDrawing {
 public:
  // All cameras, in their order.
  void Draw(Painter& painter, Vector2 screenSize);
  // One thing that stands in the UI, in front of all that was drawn before.
  void DrawEffect(Painter& painter, Vector2 screenSize, Renderer& renderer, float alpha);
  // Whether a texture lets something through.
  bool HasHoles(const DrawList::Sheet& sheet) { return meshes_.HasHoles(sheet); }

 private:
  // What lets something through: these are drawn after the solids, from far to near.
  struct Layer {
    int32_t order;
    float distance;
    Component* component;  // a renderer or a label
  };

  void DrawCamera(Painter& painter, const Camera& camera, Vector2 screenSize);
  // Hands a solid to the meshes, and keeps anything else for its turn.
  void Sort(DrawList& list, const Viewpoint& viewpoint, Renderer& renderer);
  void AddLayer(const Viewpoint& viewpoint, Component& component, int32_t order);
  void DrawLayers(Painter& painter, const Viewpoint& viewpoint);
  void DrawHalos(Painter& painter, const Viewpoint& viewpoint);
  void Draw(Painter& painter, const Viewpoint& viewpoint, Component& component, float alpha);
  void DrawLabel(Painter& painter, const Viewpoint& viewpoint, const RichLabel& label);

  MeshDrawing meshes_;
  EffectDrawing effects_;
  // Of the camera that is being drawn; kept for their memory.
  std::vector<Layer> layers_;
  std::vector<const RoundShadow*> shadows_;
  std::vector<const MeshRenderer*> haloed_;
  const Material* waves_ = nullptr;  // which distort what all cameras have drawn
};

}  // namespace engine
