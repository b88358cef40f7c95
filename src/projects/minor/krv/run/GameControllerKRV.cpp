/*
 * Switches between the hangar and the runs in answer to messages. PrepareToBattle draws a
 * corridor, places the hero and starts InitBattle, which waits for two frame ends, hands the hero
 * its level and opens the game page. End reports the result, fills the statistics for the result
 * page and allows saving again. PrepareToMenu must have run before a battle, since it fetches the
 * weapons that both reports read. randomLevel_ is null while no corridor is in use.
 */
#include "projects/minor/krv/run/GameControllerKRV.h"

#include <algorithm>

#include "combat/weapons/DataWeapon.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/profile/IProfileCommon.h"
#include "data/statistics/IStatistics.h"
#include "data/values/DataLong.h"
#include "economy/rewards/OwedReward.h"
#include "engine/graphics/Atmosphere.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Material.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "projects/minor/krv/fight/UnitControllerKRV.h"
#include "projects/minor/krv/fight/WeaponKRV.h"
#include "projects/minor/krv/run/CameraSystemKRV.h"
#include "projects/minor/krv/run/SimpleStageGenerator.h"
#include "services/analytics/AnalyticsBase.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik::KRV {

void GameControllerKRV::Reaction(Message message, const Params& parameters) {
  if (message == Message::ToHangar || message == Message::ProfileLoaded) PrepareToMenu();
  if (message == Message::ProfileLoaded) OwedReward::PayAll(Payer());  // for a run before this start
  if (message != Message::ToBattle) return;
  // The result says why a battle is asked for: None begins a new run, while OutOfAmmo and
  // YouAreDead restore ammunition or health in the present one. Other results do nothing here.
  const auto result = parameters.Get<KRVResult>();
  if (result == KRVResult::None) PrepareToBattle();
  if (result == KRVResult::OutOfAmmo) hero->RestoreAmmo();
  if (result == KRVResult::YouAreDead) hero->RestoreHP();
}

void GameControllerKRV::PrepareToMenu() {
  // The run may be left in the middle.
  initBattle_.Stop();
  hero->LeaveRun();
  // InitBattle has forbidden saving, and a run left in the middle may not have reached End, which
  // allows it again.
  Profile()->SetAllowSave(true);

  engine::Client::Current().clock.SetScale(1);
  menu->SetActive(true);
  level->SetActive(false);
  // Out of the corridor before ResetGame switches that off, or the hero would go inactive with it.
  hero->transform->SetParent(transform);
  hero->Init();
  if (engine::Transform* place = menu->transform->Child(0)->Find("Logic/PlayerPoint")) {
    hero->transform->SetPosition(place->Position());
    hero->transform->SetRotation(place->Rotation());
  }
  ResetGame();
  weapons_ = ExtensionsBase::GetDatas<DataWeapons>(ReferenceType::Weapons);
  UI()->Reaction(Message::RequestPage, {Page::Base});
}

void GameControllerKRV::ResetGame() {
  if (!randomLevel_) return;
  randomLevel_->Clear();
  // Switched off so that the next SetActive(true) enables the generator again and builds new
  // blocks.
  randomLevel_->object->SetActive(false);
  randomLevel_ = nullptr;
}

void GameControllerKRV::PrepareToBattle() {
  if (randomLevel_) {  // a second press of the button
    hero->LeaveRun();
    hero->transform->SetParent(transform);
    ResetGame();
  }
  engine::Client::Current().clock.SetScale(1);
  menu->SetActive(false);
  level->SetActive(true);
  randomLevel_ = ExtensionMethods::RandomElement(stages);
  // Enabling the generator builds its blocks, so this has to come before PlaceHero, which reads
  // stage 0.
  randomLevel_->object->SetActive(true);
  PlaceHero();  // at once, or the camera would still show the place of the last run
  ChooseLook();
  // A second press during the two frames of waiting would otherwise leave two starts running.
  initBattle_.Stop();
  Start(InitBattle(), &initBattle_);
}

