#pragma once

#include <string>
#include <vector>

#include "core/services/StaticBehaviour.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

// A base for the controllers of games: it keeps the units in play and the one that the camera follows. What
// only a game can know is answered neutrally here, or raises an error.
class GameManager : public StaticBehaviour, public virtual IGameManager {
 public:
  Morvik::StaticType StaticType() override { return StaticType::GameManager; }

  IUnitController* Mine() final;
  void SetMine(IUnitController* unit);
  IUnitController* Current() final;
  // Without telling anybody.
  void AssignCurrent(IUnitController* unit);
  // Sends Choose [unit, its transform] to its subscribers.
  void SetCurrent(IUnitController* controller) final;
  engine::Transform* CurrentTransform() final;
  void AddController(IUnitController* unit) override;
  void RemoveController(IUnitController* unit) final;
  // Among those within 60 metres.
  IUnitController* GetAngleTech(IUnitController* unit) final;
  // The nearest other unit.
  IUnitController* GetNearTech(IUnitController* unit);

  bool EndCoroutineProlongation() final { return endCoroutineProlongation_; }
  void SetEndCoroutineProlongation(bool prolongation) final { endCoroutineProlongation_ = prolongation; }
  bool EndCoroutineStarted() final { return false; }
  float SessionLength() final { return 0; }

  // For games to replace.
  IPlayer* MyPlayer() override { return nullptr; }
  bool CheatBuild() override { return false; }
  int32_t GetPosition(IPlayer*) override { return -1; }
  engine::SceneObject* GetNearBonus(const engine::Vector3&) override { return nullptr; }
  int32_t GetEffect(int32_t) override { return -1; }
  void AddPlayer(engine::SceneObject*) override {}
  engine::Color GetColor(int32_t) override { return {1, 1, 1, 1}; }
  void RemoveBonus(engine::SceneObject*) override {}
  void RotateCamera(float, float, bool) override {}
  void RemovePlayer(engine::SceneObject*) override {}
  engine::Material* GetMaterial(int32_t) override { return nullptr; }
  IUnitController* PrepareToBattle(engine::SceneObject*, const std::string&, bool, int32_t) override {
    return nullptr;
  }
  void SetActionSphere(engine::SceneObject*, const std::string&, int32_t, float) override {}
  IPlayer* GetPlayer(int32_t) override { return nullptr; }

  // These raise an error.
  IInterstitialChecker* InterstitialChecker() override;
  IPlayer* CreatePlayer(engine::Dictionary* data) override;
  IUnitPreview* UnitPreview() final;
  bool FastMode() override;
  void Destroyed(IUnitController* unit, const engine::Vector3& position,
                 const engine::Quaternion& rotation) final;
  std::vector<Ref<IUnitController>>* GetByTeam(int64_t team) final;
  void SetCurrent(engine::Transform* transform) final;
  void End(bool win) final;
  void SendUserStep(int64_t id, const std::string& name) final;

 protected:
  void WhenStarted() override;

  // In the order in which they came; one that was added twice stands here twice.
  std::vector<Ref<IUnitController>> units;

 private:
  Ref<IUnitController> current_;
  Ref<IUnitController> mine_;
  bool endCoroutineProlongation_ = false;
};

}  // namespace Morvik
