/*
 * Leads a run from laying the road to the win or the crash. The base page, or a retry after a
 * crash, starts a routine that removes the old cars, lays the road of the current level and fills
 * its first slots with new ones. The battle message then asks for the game page, which starts the
 * cars. Their finished moves come back through OnEndMove, which reports progress or ends the run.
 * InputOn on the cars tells all these steps whether a run is under way.
 */
#include "projects/minor/pellock/town/GameControllerPellock.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/levels/DataLevels.h"
#include "data/profile/IProfileCommon.h"
#include "data/profile/ProfileBase.h"
#include "data/values/DataLong.h"
#include "economy/resources/DataResource.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/content/Resources.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/renderers/MeshRenderer.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "projects/minor/pellock/data/DataScenePellock.h"
#include "projects/minor/pellock/data/DataWorkshop.h"
#include "projects/minor/pellock/data/ReferenceUnitPellock.h"
#include "projects/minor/pellock/town/LevelGenerator.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "world/cameras/IMainCamera.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik::PELLOCK {

using engine::SceneObject;

void GameControllerPellock::WhenStarted() {
  GameManager::WhenStarted();
  // A road that the scene already holds serves until LayRoad replaces it.
  generator_ = engine::Client::Current().scenes.First<LevelGenerator>();
}

void GameControllerPellock::Reaction(Message message, const Params& parameters) {
  GameManager::Reaction(message, parameters);
  if (message == Message::ToBattle) return BeginRun();
  if (message != Message::SetPage) return;
  // Who comes back from the settings finds the cars where they were.
  const bool isUnderWay =
      std::ranges::any_of(currentUnits, [](UnitPellock* car) { return car && car->InputOn; });
  const auto page = parameters.Get<Page>();
  // Tested before the plain start, because crashed cars have to be replaced along with their road.
  if (page == Page::GameMode && hasCrashed_) {
    UI()->Reaction(Message::GameProgress, {0.0f});
    PrepareToStartGame();
  } else if (page == Page::GameMode && !isUnderWay) {
    StartGame(parameters.Get<bool>());
  }
  // Opening the game page uses the road up. Until then, a return to the base page keeps the one
  // that was just laid.
  if (page == Page::GameMode) isRoadNew_ = false;
  if (page == Page::Base && !isRoadNew_) PrepareToStartGame();
}

// Cars

void GameControllerPellock::PrepareToStartGame() {
  DebugTools::Warning(this, DebugSubject::PROG, "PrepareToStartGame");
  // A second request during the routine is dropped, so two of them never clear the same cars.
  if (!begin_.IsRunning()) Start(CleanUp(), &begin_);
}

Routine GameControllerPellock::CleanUp() {
  // The first road is laid while the loading screen still covers it.
  for (int32_t i = 0; i < 2 && !currentUnits.empty(); i++) co_await FrameEnd();
  for (UnitPellock* car : currentUnits) {
    if (car) engine::Scenes::Destroy(car->object);
  }
  currentUnits.clear();
  hasCrashed_ = false;
  LayRoad();
  if (!generator_) co_return;
  generator_->Generate(carsCount);
  GenerateCars();
  // Who tries again after a crash is on the road at once.
  const bool isPlaying = UI()->CurrentPage() == Page::GameMode;
  for (UnitPellock* car : currentUnits) car->InputOn = isPlaying;
  isRoadNew_ = !isPlaying;
}

// Puts the prefab of the current level in place of the old road. If there is no level or its
// prefab doesn't load, the old road stays and so does its workshop.
void GameControllerPellock::LayRoad() {
  DataLevel* level = ExtensionsBase::GetDatas<DataLevels>(ReferenceType::Scenes)->CurrentLevel();
  auto* road = level ? ResourcesLoader()->Load<LevelGenerator>(level->Reference()->Prefab()) : nullptr;
  if (!road) return;
  if (generator_) engine::Scenes::Destroy(generator_->object);
  generator_ = engine::Instantiate(road);
  ChooseWorkshop();
}

void GameControllerPellock::ChooseWorkshop() {
  auto* workshops = ExtensionsBase::GetDatas<DataWorkshops>(ReferenceType::Workshops);
  DataWorkshop* current = workshops->Current();
  if (!current) return;
  DataWorkshop* next = workshops->Next();
  // A workshop finished in the menu stays current until a run has ended at it, so that he sees it
  // complete. OnWin notes that, and only the next road moves on.
  if (next && current->IsBuilt() && hasShownPlace_) {
    workshops->SetCurrent(next);
    current = next;
  }
  // Has to be set before Generate, which CleanUp calls right after LayRoad.
  generator_->finalPart.SetReferenceId(current->ReferenceId());
}

