/*
 * Moves a set of renderers to a given layer and back, from a record of the layers that they had
 * first.
 */
#include "combat/scenery/ObjectFloorReceiver.h"

#include <utility>

#include "engine/graphics/renderers/Renderer.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void ObjectFloorReceiver::Init() {
  // Runs once, from whichever comes first: the start, SetLayer or ResetLayer. The record is thus
  // made before the first change; a second run would take the floor's layer for the original one.
  if (std::exchange(inited_, true)) return;
  if (renderers.empty()) {
    for (engine::Renderer* renderer : object->GetAllBelow<engine::Renderer>(true))
      renderers.emplace_back(renderer);
  }
  for (engine::Renderer* renderer : renderers) {
    if (renderer) defaultLayers_.emplace_back(renderer, renderer->object->Layer());
  }
}

void ObjectFloorReceiver::SetLayer(int32_t layer) {
  Init();
  for (engine::Renderer* renderer : renderers) {
    if (renderer) renderer->object->SetLayer(layer);
  }
}

void ObjectFloorReceiver::ResetLayer() {
  Init();
  for (const auto& [renderer, layer] : defaultLayers_) {
    if (renderer) renderer->object->SetLayer(layer);
  }
}

void ObjectFloorReceiver::Describe(engine::Type& type) {
  type.Field("renderers", &ObjectFloorReceiver::renderers);
}
ENGINE_TYPE(ObjectFloorReceiver)

}  // namespace Morvik
