/*
 * Runs the taxi game from the messages it gets. Loading and the return to the menu lead through
 * PrepareToStartGame() to the routine Prepare(), which builds or reuses the level, places the taxi
 * and asks for the next page. The page GameMode then starts or revives the run, and OnEndMove()
 * pays for a won one and shows its result. begin_ marks that a level is being prepared, and until
 * it is emptied no run starts and no second preparation begins. currentDataLevel_ names the level
 * that stands, which may differ from the one that is due.
 */
#include "projects/traffic/taxi/run/GameControllerTraffic.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/IEventsQueue.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/levels/DataLevels.h"
#include "data/profile/IProfileCommon.h"
#include "data/values/DataLong.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "economy/rewards/claims/RewardMono.h"
#include "engine/content/Resources.h"
#include "engine/graphics/Atmosphere.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Light.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Texture.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/Scenes.h"
#include "projects/traffic/cars/CameraSystemTraffic.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"
#include "projects/traffic/taxi/level/LevelTraffic.h"
#include "projects/traffic/taxi/level/SpawnTraffic.h"
#include "projects/traffic/taxi/vehicle/VehicleTraffic.h"
#include "services/ads/RequestADSType.h"
#include "services/analytics/AnalyticsBase.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "units/navigation/Way.h"
#include "units/navigation/Waypoint.h"
#include "world/flow/IUnitPreview.h"

