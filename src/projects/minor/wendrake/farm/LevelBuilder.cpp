/*
 * Switches objects of the scene to fit the level of a farm. Init listens to the farm's data and
 * applies the level at once; later changes arrive in OnChangeFarm.
 */
#include "projects/minor/wendrake/farm/LevelBuilder.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "projects/minor/wendrake/farm/DataFarmResque.h"

namespace Morvik::WENDRAKE {

void LevelBuilding::Set() const {
  for (engine::SceneObject* part : objects) ExtensionMethods::SafeSetGOstate(part, enable);
}

void LevelBuilding::Describe(engine::Type& type) {
  type.Field("name", &LevelBuilding::name);
  type.Field("enable", &LevelBuilding::enable);
  type.Field("objects", &LevelBuilding::objects);
  type.Field("level", &LevelBuilding::level);
}

void LevelBuilder::WhenStarted() {
  // Init finds no farm if its data isn't there yet; the message ProfileLoaded then gives it
  // another try.
  ExtensionsBase::AddSubscriber(StaticType::ProfileCommon, this);
  Init();
}

void LevelBuilder::Reaction(Message message, const Params&) {
  if (message == Message::ProfileLoaded) Init();
}

void LevelBuilder::Init() {
  auto* farm = dataFarm.GetData<DataFarmResque>();
  if (!farm) return;
  // Removed first, so that repeated calls leave one subscription.
  farm->OnChangedItem.Remove(this, &LevelBuilder::OnChangeFarm);
  farm->OnChangedItem.Add(this, &LevelBuilder::OnChangeFarm);
  OnChangeFarm();
}

void LevelBuilder::OnChangeFarm() {
  // Filled once from levels; of several entries with the same level the last one counts.
  if (byLevel_.empty()) {
    for (const LevelBuilding& building : levels) byLevel_[building.level] = building;
  }
  const int64_t reached = dataFarm.GetData<DataFarmResque>()->Level();
  for (const auto& [level, building] : byLevel_) {
    // At level 3 the entries 0 to 3 are set, while 4 and negative ones are left alone.
    if (level >= 0 && level <= reached) building.Set();
  }
}

const LevelBuilding* LevelBuilder::Next() {
  auto* farm = dataFarm.GetData<DataFarmResque>();
  if (!farm) return nullptr;
  // Takes the first match in list order, so levels should ascend. The result points into that
  // list.
  const auto next = std::ranges::find_if(
      levels, [&](const LevelBuilding& building) { return building.level > farm->Level(); });
  return next == levels.end() ? nullptr : &*next;
}

void LevelBuilder::Describe(engine::Type& type) {
  type.Field("levels", &LevelBuilder::levels);
  type.Field("dataFarm", &LevelBuilder::dataFarm);
}
ENGINE_TYPE(LevelBuilder)

}  // namespace Morvik::WENDRAKE
