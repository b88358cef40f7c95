#pragma once

#include <vector>

#include "data/references/ReferenceGetter.h"
#include "engine/maths/Color.h"
#include "projects/minor/krv/run/KRVResult.h"
#include "world/flow/GameManager.h"

namespace engine {
class Material;
class SceneObject;
}  // namespace engine

namespace Morvik {
class DataWeapons;
class SimpleStageGenerator;
}  // namespace Morvik

namespace Morvik::KRV {

class CameraSystemKRV;
class UnitControllerKRV;

// Leads from the hangar into a run through a new corridor, and back.
class GameControllerKRV : public GameManager {
 public:
  Ref<engine::SceneObject> level;  // the world of the runs
  Ref<engine::SceneObject> menu;   // that of the hangar. Its first child may have a "Logic/PlayerPoint"
  Ref<UnitControllerKRV> hero;
  Ref<CameraSystemKRV> cameraSystem;
  // A run takes one of each.
  std::vector<Ref<SimpleStageGenerator>> stages;
  std::vector<Ref<engine::Material>> skyBoxes;
  std::vector<engine::Color> fogColors;
  ReferenceGetter battles{ReferenceType::Longs, "longs.game.battles"};  // the runs that were won

  void Reaction(Message message, const Params& parameters) override;
  // So adverts answer at once, and the texts are English until the profile has loaded.
  bool CheatBuild() override { return true; }

  void PrepareToMenu();
  void PrepareToBattle();
  void ResetGame();
  // Asks for the page of the run.
  void ToGameMode();
  // With the share of the run that was reached, in percent. When the game is closing, the next start pays it.
  void End(KRVResult result, int32_t progress);

  static void Describe(engine::Type& type);

 private:
  Routine InitBattle();
  void PlaceHero();
  void ChooseLook();
  int64_t WonRuns();
  void AddWeapon(engine::Dictionary* data);

  Ref<SimpleStageGenerator> randomLevel_;
  Routine initBattle_;
  Link<DataWeapons> weapons_;
  float startGameTime_ = 0;
};

}  // namespace Morvik::KRV
