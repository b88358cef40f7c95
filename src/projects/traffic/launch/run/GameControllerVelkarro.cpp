/*
 * Leads a launch game from the menu through its attempts to the result. ToHangar closes a passed
 * level and starts Prepare, which places the car and sets up the stage; the pages that then arrive
 * in Reaction start the counter and the run. OnResultPage closes the attempt, adds its score to
 * the result of the challenge and saves. State lives at two levels: AnotherTry clears what belongs
 * to one attempt, GenerateNewStage what belongs to a series of them. next_ and begin_ hold back a
 * start while Prepare is still at work.
 */
#include "projects/traffic/launch/run/GameControllerVelkarro.h"

#include <cmath>

#include "core/debug/DebugTools.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "data/statistics/IStatistics.h"
#include "data/values/DataLong.h"
#include "economy/rewards/OwedReward.h"
#include "engine/content/Resources.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/Scenes.h"
#include "media/sound/players/SoundEventsContainerMono.h"
#include "media/vibration/IVibrationSystem.h"
#include "projects/traffic/data/launch/DataChallengeVelkarro.h"
#include "projects/traffic/data/launch/DataUnitVelkarro.h"
#include "projects/traffic/launch/cameras/CameraStartAnimation.h"
#include "projects/traffic/launch/cameras/CameraSystemVelkarro.h"
#include "projects/traffic/launch/props/CollisionController.h"
#include "projects/traffic/launch/props/IRestorableContainer.h"
#include "projects/traffic/launch/run/GameResultVelkarro.h"
#include "projects/traffic/launch/stages/SelectionPlaceExtraTasks.h"
#include "projects/traffic/launch/stages/StadiumController.h"
#include "projects/traffic/launch/stages/StageLogic.h"
#include "projects/traffic/launch/vehicle/VehicleVelkarro.h"
#include "services/ads/RequestADSType.h"
#include "services/analytics/AnalyticsBase.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "world/rules/GamePhase.h"

