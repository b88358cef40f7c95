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

class Texture;

// How a surface looks: the name of its shader, and the values that this reads by name. Drawing uses the main
// colour and the main texture; the others are there for whoever set them.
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
    Vector2 offset;  // in parts of the texture

    static void Describe(engine::Type& type);
  };

  static constexpr std::string_view mainColor = "_Color";
  static constexpr std::string_view mainTexture = "_MainTex";

  std::string shader;
  std::vector<Property<engine::Color>> colors;
  std::vector<Property<float>> floats;
  std::vector<Property<Vector4>> vectors;
  std::vector<TextureProperty> textures;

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

  static void Describe(engine::Type& type);
};

}  // namespace engine