namespace Morvik {

// SpawnTraffic finds the player's car through this. It is null until the first level has been
// prepared.
engine::Transform* GameControllerTraffic::CurrentTransform() {
  return currentUnit_ ? currentUnit_->transform : nullptr;
}

void GameControllerTraffic::Reaction(Message message, const Params& parameters) {
  switch (message) {
    case Message::ToBattle:
      // The run itself isn't started here but by SetPage with GameMode.
      if (!currentUnit_ || !currentLevel_ || begin_.IsRunning()) return;
      UI()->Reaction(Message::RequestPage, {Page::GameMode});
      Profile()->SetAllowSave(false);
      return;
    case Message::ToHangar:
      return ToHangar(parameters);
    case Message::SetPage:
      if (parameters.Get<Page>() == Page::GameMode) {
        Profile()->SetAllowSave(false);
        const bool revive = parameters.Get<bool>();
        if (revive) reviveCount_++;
        StartGame(revive);
      } else if (parameters.Get<Page>() == Page::Base) {
        Profile()->SetAllowSave(true);
        UI()->Reaction(Message::RequestADS, {RequestADSType::Banner, std::string("banner"), true});
        // In the menu, as the question would take the place of a new car or of the boxes.
        if (std::exchange(asksForRating_, false)) rateUsHelper->Init(Payer(), nullptr);
      } else if (parameters.Get<Page>() == Page::UnitFreeUpgrade) {
        // Remembers that the new car was shown at this stage, so that AnnounceUnlockedCars()
        // doesn't queue it again.
        if (auto* stage = announced.GetData<DataLong>()) stage->Set(Stage());
      }
      return;
    case Message::LoadingScreenFinalized:
      if (parameters.Get<Page>() == Page::Base) AnnounceUnlockedCars();
      // With the flag the menu is asked for at once; otherwise the level is prepared first, and
      // Prepare() asks for the page.
      if (parameters.Get<bool>()) {
        UI()->Reaction(Message::RequestPage, {Page::Base});
      } else {
        PrepareToStartGame(false, parameters);
      }
      return;
    case Message::SelectUnit:
      if (auto* units = ExtensionsBase::GetDatas<DataUnitsTraffic>(ReferenceType::Units))
        units->SetCurrent(parameters.Get<DataUnitTraffic>());
      return;
    case Message::RandomBonusBought: {
      // The bonus is money, so a key adds nothing to it.
      auto* reward = parameters.Get<ReferenceRewardUniversal>();
      if (currentLevel_ && (!reward || reward->ResourceType() == ReferenceType::Resources))
        currentLevel_->AddBonus(parameters.Get<double>());
      // Noted for a key as well as for money. One pickup marks the whole stage, and
      // HideUselessRewards() then empties the road when it is built again.
      if (auto* stage = pickedUp.GetData<DataLong>()) stage->Set(Stage());
      return;
    }
    default:
      return;
  }
}

// The loading page is shown only if another level is due than the one that stands. The result is
// kept for Prepare(), which decides by it whether to ask for a rating.
void GameControllerTraffic::ToHangar(const Params& parameters) {
  Profile()->SetAllowSave(true);
  result_ = parameters.Get<BattleResult>();
  PrepareToStartGame(dataLevels_ && currentDataLevel_ != dataLevels_->CurrentLevel(), parameters);
}

// The level's reward and what the run has added to it. Saved at once: the player may close the program while
// he looks at the result.
void GameControllerTraffic::PayWonRun() {
  if (ReferenceRewardUniversal* reward = currentDataLevel_->Reference()->Reward())
    reward->Pay(Payer(), {}, 1);
  // A run that has added nothing has an amount of 0, and nothing is paid for it.
  if (ReferenceRewardUniversal* bonus = currentLevel_ ? currentLevel_->RewardBonus() : nullptr;
      bonus && bonus->Amount() > 0)
    bonus->Pay(Payer(), {}, 1);
  // currentDataLevel_ stays at the level just driven: the result page still needs it, and its
  // difference from CurrentLevel() is what makes Prepare() build a new road.
  dataLevels_->EndLevel(false, 0);
  Profile()->SetAllowSave(false);
}

// The last run may have unlocked a car that the player hasn't seen, because the game was closed at its
// result.
void GameControllerTraffic::AnnounceUnlockedCars() {
  auto* levels = ExtensionsBase::GetDatas<DataLevels>(ReferenceType::Scenes);
  auto* cars = ExtensionsBase::GetDatas<DataUnitsTraffic>(ReferenceType::Units);
  IEventsQueue* queue = OptionalServices::EventsQueue();
  // At 0 there is no level before the current one whose progress could be counted below.
  if (!levels || !cars || !queue || levels->Current() == 0) return;
  for (DataUnitTraffic* next : {cars->NextUsualUnit(), cars->NextEpicUnit()}) {
    if (next) next->IncrementProgress(levels->Current() - 1);
  }
  // The stage is the current level plus one, as in Stage(): at level 5, a stored 6 means that the
  // player has seen the news.
  if (const auto* stage = announced.GetData<DataLong>(); stage && stage->Value() == levels->Current() + 1)
    return;
  // Only cars that belong to exactly this level are announced, each with a page of its own; one
  // left unbought from an earlier level isn't brought up again.
  for (DataUnitTraffic* car : cars->ItemsOf<DataUnitTraffic>()) {
    if (!car->Bought && car->Unlocked() && car->Reference()->level == levels->Current())
      queue->AddToQueue(StaticType::UI, Message::RequestPage, false, {Page::UnitFreeUpgrade, car});
  }
}

// As the menu counts them. The roads come again, but their stages don't.
int64_t GameControllerTraffic::Stage() const { return dataLevels_ ? dataLevels_->Current() + 1 : 0; }

void GameControllerTraffic::PrepareToStartGame(bool showLoading, const Params& parameters) {
  if (!dataLevels_) dataLevels_ = ExtensionsBase::GetDatas<DataLevels>(ReferenceType::Scenes);
  if (!dataLevels_ || !dataLevels_->CurrentLevel())
    return DebugTools::Error(this, DebugSubject::PROG, "All levels complete!");
  // A call during a preparation is dropped together with its parameters, so the page that it names
  // isn't asked for.
  if (begin_.IsRunning()) return;
  if (showLoading) {
    // The taxi outlives the levels, so it is moved to its waiting place before the road under it
    // is destroyed.
    if (currentUnit_) {
      currentUnit_->transform->SetPosition(spawnPoint->Position());
      cameraSystem_->SetTargetPosition();
    }
    UI()->Reaction(Message::RequestPage, {Page::Loading});
  }
  Start(Prepare(parameters), &begin_);
}

// The parameters are taken by value, because the routine goes on after its caller has returned and
// a reference could be dangling by then.
Routine GameControllerTraffic::Prepare(Params parameters) {
  if (!dataUnits_) dataUnits_ = ExtensionsBase::GetDatas<DataUnitsTraffic>(ReferenceType::Units);
  co_await engine::FrameEnd();
  co_await engine::Seconds(0.25f);
  // A level that is driven again isn't rebuilt; only its spawns and its bonus are reset.
  const bool isSameLevel = currentLevel_ && currentDataLevel_ == dataLevels_->CurrentLevel();
  if (!isSameLevel) {
    if (!BuildLevel()) {
      // Emptied on failure too, as PrepareToStartGame() and StartGame() refuse while it runs.
      begin_ = {};
      UI()->Reaction(Message::RequestPage, {Page::Base});
      co_return;
    }
    co_await engine::NextFrame();
    DressLevel();
  }
  // A new level has 0, its first retry 1, the next 2. PlaceTaxi() reports the number, so it must
  // be right before that call.
  repeat_ = isSameLevel ? repeat_ + 1 : 0;
  currentLevel_->ResetSpawns();
  currentLevel_->ResetBonus();
  co_await engine::NextFrame();
  PlaceTaxi(isSameLevel);
  // Emptied before the routine is over: the level stands, and the page asked for below may start
  // the run, which StartGame() would refuse if begin_ were still running.
  begin_ = {};
  co_await engine::Seconds(0.25f);
  // None means that the caller wants the level but no page, and the question about the rating
  // stays as it was.
  if (parameters.Get<Page>() == Page::None) co_return;
  asksForRating_ = result_ == BattleResult::Victory;
  AskForPage(parameters);
}

bool GameControllerTraffic::BuildLevel() {
  // Set back only for a new level, so the revivals of all tries at the same level add up in the
  // report.
  reviveCount_ = 0;
  if (currentLevel_) {
    engine::Scenes::Destroy(currentLevel_->object);
    // Before the new level is loaded, so that its template isn't released along with the old
    // one's.
    engine::Resources::ReleaseAll();
  }
  currentLevel_ = nullptr;
  currentDataLevel_ = dataLevels_->CurrentLevel();
  const std::string& path = currentDataLevel_->Reference()->prefab;
  auto* level = engine::Resources::Load<LevelTraffic>(path);
  if (!level) {
    DebugTools::Error(this, DebugSubject::PROG, "Level {0} has no template {1}",
                      currentDataLevel_->ReferenceId(), path);
    // Left empty, it differs from the level that is due, so the next ToHangar() shows the loading
    // page and the level is tried again.
    currentDataLevel_ = nullptr;
    return false;
  }
  level->Init();
  currentLevel_ = engine::Instantiate(level);
  HideUselessRewards();
  return true;
}

// What was picked up on this road before, and a key when no car is left to win with it.
void GameControllerTraffic::HideUselessRewards() {
  // If stage 4 is stored and stage 4 is built, all rewards vanish; at stage 5 only the keys do,
  // and only if no legendary car is left. Without data about cars the keys stay.
  const auto* stage = pickedUp.GetData<DataLong>();
  const bool isPickedUp = stage && stage->Value() == Stage();
  auto* cars = ExtensionsBase::GetDatas<DataUnitsTraffic>(ReferenceType::Units);
  const bool needsKeys = !cars || cars->NextLegendaryUnit();
  for (RewardMono* reward : currentLevel_->object->GetAllBelow<RewardMono>(true)) {
    const bool isKey = reward->reward && reward->reward->ResourceType() == ReferenceType::Longs;
    if (isPickedUp || (isKey && !needsKeys)) reward->object->SetActive(false);
  }
}

void GameControllerTraffic::DressLevel() {
  const ReferenceLevel* look = currentDataLevel_->Reference();
  const auto make = [](const std::vector<Ref<engine::SceneObject>>& templates) {
    return engine::Instantiate(ExtensionMethods::RandomElement(templates));
  };
  if (!buildings.empty()) {
    // Made in a statement of its own, because the order in which two arguments are evaluated isn't
    // fixed. The two draws are independent, so both ends may look the same.
    engine::SceneObject* start = make(buildings);
    currentLevel_->CreateBuildings(start, make(buildings));
  }
  // The materials are shared by the levels: one that names no texture keeps what was set before
  // it.
  if (look->textureTerrain && levelMaterial) levelMaterial->SetTexture(look->textureTerrain);
  if (look->textureRoad && roadMaterial) roadMaterial->SetTexture(look->textureRoad);
  sun->transform->SetLocalEulerAngles(look->sunRotation);
  if (auto* atmosphere = engine::Atmosphere::Current()) {
    atmosphere->ambient = {look->skyColor, look->equatorColor, look->groundColor};
    atmosphere->fogColor = look->fogColor;
  }
  // The same colour as the fog, so that what is far away fades into the background without an
  // edge.
  cameraSystem_->camera->background = look->fogColor;
  if (!passengers.empty()) currentLevel_->CreatePassenger(make(passengers));
}

// Called once, as the taxi is kept from level to level. The subscription belongs here: added at
// each placing, it would report and pay for a run several times.
void GameControllerTraffic::MakeTaxi() {
  currentUnit_ = engine::Instantiate(engine::Resources::Load<VehicleTraffic>(VehicleTraffic::path));
  currentUnit_->object->name = "[Player]";
  currentUnit_->OnEndMove.Add(this, &GameControllerTraffic::OnEndMove);
}

void GameControllerTraffic::PlaceTaxi(bool isSameLevel) {
  if (!currentUnit_) MakeTaxi();
  const SpawnTraffic* start = currentLevel_->PlayerSpawn();
  currentUnit_->Camera = cameraSystem_;
  currentUnit_->LevelTraffic = currentLevel_;
  currentUnit_->transform->SetRotation(start->transform->Rotation());
  currentUnit_->Init(true);
  // Who tries again has his passenger aboard.
  currentUnit_->SetWay(start->Way(), isSameLevel ? start->Way()->GetByType(WaypointType::Stop) : nullptr);
  if (!isSameLevel) currentUnit_->SetPassenger(false);
  // Counted from the placing of the taxi, so the reported time includes the wait in the menu. A
  // revival doesn't start it anew.
  startTime_ = engine::Client::Current().clock.Now();

  AnalyticsBase::Report("level_start", LevelReport());
}

// Makes a new dictionary at each call, so OnEndMove() can add its own entries without touching the
// report of the start. It needs currentDataLevel_ to be set.
engine::Dictionary* GameControllerTraffic::LevelReport() {
  DataUnitTraffic* car = dataUnits_ ? dataUnits_->Current() : nullptr;
  auto* data = New<engine::Dictionary>();
  data->Set("level_name", currentDataLevel_->ReferenceId());
  data->Set("level_repeat", repeat_);
  data->Set("skin_name", car ? car->ReferenceId() : "");
  return data;
}

void GameControllerTraffic::StartGame(bool revive) {
  if (begin_.IsRunning() || !currentUnit_ || !currentLevel_) return;
  // The same run goes on, so the level's StartGame() isn't called again. Revive() comes first:
  // lanes that start anew look whether the taxi stands at its revival point and hold their cars
  // back.
  if (revive) {
    currentUnit_->Revive();
    currentLevel_->DeleteCrashes();
    currentLevel_->ResetSpawns();
    return;
  }
  currentUnit_->StartGame();
  ReferenceRewardUniversal* reward = currentDataLevel_->Reference()->Reward();
  // The level gets a copy, so that whatever the run does to it leaves the reference's own reward
  // as it is, which PayWonRun() pays.
  currentLevel_->StartGame(reward ? reward->Clone() : nullptr);
  UI()->Reaction(Message::UnitInstantiated, {currentUnit_});
}

void GameControllerTraffic::OnEndMove(VehicleTraffic* vehicle, bool result) {
  vehicle->SetCanMove(false);
  // A share of the way: 0.734 is reported as a progress of 73, while the page for a lost run gets
  // the share itself.
  const float driven = vehicle->DistancePercent();
  // Only filled here and handed to the page with the rest; this method doesn't report it.
  engine::Dictionary* data = LevelReport();
  data->Set("result", result ? "win" : "lose");
  data->Set("block_name", result ? "level_complete" : "unknown");
  data->Set("progress", engine::Maths::Round(driven * 100));
  data->Set("time", engine::Client::Current().clock.Now() - startTime_);
  data->Set("continue", reviveCount_);
  // A won run is paid before its page is asked for. A lost one doesn't end the level, so the next
  // preparation finds the same level and counts as a retry.
  if (result) {
    PayWonRun();
    UI()->Reaction(Message::RequestPage, {Page::Result, currentDataLevel_, currentLevel_,
                                          dataUnits_->NextUsualUnit(), dataUnits_->NextEpicUnit(), data});
  } else {
    Profile()->SetAllowSave(false);  // saves the record, and that the metres begin anew
    UI()->Reaction(Message::RequestPage, {Page::Fail, driven, data});
  }
}

void GameControllerTraffic::EachFrame() {
  // Only the position is passed on; the follower keeps its own rotation.
  if (follower && currentUnit_) follower->SetPosition(currentUnit_->transform->Position());
}

void GameControllerTraffic::Describe(engine::Type& type) {
  type.Field("buildings", &GameControllerTraffic::buildings);
  type.Field("passengers", &GameControllerTraffic::passengers);
  type.Field("levelMaterial", &GameControllerTraffic::levelMaterial);
  type.Field("roadMaterial", &GameControllerTraffic::roadMaterial);
  type.Field("sun", &GameControllerTraffic::sun);
  type.Field("rateUsHelper", &GameControllerTraffic::rateUsHelper);
  type.Field("interstitialChecker", &GameControllerTraffic::interstitialChecker);
  type.Field("follower", &GameControllerTraffic::follower);
  type.Field("spawnPoint", &GameControllerTraffic::spawnPoint);
  type.Field("pickedUp", &GameControllerTraffic::pickedUp);
  type.Field("announced", &GameControllerTraffic::announced);
}
ENGINE_TYPE(GameControllerTraffic)

}  // namespace Morvik
