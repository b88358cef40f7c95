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

// How a surface looks: the name of its shader, and the values that this reads by name. Drawing uses the main
// colour, the main texture and the clip; the others are there for whoever set them.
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

  static constexpr std::string_view mainColor = "_Color";
  static constexpr std::string_view mainTexture = "_MainTex";

  std::string shader;
  std::vector<Property<engine::Color>> colors;
  std::vector<Property<float>> floats;
  std::vector<Property<Vector4>> vectors;
  std::vector<TextureProperty> textures;
  Clip clip;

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