void GameControllerKRV::PlaceHero() {
  // Templates of start blocks need this point, as its position is read straight away.
  engine::Transform* place = randomLevel_->GetStage(0)->Transform()->Find("Logic/PlayerPoint");
  hero->transform->SetPosition(place->Position());
  hero->transform->SetRotation(place->Rotation());
  // Comes after the move, since SetTarget copies the hero's rotation at once.
  cameraSystem->SetTarget(hero->transform);
}

void GameControllerKRV::ChooseLook() {
  // Drawn once for both uses, so the fog and the camera's background match. Without an atmosphere
  // the background still gets it.
  const engine::Color fog = ExtensionMethods::RandomElement(fogColors);
  if (auto* atmosphere = engine::Atmosphere::Current()) {
    atmosphere->sky = ExtensionMethods::RandomElement(skyBoxes);
    atmosphere->fogColor = fog;
  }
  cameraSystem->camera->background = fog;
}

Routine GameControllerKRV::InitBattle() {
  co_await FrameEnd();
  hero->transform->SetParent(randomLevel_->transform);
  co_await FrameEnd();
  PlaceHero();
  hero->StartLevel(this, randomLevel_, cameraSystem);
  startGameTime_ = engine::Client::Current().clock.Now();
  Statistics()->ClearStats();
  ToGameMode();
  // Until the run ends, only its counters are saved.
  Profile()->SetAllowSave(false);
  auto* data = New<engine::Dictionary>();
  data->Set("level", WonRuns());
  AddWeapon(data);
  AnalyticsBase::Report("level_start", data);
}

void GameControllerKRV::ToGameMode() {
  UI()->Reaction(Message::RequestPage,
                 {Page::GameMode, hero, randomLevel_->Level(), randomLevel_->object->name});
}

int64_t GameControllerKRV::WonRuns() { return battles.GetData<DataLong>()->Value(); }

void GameControllerKRV::AddWeapon(engine::Dictionary* data) {
  DataWeapon* weapon = weapons_->Current();
  data->Set("weapon", weapon->ReferenceId());
  data->Set("weapon_grade", weapon->Grade());
}

void GameControllerKRV::End(KRVResult result, int32_t progress) {
  const float time = engine::Client::Current().clock.Now() - startGameTime_;
  auto* data = New<engine::Dictionary>();
  // Read before a win is counted, so both reports of a run carry the same number. With 4 won runs,
  // a win reports 4 here and sets stats.battle to 5 further down; a loss gives 4 in both.
  data->Set("level", WonRuns());
  data->Set("result", engine::Text::ToLower(engine::ToText(result)));
  data->Set("time", time);
  data->Set("progress", progress);
  AddWeapon(data);
  AnalyticsBase::Report("level_finish", data);
  if (Analytics()) Analytics()->SendBuffer();

  if (result == KRVResult::MissionComplete) battles.GetData<DataLong>()->Increment(1);
  // What is left of it goes into stats.time: a run of 45 seconds gives 15, and one of 75 gives 0
  // instead of -15.
  constexpr float budget = 60;  // seconds
  const auto set = [](const char* stat, double value) { Statistics()->SetStat("0", stat, value); };
  set("stats.timer", time);
  set("stats.time", std::clamp(budget - time, 0.0f, budget));
  set("stats.battle", static_cast<double>(WonRuns()));
  set("stats.ammo", hero->CurrentWeapons()->ammo->current);
  set("stats.win", result == KRVResult::MissionComplete ? 1 : 0);
  // Asked for after the statistics are set, so that the page can read them.
  UI()->Reaction(Message::RequestPage, {Page::Result, result});
  Profile()->SetAllowSave(true);
}

void GameControllerKRV::Describe(engine::Type& type) {
  type.Field("level", &GameControllerKRV::level);
  type.Field("menu", &GameControllerKRV::menu);
  type.Field("hero", &GameControllerKRV::hero);
  type.Field("cameraSystem", &GameControllerKRV::cameraSystem);
  type.Field("stages", &GameControllerKRV::stages);
  type.Field("skyBoxes", &GameControllerKRV::skyBoxes);
  type.Field("fogColors", &GameControllerKRV::fogColors);
}
ENGINE_TYPE(GameControllerKRV)

}  // namespace Morvik::KRV
