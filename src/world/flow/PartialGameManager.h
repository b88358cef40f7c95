/*
 * Gives each call of the game manager interface a body that throws, so a derived class overrides
 * just what its project uses. A call that was forgotten then shows itself at once by name, instead
 * of passing on a made-up value. All bodies go through the one private Refuse.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/services/StaticBehaviour.h"
#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector3.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

// Base of the game managers that answer only some calls. Any other raises an error that names it.
class PartialGameManager : public StaticBehaviour, public virtual IGameManager {
 public:
  // No return value is needed here or below, because Refuse never comes back.
  bool CheatBuild() override { Refuse("CheatBuild"); }
  IPlayer* MyPlayer() override { Refuse("MyPlayer"); }
  IPlayer* CreatePlayer(engine::Dictionary*) override { Refuse("CreatePlayer"); }
  IUnitPreview* UnitPreview() override { Refuse("UnitPreview"); }
  IUnitController* Mine() override { Refuse("Mine"); }
  IUnitController* Current() override { Refuse("Current"); }
  engine::Transform* CurrentTransform() override { Refuse("CurrentTransform"); }
  bool EndCoroutineProlongation() override { Refuse("EndCoroutineProlongation"); }
  // Setters refuse as well, so a value can't get lost unnoticed.
  void SetEndCoroutineProlongation(bool) override { Refuse("SetEndCoroutineProlongation"); }
  bool EndCoroutineStarted() override { Refuse("EndCoroutineStarted"); }
  bool FastMode() override { Refuse("FastMode"); }
  float SessionLength() override { Refuse("SessionLength"); }
  IInterstitialChecker* InterstitialChecker() override { Refuse("InterstitialChecker"); }
  void Destroyed(IUnitController*, const engine::Vector3&, const engine::Quaternion&) override {
    Refuse("Destroyed");
  }
  void RotateCamera(float, float, bool) override { Refuse("RotateCamera"); }
  int32_t GetPosition(IPlayer*) override { Refuse("GetPosition"); }
  int32_t GetEffect(int32_t) override { Refuse("GetEffect"); }
  engine::Material* GetMaterial(int32_t) override { Refuse("GetMaterial"); }
  engine::Color GetColor(int32_t) override { Refuse("GetColor"); }
  IUnitController* PrepareToBattle(engine::SceneObject*, const std::string&, bool, int32_t) override {
    Refuse("PrepareToBattle");
  }
  IUnitController* GetAngleTech(IUnitController*) override { Refuse("GetAngleTech"); }
  IPlayer* GetPlayer(int32_t) override { Refuse("GetPlayer"); }
  // Throws even where the interface would allow none as the answer.
  std::vector<Ref<IUnitController>>* GetByTeam(int64_t) override { Refuse("GetByTeam"); }
  // Both overloads report the same name. A class that overrides just one hides the other for calls
  // through its own type, though not for calls through IGameManager.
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

 private:
  // It must leave by an exception: the bodies above that have a result would otherwise run off
  // their end, which is undefined behaviour.
  [[noreturn]] void Refuse(const char* member);
};

}  // namespace Morvik
