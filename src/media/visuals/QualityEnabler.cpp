/*
 * Reads the device's quality level once, at the start, and takes away the sets that need a higher
 * one. Scene objects are switched off and could be switched on again, while components are
 * destroyed for good.
 */
#include "media/visuals/QualityEnabler.h"

#include "engine/device/Device.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void QualityEnablerSet::Check(int32_t currentQuality) const {
  // A set with a quality of 2 stays at levels 2 and 3, and goes at 0 and 1.
  if (currentQuality >= quality) return;
  for (engine::SceneObject* object : gameObjects) {
    if (object) object->SetActive(false);
  }
}

void QualityEnablerSetComponent::Check(int32_t currentQuality) const {
  // With the default of 0 the components stay at any level that isn't negative, so a set has to be
  // given a higher quality to take effect.
  if (currentQuality >= quality) return;
  for (engine::Component* component : components) engine::Scenes::Destroy(component);
}

void QualityEnabler::Reset() { sets = {{.gameObjects = {object}}}; }

void QualityEnabler::WhenStarted() {
  int32_t quality = engine::Client::Current().Of<engine::Device>().Quality();
  for (const QualityEnablerSet& set : sets) set.Check(quality);
  for (const QualityEnablerSetComponent& set : setsComponents) set.Check(quality);
}

void QualityEnablerSet::Describe(engine::Type& type) {
  type.Field("name", &QualityEnablerSet::name);
  type.Field("gameObjects", &QualityEnablerSet::gameObjects);
  type.Field("quality", &QualityEnablerSet::quality);
}

void QualityEnablerSetComponent::Describe(engine::Type& type) {
  type.Field("name", &QualityEnablerSetComponent::name);
  type.Field("components", &QualityEnablerSetComponent::components);
  type.Field("quality", &QualityEnablerSetComponent::quality);
}

void QualityEnabler::Describe(engine::Type& type) {
  type.Field("sets", &QualityEnabler::sets);
  type.Field("setsComponents", &QualityEnabler::setsComponents);
}
ENGINE_TYPE(QualityEnabler)

}  // namespace Morvik
