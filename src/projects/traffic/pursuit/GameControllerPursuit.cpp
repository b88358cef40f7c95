/*
 * Runs the pursuit from its preparation to its result. PrepareToStartGame puts the player's car at
 * its start and spawns the first enemies, which wait. StartBattle only asks for the game page;
 * when SetPage reports that page, StartGame sets the cars going. The end of an enemy's run comes
 * back through OnDead, which counts it and spawns the next, and the end of the player's through
 * OnEndMove; both lead to ShowResult, which acts once in a run. The profile may not be saved
 * between StartBattle and the result or the hangar.
 */
#include "projects/traffic/pursuit/GameControllerPursuit.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/profile/IProfileCommon.h"
#include "engine/content/Resources.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/Scenes.h"
#include "projects/traffic/cars/CameraSystemTraffic.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"
#include "projects/traffic/pursuit/VehiclePursuit.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "world/rules/GamePhase.h"

namespace Morvik {

namespace {

constexpr const char* enemyPath = "Prefabs/Vehicles/vehicles.logic.pursuit";

// On the ground, with nothing in the way of a car.
bool IsFree(const engine::Vector3& place) {
  // The ray starts 5 above the place and is 100 long, so it finds ground down to 95 below it.
  // Around the point it hits, the ground's own collider is the one thing that may lie within the 4
  // metres; without ground the place is refused.
  constexpr float roomForCar = 4;  // metres
  const engine::Ray down = {place + engine::Vector3::Up() * 5, engine::Vector3::Down()};
  const auto ground = engine::Physics::CastRay(down, 100, engine::Layers::Mask({"Default", "Bridge"}));
  return ground && std::ranges::all_of(engine::Physics::OverlapSphere(ground->point, roomForCar),
                                       [&](auto* other) { return ground->collider == other; });
}

DataUnitsTraffic* TaxiCars() { return ExtensionsBase::GetDatas<DataUnitsTraffic>(ReferenceType::Units); }

}  // namespace

engine::Transform* GameControllerPursuit::CurrentTransform() {
  return currentUnit ? currentUnit->transform : nullptr;
}

void GameControllerPursuit::Reaction(Message message, const Params& parameters) {
  switch (message) {
    case Message::ToBattle:
      StartBattle();
      UI()->Reaction(Message::GamePhase, {GamePhase::Moving});
      return;
    case Message::LoadingScreenFinalized:
      if (parameters.Get<bool>()) {
        UI()->Reaction(Message::RequestPage, {Page::Base});
      } else {
        PrepareToStartGame(false, parameters);
      }
      return;
    case Message::ToHangar:
      return ToHangar(parameters);
    case Message::SetPage:
      // The flag tells a revival from a new run.
      if (parameters.Get<Page>() == Page::GameMode) StartGame(parameters.Get<bool>());
      return;
    case Message::SelectUnit:
      if (DataUnitsTraffic* units = TaxiCars()) units->SetCurrent(parameters.Get<DataUnitTraffic>());
      return;
    default:
      return;
  }
}

// Nothing has to be shown anew here.
Routine GameControllerPursuit::PostUpdateStatistics() {
  co_await engine::FrameEnd();
  co_return;
}

void GameControllerPursuit::StartBattle() {
  // A battle needs the player's car, and none begins while begin_ is still at work.
  if (!currentUnit || begin_.IsRunning()) return;
  UI()->Reaction(Message::RequestPage, {Page::GameMode, currentUnit});
  UI()->Reaction(Message::StatisticUpdate, {currentUnit});
  Profile()->SetAllowSave(false);
}

void GameControllerPursuit::StartGame(bool revive) {
  if (!currentUnit || begin_.IsRunning()) return;
  // A revival leaves the enemies and the count of wrecks as they are.
  if (revive) return currentUnit->Revive();
  currentUnit->StartGame();
  for (VehiclePursuit* enemy : std::vector(enemies_)) enemy->StartGame();
  UI()->Reaction(Message::UnitInstantiated, {currentUnit});
  ReportProgress();
}

engine::Transform* GameControllerPursuit::GetSpawnPoint() {
  engine::SceneObject* point = engine::Client::Current().scenes.Find("SpawnPoint");
  return point ? point->transform : nullptr;
}

void GameControllerPursuit::PrepareToStartGame(bool /*showLoading*/, const Params& parameters) {
  DebugTools::Warning(this, DebugSubject::PROG, "PrepareToStartGame");
  if (!currentUnit) return;
  // The wrecks and hunters of the last run go first, so that the new ones are the whole list.
  ClearEnemies();
  ended_ = false;
  currentCount_ = 0;
  // ResetWay and StartGame use the camera of the player's car, so it has to be there before them.
  currentUnit->Camera = cameraSystem_;
  // Moved before ResetWay, which takes the present place as the start of the distance driven.
  // Without a spawn point the car stays where it is.
  if (engine::Transform* start = GetSpawnPoint()) {
    currentUnit->SetPosition(start->Position());
    currentUnit->transform->SetRotation(start->Rotation());
  }
  currentUnit->Init(true);
  currentUnit->ResetWay();
  // Removed before it is added, since this method runs before each run and the handlers would pile
  // up.
  currentUnit->OnEndMove.Remove(this, &GameControllerPursuit::OnEndMove);
  currentUnit->OnEndMove.Add(this, &GameControllerPursuit::OnEndMove);
  // After the player's car is placed, because the enemies' places are chosen around it.
  for (int32_t i = 1; i <= enemiesCount; i++) SpawnNewEnemy(i);
  if (parameters.Get<Page>() != Page::None) UI()->Reaction(Message::RequestPage, parameters);
}

void GameControllerPursuit::ToHangar(const Params& parameters) {
  Profile()->SetAllowSave(true);
  PrepareToStartGame(false, parameters);
}

void GameControllerPursuit::ClearEnemies() {
  // The list is emptied before the first car is destroyed, so nothing that happens meanwhile finds
  // a destroyed car in it.
  for (VehiclePursuit* enemy : std::exchange(enemies_, {})) {
    if (enemy) engine::Scenes::Destroy(enemy->object);
  }
}

engine::Vector3 GameControllerPursuit::PlaceForEnemy() const {
  constexpr int32_t mostTries = 100;
  auto& random = engine::Client::Current().random;
  engine::Vector3 place;
  for (int32_t i = 0; i < mostTries; i++) {
    // Flattened before it is made one long again, so the distance is a true 50 to 100 metres along
    // the ground plane, at the player's height.
    const engine::Vector3 direction = random.InsideUnitSphere().Scaled({1, 0, 1}).Normalized();
    place = currentUnit->transform->Position() + direction * random.Float(50, 100);  // metres
    if (IsFree(place)) break;
  }
  // After 100 failed tries this is the last place tried, free or not, so the search cannot hang.
  return place;
}

VehiclePursuit* GameControllerPursuit::SpawnNewEnemy(int32_t index) {
  auto* enemy = engine::Instantiate(engine::Resources::Load<VehiclePursuit>(enemyPath));
  // Without a list of cars, or when the chosen one has no model to load, the enemy keeps what its
  // prefab brings.
  if (!randomVehicles.empty()) {
    ReferenceGetter getter = ExtensionMethods::RandomElement(randomVehicles);
    auto* car = getter.GetRef<ReferenceUnitTraffic>();
    auto* model = car ? engine::Resources::Load<engine::SceneObject>(car->prefab) : nullptr;
    if (model) enemy->SetModel(engine::Instantiate(model));
  }
  enemy->Init(false);
  enemy->ResetWay();
  enemy->SetPosition(PlaceForEnemy());
  enemies_.emplace_back(enemy);
  const engine::Vector3 way = currentUnit->transform->Position() - enemy->rigidbody->Position();
  // The height is taken out of the direction, so the enemy faces the player without tilting up or
  // down a slope.
  enemy->rigidbody->SetRotation(engine::Quaternion::LookRotation(way.Scaled({1, 0, 1})));
  enemy->object->name = "[Enemy][" + std::to_string(index) + "]";
  enemy->SetTarget(currentUnit->transform);
  enemy->OnEndMove.Add(this, &GameControllerPursuit::OnDead);
  return enemy;
}

float GameControllerPursuit::Progress() const {
  // With 5 wrecks of 20 it is 0.25. A target of zero counts as reached and avoids a division by
  // zero.
  return targetCount > 0 ? static_cast<float>(currentCount_) / static_cast<float>(targetCount) : 1;
}

void GameControllerPursuit::ReportProgress() {
  const std::string text = ExtensionMethods::Translate("pursuit_progress");
  UI()->Reaction(Message::QuestsRefreshed,
                 {engine::Text::Format(text, currentCount_, targetCount), Progress()});
}

void GameControllerPursuit::OnDead(VehiclePursuit* vehicle, bool /*result*/) {
  // It stops listening to this car, so each enemy is counted once.
  vehicle->OnEndMove.Remove(this, &GameControllerPursuit::OnDead);
  if (ended_) return;
  currentCount_++;
  if (currentCount_ < targetCount) {
    // With two enemies at a time the first are numbered 1 and 2, so the first wreck brings number
    // 3. At a target of 20 the 19th wreck still brings a new car, and the 20th ends the run.
    VehiclePursuit* next = SpawnNewEnemy(currentCount_ + 2);
    // Sent off at once only if the player is driving; otherwise it waits for StartGame like the
    // first ones.
    if (currentUnit->InputOn) next->StartGame();
  } else {
    ShowResult(currentUnit, true);
  }
  ReportProgress();
}

void GameControllerPursuit::ShowResult(VehiclePursuit* vehicle, bool result) {
  // The first end decides. A player who crashes after the win changes nothing, and OnDead no
  // longer counts wrecks.
  if (std::exchange(ended_, true)) return;
  vehicle->SetCanMove(false);
  for (VehiclePursuit* enemy : enemies_) {
    if (enemy) enemy->SetCanMove(false);
  }
  Profile()->SetAllowSave(true);
  DataUnitsTraffic* cars = TaxiCars();
  DataUnitTraffic* car = cars ? cars->Current() : nullptr;
  auto* data = New<engine::Dictionary>();
  data->Set("skin_name", car ? car->ReferenceId() : "NULL");
  data->Set("result", result ? "win" : "lose");
  data->Set("block_name", result ? "level_complete" : "unknown");
  // In whole percent: 7 wrecks of 20 give 35.
  data->Set("progress", engine::Maths::Round(Progress() * 100));
  UI()->Reaction(Message::RequestPage, {Page::Result, cars ? cars->NextUsualUnit() : nullptr,
                                        cars ? cars->NextEpicUnit() : nullptr, data});
}

void GameControllerPursuit::WhenDestroyed() {
  // The car may outlive this controller, and its event must not call a destroyed one.
  if (currentUnit) currentUnit->OnEndMove.Remove(this, &GameControllerPursuit::OnEndMove);
  GameManagerCars::WhenDestroyed();
}

void GameControllerPursuit::Describe(engine::Type& type) {
  type.Field("enemiesCount", &GameControllerPursuit::enemiesCount);
  type.Field("targetCount", &GameControllerPursuit::targetCount);
  type.Field("currentUnit", &GameControllerPursuit::currentUnit);
  type.Field("randomVehicles", &GameControllerPursuit::randomVehicles);
  type.Field("interstitialChecker", &GameControllerPursuit::interstitialChecker);
}
ENGINE_TYPE(GameControllerPursuit)

}  // namespace Morvik
