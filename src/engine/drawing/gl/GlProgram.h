#pragma once

#include <cstdint>

#include "engine/drawing/DrawList.h"

namespace engine {

// The shaders for one kind of step. Each is compiled with just the features that it needs: in software, even
// a branch that isn't taken costs time.
class GlProgram {
 public:
  enum Feature : uint32_t {
    Meshes = 1 << 0,  // otherwise flat shapes, unless it covers the screen
    Screen = 1 << 1,
    Textured = 1 << 2,
    Foggy = 1 << 3,
    // Of meshes.
    Skinned = 1 << 4,
    Baked = 1 << 5,
    Holed = 1 << 6,
    Dissolving = 1 << 7,
    Shadowed = 1 << 8,
    CastsShadow = 1 << 9,  // draws into the shadow map
    TwoLamps = 1 << 10,
    FourLamps = 1 << 11,
    MoreLight = 1 << 12,  // only the lamps
    Shiny = 1 << 13,      // has a highlight or a rim
    Best = 1 << 14,
    Outlined = 1 << 18,  // only the outline
    Open = 1 << 19,      // around the view's subject
    // Of what covers the screen. Without any of these it enlarges the picture.
    Sky = 1 << 15,
    SoftensEdges = 1 << 16,
    Waves = 1 << 17,
  };
  // The texture units from which it reads.
  enum Unit : uint32_t { SheetUnit, ShadowUnit, JointUnit, ClipUnit };
  // A row of the texture of joints holds so many, of three texels each.
  static constexpr int32_t jointsInRow = 256;

  // Raises an exception with the driver's words if that can't compile it.
  explicit GlProgram(uint32_t features);

  static uint32_t FeaturesOf(const DrawList& list, const DrawList::Step& step);
  // Makes it the current program, for this step.
  void Use(const DrawList& list, const DrawList::Step& step);
  // For a filter: the part of the picture that is filled, and the size of that picture in pixels.
  void SetSource(Vector2 part, Vector2 size);

 private:
  void SetView(const DrawList::View& view);
  void SetLamps(const DrawList& list, const DrawList::LampSet& set);

  uint32_t name_;
  int32_t tiling_, clipRange_, side_, finish_, rim_, outline_, lamps_,
      waves_;            // places of the uniforms that differ from step to step
  DrawList::View view_;  // whose numbers it has
};

}  // namespace engine
