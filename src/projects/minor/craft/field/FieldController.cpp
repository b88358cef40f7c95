/*
 * Turns taps and buttons into cubes on a grid. A Hit takes the tapped cube or places one of the
 * current kind; a Movement shifts the working layer, and key releases toggle the plane and the
 * fading of the other layers. Standing blocks are listed both in field_ and, by layer, in
 * cubesByStages_, while taken ones wait inactive in pull_, so placing and taking must keep the
 * three in step. The kinds come from dataCubes, fetched on ProfileLoaded; without them no new
 * block is placed.
 */
#include "projects/minor/craft/field/FieldController.h"

#include <algorithm>
#include <cmath>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/renderers/Renderer.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "projects/minor/craft/data/DataCube.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik {

using engine::SceneObject;
using engine::Vector3;

namespace {

constexpr float fadedAlpha = 0.5f;

}  // namespace

void FieldController::WhenStarted() {
  StaticBehaviour::WhenStarted();
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  ExtensionsBase::AddSubscriber(StaticType::Input, this);
}

void FieldController::Reaction(Message message, const Params& parameters) {
  StaticBehaviour::Reaction(message, parameters);
  if (message == Message::ProfileLoaded) {
    dataCubes = ExtensionsBase::GetDatas<DataCubes>(ReferenceType::Cubes);
  } else if (message == Message::Hit) {
    auto* tapped = parameters.Get<SceneObject>();
    // A Hit brings an object, a point or both: an object tagged "Cube" is taken, and in any other
    // case the point decides.
    tapped && tapped->tag == "Cube" ? PutIntoPull(tapped) : CreateBlock(parameters.Get<Vector3>());
  } else if (message == Message::Movement) {
    ChangeLayer(parameters.Get<int32_t>());
  } else if (message == Message::Button && parameters.Get<ButtonMode>() == ButtonMode::Up) {
    const auto key = parameters.Get<ButtonKey>();
    if (key == ButtonKey::Tab && plane) plane->SetActive(!plane->IsActive());
    if (key == ButtonKey::Use) ToggleTransparency();
  }
}

// Cubes

Vector3 FieldController::GetPosition(const Vector3& position) const {
  // Truncation goes toward zero, so a negative place needs one more step down: with size 1, 0.3
  // gives 0 and -0.3 gives -1. Without that step the cells on both sides of zero would share a
  // corner.
  const auto corner = [&](float place) {
    return size * (std::trunc(place / size) - (place < 0 ? 1.0f : 0.0f));
  };
  return {corner(position.x), size * std::trunc(position.y / size), corner(position.z)};
}

bool FieldController::IsOnLayer(const Vector3& position) const {
  // The bound is strict: with the layer at height 2, a point at 2.9 passes and one at 3 does not.
  return std::abs(position.y - transform->Position().y) < 1;
}

void FieldController::CreateBlock(const Vector3& position) {
  if (!IsOnLayer(position)) return;
  const Vector3 place = GetPosition(position);
  if (SceneObject * placed; TryGetValue(place, placed)) return PutIntoPull(placed);

  ReferenceCube* kind = dataCubes ? dataCubes->Current() : nullptr;
  SceneObject* block = kind ? GetBlock(kind->Prefab()) : nullptr;
  if (!block) return;
  block->SetActive(true);
  block->transform->SetPosition(place);
  field_.push_back(block);
  cubesByStages_[stage].push_back(block);
}

void FieldController::PutIntoPull(SceneObject* cubeInstance) {
  if (!IsOnLayer(cubeInstance->transform->Position())) return;
  // The name serves as the key of the pool, and GetBlock looks there by template path.
  pull_[cubeInstance->name].push_back(cubeInstance);
  cubeInstance->SetActive(false);
  std::erase(field_, cubeInstance);
  std::erase(cubesByStages_[stage], cubeInstance);
  // Full alpha is restored here because neither GetBlock nor CreateBlock paints a block that is
  // placed again.
  Paint({cubeInstance}, 1);
}

SceneObject* FieldController::GetBlock(const std::string& path) {
  // A waiting block is reused before a new one is made, the longest waiting first. It is still
  // inactive, which is why CreateBlock activates what it gets.
  if (Blocks* waiting = pull_.find(path); waiting && !waiting->empty()) {
    SceneObject* block = waiting->front();
    waiting->erase(waiting->begin());
    return block;
  }
  auto* original = ResourcesLoader()->Load<SceneObject>(path);
  if (!original) return nullptr;
  SceneObject* block = engine::Instantiate(original);
  // PutIntoPull files the block under this name, so with another name it would never be found for
  // reuse.
  block->name = path;
  return block;
}

bool FieldController::TryGetValue(const Vector3& key, SceneObject*& result) const {
  // Positions are floats, so a block counts as standing in the cell when it is within 0.1 of the
  // key.
  const auto found = std::ranges::find_if(
      field_, [&](SceneObject* block) { return block->transform->Position().DistanceTo(key) < 0.1f; });
  result = found == field_.end() ? nullptr : found->Get();
  return result;
}

// Layers

void FieldController::ChangeLayer(int32_t step) {
  if (stage + step < 0) return;  // nobody sees or reaches what is below the ground
  transform->Move(Vector3::Up() * static_cast<float>(step));
  // The layer being left is painted while stage still names it. With stage 2 and step 1, layer 2
  // fades, stage becomes 3 and layer 3 turns opaque.
  if (transparent) Paint(cubesByStages_[stage], fadedAlpha);
  stage += step;
  Paint(cubesByStages_[stage], 1);
}

void FieldController::ToggleTransparency() {
  transparent = !transparent;
  for (const auto& [layer, blocks] : cubesByStages_) {
    // The current layer stays opaque in both modes, so it is left out.
    if (layer != stage) Paint(blocks, transparent ? fadedAlpha : 1);
  }
}

void FieldController::Paint(const Blocks& blocks, float alpha) {
  for (SceneObject* block : blocks) {
    if (auto* renderer = block->GetBelow<engine::Renderer>(true)) {
      renderer->OwnMaterial()->SetColor(engine::Color(1, 1, 1, alpha));
    }
  }
}

void FieldController::Describe(engine::Type& type) {
  type.Field("size", &FieldController::size);
  type.Field("plane", &FieldController::plane);
  type.Field("stage", &FieldController::stage);
  type.Field("transparent", &FieldController::transparent);
}
ENGINE_TYPE(FieldController)

}  // namespace Morvik