void GameControllerPellock::GenerateCars() {
  if (generator_->Points().empty()) return engine::Log::Error("There is no road for the cars", this);
  // One car for each slot of the first section. If a car can't be made, the loop ends and those
  // already placed remain.
  for (int32_t line = 0; line < generator_->PointsCount(0); line++) {
    UnitPellock* car = CreateCar();
    if (!car) return;
    InitUnit(line, car);
    const engine::Transform* slot = generator_->GetPoint(0, line);
    car->transform->SetPosition(slot->Position());
    car->transform->SetRotation(slot->Rotation());
    car->CurrentStage = 0;
    car->Index = car->CurrentIndex = line;
    car->OnTarget = true;
    currentUnits.push_back(car);
  }
  if (auto* camera = OptionalServices::MainCamera()) camera->SetTarget(currentUnits.front()->transform);
  StartGame(false);
}

// Picks a kind at random and joins two prefabs: the common car that drives and the look of that
// kind.
UnitPellock* GameControllerPellock::CreateCar() {
  auto* kinds = ExtensionsBase::GetRefs<ReferenceUnitsPellock>(ReferenceType::Units);
  ReferenceUnitPellock* kind = kinds ? ExtensionMethods::RandomElement(kinds->items).Get() : nullptr;
  auto* look = kind ? ResourcesLoader()->Load<SceneObject>(kind->VehPath()) : nullptr;
  auto* prefab = ResourcesLoader()->Load<UnitPellock>(carPath);
  // Both are checked before either is created, so a failure leaves nothing behind in the scene.
  if (!look || !prefab) {
    engine::Log::Error(engine::Text::Format("There is no car at \"{0}\", or none to choose", carPath));
    return nullptr;
  }
  UnitPellock* car = engine::Instantiate(prefab);
  car->SetModel(engine::Instantiate(look));
  return car;
}

void GameControllerPellock::InitUnit(int32_t, UnitPellock* unit) {
  unit->OnEndMove.Add(this, &GameControllerPellock::OnEndMove);
  unit->GameController = this;
  UI()->Reaction(Message::UnitInstantiated, {unit});
}

// A run

void GameControllerPellock::BeginRun() {
  // The press is ignored while the road is being laid or when there are fewer cars than counts.
  if (begin_.IsRunning() || std::ssize(currentUnits) < counts) return;
  UI()->Reaction(Message::GameProgress, {0.0f});
  UI()->Reaction(Message::RequestPage, {Page::GameMode});
}

void GameControllerPellock::StartGame(bool revive) {
  if (begin_.IsRunning()) return;
  for (UnitPellock* car : currentUnits) {
    if (car) revive ? car->Revive() : car->StartGame();
  }
}

// Called for every finished move of a car; a false result means a crash.
void GameControllerPellock::OnEndMove(WENDRAKE::RoadUnit* unit, bool result) {
  // After a crash the others drive on to their slots, or into the same train.
  if (!unit->InputOn) return;
  if (!result) {
    const float distance = unit->DistancePercent();
    // The last value tells whether more than half the way was done: 0.6 gives true, 0.5 false.
    UI()->Reaction(Message::RequestPage, {Page::Fail, distance, distance > 0.5f});
    // With InputOn off, later moves of the other cars stop at the check above, so one crash isn't
    // handled again.
    StopAll();
    // The lower part of the picture, where the window leaves the accident in sight.
    if (auto* camera = OptionalServices::MainCamera()) camera->SetTarget(unit->transform);
    constexpr int32_t leastCars = 5;
    counts = leastCars;
    hasCrashed_ = true;
    return;
  }
  const int32_t block = unit->CurrentStage;
  // Only the car at index 0 counts, so a block is reported once and not once for each car. Block 0
  // is the start and brings no progress.
  if (unit->CurrentIndex != 0 || block < 1) return;
  if (block >= lastBlock) return OnWin();
  // The cast keeps the fraction: block 1 of 4 gives 0.25, where whole numbers would give 0.
  UI()->Reaction(Message::GameProgress, {static_cast<float>(block) / lastBlock});
}

