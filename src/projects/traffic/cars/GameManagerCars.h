#pragma once

#include <vector>

#include "core/services/StaticBehaviour.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

class CameraSystemTraffic;

// What the game managers of all games on wheels share. The camera rig is below its object.
class GameManagerCars : public StaticBehaviour, public virtual IGameManager {
 public:
  Ref<IUnitPreview> previewUnit;
  bool cheatBuild = false;

  Morvik::StaticType StaticType() override { return StaticType::GameManager; }

  bool CheatBuild() override { return cheatBuild; }
  IUnitPreview* UnitPreview() override { return previewUnit; }
  bool EndCoroutineProlongation() override { return endCoroutineProlongation_; }
  void SetEndCoroutineProlongation(bool prolongation) override { endCoroutineProlongation_ = prolongation; }
  bool EndCoroutineStarted() override { return false; }
  float SessionLength() override { return 0; }
  void RotateCamera(float, float, bool) override {}
  IPlayer* MyPlayer() override { return nullptr; }

  // There are no players, teams and units in these games: these raise an error.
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
  // Requests a page at the end of a preparation. Instead of the question for consent it may be the main page:
  // the player can have agreed in the meantime.
  void AskForPage(const Params& parameters);

  Ref<CameraSystemTraffic> cameraSystem_;

 private:
  [[noreturn]] static void Refuse(const char* member);

  bool endCoroutineProlongation_ = false;
};

}  // namespace Morvik
