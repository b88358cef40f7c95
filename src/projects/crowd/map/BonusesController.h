#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"
#include "core/values/Clamper.h"
#include "world/events/GameEventProcessor.h"

namespace Morvik {

class IBonus;

// Strews bonuses over the map during a match.
class BonusesController : public BehaviourBase {
 public:
  std::vector<Ref<engine::SceneObject>> bonuses;                // the templates
  float bonusesTimer = 10;                                      // seconds
  Ref<Clamper> bonusesRandom = New<Clamper>(0.0f, 1.0f, 3.0f);  // how many each time
  int32_t bonusesMax = 20;                                      // with so many on the map it adds none
  GameEventProcessor bonusEventProcessor;   // while it runs, a match has only one kind of bonus
  std::vector<GameEventProcessor> filters;  // they forbid kinds of bonuses

  void StartRoutines();
  // Takes them all off the map.
  void StopRoutines();
  engine::SceneObject* GetNearBonus(const engine::Vector3& position);
  void RemoveBonus(engine::SceneObject* bonus);
  // Whether a bonus or a statue may appear there. Several at one place look like one, and whoever takes it
  // gets them all. Nor may the player have it before he has seen it.
  static bool IsFree(const engine::Vector3& place);
  bool CheckFilter(IBonus* bonus);

  static void Describe(engine::Type& type);

 private:
  Routine BonusesRoutine();
  void SpawnBonuses();

  std::vector<Ref<engine::SceneObject>> bonusesOnScene_;
  Routine bonusesRoutine_;
  Ref<engine::SceneObject> eventBonus_;
};

}  // namespace Morvik
