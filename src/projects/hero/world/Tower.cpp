/*
 * Keeps the blocks, the menu point and the figures around a tower in step with the player's data.
 * UpdateData does it all at once, without animation: at the start, on messages that bring new
 * data, and whenever the tower's data change. A TowerBuild message goes another way: it upgrades
 * the data first and then lets ImproveVisually raise the new block from below. UpdateSkins can be
 * called as often as needed, as it remembers in spawnedSkins_ who already stands there.
 */
#include "projects/hero/world/Tower.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/Scenes.h"
#include "media/vibration/IVibrationSystem.h"
#include "projects/hero/data/skins/DataUnitHero.h"
#include "projects/hero/data/towers/DataTowerHero.h"
#include "projects/hero/player/StepClock.h"
#include "projects/hero/world/ICameraController.h"
#include "projects/hero/world/TowerLevel.h"
#include "projects/hero/world/UnitFakeHero.h"
#include "units/spawning/Spawn.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik {

using engine::Scenes;

std::string Tower::Description() {
  return ExtensionMethods::Color("[Tower] ", "green") + object->name + "-" + std::to_string(object->id);
}

DataUnitsHero* Tower::Skins() { return skins.GetDatas<DataUnitsHero>(); }

void Tower::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  UpdateData();
}

void Tower::WhenDestroyed() {
  ExtensionsBase::RemoveSubscriber(StaticType::UI, this);
  // listens_ is set only once UpdateData has found its data, so a tower that never got that far
  // has nothing to take back here.
  if (listens_ && Skins()) Skins()->OnChangedCollection.Remove(this, &Tower::UpdateSkins);
  if (auto* data = listens_ ? tower.GetData<DataTowerHero>() : nullptr)
    data->OnChangedItem.Remove(this, &Tower::UpdateData);
}

void Tower::UpdateData() {
  auto* data = tower.GetData<DataTowerHero>();
  // Without data nothing is shown or hooked up yet; a later message, such as ProfileLoaded, comes
  // here again.
  if (!data) return;
  InstantlySetHeightAccordingToLevel(static_cast<int32_t>(data->Level()));
  if (auto* camera = OptionalServices::MainCamera<ICameraController>())
    camera->IncreazeCameraSizeOnTowerBuilding(static_cast<float>(data->Level()));
  UpdateSkins();
  // Sets the flag and tells what it was before. UpdateData runs many times, but the handlers are
  // added only the first time; otherwise each change would call them once more.
  if (std::exchange(listens_, true)) return;
  data->OnChangedItem.Add(this, &Tower::UpdateData);  // the page of the tower builds it too
  Skins()->OnChangedCollection.Add(this, &Tower::UpdateSkins);
}

void Tower::Reaction(Message message, const Params&) {
  if (message == Message::RespawnRequest || message == Message::Reload || message == Message::ProfileLoaded)
    UpdateData();
  if (message != Message::TowerBuild) return;
  auto* data = tower.GetData<DataTowerHero>();
  // A complete tower ignores the request.
  if (!data || data->Max()) return;
  // Whoever hears of the new block may send for the next one at once, before this one rises.
  const int64_t block = data->Level() + 1;
  if (data->Upgrade(BehaviourBase::Payer())) ImproveVisually(block);
}

void Tower::InstantlySetHeightAccordingToLevel(int32_t level) {
  // Level 3 shows the blocks 0, 1 and 2.
  for (int32_t i = 0; i < std::ssize(towerBlocks); i++) towerBlocks[i]->object->SetActive(i < level);
  if (!menuPoint || towerBlocks.empty()) return;
  // The stars are counted below the tower that grows.
  const int32_t next = std::min(level, static_cast<int32_t>(std::ssize(towerBlocks)) - 1);
  engine::Vector3 place = menuPoint->LocalPosition();
  // Only x is taken over, so the point moves sideways and keeps its height.
  place.x = towerBlocks[next]->transform->LocalPosition().x;
  menuPoint->SetLocalPosition(place);
  // An exact comparison: the second base has to stand at the very same local x as the blocks above
  // it, or it stays hidden.
  if (secondBase) secondBase->object->SetActive(secondBase->LocalPosition().x == place.x);
}

