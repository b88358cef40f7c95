/*
 * Supplies a small game manager and player for tests that ask who else is on the survivors' side.
 * The test puts units into the list and gives their players a state; code under test gets the list
 * through GetByTeam and reads each state from there. The remaining calls of the interface end in
 * Unasked, so a test that strays beyond this stops being served.
 */
#pragma once

#include "tests/support/Blanks.h"
#include "units/controllers/PlayerState.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

class SurvivorsPlayer : public BlankPlayer {
 public:
  // The braces give it a defined value before the test chooses one.
  PlayerState state = {};
  PlayerState State() override { return state; }
};

// A game that knows its survivors and nothing else.
class Survivors : public StaticBehaviour, public virtual IGameManager {
 public:
  // Starts empty; the test must fill it before the code under test asks for the team.
  std::vector<Ref<IUnitController>> units;

  // The return type needs its namespace because the method's own name hides the type inside the
  // class.
  Morvik::StaticType StaticType() override { return StaticType::GameManager; }
  // Hands out the list itself, not a copy, so later changes by the test are seen. Teams other than
  // 0 get null rather than an empty list.
  std::vector<Ref<IUnitController>>* GetByTeam(int64_t team) override { return team == 0 ? &units : nullptr; }

  // Here and below, methods with a result have no return statement, so they rely on Unasked not
  // coming back.
  bool CheatBuild() override { Unasked(); }
  IPlayer* MyPlayer() override { Unasked(); }
  IPlayer* CreatePlayer(engine::Dictionary*) override { Unasked(); }
  IUnitPreview* UnitPreview() override { Unasked(); }
  IUnitController* Mine() override { Unasked(); }
  IUnitController* Current() override { Unasked(); }
  engine::Transform* CurrentTransform() override { Unasked(); }
  bool EndCoroutineProlongation() override { Unasked(); }
  void SetEndCoroutineProlongation(bool) override { Unasked(); }
  bool EndCoroutineStarted() override { Unasked(); }
  bool FastMode() override { Unasked(); }
  float SessionLength() override { Unasked(); }
  IInterstitialChecker* InterstitialChecker() override { Unasked(); }
  void Destroyed(IUnitController*, const engine::Vector3&, const engine::Quaternion&) override { Unasked(); }
  void RotateCamera(float, float, bool) override { Unasked(); }
  int32_t GetPosition(IPlayer*) override { Unasked(); }
  int32_t GetEffect(int32_t) override { Unasked(); }
  engine::Material* GetMaterial(int32_t) override { Unasked(); }
  engine::Color GetColor(int32_t) override { Unasked(); }
  IUnitController* PrepareToBattle(engine::SceneObject*, const std::string&, bool, int32_t) override {
    Unasked();
  }
  IUnitController* GetAngleTech(IUnitController*) override { Unasked(); }
  IPlayer* GetPlayer(int32_t) override { Unasked(); }
  void SetCurrent(IUnitController*) override { Unasked(); }
  void AddController(IUnitController*) override { Unasked(); }
  void RemoveController(IUnitController*) override { Unasked(); }
  // Overloads the SetCurrent that takes a unit; a bare nullptr would be ambiguous between the two.
  void SetCurrent(engine::Transform*) override { Unasked(); }
  void AddPlayer(engine::SceneObject*) override { Unasked(); }
  void RemovePlayer(engine::SceneObject*) override { Unasked(); }
  void SetActionSphere(engine::SceneObject*, const std::string&, int32_t, float) override { Unasked(); }
  void RemoveBonus(engine::SceneObject*) override { Unasked(); }
  void End(bool) override { Unasked(); }
  void SendUserStep(int64_t, const std::string&) override { Unasked(); }
  engine::SceneObject* GetNearBonus(const engine::Vector3&) override { Unasked(); }
};

}  // namespace Morvik
