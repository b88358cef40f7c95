#pragma once

#include <vector>

#include "engine/maths/Color.h"
#include "engine/maths/Rect.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Ref.h"

namespace engine {

class Material;
class Painter;
class ParticleSystem;
class RoundShadow;
class StripRenderer;
class Texture;
class Viewpoint;

// Draws what has no body: particles, strips, halos, round shadows, and what lies over a whole picture.
class EffectDrawing {
 public:
  void DrawParticles(Painter& painter, const Viewpoint& viewpoint, ParticleSystem& particles, float alpha);
  void DrawStrip(Painter& painter, const Viewpoint& viewpoint, const StripRenderer& strip, float alpha);
  // A soft glow in the air around a place.
  void DrawHalo(Painter& painter, const Viewpoint& viewpoint, const Vector3& center, float radius,
                const Color& color);
  void DrawRoundShadow(Painter& painter, const Viewpoint& viewpoint, const RoundShadow& shadow);
  // Darkens a part of the screen towards its corners.
  static void DrawVignette(Painter& painter, const Rect& area);
  // Distorts all that is drawn so far, as the material's Material::waves says.
  static void DrawWaves(Painter& painter, const Material& material);

 private:
  std::vector<Vector3> points_;  // of a strip, kept for their memory
  Ref<Texture> dot_;             // a particle without a texture
  Ref<Texture> halo_;
  Ref<Texture> shadow_;
};

}  // namespace engine
