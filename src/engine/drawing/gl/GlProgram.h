#pragma once

#include <cstdint>

#include "engine/drawing/DrawList.h"

namespace engine {

// The shaders for one kind of step. Each is compiled with just the features that it needs: in software, even
// a branch that isn't taken costs time.
class GlProgram {
 public:
  enum Feature : uint32_t {
    Meshes = 1,    // otherwise flat shapes
    Textured = 2,  // these three only for meshes
    Skinned = 4,
    Baked = 8,
    Foggy = 16,
    Shadowed = 32,
    CastsShadow = 64,  // draws into the shadow map
  };
  // The texture units from which it reads.
  enum Unit : uint32_t { SheetUnit, ShadowUnit, JointUnit, ClipUnit };
  // A row of the texture of joints holds so many, of three texels each.
  static constexpr int32_t jointsInRow = 256;

  // Raises an exception with the driver's words if that can't compile it.
  explicit GlProgram(uint32_t features);

  static uint32_t FeaturesOf(const DrawList::Step& step, const DrawList::View& view);
  // Makes it the current program, for this step.
  void Use(const DrawList::Step& step, const DrawList::View& view);

 private:
  void SetView(const DrawList::View& view);

  uint32_t name_;
  int32_t tiling_, clipRange_, side_;  // places of the uniforms that differ from step to step
  DrawList::View view_;                // whose numbers it has
};

}  // namespace engine
