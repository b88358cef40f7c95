#pragma once

#include <cstdint>
#include <memory>
#include <vector>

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
  static constexpr int32_t shadowMapSide = 2048;

  // From where and in which light something is seen.
  struct View {
    Projection fromWorld;
    Rect screen;
    Vector4 fog;  // times a place in the world: how much of it the fog hides
    Color fogColor;
    Color ambient[3];  // from below, the side and above
    Vector3 toSuns[maxSuns];
    Color suns[maxSuns];
    // Of the first sun: from the world into its map, where all three axes run from 0 to 1.
    Matrix toShadowMap;
    float shadowTexel = 0;  // its width in metres; 0 without shadows

    friend bool operator==(const View&, const View&) = default;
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
    bool isSkinned = false;
    bool isMirrored = false;

    friend bool operator==(const Look&, const Look&) = default;
  };

  enum class Action {
    Clear,       // the clip gets the colour
    ClearDepth,  // what stands in front of what is forgotten
    ClearShadows,
    Shadows,      // `count` instances from `first` on go into the shadow map
    Solids,       // or onto the screen, where they hide what is behind them
    Glass,        // or don't hide it
    WorldShapes,  // `count` indices from `first` on; solids hide them
    Shapes,       // nothing hides them
  };

  struct Step {
    Action action;
    int32_t view;
    Rect clip;  // nothing outside is drawn
    Color color;
    Look look;  // shapes have only its sheet
    uint32_t first = 0, count = 0;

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
  };

  int32_t width = 0, height = 0;
  bool isFine = false;        // with smoothed edges and shadows
  uint32_t atlasVersion = 0;  // the same place in it may hold another picture by now
  std::vector<View> views;
  std::vector<Step> steps;
  std::vector<Vertex> vertices;
  std::vector<uint32_t> indices;
  std::vector<Instance> instances;
  std::vector<Matrix> joints;

  // Keeps its memory.
  void Clear();
  bool operator==(const DrawList& other) const;
};

}  // namespace engine
