/*
 * Finds the settings of a bonus by name, reading them through the JSON service at the first
 * request and answering later ones from a map. With createSettings its start also writes the
 * listed entries out, each under its own name.
 */
#include "combat/pickups/PickUpStorage.h"

#include "combat/pickups/IPickUpSettings.h"
#include "combat/pickups/PickUpSettings.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/services/StaticType.h"
#include "data/files/IJsonParcer.h"
#include "data/references/AssetBundleType.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

namespace {

IJsonParcer* Json() { return OptionalServices::JsonParcer(); }

}  // namespace

void PickUpStorage::WhenCreated() {
  object->KeepAcrossScenes();
  PlainService::WhenCreated();
}

void PickUpStorage::WhenStarted() {
  if (!createSettings || !Json()) return;
  for (PickUpSettings* entry : settings) {
    if (entry) Json()->SaveData(entry, AssetBundleType::PickUps, entry->name);
  }
}

IPickUpSettings* PickUpStorage::GetSettings(const std::string& name) {
  // Only names read earlier are found here; entries that stood in the list from the start are not
  // in the map.
  if (const Ref<PickUpSettings>* known = dictionary_.find(name)) return known->Get();
  PickUpSettings* read = Json() ? Json()->GetData<PickUpSettings>(AssetBundleType::PickUps, name) : nullptr;
  // A failed read isn't remembered, so the next request for that name tries again.
  if (!read) return nullptr;
  settings.emplace_back(read);
  dictionary_.set(name, read);
  return read;
}

void PickUpStorage::Describe(engine::Type& type) {
  type.Field("settings", &PickUpStorage::settings);
  type.Field("createSettings", &PickUpStorage::createSettings);
}
ENGINE_TYPE(PickUpStorage)

}  // namespace Morvik
