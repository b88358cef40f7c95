/*
 * Puts a copy of a car's model below root for display, parks its wheels and removes it again in
 * Clear.
 */
#include "projects/traffic/screens/garage/CarOnShow.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/content/Layers.h"
#include "engine/graphics/renderers/MeshRenderer.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "projects/traffic/cars/WheelVisual.h"

namespace Morvik::TRAFFIC {

// Doesn't remove a model put before, so Clear has to come first or the old one stays in the scene.
void CarOnShow::Put(engine::SceneObject* model) {
  unit_ = engine::Instantiate(model);
  unit_->name = model->name;
  unit_->transform->SetParent(root);
  unit_->transform->SetLocalPosition({});
  ExtensionMethods::SetLayer(unit_, engine::Layers::Find(layer));
  unit_->SetActive(true);
  mainRenderer_ = unit_->GetBelow<engine::MeshRenderer>();
  SetWheels();
}

// It doesn't drive, so no spring would hold its wheels in their places.
void CarOnShow::SetWheels() {
  for (WheelVisual* wheel : unit_->GetAllBelow<WheelVisual>(true)) {
    // The wheel is moved to its mount first and its script switched off afterwards, so that
    // nothing there moves it again.
    if (wheel->wheelTransform) wheel->wheelTransform->SetPosition(wheel->transform->Position());
    wheel->SetEnabled(false);
  }
}

void CarOnShow::Clear() {
  if (unit_) engine::Scenes::Destroy(unit_);
  unit_ = nullptr;
  // It belonged to the destroyed model and mustn't outlive it.
  mainRenderer_ = nullptr;
}

void CarOnShow::Describe(engine::Type& type) {
  type.Field("root", &CarOnShow::root);
  type.Field("layer", &CarOnShow::layer);
}
ENGINE_TYPE(CarOnShow)

}  // namespace Morvik::TRAFFIC
