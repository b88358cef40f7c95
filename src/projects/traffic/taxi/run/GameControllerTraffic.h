#pragma once

#include <vector>

#include "core/services/StaticBehaviour.h"
#include "projects/traffic/taxi/run/InterstitialCheckerQuintarra.h"
#include "screens/hud/BattleResult.h"
#include "world/flow/IGameManager.h"

namespace engine {
class Light;
class Material;
}  // namespace engine

namespace Morvik {

class CameraSystemTraffic;
class DataLevel;
class DataLevels;
class DataUnitsTraffic;
class LevelTraffic;
class VehicleTraffic;

// The taxi game: it builds the current level, puts the taxi on its way, starts its runs and reports how they
// ended. The camera rig is below its object.
class GameControllerTraffic : public StaticBehaviour, public virtual IGameManager {
 public:
  Ref<IUnitPreview> previewUnit;
  std::vector<Ref<engine::SceneObject>> buildings;   // two of them stand at the ends of a level
  std::vector<Ref<engine::SceneObject>> passengers;  // one of them waits
  Ref<engine::Material> levelMaterial;               // these take the level's textures
  Ref<engine::Material> roadMaterial;
  Ref<engine::Light> sun;
  Ref<RateUsHelperQuintarra> rateUsHelper = New<RateUsHelperQuintarra>();
  Ref<InterstitialCheckerQuintarra> interstitialChecker = New<InterstitialCheckerQuintarra>();
  Ref<engine::Transform> follower;  // goes with the taxi
  bool cheatBuild = false;
  Ref<engine::Transform> spawnPoint;  // where the taxi waits while a level loads

  Morvik::StaticType StaticType() override { return StaticType::GameManager; }
  void Reaction(Message message, const Params& parameters) override;

  // Of the first page of the message, which is asked for when all stands.
  void PrepareToStartGame(bool showLoading, const Params& parameters);
  void StartGame(bool revive);
  void OnEndMove(VehicleTraffic* vehicle, bool result);

  bool CheatBuild() override { return cheatBuild; }
  IUnitPreview* UnitPreview() override { return previewUnit; }
  IInterstitialChecker* InterstitialChecker() override { return interstitialChecker; }
  engine::Transform* CurrentTransform() override;
  bool EndCoroutineProlongation() override { return endCoroutineProlongation_; }
  void SetEndCoroutineProlongation(bool prolongation) override { endCoroutineProlongation_ = prolongation; }
  bool EndCoroutineStarted() override { return false; }
  float SessionLength() override { return 0; }
  void RotateCamera(float, float, bool) override {}
  IPlayer* MyPlayer() override { return nullptr; }

  // There are no players, teams and units in this game: these raise an error.
  IPlayer* CreatePlayer(engine::Dictionary*) override { Refuse("CreatePlayer"); }
  IUnitController* Mine() override { Refuse("Mine"); }
  IUnitController* Current() override { Refuse("Current"); }
  bool FastMode() override { Refuse("FastMode"); }
  void Destroyed(IUnitController*, const engine::Vector3&, const engine::Quaternion&) override {
    Refuse("Destroyed");
  }
  int32_t GetPosition(IPlayer*) override { Refuse("GetPosition"); }
  int32_t GetEffect(int32_t) override { Refuse("GetEffect"); }
  engine::Material* GetMaterial(int32_t) override { Refuse("GetMaterial"); }
  engine::Color GetColor(int32_t) override { Refuse("GetColor"); }
  IUnitController* PrepareToBattle(engine::SceneObject*, const std::string&, bool, int32_t) override {
    Refuse("PrepareToBattle");
  }
  IUnitController* GetAngleTech(IUnitController*) override { Refuse("GetAngleTech"); }
  IPlayer* GetPlayer(int32_t) override { Refuse("GetPlayer"); }
  std::vector<Ref<IUnitController>>* GetByTeam(int64_t) override { Refuse("GetByTeam"); }
  void SetCurrent(IUnitController*) override { Refuse("SetCurrent"); }
  void AddController(IUnitController*) override { Refuse("AddController"); }
  void RemoveController(IUnitController*) override { Refuse("RemoveController"); }
  void SetCurrent(engine::Transform*) override { Refuse("SetCurrent"); }
  void AddPlayer(engine::SceneObject*) override { Refuse("AddPlayer"); }
  void RemovePlayer(engine::SceneObject*) override { Refuse("RemovePlayer"); }
  void SetActionSphere(engine::SceneObject*, const std::string&, int32_t, float) override {
    Refuse("SetActionSphere");
  }
  void RemoveBonus(engine::SceneObject*) override { Refuse("RemoveBonus"); }
  void End(bool) override { Refuse("End"); }
  void SendUserStep(int64_t, const std::string&) override { Refuse("SendUserStep"); }
  engine::SceneObject* GetNearBonus(const engine::Vector3&) override { Refuse("GetNearBonus"); }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;
  void EachFrame() override;

 private:
  [[noreturn]] static void Refuse(const char* member);

  void ToHangar(const Params& parameters);
  void PayWonRun();
  Routine Prepare(Params parameters);
  bool BuildLevel();
  void DressLevel();
  void PlaceTaxi(bool isSameLevel);
  void MakeTaxi();
  void AskForPage(const Params& parameters);
  std::string SkinName();

  Ref<LevelTraffic> currentLevel_;
  Ref<VehicleTraffic> currentUnit_;
  Link<DataUnitsTraffic> dataUnits_;
  Link<DataLevels> dataLevels_;
  Link<DataLevel> currentDataLevel_;
  Ref<CameraSystemTraffic> cameraSystem_;
  Routine begin_;
  int32_t repeat_ = 0;  // how often the level was prepared again in a row
  float startTime_ = 0;
  int32_t reviveCount_ = 0;
  BattleResult result_ = BattleResult::Exit;
  bool hasWon_ = false;  // a run that isn't paid yet
  bool endCoroutineProlongation_ = false;
};

}  // namespace Morvik
