#include "projects/minor/pellock/town/GameControllerPellock.h"

#include <algorithm>
#include <cmath>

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
#include "engine/animation/Animator.h"
#include "engine/content/Resources.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/graphics/Atmosphere.h"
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
#include "projects/minor/pellock/town/LevelPartPellock.h"
#include "projects/minor/pellock/town/SignalRepeater.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "world/cameras/IMainCamera.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik::PELLOCK {

using engine::SceneObject;

void GameControllerPellock::WhenStarted() {
  GameManager::WhenStarted();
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
  if (page == Page::GameMode && hasCrashed_) {
    UI()->Reaction(Message::GameProgress, {0.0f});
    PrepareToStartGame();
  } else if (page == Page::GameMode && !isUnderWay) {
    StartGame(parameters.Get<bool>());
  }
  if (page == Page::GameMode) isRoadNew_ = false;
  if (page == Page::Base && !isRoadNew_) PrepareToStartGame();
}

// Cars

void GameControllerPellock::PrepareToStartGame() {
  DebugTools::Warning(this, DebugSubject::PROG, "PrepareToStartGame");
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
  firstLight_.Stop();
  Start(HoldTrains(), &firstLight_);
}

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
  if (next && current->IsBuilt() && hasShownPlace_) {
    workshops->SetCurrent(next);
    current = next;
  }
  generator_->finalPart.SetReferenceId(current->ReferenceId());
}