// The order matters: the reward is paid and the counter raised before EndLevel saves, and the
// result page is asked for after it, since that window looks for the previous level.
void GameControllerPellock::OnWin() {
  StopAll();
  // The place that the stars build has the last camera point.
  if (auto* camera = OptionalServices::MainCamera())
    camera->SetTarget(generator_->GetCameraPoint(generator_->CameraPointsCount() - 1));
  auto* levels = ExtensionsBase::GetDatas<DataLevels>(ReferenceType::Scenes);
  DataLevel* level = levels->CurrentLevel();
  if (level && level->Reference()->Reward()) level->Reference()->Reward()->Pay(Payer(), {}, 1);
  ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.level")->Increment(1);
  levels->EndLevel(false, 0);  // saves all of this
  UI()->Reaction(Message::GameProgress, {1.0f});
  UI()->Reaction(Message::RequestPage, {Page::Result, currentDataLevel});
  DataWorkshop* place = ExtensionsBase::GetDatas<DataWorkshops>(ReferenceType::Workshops)->Current();
  // False while parts are missing, so the next road ends at the same workshop again.
  hasShownPlace_ = place && place->IsBuilt();
  constexpr int32_t seconds = 5;
  UI()->Reaction(Message::ShowWarning,
                 {engine::Text::Format(ExtensionMethods::Translate("caption_resque"), cars.size()), seconds});
}

void GameControllerPellock::StopAll() {
  for (UnitPellock* car : currentUnits) {
    if (car) car->InputOn = false;
  }
}

void GameControllerPellock::IncrementMoney() {
  soft.GetData<DataResource>()->Increment(1);
  ProfileBase::SaveCurrentSoon();
}

// For developers

void GameControllerPellock::EachFrame() {
  // The keys below work only in a development build and once there is a road.
  if (!generator_ || !engine::Client::Current().Of<engine::Device>().isDevelopmentBuild) return;
  const auto& input = engine::Client::Current().Of<engine::Input>();
  if (input.WasPressed(engine::Key::G)) {
    DebugTools::Log(this, DebugSubject::PROG, ExtensionMethods::Color("!!!Generate", "red"));
    generator_->Generate(carsCount);
    GenerateCars();
    // The marks belong to slots of the road before, so they go and the count starts again.
    for (SceneObject* cube : cubes_) engine::Scenes::Destroy(cube);
    cubes_.clear();
    curSection_ = curPoint_ = 0;
  }
  if (input.IsHeld(engine::Key::P)) MarkNextSlot();
}

// Marks one slot per call, section by section. With three slots in section 0, the fourth call
// finds none there and goes on to slot 0 of section 1.
void GameControllerPellock::MarkNextSlot() {
  DebugTools::Log(this, DebugSubject::PROG,
                  ExtensionMethods::Color("Get Sector Points {0}/{1}  sectionCount:{2}", "yellow"),
                  curSection_, curPoint_, generator_->SectionCount());
  const engine::Transform* slot = generator_->GetPoint(curSection_, curPoint_);
  if (!slot) {
    curSection_++;
    curPoint_ = 0;
    slot = generator_->GetPoint(curSection_, curPoint_);
  }
  // Raised even without a slot, so that after an empty section the next call tries the one behind
  // it.
  curPoint_++;
  if (!slot) return;
  // The mark before turns red, so the newest stands out.
  if (!cubes_.empty()) cubes_.back()->Get<engine::Renderer>()->OwnMaterial()->SetColor(engine::Color::Red());
  SceneObject* cube =
      SceneObject::Create(engine::Text::Format("cube_{0}/{1}", curSection_, curPoint_), transform);
  auto* renderer = cube->Add<engine::MeshRenderer>();
  renderer->mesh = engine::Resources::Load<engine::Mesh>("Meshes/box");
  renderer->SetSharedMaterial(New<engine::Material>());
  cube->transform->SetPosition(slot->Position());
  cubes_.push_back(cube);
}

void GameControllerPellock::Describe(engine::Type& type) {
  type.Field("carPath", &GameControllerPellock::carPath);
  type.Field("cars", &GameControllerPellock::cars);
  type.Field("soft", &GameControllerPellock::soft);
  type.Field("carsCount", &GameControllerPellock::carsCount);
}
ENGINE_TYPE(GameControllerPellock)

}  // namespace Morvik::PELLOCK