void Tower::ImproveVisually(int64_t level) {
  if (!tower.GetData<DataTowerHero>())
    return DebugTools::Error(this, DebugSubject::PROG, "Tower/ ImproveVisually TowerData is Null");
  // Levels count from 1 and blocks from 0, so level 1 raises block 0. A level without a block is
  // passed over.
  if (level <= 0 || level > std::ssize(towerBlocks)) return;
  engine::Transform* block = towerBlocks[level - 1]->transform;
  block->object->SetActive(true);
  // Lowered before Raise starts, because Raise finds the final place by adding move again. A block
  // that belongs at y = 10 starts at y = 6.
  block->SetLocalPosition(block->LocalPosition() - move);
  Start(Raise(block));
}

Routine Tower::Raise(Ref<engine::Transform> block) {
  constexpr int32_t steps = 50;
  constexpr float step = 0.02f;  // seconds
  ExtensionMethods::SafePlay(improveTowerSound, {transform, transform->Position()});
  VibrationSystem()->Vibrate(400);
  const engine::Vector3 place = block->LocalPosition() + move;
  // 50 steps of 0.02 seconds make about one second. A slow frame may cover several steps, and the
  // cap at 50 keeps the block from rising past its place.
  StepClock clock(step);
  for (int32_t done = 0; done < steps && block;) {
    co_await NextFrame();
    done = std::min(done + clock.Due(), steps);
    // Checked again after the wait, as the block may be gone by then. At step 25 it is still half
    // of move away, 2 below its place; at step 50 it stands exactly there.
    if (block) block->SetLocalPosition(place - move * (1 - done / static_cast<float>(steps)));
  }
}

// Those that he owns and doesn't wear stand around the tower, as many as there is room for.
void Tower::UpdateSkins() {
  DataUnitsHero* units = Skins();
  if (!units) return;
  DataUnitHero* current = units->Current();
  // The skin just put on leaves the tower. This comes before the free points are gathered, so that
  // its point can be used again in the same call.
  if (Ref<UnitFakeHero>* worn = spawnedSkins_.find(current)) {
    Scenes::Destroy((*worn)->object);
    spawnedSkins_.erase(current);
  }
  std::vector<Ref<Spawn>> freePoints;
  const auto isTaken = [&](const Spawn* point) {
    return std::ranges::any_of(
        spawnedSkins_, [&](const auto& entry) { return entry.second && entry.second->Spawn() == point; });
  };
  // Empty entries, points switched off and points where a figure already stands are left out.
  for (Spawn* point : spawnPoints) {
    if (point && point->object->IsActive() && !isTaken(point)) freePoints.push_back(point);
  }
  for (DataUnitHero* unit : units->ItemsOf<DataUnitHero>()) {
    if (freePoints.empty()) return;
    // Figures already standing keep their points; only the missing ones are added.
    if (!unit->Bought() || unit == current || spawnedSkins_.contains(unit)) continue;
    auto* figure = engine::Instantiate(ResourcesLoader()->Load<UnitFakeHero>("Prefabs/Units/units.fake"));
    spawnedSkins_.set(unit, figure);
    figure->SetUnit(unit);
    figure->SetSpawn(ExtensionMethods::GetAtRandom(freePoints, 0, INT32_MAX, true));
    figure->Init();
  }
}

void Tower::Describe(engine::Type& type) {
  type.Field("tower", &Tower::tower);
  type.Field("menuPoint", &Tower::menuPoint);
  type.Field("towerBlocks", &Tower::towerBlocks);
  type.Field("secondBase", &Tower::secondBase);
  type.Field("spawnPoints", &Tower::spawnPoints);
  type.Field("improveTowerSound", &Tower::improveTowerSound);
  type.Field("skins", &Tower::skins);
}
ENGINE_TYPE(Tower)

}  // namespace Morvik
