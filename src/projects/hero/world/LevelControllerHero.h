#pragma once

#include <vector>

#include "core/services/StaticBehaviour.h"
#include "engine/maths/Vector3.h"
#include "projects/hero/world/ILevelController.h"
#include "world/levels/IScenesManager.h"

namespace engine {
class SpriteRenderer;
}

namespace Morvik {

class DataSeason;
class DataSeasons;
class DataStagesHero;
class Spawn;
class StageController;
class UnitFakeHero;

namespace HERO {
class PlayerHero;
}

// The world of the game: the hub with the tower, and to the right of it the stage that comes next. A won
// stage has the hub moved to its end; the next one is then built, and all of it goes back to the middle of
// the world unseen.
class LevelControllerHero : public StaticBehaviour,
                            public virtual ILevelController,
                            public virtual IScenesManager {
 public:
  Ref<HERO::PlayerHero> hero;
  Ref<engine::Transform> hub;
  Ref<Spawn> menuHeroPoint;                       // where the hero shows himself in the hub
  Ref<engine::SpriteRenderer> background;         // the sky of the stage
  Ref<engine::SpriteRenderer> smoke;              // and the haze before it
  std::vector<Ref<engine::SceneObject>> seasons;  // what each season adds, by gallery number
  float hubDistance = 22;                         // metres from the captive of a stage to the next hub
  int32_t bloodEffectId = 0;
  int32_t slobberEffectId = 0;

  Morvik::StaticType StaticType() override { return StaticType::ScenesManager; }
  void Reaction(Message message, const Params& parameters) override;

  int32_t SeasonId() override;
  void MoveMenuToEnd(bool nextLevel) override;
  void MoveHeroToMenu() override;
  void SpawnCollectedCoins(const std::string& coinResourceId, const engine::Vector3& position,
                           int32_t count) override;
  void SpawnCollectedCoins(const engine::Vector3& position, const Clamper& count, float probability,
                           bool enemy) override;
  void SpawnBlood(const engine::Vector3& position) override;
  void SpawnSlobber(const engine::Vector3& position) override;

  bool InBattle() override { return !isInHub_; }
  IMapEntity* Current() override { return nullptr; }
  std::string GetRandom(MapType, const std::vector<std::string>&) override { return ""; }

  // The stage that is built.
  Morvik::StageController* Stage() const { return stageController_; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void Build();
  void ReturnToHub();
  void ShowMenuHero(bool isShown);
  void UpdateMenuHero();
  void ShowSeason(DataSeason* season);
  void PlayEffect(int32_t id, const engine::Vector3& position);
  DataSeasons* Seasons();
  DataStagesHero* Stages();

  engine::Vector3 hubPlace_;
  Ref<engine::SceneObject> stage_;
  Ref<Morvik::StageController> stageController_;
  Ref<UnitFakeHero> menuHero_;
  bool isInHub_ = true;
};

}  // namespace Morvik
