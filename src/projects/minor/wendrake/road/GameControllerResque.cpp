#include "projects/minor/wendrake/road/GameControllerResque.h"

#include <algorithm>
#include <utility>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/levels/DataLevels.h"
#include "data/profile/ProfileBase.h"
#include "data/values/DataLong.h"
#include "economy/resources/DataResource.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/graphics/renderers/Renderer.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "projects/minor/wendrake/road/CameraSystemResque.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik::WENDRAKE {

void DifficultPreset::Describe(engine::Type& type) {
  type.Field("name", &DifficultPreset::name);
  type.Field("difficult", &DifficultPreset::difficult);
  type.Field("blocks", &DifficultPreset::blocks);
}

void GameControllerResque::WhenStarted() {
  // A slow frame must not carry anybody past a coin or the end of a road, where his crossing counts.
  constexpr double longestFrame = 0.1;
  engine::Client::Current().clock.SetLongestDelta(longestFrame);
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  cameraSystem_ = object->GetBelow<CameraSystemResque>();
}

void GameControllerResque::Reaction(Message message, const Params& parameters) {
  StaticBehaviour::Reaction(message, parameters);
  constexpr int64_t levelsWithoutAdverts = 5;
  const bool flag = parameters.Get<bool>();
  switch (message) {
    case Message::SetPage:
      if (parameters.Get<Page>() == Page::GameMode) StartGame(flag);
      if (parameters.Get<Page>() == Page::Base) PrepareToStartGame();
      return;
    case Message::ToBattle:
      return BeginRun();
    case Message::ToHangar:
      if (!flag && dataLevels_ && dataLevels_->Current() > levelsWithoutAdverts)
        interstialAdsHelper->ShowADS();
      return;
    default:
      return;
  }
}

const engine::Map<int32_t, DifficultPreset>& GameControllerResque::DifficultPresets() {
  if (difficultPresets_.empty()) {
    for (const DifficultPreset& preset : diffculties) difficultPresets_.set(preset.difficult, preset);
  }
  return difficultPresets_;
}

// Building

// The animals with which the player goes on after a restart.
DataLong* GameControllerResque::Herd() {
  return ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.herd");
}

// And the points: `points` counts those of an unfinished run too.
DataLong* GameControllerResque::Score() {
  return ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.score");
}

void GameControllerResque::PrepareToStartGame() {
  DebugTools::Warning(this, DebugSubject::PROG, "PrepareToStartGame");
  if (!dataLevels_) {
    dataLevels_ = ExtensionsBase::GetDatas<DataLevels>(ReferenceType::Scenes);
    constexpr int64_t most = 100;  // a damaged file may have more than there is room for
    counts = static_cast<int32_t>(std::clamp<int64_t>(Herd()->Value(), firstColumn, most));
    Herd()->Set(counts);  // the menu shows it
    ForgetRun();
  }
  if (!dataLevels_->CurrentLevel()) return engine::Log::Error("All levels complete!");
  if (!begin_.IsRunning()) Start(Build(), &begin_);
}

Routine GameControllerResque::Build() {
  co_await FrameEnd();
  if (!BuildLevel()) co_return;
  co_await FrameEnd();
  BuildColumn();
}

bool GameControllerResque::BuildLevel() {
  DataLevel* level = dataLevels_->CurrentLevel();
  // Whoever left a run in the middle leaves those who joined on the way, and the points he got there.
  if (currentLevel && currentLevel->started) {
    counts = laidFor_;
    ForgetRun();
  }
  if (!currentLevel || currentDataLevel_ != level || laidFor_ != counts) {
    ReferenceLevel* reference = level->Reference();
    auto* prefab = ResourcesLoader()->Load<LevelResque>(reference->Prefab());
    const auto* difficulty = DifficultPresets().find(static_cast<int32_t>(reference->Difficult()));
    if (!prefab || !difficulty) {
      engine::Log::Error(engine::Text::Format("{0} has no template \"{1}\" or no difficulty {2}",
                                              level->ReferenceId(), reference->Prefab(),
                                              reference->Difficult()));
      return false;
    }
    if (currentLevel) engine::Scenes::Destroy(currentLevel->object);
    for (UnitResque* unit : currentUnits) {
      if (unit) unit->object->SetActive(false);  // the next landscape comes a frame before the next column
    }
    currentDataLevel_ = level;
    laidFor_ = counts;
    currentLevel = engine::Instantiate(prefab);
    currentLevel->Generate(counts, difficulty->blocks);
    currentLevel->Init();
    engine::Transform* terrain = transform->Find("Terrain");
    if (!presets.empty())
      ExtensionMethods::RandomElement(presets).Apply(
          terrain ? terrain->object->Get<engine::Renderer>() : nullptr, currentLevel);
  }
  currentLevel->started = false;
  currentLevel->ResetSpawns();
  return true;
}

void GameControllerResque::BuildColumn() {
  currentLevel->SetAnimals(unitPath, animals);
  // They look back at those who come. So whoever joins has to turn first, and doesn't run onto the next road
  // because the player still holds his finger down for the last one.
  for (RoadUnit* waiting : currentLevel->units) waiting->transform->SetEulerAngles({0, 180, 0});
  for (UnitResque* unit : currentUnits) {
    if (unit) engine::Scenes::Destroy(unit->object);
  }
  currentUnits.clear();
  for (int32_t index = counts - 1; index >= 0; index--) {
    engine::Transform* place = currentLevel->GetBlock(0, index);
    UnitResque* unit = engine::Instantiate(ResourcesLoader()->Load<UnitResque>(unitPath));
    if (!place || !unit) return;
    InitUnit(index, unit);
    constexpr float runUp = 5;
    unit->SetPosition(place->Position() - unit->transform->Forward() * runUp);
    unit->SetModel(engine::Instantiate(ExtensionMethods::RandomElement(animals)));
    unit->transform->SetRotation(place->Rotation());
    unit->SetTarget(place->object->Get<TargetPointResque>());
    unit->SetCanMove(true);
    if (!currentUnits.empty()) currentUnits.back()->SetNextUnit(unit);
    currentUnits.push_back(unit);
  }
  cameraSystem_->SetTarget(currentUnits.front()->Target()->transform);
}

