/*
 * Answers questions about a model from its authored fields and puts it below a parent. IKElements
 * leaves out empty entries and GetIKByType filters that result, so its test can call each element
 * without a null check. SetParent takes both the placement and the layer from the view it is
 * given. Destroying and switching act on the whole scene object, not just on this component.
 */
#include "units/models/Model.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/animation/AnimatorController.h"
#include "engine/content/Layers.h"
#include "engine/objects/Type.h"
#include "engine/scene/Scenes.h"
#include "units/models/IKElement.h"

namespace Morvik {

std::vector<Ref<IIKElement>> Model::IKElements() {
  std::vector<Ref<IIKElement>> elements;
  for (IKElement* element : ikElements) {
    if (element) elements.emplace_back(element);
  }
  return elements;
}

engine::AnimatorController* Model::Controller() { return controller; }

std::vector<Ref<IIKElement>> Model::GetIKByType(IKType type) {
  std::vector<Ref<IIKElement>> elements = IKElements();
  std::erase_if(elements, [&](IIKElement* element) { return element->Type() != type; });
  return elements;
}

void Model::SetParent(engine::Transform* parent, ModelPointType type) {
  ModelPointSettings place;
  for (const ModelPointSettings& one : settings) {
    // A view without an entry keeps the values of a default-made ModelPointSettings.
    if (one.type == type) place = one;
  }
  ExtensionMethods::SetParent(transform, parent, place.localPosition, place.localEuler);
  const int32_t layer =
      engine::Layers::Find(type == ModelPointType::FirstPerson ? "LocalPlayer" : "RemotePlayer");
  // A negative number means that no such layer was found, and the model then stays on the layer it
  // has.
  if (layer >= 0) ExtensionMethods::SetLayer(object, layer);
}

void Model::DestroySelf() { engine::Scenes::DestroyNow(object); }

void Model::SetActive(bool active) { object->SetActive(active); }

void Model::Describe(engine::Type& type) {
  type.Field("id", &Model::id);
  type.Field("settings", &Model::settings);
  type.Field("parentPosition", &Model::parentPosition);
  type.Field("parentEulerAngles", &Model::parentEulerAngles);
  type.Field("ikElements", &Model::ikElements);
  type.Field("controller", &Model::controller);
}
ENGINE_TYPE(Model)
ENGINE_TYPE(ModelUnit)

}  // namespace Morvik
