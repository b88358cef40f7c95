#pragma once

#include "world/flow/PartialGameManager.h"

namespace Morvik {

class CameraSystemTraffic;

// What the game managers of all games on wheels share. There are no players, teams and units in these games.
// The camera rig is below its object.
class GameManagerCars : public PartialGameManager {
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

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;
  // Requests a page at the end of a preparation. Instead of the question for consent it may be the main page:
  // the player can have agreed in the meantime.
  void AskForPage(const Params& parameters);

  Ref<CameraSystemTraffic> cameraSystem_;

 private:
  bool endCoroutineProlongation_ = false;
};

}  // namespace Morvik