void GameControllerResque::InitUnit(int32_t index, UnitResque* unit) {
  unit->Level = currentLevel;
  unit->object->name = "[Player] " + std::to_string(index);
  unit->Init(true);
  unit->Index = unit->CurrentIndex = index;
  unit->OnEndMove.Add(this, &GameControllerResque::OnEndMove);
  unit->GameController = this;
  UI()->Reaction(Message::UnitInstantiated, {unit});
}

// A run

void GameControllerResque::BeginRun() {
  if (!currentLevel || begin_.IsRunning() || std::ssize(currentUnits) < counts) return;
  UI()->Reaction(Message::GameProgress, {0.0f});
  UI()->Reaction(Message::RequestPage, {Page::GameMode});
}

void GameControllerResque::StartGame(bool revive) {
  if (begin_.IsRunning() || !currentLevel) return;
  if (revive) {
    for (UnitResque* unit : currentUnits) {
      if (unit) unit->Revive();
    }
    return;
  }
  // Who comes back from the settings finds the column where it was.
  if (currentLevel->started) return;
  for (UnitResque* unit : currentUnits) {
    if (unit) unit->StartGame();
  }
  ReferenceRewardUniversal* reward = currentDataLevel_->Reference()->Reward();
  currentLevel->StartGame(reward ? reward->Clone() : nullptr);
}

void GameControllerResque::OnEndMove(RoadUnit* unit, bool result) {
  if (!result) return OnCrash(unit);
  if (!currentLevel->started) return;  // the tail gets across after a crash
  const int32_t stage = unit->CurrentStage;
  if (unit->CurrentIndex != 0 || stage < 1) return;
  if (stage >= lastStage) return OnWin();
  TakeAnimal();
  UI()->Reaction(Message::GameProgress, {static_cast<float>(stage) / lastStage});
}

void GameControllerResque::OnCrash(RoadUnit* unit) {
  // Those who are on the road too may run into the first one, even when the menu is back.
  if (!std::exchange(currentLevel->started, false)) return;
  const float distance = unit->DistancePercent();
  UI()->Reaction(Message::RequestPage, {Page::Fail, distance, distance > 0.5f});
  StopAll();
  counts = firstColumn;
  Herd()->Set(counts);
  points.GetData<DataResource>()->Set(0);
  Score()->Set(0);
}

// Of a run that was left in the middle only a new best score stays.
void GameControllerResque::ForgetRun() {
  points.GetData<DataResource>()->Set(static_cast<double>(Score()->Value()));
}

void GameControllerResque::OnWin() {
  currentLevel->started = false;
  StopAll();
  dataLevels_->EndLevel(false, 0);
  ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.level")->Increment(1);
  Herd()->Set(counts);
  Score()->Set(static_cast<int64_t>(points.GetData<DataResource>()->Value()));
  if (auto* profile = As<ProfileBase>(Profile())) profile->SaveImmediate();
  UI()->Reaction(Message::GameProgress, {1.0f});
  UI()->Reaction(Message::RequestPage, {Page::Result, currentDataLevel_});
  constexpr int32_t seconds = 5;
  UI()->Reaction(
      Message::ShowWarning,
      {engine::Text::Format(ExtensionMethods::Translate("caption_resque"), animals.size()), seconds});
}

// Whoever waits at the end of the stage becomes the head.
void GameControllerResque::TakeAnimal() {
  constexpr float timeToLetGo = 0.9f;  // of the button, before all run onto the next road
  auto* animal = As<UnitResque>(currentLevel->GetAnimal());
  if (!animal) return;
  animal->StartGame();
  animal->greeting = timeToLetGo;
  counts++;
  InitUnit(static_cast<int32_t>(currentUnits.size()), animal);
  animal->SetNextUnit(currentUnits.front());
  currentUnits.insert(currentUnits.begin(), animal);
  cameraSystem_->SetTarget(animal->Target()->transform);
}

void GameControllerResque::StopAll() {
  for (UnitResque* unit : currentUnits) {
    if (unit) unit->InputOn = false;
  }
}

void GameControllerResque::IncrementPoints() {
  // After a crash the others still reach the far side, but the next run begins at 0.
  if (!currentLevel->started) return;
  auto *score = points.GetData<DataResource>(), *best = bestPoints.GetData<DataResource>();
  score->Increment(1);
  best->Set(std::max(best->Value(), score->Value()));
  ProfileBase::SaveCurrentSoon();
}

void GameControllerResque::IncrementMoney() {
  money.GetData<DataResource>()->Increment(1);
  ProfileBase::SaveCurrentSoon();
}

void GameControllerResque::Describe(engine::Type& type) {
  type.Field("unitPath", &GameControllerResque::unitPath);
  type.Field("diffculties", &GameControllerResque::diffculties);
  type.Field("animals", &GameControllerResque::animals);
  type.Field("presets", &GameControllerResque::presets);
  type.Field("points", &GameControllerResque::points);
  type.Field("money", &GameControllerResque::money);
  type.Field("bestPoints", &GameControllerResque::bestPoints);
  type.Field("interstialAdsHelper", &GameControllerResque::interstialAdsHelper);
}
ENGINE_TYPE(GameControllerResque)

}  // namespace Morvik::WENDRAKE
