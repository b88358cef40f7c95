#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/drawing/Detail.h"
#include "engine/maths/Color.h"
#include "engine/maths/Matrix.h"
#include "engine/maths/Projection.h"
#include "engine/maths/Rect.h"
#include "engine/maths/Vector4.h"
#include "engine/objects/Ref.h"

namespace engine {

class FloatTexture;
class Texture;
struct Geometry;

// All that a picture shows, as plain numbers and in the order of drawing. Equal lists give equal pictures.
// Places on the screen are in pixels from its upper left corner.
struct DrawList {
  static constexpr int32_t maxSuns = 3;
  static constexpr int32_t lampsPerStep = 4;

  static constexpr int32_t ShadowMapSide(Detail detail) { return detail == Detail::Best ? 2048 : 1024; }

  // What a view shows where no solid is.
  struct Sky {
    Color top, horizon, disc;
    float discRadius = 0;  // as the distance between two directions of length 1
    float stars = 0;
    Vector3 rays[3];  // the direction of the middle of the view, and from there to its right and upper edge

    friend bool operator==(const Sky&, const Sky&) = default;
  };

  // From where and in which light something is seen.
  struct View {
    Projection fromWorld;
    Rect screen;
    Vector4 eye;  // the viewer's place with w = 1; for parallel rays the direction to the viewer with w = 0
    Vector4 fog;  // times a place in the world: how much of it the fog hides
    Color fogColor;
    Color ambient[3];  // from below, the side and above
    Vector3 toSuns[maxSuns];
    Color suns[maxSuns];
    // Of the first sun: from the world into its map, where all three axes run from 0 to 1.
    Matrix toShadowMap;
    float shadowTexel = 0;  // its width in metres; 0 without shadows
    Vector4 subject;        // around its place, walls are open so many metres wide
    Sky sky;

    friend bool operator==(const View&, const View&) = default;
  };

  // A point or spot light, in the form in which the shaders read it.
  struct Lamp {
    Vector3 position;
    float inverseRange;
    Color color;
    Vector4 cone;  // times the direction to the lamp, with w = 1: how much of its light goes that way

    friend bool operator==(const Lamp&, const Lamp&) = default;
  };

  // The lamps that light a step, by their places in `lamps`.
  struct LampSet {
    std::array<uint16_t, lampsPerStep> places = {};
    uint16_t count = 0;

    // Takes in those of another set. If there is no room for all, it stays as it is and answers false.
    bool Merge(const LampSet& other, int32_t room);
    friend bool operator==(const LampSet&, const LampSet&) = default;
  };

  // What a material adds to its colour and texture: see there.
  struct Finish {
    float glow = 0, highlight = 0, dissolved = 0;
    Color rim;
    bool isAdditive = false;

    friend bool operator==(const Finish&, const Finish&) = default;
  };

  // Where colours are looked up: in a texture, a page of the atlas, or nowhere.
  struct Sheet {
    Link<Texture> texture;
    uint32_t version = 0;  // of the texture
    int32_t page = -1;
    bool repeats = false;

    friend bool operator==(const Sheet&, const Sheet&) = default;
  };

  // What makes meshes alike, so that they are drawn at once.
  struct Look {
    std::shared_ptr<const engine::Geometry> geometry;
    Sheet sheet;
    Vector2 tiles, offset;  // of the texture
    Link<FloatTexture> clip;
    Vector2 clipRange;  // the metres for 0 and for 1
    Finish finish;
    Color outline;
    float outlineWidth = 0;  // metres; 0 for none
    bool hasHoles = false;   // its texture isn't opaque all over
    bool isSkinned = false;
    bool isMirrored = false;
    bool isShell = false;  // glass that hides its own inside
    bool isOpen = false;   // around the view's subject

    friend bool operator==(const Look&, const Look&) = default;
  };

  enum class Action {
    Clear,       // the clip gets the colour
    ClearDepth,  // what stands in front of what is forgotten
    ClearShadows,
    Shadows,      // `count` instances from `first` on go into the shadow map
    Solids,       // or onto the screen, where they hide what is behind them
    Glass,        // or don't hide it
    MoreLight,    // or add the light of further lamps to a solid that is drawn already
    Outlines,     // or show only as their outlines
    Sky,          // the view's sky, behind all solids
    WorldShapes,  // `count` indices from `first` on; solids hide them
    Shapes,       // nothing hides them
    Filter,       // the world is complete: it is enlarged or its edges are softened, as the detail says
    Waves,        // all that is drawn so far is distorted
  };

  struct Step {
    Action action;
    int32_t view;
    Rect clip;  // nothing outside is drawn
    Color color;
    Look look;  // shapes have only its sheet
    uint32_t first = 0, count = 0;
    LampSet lamps = {};
    Rect texels = {};    // outside of which the shadow map stays as it is, from its lower left corner; or all
    Vector3 waves = {};  // their height in parts of the screen, their phase, and radians across the screen

    friend bool operator==(const Step&, const Step&) = default;
  };

  // Of a flat shape.
  struct Vertex {
    Vector3 position;
    Vector2 uv;        // in parts of the sheet, from its upper left corner
    Vector2 min, max;  // uv is held between these
    uint32_t color;    // the bytes red, green, blue and alpha, the first three multiplied by the last
  };

  // One of many meshes of a look.
  struct Instance {
    Matrix world;
    Color color;
    float phase;         // of its clip, 0 to 1
    int32_t firstJoint;  // of a skinned one, whose joints take the place of `world`
    float opening = 0;   // how much of it gives way around the view's subject, 0 to 1
  };

  int32_t width = 0, height = 0;
  Detail detail = Detail::Plain;
  uint32_t atlasVersion = 0;  // the same place in it may hold another picture by now
  std::vector<View> views;
  std::vector<Lamp> lamps;
  std::vector<Step> steps;
  std::vector<Vertex> vertices;
  std::vector<uint32_t> indices;
  std::vector<Instance> instances;
  std::vector<Matrix> joints;

  // Keeps its memory.
  void Clear();
  // Takes back the movement of all that has gone less than so many pixels since that list, and what nobody
  // can see of anything else: a camera that follows a body at rest trembles with it.
  void Settle(const DrawList& before, float pixels);
  bool operator==(const DrawList& other) const;
};

}  // namespace engine