void GameControllerPellock::GenerateCars() {
  if (generator_->Points().empty()) return engine::Log::Error("There is no road for the cars", this);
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

UnitPellock* GameControllerPellock::CreateCar() {
  auto* kinds = ExtensionsBase::GetRefs<ReferenceUnitsPellock>(ReferenceType::Units);
  ReferenceUnitPellock* kind = kinds ? ExtensionMethods::RandomElement(kinds->items).Get() : nullptr;
  auto* look = kind ? ResourcesLoader()->Load<SceneObject>(kind->VehPath()) : nullptr;
  auto* prefab = ResourcesLoader()->Load<UnitPellock>(carPath);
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

// There is time to understand the first light: it stays green until the first car sets out, and for a moment
// longer.
Routine GameControllerPellock::HoldTrains() {
  co_await Until(this, &GameControllerPellock::IsWayFree);
  std::vector<Ref<engine::Animator>> timetables;
  for (LevelPartPellock* piece : generator_->object->GetAllBelow<LevelPartPellock>()) {
    if (auto* timetable = piece->object->Get<engine::Animator>()) timetables.push_back(timetable);
  }
  for (engine::Animator* timetable : timetables) timetable->speed = 0;
  co_await Until(this, &GameControllerPellock::HasSetOut);
  constexpr float moment = 3;
  co_await Seconds(moment);
  for (engine::Animator* timetable : timetables) {
    if (timetable) timetable->speed = 1;
  }
}

// In a run, at a green light, and no train is in sight.
bool GameControllerPellock::IsWayFree() {
  if (UI()->CurrentPage() != Page::GameMode) return false;
  const auto& scenes = engine::Client::Current().scenes;
  const auto lamps = scenes.FindTagged("Signal");
  constexpr float outOfSight = 63;  // where they wait, beside a wide screen
  return !lamps.empty() && !SignalRepeater::IsLit(lamps.front()->transform) &&
         std::ranges::all_of(scenes.FindTagged(UnitPellock::obstacleTag), [](const SceneObject* train) {
           return std::abs(train->transform->Position().x) > outOfSight;
         });
}

// The first car begins at the lights.
bool GameControllerPellock::HasSetOut() {
  return !currentUnits.empty() && currentUnits.back()->CurrentStage > 0;
}

void GameControllerPellock::OnEndMove(WENDRAKE::RoadUnit* unit, bool result) {
  // After a crash the others drive on to their slots, or into the same train.
  if (!unit->InputOn) return;
  if (!result) {
    const float distance = unit->DistancePercent();
    UI()->Reaction(Message::RequestPage, {Page::Fail, distance, distance > 0.5f});
    StopAll();
    // The lower part of the picture, where the window leaves the accident in sight.
    if (auto* camera = OptionalServices::MainCamera()) camera->SetTarget(unit->transform);
    constexpr int32_t leastCars = 5;
    counts = leastCars;
    hasCrashed_ = true;
    crashedOn_ = ExtensionsBase::GetDatas<DataLevels>(ReferenceType::Scenes)->Current();
    return;
  }
  const int32_t block = unit->CurrentStage;
  if (unit->CurrentIndex != 0 || block < 1) return;
  if (block >= lastBlock) return OnWin();
  UI()->Reaction(Message::GameProgress, {static_cast<float>(block) / lastBlock});
}

bool GameControllerPellock::HasCrashedHere() const {
  return ExtensionsBase::GetDatas<DataLevels>(ReferenceType::Scenes)->Current() == crashedOn_;
}

void GameControllerPellock::OnWin() {
  StopAll();
  DriveHome();
  Start(LiftFog());
  auto* levels = ExtensionsBase::GetDatas<DataLevels>(ReferenceType::Scenes);
  DataLevel* level = levels->CurrentLevel();
  if (level && level->Reference()->Reward()) level->Reference()->Reward()->Pay(Payer(), {}, 1);
  ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.level")->Increment(1);
  levels->EndLevel(false, 0);  // saves all of this
  UI()->Reaction(Message::GameProgress, {1.0f});
  UI()->Reaction(Message::RequestPage, {Page::Result, currentDataLevel});
  DataWorkshop* place = ExtensionsBase::GetDatas<DataWorkshops>(ReferenceType::Workshops)->Current();
  const bool isBuilt = place && place->IsBuilt();
  hasShownPlace_ = isBuilt;
  if (place && place->Grade() >= 0 && !isBuilt) return;  // the player knows what his stars are for
  const char* caption = isBuilt ? "pellock_built" : "caption_resque";
  constexpr int32_t seconds = 5;
  UI()->Reaction(Message::ShowWarning,
                 {engine::Text::Format(ExtensionMethods::Translate(caption), cars.size()), seconds});
}

// Up to the place that the stars build, which has the last camera point.
void GameControllerPellock::DriveHome() {
  if (auto* camera = OptionalServices::MainCamera())
    camera->SetTarget(generator_->GetCameraPoint(generator_->CameraPointsCount() - 1));
  const auto lines = static_cast<int32_t>(std::ssize(currentUnits));
  const int32_t rest = generator_->PointsCount(lastBlock) - lines;
  for (int32_t line = 0; line < lines; line++) currentUnits[line]->DriveTo(lastBlock, line + rest);
}

// On a foggy road the player would hardly see what his stars have built.
Routine GameControllerPellock::LiftFog() {
  constexpr float start = 50, end = 92, speed = 25;  // metres, and metres a second
  Ref<engine::Atmosphere> air = engine::Atmosphere::Current();
  while (air && (air->fogStart < start || air->fogEnd < end)) {
    const float step = speed * engine::Client::Current().clock.Delta();
    if (air->fogStart < start) air->fogStart = std::min(air->fogStart + step, start);
    if (air->fogEnd < end) air->fogEnd = std::min(air->fogEnd + step, end);
    co_await NextFrame();
  }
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
  if (!generator_ || !engine::Client::Current().Of<engine::Device>().isDevelopmentBuild) return;
  const auto& input = engine::Client::Current().Of<engine::Input>();
  if (input.WasPressed(engine::Key::G)) {
    DebugTools::Log(this, DebugSubject::PROG, ExtensionMethods::Color("!!!Generate", "red"));
    generator_->Generate(carsCount);
    GenerateCars();
    for (SceneObject* cube : cubes_) engine::Scenes::Destroy(cube);
    cubes_.clear();
    curSection_ = curPoint_ = 0;
  }
  if (input.IsHeld(engine::Key::P)) MarkNextSlot();
}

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
  curPoint_++;
  if (!slot) return;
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
