/*
 * Keeps the materials of a renderer and its place in the scenery's list. Materials stay shared
 * until OwnMaterial or OwnMaterials asks for copies, which own_ remembers so that asking again
 * gives the same ones.
 */
#include "engine/graphics/Renderer.h"

#include "engine/graphics/Material.h"
#include "engine/graphics/Scenery.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace engine {

Material* Renderer::SharedMaterial() const { return materials_.empty() ? nullptr : materials_.front().Get(); }

void Renderer::SetSharedMaterial(Material* material) {
  if (materials_.empty()) materials_.emplace_back();
  materials_.front() = material;
}

Material* Renderer::MakeOwn(size_t place) {
  Ref<Material>& material = materials_[place];
  if (own_.size() < materials_.size()) own_.resize(materials_.size());
  // A material set from outside since then differs from the remembered one, and so is copied
  // afresh.
  if (material && own_[place] != material) material = own_[place] = New<Material>(*material);
  return material;
}

Material* Renderer::OwnMaterial() { return materials_.empty() ? nullptr : MakeOwn(0); }

std::vector<Ref<Material>> Renderer::OwnMaterials() {
  for (size_t i = 0; i < materials_.size(); i++) MakeOwn(i);
  return materials_;
}

void Renderer::WhenEnabled() {
  std::vector<Renderer*>& all = Client::Current().Of<Scenery>().renderers;
  place_ = all.size();
  all.push_back(this);
}

// Leaves without a search: the last renderer takes over the free place and must learn its number
// before the list shrinks. If this is the last one itself, it is just removed.
void Renderer::WhenDisabled() {
  std::vector<Renderer*>& all = Client::Current().Of<Scenery>().renderers;
  all.back()->place_ = place_;
  all[place_] = all.back();
  all.pop_back();
}

void Renderer::Describe(engine::Type& type) { type.Field("materials", &Renderer::materials_); }
ENGINE_TYPE(Renderer)

}  // namespace engine
