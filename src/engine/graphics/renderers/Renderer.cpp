/*
 * Keeps the list of renderers that are on, answers whether one may be seen, and hands out
 * materials, shared or as copies. IsVisible compares a sphere around the object with views of the
 * cameras that are gathered once a frame and shared by all who ask.
 */
#include "engine/graphics/renderers/Renderer.h"

#include <limits>

#include "engine/graphics/Camera.h"
#include "engine/graphics/Frustum.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Scenery.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"

namespace engine {

namespace {

// What the cameras see. A whole crowd asks, so it is worked out once a frame, for the first who does.
class Sights {
 public:
  bool Show(int32_t layer, const Vector3& center, float radius) {
    // A camera that moves after the first question of a frame counts only from the next frame on.
    if (const int64_t frame = Client::Current().clock.Frame(); std::exchange(frame_, frame) != frame) Look();
    return sights_.empty() || std::ranges::any_of(sights_, [&](const Sight& sight) {
             // The mask has one bit for each layer: a mask of 8 shows layer 3 alone.
             return sight.layers >> layer & 1 && sight.frustum.Touches(center, radius);
           });
  }

 private:
  struct Sight {
    Frustum frustum;
    int32_t layers;
  };

  void Look() {
    sights_.clear();
    for (const Camera* camera : Client::Current().Of<Scenery>().cameras)
      sights_.push_back({{camera->Frame(), camera->Projection()}, camera->cullingMask});
  }

  int64_t frame_ = -1;
  std::vector<Sight> sights_;
};

}  // namespace

Material* Renderer::SharedMaterial() const { return materials_.empty() ? nullptr : materials_.front().Get(); }

void Renderer::SetSharedMaterial(Material* material) {
  if (materials_.empty()) materials_.emplace_back();
  materials_.front() = material;
}

Material* Renderer::MakeOwn(size_t place) {
  Ref<Material>& material = materials_[place];
  if (own_.size() < materials_.size()) own_.resize(materials_.size());
  // A copy is made only if the place holds something other than its last copy, so asking twice
  // gives the same one, while a shared material set since then is copied anew.
  if (material && own_[place] != material) material = own_[place] = New<Material>(*material);
  return material;
}

Material* Renderer::OwnMaterial() { return materials_.empty() ? nullptr : MakeOwn(0); }

std::vector<Ref<Material>> Renderer::OwnMaterials() {
  for (size_t i = 0; i < materials_.size(); i++) MakeOwn(i);
  return materials_;
}

bool Renderer::IsVisible() const {
  // An answer set by SetVisible holds even while the renderer is off.
  if (visibility_ != 0) return visibility_ > 0;
  if (!IsOn()) return false;
  const Matrix& world = transform->World();
  return Client::Current().Of<Sights>().Show(object->Layer(), world.position, Reach() * LargestScale(world));
}

float Renderer::Reach() const { return std::numeric_limits<float>::max(); }

void Renderer::WhenEnabled() {
  std::vector<Renderer*>& all = Client::Current().Of<Scenery>().renderers;
  place_ = all.size();
  all.push_back(this);
}

void Renderer::WhenDisabled() {
  std::vector<Renderer*>& all = Client::Current().Of<Scenery>().renderers;
  // The last one moves into the gap, which saves a search but doesn't keep the order. Its place_
  // must follow, or its own removal would take out another.
  all.back()->place_ = place_;
  all[place_] = all.back();
  all.pop_back();
}

void Renderer::Describe(engine::Type& type) { type.Field("materials", &Renderer::materials_); }
ENGINE_TYPE(Renderer)

}  // namespace engine
