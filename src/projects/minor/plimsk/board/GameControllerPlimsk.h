#pragma once

#include <string>

#include "core/services/StaticBehaviour.h"
#include "data/references/ReferenceGetter.h"

namespace Morvik {

class CameraSystemPlimsk;
class DataLevel;
class DataLevels;
class FieldPlimsk;
class UnitPlimsk;

// Builds the board of the current level when the main page comes, and asks for the result when it has ended.
class GameControllerPlimsk : public StaticBehaviour {
 public:
  Ref<CameraSystemPlimsk> cameraSystem;  // none: the first one below this object
  bool cheat = false;                    // for developers: no adverts between the levels
  ReferenceGetter dataCheat;             // the player's switch that shows `cheat` to the windows

  void Reaction(Message message, const Params& parameters) override;
  // Builds the current level, unless its board is there and has not ended.
  void StartGame();
  // For the board.
  void EndGame();

  FieldPlimsk* CurrentLevel() const { return currentLevel_; }
  UnitPlimsk* CurrentUnit() const { return currentUnit_; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  DataLevels* Levels();
  // Gives the player the skins that the painted boards have brought him, and tells him of each.
  void GiveSkins();
  Routine BeginRoutine();
  Routine EndGameRoutine(Ref<DataLevel> level);

  Ref<FieldPlimsk> currentLevel_;
  Ref<UnitPlimsk> currentUnit_;
  Ref<DataLevel> currentData_;  // the level whose board is there; none once it has ended
  Link<DataLevels> dataLevels_;
};

}  // namespace Morvik
