/*
 * Draws the next map of a type from a rotation of weights kept for that type. Each call first
 * enrols the available records that are new to it, then lets the rotation choose an id and looks
 * up the record. A plain random pick steps in when the rotation gives no id.
 */
#include "world/maps/DataScenesBase.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"

namespace Morvik {

DataSceneBase* DataScenesBase::GetRandom(MapType mapType, const std::vector<std::string>& availables) {
  WeightRotation& rotation = rotations[mapType];
  std::vector<Ref<DataSceneBase>> candidates;
  for (DataSceneBase* scene : ItemsOf<DataSceneBase>()) {
    ReferenceSceneBase* reference = scene->Reference();
    // The reference is tested first because IsAvailable throws without one. The qualified call
    // bypasses overrides of IsAvailable in derived records.
    if (!reference || reference->MapType() != mapType || !scene->DataSceneBase::IsAvailable()) continue;
    candidates.push_back(scene);
    // Adding a known id again would reset its weight and lose what it gained in earlier draws.
    if (!rotation.Contains(scene->ReferenceId())) rotation.AddItem(scene->ReferenceId());
  }

  if (rotation.Count() == 0) {
    engine::Log::Error(engine::Text::Format("Map type: {0} was not found!", mapType));
    return nullptr;
  }
  if (const auto id = rotation.GetRandom(availables)) return GetItem<DataSceneBase>(*id);
  // Reached when availables names nothing in the rotation. The pick below ignores that list.
  engine::Log::Warning(engine::Text::Format("Scene ID {0} is null by weight!!!", mapType));
  return ExtensionMethods::RandomElement(candidates);
}

DataSceneBase* DataScenesBase::Random() { return ExtensionMethods::RandomElement(ItemsOf<DataSceneBase>()); }

}  // namespace Morvik
