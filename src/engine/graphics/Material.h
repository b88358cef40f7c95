#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector4.h"
#include "engine/objects/Ref.h"

namespace engine {

class FloatTexture;
class Texture;

// How a surface looks: the name of its shader, and the values that this reads by name. Drawing uses the
// properties that are named below and the plain fields; other properties are there for whoever set them.
class Material : public Asset {
 public:
  template <class T>
  struct Property {
    std::string name;
    T value{};

    static void Describe(engine::Type& type);
  };
  struct TextureProperty {
    std::string name;
    Ref<Texture> value;
    Vector2 offset;          // in parts of the texture
    Vector2 tiles = {1, 1};  // how often it lies across a mesh, and along

    static void Describe(engine::Type& type);
  };

  // A movement that was baked ahead, for crowds: the graphics card plays it round and round on a plain mesh.
  struct Clip {
    // How far each vertex is from its place in the mesh: a column for each vertex, and of n frames the f-th
    // in row (n - f) % n. Red is x, green z and blue y.
    Ref<FloatTexture> texture;
    float min = 0, max = 1;  // the metres for which 0 and 1 stand
    float length = 1;        // seconds

    static void Describe(engine::Type& type);
  };

  // What the material shows as the sky of an Atmosphere. The disc stands where the first sun shines from.
  struct Sky {
    engine::Color top = {0.24f, 0.48f, 0.86f, 1};
    engine::Color horizon = {0.74f, 0.86f, 0.96f, 1};  // fog takes its place at the very bottom
    engine::Color disc = {1, 0.96f, 0.82f, 1};         // the sun or the moon
    float discSize = 5;                                // degrees across; 0 for none
    float stars = 0;                                   // their brightness, 0 to 1

    static void Describe(engine::Type& type);
    friend bool operator==(const Sky&, const Sky&) = default;
  };

  static constexpr std::string_view mainColor = "_Color";
  static constexpr std::string_view mainTexture = "_MainTex";
  // A float: from 0 to 1 it eats more and more holes into a mesh, until nothing is left.
  static constexpr std::string_view dissolved = "_Clip";
  // A vector: a renderer whose material has it shows nothing itself, but makes all that was drawn before it
  // wave. x is how far (1 is a twentieth of the screen), y how fast, z the number of waves across the screen,
  // and w fades the effect in from 0 to 1.
  static constexpr std::string_view waves = "_Freq";

  std::string shader;
  std::vector<Property<engine::Color>> colors;
  std::vector<Property<float>> floats;
  std::vector<Property<Vector4>> vectors;
  std::vector<TextureProperty> textures;
  Clip clip;
  float glow = 0;         // the light that a mesh has of its own: with 1 it shows its full colour in the dark
  float halo = 0;         // the radius of a soft glow in the main colour around a mesh's middle, in metres
  float highlight = 0;    // how much a mesh mirrors suns and lamps, 0 to 1
  engine::Color rim;      // light along a mesh's outline; its alpha is the strength
  bool additive = false;  // adds its light to what is behind instead of covering it, as flames and beams do
  Sky sky;

  engine::Color Color() const { return GetColor(mainColor); }
  void SetColor(const engine::Color& color) { SetColor(mainColor, color); }
  engine::Texture* Texture() const { return GetTexture(mainTexture); }
  void SetTexture(engine::Texture* texture) { SetTexture(mainTexture, texture); }

  // Whether there is a property of any kind with that name.
  bool Has(std::string_view name) const;
  // What was never set is white, 0 or none. Setting adds the property.
  engine::Color GetColor(std::string_view name) const;
  void SetColor(std::string_view name, const engine::Color& value);
  float GetFloat(std::string_view name) const;
  void SetFloat(std::string_view name, float value);
  Vector4 GetVector(std::string_view name) const;
  void SetVector(std::string_view name, const Vector4& value);
  engine::Texture* GetTexture(std::string_view name) const;
  void SetTexture(std::string_view name, engine::Texture* value);
  Vector2 GetTextureOffset(std::string_view name) const;
  void SetTextureOffset(std::string_view name, Vector2 offset);
  Vector2 GetTextureTiles(std::string_view name) const;

  static void Describe(engine::Type& type);
};

}  // namespace engine