namespace Morvik {

namespace {

constexpr const char* carPath = "Prefabs/Vehicles/vehicles.logic.pfb";
// A target of 100 is won at 99. Both GetBonus methods use the same 0.99 of their own, so change
// them together.
constexpr float wonPart = 0.99f;  // of the target

void Vibrate(int64_t milliseconds) {
  if (auto* vibration = OptionalServices::VibrationSystem()) vibration->Vibrate(milliseconds);
}

}  // namespace

// Null when the camera system is of another kind; callers test it.
CameraSystemVelkarro* GameControllerVelkarro::Camera() const {
  return As<CameraSystemVelkarro>(cameraSystem_.Get());
}

// Page and unit messages end here. Others go to the base first, and a camera switch to the final
// views then also plays the result jingle.
void GameControllerVelkarro::Reaction(Message message, const Params& parameters) {
  if (message == Message::SetPage) return OnPage(parameters);
  if (message == Message::SelectUnit) {
    if (auto* car = parameters.Get<DataUnitVelkarro>(); car && dataUnits_) dataUnits_->SetCurrent(car);
    return;
  }
  GameControllerPursuit::Reaction(message, parameters);
  if (message != Message::SwitchCamera || parameters.Count<CamState>() == 0) return;
  const CamState state = parameters.Get<CamState>();
  if (state == CamState::TargetCharStop || state == CamState::Perspective) PlayJingle("result");
}

void GameControllerVelkarro::OnPage(const Params& parameters) {
  switch (parameters.Get<Page>()) {
    case Page::BattleStartCounter:
      OnCounterStart();
      UI()->Reaction(Message::GamePhase, {GamePhase::WaitingForStart});
      return;
    case Page::GameMode:
      // Saving stays off during the run; OnResultPage and the base page turn it on again.
      Profile()->SetAllowSave(false);
      return StartGame(parameters.Get<bool>());
    case Page::Base:
      Profile()->SetAllowSave(true);
      UI()->Reaction(Message::RequestADS, {RequestADSType::Banner, std::string("banner"), true});
      Start(PostUpdateStatistics());
      Start(AfterLoadingBase());
      return;
    default:
      return;
  }
}

void GameControllerVelkarro::PlayJingle(const std::string& id) {
  if (jingles) jingles->Play(id, {transform, transform->Position()});
}

void GameControllerVelkarro::ToHangar(const Params& parameters) {
  if (Camera() && Camera()->startAnimation) Camera()->startAnimation->Break();
  // Must come before the comparison below: it closes the passed level, so that CurrentLevel may
  // differ from the one prepared last and the loading page is shown.
  if (dataLevels_ && dataLevels_->IsPassed()) EndLevel();
  Profile()->SetAllowSave(true);
  PrepareToStartGame(dataLevels_ && dataLevels_->CurrentLevel() != currentDataLevel_, parameters);
  AnotherTry();
  if (dataLevels_ && dataLevels_->PrematureRestarted) {
    ClearContext();
    Start(DelayForRestore());
  }
  UI()->Reaction(Message::RequestADS, {RequestADSType::Interstitial, std::string("interstitial")});
  if (dataLevels_ && rateUsHelper && !rateUsHelper->longsBattleCount.referenceId.empty()) {
    if (auto* passed = rateUsHelper->longsBattleCount.GetData<DataLong>())
      passed->Set(dataLevels_->Current());
  }
}

Routine GameControllerVelkarro::DelayForRestore() {
  co_await engine::Seconds(1);
  RestoreStage();
  AnotherTry();  // what was still falling has scored
}

void GameControllerVelkarro::EndLevel() {
  // While currentStage_ is still the stage of the level that ends.
  if (currentStage_ && currentStage_->PlaceExtraTask()) currentStage_->PlaceExtraTask()->DestroyTasks();
  dataLevels_->EndLevel(true, 0);
}

void GameControllerVelkarro::PrepareToStartGame(bool showLoading, const Params& parameters) {
  if (!dataLevels_) dataLevels_ = ExtensionsBase::GetDatas<DataChallengesVelkarro>(ReferenceType::Scenes);
  if (!dataLevels_ || !dataLevels_->CurrentLevel())
    return DebugTools::Error(this, DebugSubject::PROG, "All levels complete!");
  OwedReward::PayAll(Payer());  // which an earlier version saved while the driver still flew
  // Set before the check, so a call during a running Prepare still changes the page that it will
  // ask for.
  next_ = parameters;
  if (begin_.IsRunning()) return;
  if (showLoading) {
    if (currentUnit && spawnPoint) {
      // Puts the car back at its start and the camera with it, before the loading page is
      // requested.
      currentUnit->rigidbody->SetPosition(spawnPoint->Position());
      cameraSystem_->SetTargetPosition();
    }
    UI()->Reaction(Message::RequestPage, {Page::Loading});
  }
  Start(Prepare(), &begin_);
}

Routine GameControllerVelkarro::Prepare() {
  if (!dataUnits_) dataUnits_ = ExtensionsBase::GetDatas<DataUnitsVelkarro>(ReferenceType::Units);
  co_await engine::FrameEnd();
  co_await engine::Seconds(0.25f);
  // A changed level gets one more frame before the car is placed.
  if (currentDataLevel_ != dataLevels_->CurrentLevel()) {
    currentDataLevel_ = dataLevels_->CurrentLevel();
    co_await engine::NextFrame();
  }
  co_await engine::NextFrame();
  PlaceCar();
  // From here CanStart lets a run begin, and a start in the last quarter second empties next_, so
  // no page is asked for below.
  begin_ = {};
  co_await engine::Seconds(0.25f);
  if (next_.Get<Page>() != Page::None) AskForPage(std::exchange(next_, {}));
}

void GameControllerVelkarro::PlaceCar() {
  // The car is made once and used again for later attempts and stages.
  if (!currentUnit) {
    currentUnit = engine::Instantiate(engine::Resources::Load<VehicleVelkarro>(carPath));
    currentUnit->Camera = cameraSystem_;
    currentUnit->object->name = "[Player]";
  }
  // Before the spawn point is looked up, since this may change the stage.
  InitStageLogic();
  spawnPoint = GetSpawnPoint();
  if (spawnPoint) {
    currentUnit->rigidbody->SetRotation(spawnPoint->Rotation());
    currentUnit->SetPosition(spawnPoint->Position());
  }
  currentUnit->Init(true);
  currentUnit->ResetWay();
}

engine::Transform* GameControllerVelkarro::GetSpawnPoint() {
  return currentStage_ ? currentStage_->transform->Find("SpawnPoint") : nullptr;
}

void GameControllerVelkarro::InitStageLogic() {
  gameIsStarted_ = true;
  statisticData_->SetCurrent(0);
  // While attempts are left, the stage and the result gathered so far stay. Otherwise a new series
  // begins.
  if (currentStage_ && !statisticData_->Attempts()->Peaked()) return;
  AnotherTry();
  GenerateNewStage();
  // Cleared last, because GenerateNewStage reads it to choose between the next challenge and the
  // same one again.
  winResult_ = false;
}

void GameControllerVelkarro::GenerateNewStage() {
  Statistics()->ClearStats();
  // After a defeat the challenge stays and only its result and attempts start over. After a win,
  // or without a stage, one is begun and gets its opening animation.
  needStartAnimation_ = winResult_ || !currentStage_;
  if (needStartAnimation_) BeginChallenge();
  statisticData_->Result()->Reset();
  Clamper* attempts = statisticData_->Attempts();
  // One state for each attempt: a max of 3 gives three, all None.
  statisticData_->AttemptsStates().assign(static_cast<size_t>(std::ceil(attempts->max)), ObjectState::None);
  attempts->Reset();
  statisticData_->Send();  // the menu is open already, and shows the last challenge
  // Last, because skittles that stand up compare their stage with the current one and note the
  // current attempt.
  RestoreStage();
}

void GameControllerVelkarro::BeginChallenge() {
  currentData_ = dataLevels_->CurrentLevel();
  currentData_->Begin();
  AdditionalTaskWasSelected();
  const std::string id = currentData_->ReferenceId();
  auto* stadium = engine::Client::Current().scenes.First<StadiumController>();
  currentStage_ = stadium ? stadium->GetStage(id) : nullptr;
  if (!currentStage_) return;  // the stadium has logged it
  currentStage_->SetTarget(static_cast<float>(currentData_->Target));
  // The id decides what the flight is measured by. With None, GetBonus returns at once, so
  // ShowDistance changes nothing and the score comes from hits.
  bonusType_ = id.find("highjump") != std::string::npos   ? Morvik::BonusType::GetHeightIfMax
               : id.find("longjump") != std::string::npos ? Morvik::BonusType::GetLengthIfMax
                                                          : Morvik::BonusType::None;
  if (currentData_->AdditionalTask && currentStage_->PlaceExtraTask())
    currentStage_->PlaceExtraTask()->Initialize(currentData_);
  FillStatisticData();
}

void GameControllerVelkarro::FillStatisticData() {
  statisticData_->SetMetric(currentStage_->Metric());
  statisticData_->SetCaption(currentStage_->Caption());
  // The target was set on the stage just before, so the result is full when it is reached.
  statisticData_->Result()->max = currentStage_->Target();
  const ReferenceAdditionalTaskVelkarro* task = currentData_->AdditionalTask;
  if (!task) return;
  statisticData_->AddResultCurrent = 0;
  statisticData_->AddTaskType = task->taskType;
  statisticData_->AdditionalBonusType = task->bonusType;
  statisticData_->AdditionalBonusValue = task->bonusValue;
  statisticData_->AdditionalTargetToComplete = static_cast<float>(task->targetToComplete);
}

// Only the skittles of this stage stand from now on, and they note this attempt.
void GameControllerVelkarro::RestoreStage() {
  // Emptied before the restoration, in which the skittles enter themselves again.
  bonusObjects_.clear();
  gotExtraBonus_ = false;
  if (auto* container = RestorableContainer()) container->RestoreAllItems();
}

// Clears what belongs to one attempt. The result and the count of attempts stay, as does
// bonusesControllers_, which StartGame needs to revive what was hit.
void GameControllerVelkarro::AnotherTry() {
  // The label may stay after a defeat, and must not follow the current result down to 0.
  statisticData_->OnChangeCurrentResult.Remove(this, &GameControllerVelkarro::SetTextInContext);
  wasFirstTouchTarget_ = fixContext_ = false;
  shootPoint_ = {};
  meaning_ = previousMeaning_ = 0;
  statisticData_->SetCurrent(0);
  shooted_ = false;
  baseScores_ = 0;
  // 1 leaves the score as it is.
  finalBonusMultiplier_ = 1;
  statisticData_->AdditionalTaskIsComplete = false;
  statisticData_->AddResultCurrent = 0;
  statisticData_->SetSubResultComplete(false);
  statisticData_->SetResultComplete(false);
  addBonusesControllers_.clear();
}

void GameControllerVelkarro::OnCounterStart() {
  Vibrate(50);
  // The flag is cleared even without a camera, so the animation is tried once for a challenge and
  // later attempts go straight to battle.
  if (std::exchange(needStartAnimation_, false) && Camera()) {
    Camera()->PlayStartAnimation();
  } else {
    Start(SendToBattle());
  }
}

// Not at once: who hears of the page must hear of the run after it.
Routine GameControllerVelkarro::SendToBattle() {
  co_await engine::FrameEnd();
  UI()->Reaction(Message::ToBattle, {Page::GameMode, std::string()});
}

void GameControllerVelkarro::StartBattle() {
  if (!currentUnit || !CanStart()) return;
  UI()->Reaction(Message::RequestPage, {Page::GameMode, currentUnit});
  Profile()->SetAllowSave(false);
  PlayJingle("start");
}

// More than a question: during Prepare it notes the counter page in next_, so that the start is
// made up for afterwards; otherwise it drops the page that was waiting.
bool GameControllerVelkarro::CanStart() {
  const bool isPreparing = begin_.IsRunning();
  next_ = isPreparing ? Params{Page::BattleStartCounter} : Params{};
  return !isPreparing;
}

void GameControllerVelkarro::StartGame(bool /*revive*/) {
  if (!CanStart()) return;
  if (currentUnit && currentUnit->InputOn) return;  // after a pause
  // The list is emptied as it is taken, so each run revives only what was hit since the last one.
  for (CollisionController* hit : std::exchange(bonusesControllers_, {})) {
    if (hit) hit->Revive();
  }
  ClearContext();  // it marks where he came down the last time, and would now hide him
  if (currentUnit) currentUnit->StartGame();
  SendEvent("level_start", false);
}

void GameControllerVelkarro::OnResultPage() {
  // Lets one result through for each prepared attempt; later calls, such as from a second
  // collision, do nothing.
  if (!std::exchange(gameIsStarted_, false)) return;
  Vibrate(50);
  statisticData_->IncrementAttempts();
  // Before AnotherTry below, which clears the completed task.
  ExtraPointsforAdditioanlTask();
  // The multiplier works on the banked score, not on what is shown: 40 banked and a multiplier of
  // 2 give 80, which the next line adds to the result.
  statisticData_->SetCurrent(finalBonusMultiplier_ * baseScores_);
  statisticData_->IncrementResult();
  // Judged on the sum of the attempts, so several weak ones can win together.
  winResult_ = statisticData_->Result()->Percent() >= wonPart;
  statisticData_->SetPrevAttempt(winResult_ ? ObjectState::Completed : ObjectState::Fail);
  auto* result = New<GameResultVelkarro>(winResult_ ? BattleResult::Victory : BattleResult::Defeat,
                                         dataLevels_->Cycle(), currentData_->ReferenceId());
  // Copied into the result, as AnotherTry resets both originals below.
  result->SubTaskComplete = statisticData_->AdditionalTaskIsComplete;
  result->Multiplier = finalBonusMultiplier_;
  // Both are saved before the page opens, so that nobody loses them who closes the game there.
  if (statisticData_->Attempts()->Peaked()) result->GetReward(Payer(), {}, 1, false);
  // ToHangar reads this through IsPassed to decide whether the level ends.
  dataLevels_->SetPassed(winResult_);
  Profile()->SetAllowSave(true);
  UI()->Reaction(Message::RequestPage, {Page::Result, statisticData_, result, currentData_});
  // After a defeat the label stays until the next StartGame.
  if (winResult_) ClearContext();
  AnotherTry();
  // AnotherTry leaves winResult_ and the result alone, so the event still reports this attempt.
  SendEvent("level_finish", true);
}

void GameControllerVelkarro::FailCollision() {
  // A crash before the launch ends the attempt; after SetShoot it is part of the flight.
  if (shooted_) return;
  UI()->Reaction(Message::SwitchCamera, {CamState::Perspective});
  OnResultPage();
}

Routine GameControllerVelkarro::PostUpdateStatistics() {
  co_await engine::FrameEnd();
  statisticData_->Send();
}

Routine GameControllerVelkarro::AfterLoadingBase() {
  // Waits longer than PostUpdateStatistics, so the statistics have been sent before the interface
  // gets the car with them.
  for (int i = 0; i < 3; i++) co_await engine::FrameEnd();
  AfterLoading();
}

void GameControllerVelkarro::AfterLoading() {
  UI()->Reaction(Message::StatisticUpdate, {currentUnit, statisticData_});
  if (rateUsHelper) rateUsHelper->Init(Payer(), nullptr);
}

void GameControllerVelkarro::SendEvent(const char* name, bool isFinished) {
  if (!dataLevels_ || !currentData_) return;
  auto* data = New<engine::Dictionary>();
  data->Set("level_number", dataLevels_->Current());
  data->Set("level_name", currentData_->ReferenceId());
  data->Set("level_count", dataLevels_->Current());
  data->Set("level_diff", dataLevels_->Cycle());
  data->Set("level_loop", dataLevels_->Cycle());
  data->Set("level_random", 0);
  data->Set("level_type", "normal");
  if (isFinished) {
    data->Set("result", winResult_ ? "win" : "lose");
    data->Set("time", 0);
    // In whole per cent: 0.994 is sent as 99, though it is already a win.
    data->Set("progress", engine::Maths::Round(statisticData_->Result()->Percent() * 100));
  }
  AnalyticsBase::Report(name, data);
}

void GameControllerVelkarro::Describe(engine::Type& type) {
  type.Field("jingles", &GameControllerVelkarro::jingles);
  type.Field("spawnPoint", &GameControllerVelkarro::spawnPoint);
  type.Field("rateUsHelper", &GameControllerVelkarro::rateUsHelper);
}
ENGINE_TYPE(GameControllerVelkarro)

}  // namespace Morvik
