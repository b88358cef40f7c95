/*
 * Keeps a material's values in four lists, one for each kind of value, and searches them by name
 * from the front. Getters fall back on a default and leave the lists as they are, while setters
 * add a missing entry. The Describe methods tie the fields to the names under which the type
 * system knows them.
 */
#include "engine/graphics/Material.h"

#include "engine/graphics/FloatTexture.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Type.h"

namespace engine {

namespace {

// Null if there is none; of several with one name, the first counts. The result points into the
// list, so it is good only until the list grows.
template <class List>
auto* FindIn(List& list, std::string_view name) {
  auto found =
      std::find_if(list.begin(), list.end(), [&](const auto& property) { return property.name == name; });
  return found == list.end() ? nullptr : &*found;
}

template <class List>
auto& FindOrAdd(List& list, std::string_view name) {
  if (auto* found = FindIn(list, name)) return *found;
  // The other members keep their defaults: a texture entry made for its offset alone has tiles of
  // 1, 1.
  list.emplace_back().name = name;
  return list.back();
}

}  // namespace

// The lists are independent, so a colour and a float may bear the same name.
bool Material::Has(std::string_view name) const {
  return FindIn(colors, name) || FindIn(floats, name) || FindIn(vectors, name) || FindIn(textures, name);
}

engine::Color Material::GetColor(std::string_view name) const {
  auto* found = FindIn(colors, name);
  return found ? found->value : engine::Color::White();
}

void Material::SetColor(std::string_view name, const engine::Color& value) {
  FindOrAdd(colors, name).value = value;
}

float Material::GetFloat(std::string_view name) const {
  auto* found = FindIn(floats, name);
  return found ? found->value : 0;
}

void Material::SetFloat(std::string_view name, float value) { FindOrAdd(floats, name).value = value; }

Vector4 Material::GetVector(std::string_view name) const {
  auto* found = FindIn(vectors, name);
  return found ? found->value : Vector4();
}

void Material::SetVector(std::string_view name, const Vector4& value) {
  FindOrAdd(vectors, name).value = value;
}

// Null for a missing property and also for one that holds no texture; Has tells the two apart.
engine::Texture* Material::GetTexture(std::string_view name) const {
  auto* found = FindIn(textures, name);
  return found ? found->value.Get() : nullptr;
}

// Setting null keeps the entry with its offset and tiles, so Has still finds it.
void Material::SetTexture(std::string_view name, engine::Texture* value) {
  FindOrAdd(textures, name).value = value;
}

Vector2 Material::GetTextureOffset(std::string_view name) const {
  auto* found = FindIn(textures, name);
  return found ? found->offset : Vector2();
}

// Works before the texture itself is set, because SetTexture later fills the same entry.
void Material::SetTextureOffset(std::string_view name, Vector2 offset) {
  FindOrAdd(textures, name).offset = offset;
}

Vector2 Material::GetTextureTiles(std::string_view name) const {
  auto* found = FindIn(textures, name);
  return found ? found->tiles : Vector2{1, 1};
}

// The body stands in this source file, so a Property of a further value type gets its Describe
// only if that is instantiated here.
template <class T>
void Material::Property<T>::Describe(engine::Type& type) {
  type.Field("name", &Property::name);
  type.Field("value", &Property::value);
}

void Material::TextureProperty::Describe(engine::Type& type) {
  type.Field("name", &TextureProperty::name);
  type.Field("value", &TextureProperty::value);
  type.Field("offset", &TextureProperty::offset);
  type.Field("tiles", &TextureProperty::tiles);
}

void Material::Clip::Describe(engine::Type& type) {
  type.Field("texture", &Clip::texture);
  type.Field("min", &Clip::min);
  type.Field("max", &Clip::max);
  type.Field("length", &Clip::length);
}

void Material::Sky::Describe(engine::Type& type) {
  type.Field("top", &Sky::top);
  type.Field("horizon", &Sky::horizon);
  type.Field("disc", &Sky::disc);
  type.Field("discSize", &Sky::discSize);
  type.Field("stars", &Sky::stars);
}

void Material::Describe(engine::Type& type) {
  type.Field("shader", &Material::shader);
  type.Field("colors", &Material::colors);
  type.Field("floats", &Material::floats);
  type.Field("vectors", &Material::vectors);
  type.Field("textures", &Material::textures);
  type.Field("clip", &Material::clip);
  type.Field("glow", &Material::glow);
  type.Field("halo", &Material::halo);
  type.Field("highlight", &Material::highlight);
  type.Field("rim", &Material::rim);
  type.Field("additive", &Material::additive);
  type.Field("sky", &Material::sky);
}
ENGINE_TYPE(Material)

}  // namespace engine
