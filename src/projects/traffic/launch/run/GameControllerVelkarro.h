#pragma once

#include "projects/traffic/BonusType.h"
#include "projects/traffic/launch/run/StatisticDataVelkarro.h"
#include "projects/traffic/pursuit/GameControllerPursuit.h"

namespace Morvik {

class AdditionalTasksController;
class CameraSystemVelkarro;
class CollisionController;
class ContextMessageVelkarro;
class DataChallengesVelkarro;
class DataChallengeVelkarro;
class DataUnitsVelkarro;
class SoundEventsContainerMono;
class StageLogic;

// The launch game: it prepares the stage of the current challenge, runs the attempts and measures them.
// GameControllerVelkarro.Scoring.cpp has how a flight is scored.
class GameControllerVelkarro : public GameControllerPursuit {
 public:
  // A challenge has begun, and its extra task is drawn.
  engine::Event<> AdditionalTaskWasSelected;

  Ref<SoundEventsContainerMono> jingles;
  Ref<engine::Transform> spawnPoint;
  Ref<RateUsHelperVelkarro> rateUsHelper = New<RateUsHelperVelkarro>();

  void Reaction(Message message, const Params& parameters) override;
  void OnCounterStart() override;
  Routine PostUpdateStatistics() override;
  void StartBattle() override;
  void StartGame(bool revive) override;
  void PrepareToStartGame(bool showLoading, const Params& parameters) override;
  void InitStageLogic() override;
  engine::Transform* GetSpawnPoint() override;
  void AfterLoading() override;

  // The attempt is over: the driver has come to rest, or never got away. Once an attempt.
  void OnResultPage();
  // The car has fallen into the water.
  void FailCollision();

  StatisticDataVelkarro* StatisticData() const { return statisticData_; }
  CameraSystemVelkarro* Camera() const;
  StageLogic* CurrentStage() const { return currentStage_; }
  Morvik::BonusType BonusType() const { return bonusType_; }
  bool IsRunning() const { return gameIsStarted_; }  // its result has not been taken yet

  // The launch, and each frame of the flight.
  void SetShoot(const engine::Vector3& point);
  void ShowDistance(const engine::Vector3& position);
  // Of a thing that was hit, or of none in flight. `calculateResult`: it may complete the challenge.
  void GetBonus(CollisionController* controller, Morvik::BonusType type, bool calculateResult,
                const engine::Vector3& position);
  void GetBonus(CollisionController* controller, Morvik::BonusType type, bool calculateResult, float value);
  // Shows the score at this place.
  void SetContext(const engine::Vector3& point);
  void ClearContext();
  // A skittle stands, or has fallen. The last one pays more when all have fallen in one attempt.
  void AddBonusObject(engine::SceneObject* object);
  void RemoveBonusObject(engine::SceneObject* object, float firstAttemptBonus, float anyAttemptBonus);
  // The driver has touched a thing of the extra task.
  void GetAdditionalBonus(AdditionalTasksController* task, const engine::Vector3& position);

  static void Describe(engine::Type& type);

 protected:
  void ToHangar(const Params& parameters) override;

 private:
  void OnPage(const Params& parameters);
  Routine Prepare();
  // Until the car is in its place it can't; then the run begins as soon as it is.
  bool CanStart();
  Routine SendToBattle();
  Routine AfterLoadingBase();
  Routine DelayForRestore();
  void PlaceCar();
  void GenerateNewStage();
  void BeginChallenge();
  void FillStatisticData();
  void RestoreStage();
  void AnotherTry();
  void EndLevel();
  void ExtraPointsforAdditioanlTask();
  void SendEvent(const char* name, bool isFinished);
  void PlayJingle(const std::string& id);

  float Length(const engine::Vector3& position) const;
  void Bank();
  void SetTextInContext();

  Ref<StatisticDataVelkarro> statisticData_ = New<StatisticDataVelkarro>();
  Link<DataChallengesVelkarro> dataLevels_;
  Link<DataUnitsVelkarro> dataUnits_;
  Link<DataChallengeVelkarro> currentDataLevel_;  // for which the car was placed last
  Link<DataChallengeVelkarro> currentData_;
  Ref<StageLogic> currentStage_;
  Morvik::BonusType bonusType_ = Morvik::BonusType::None;  // what is measured
  Params next_;  // the page that follows the preparation; the last choice counts
  bool winResult_ = false;
  bool needStartAnimation_ = false;
  bool gameIsStarted_ = false;  // an attempt is prepared or runs, and can be scored

  bool shooted_ = false;
  engine::Vector3 shootPoint_;
  float meaning_ = 0;  // the last measured height or length
  float previousMeaning_ = 0;
  float baseScores_ = 0;  // what is certain
  float finalBonusMultiplier_ = 1;
  std::vector<Ref<CollisionController>> bonusesControllers_;  // hit in this attempt
  std::vector<Ref<AdditionalTasksController>> addBonusesControllers_;
  std::vector<Ref<engine::SceneObject>> bonusObjects_;  // skittles that stand
  bool gotExtraBonus_ = false;
  float specialBonusAttempt_ = -1;  // in which the skittles were set up
  Ref<ContextMessageVelkarro> msg_;
  Ref<engine::SceneObject> context_;
  bool wasFirstTouchTarget_ = false;
  bool fixContext_ = false;
};

}  // namespace Morvik
