/*
 * Loads all templates under `path` and copies them into the scene at creation, at start or on
 * request, as `method` decides. The copies are recorded by template index in `Instantiated`, from
 * which InstantiateAll picks components and DestroyAll takes what it destroys.
 */
#include "core/pools/Instantiator.h"

#include "engine/content/Resources.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"

namespace Morvik {

using engine::SceneObject;

Instantiator* Instantiator::Create(SceneObject* object, const std::string& path) {
  auto* instantiator = object->Add<Instantiator>();
  // Set only after Add, which is in time because the default `method` waits for the start.
  instantiator->path = path;
  return instantiator;
}

void Instantiator::WhenCreated() {
  if (method == Method::AtCreation) Instantiate();
}

void Instantiator::WhenStarted() {
  if (method == Method::AtStart) Instantiate();
}

void Instantiator::Instantiate() {
  const std::vector<SceneObject*> resources = engine::Resources::LoadAll<SceneObject>(path);
  const engine::Scenes& scenes = engine::Client::Current().scenes;
  // Sized beforehand, so that a skipped template leaves a null and the indexes still match. A
  // repeated call forgets the earlier copies but leaves them in the scene.
  Instantiated.assign(resources.size(), nullptr);
  for (size_t i = 0; i < resources.size(); i++) {
    const std::string& name = resources[i]->name;
    // With `check` on, a template "Hud" is skipped if either "Hud" or "Hud(Clone)" is found.
    if (check && (scenes.Find(name) || scenes.Find(name + "(Clone)"))) continue;
    SceneObject* copy = engine::Instantiate(resources[i], setParent ? transform : nullptr);
    // The copy's creation may have asked for another set in place of this one.
    if (IsDestroyed()) return engine::Scenes::Destroy(copy);
    Instantiated.at(i) = copy;
  }
}

void Instantiator::DestroyAll() {
  for (SceneObject* copy : Instantiated) engine::Scenes::Destroy(copy);
  engine::Resources::ReleaseAll();
  engine::Scenes::Destroy(this);
}

void Instantiator::ReportMissing(SceneObject* copy, const std::type_info& type) {
  engine::Log::Info(engine::Text::Format("Instantiated object '{0}' has not component '{1}'", copy->name,
                                         engine::Type::NameOf(type)));
}

void Instantiator::Describe(engine::Type& type) {
  type.Field("path", &Instantiator::path);
  type.Field("setParent", &Instantiator::setParent);
  type.Field("check", &Instantiator::check);
  type.Field("method", &Instantiator::method);
  type.Method("Instantiate", &Instantiator::Instantiate);
  type.Method("DestroyAll", &Instantiator::DestroyAll);
}

ENGINE_TYPE(Instantiator)

}  // namespace Morvik
