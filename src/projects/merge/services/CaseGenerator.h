#pragma once

#include <deque>

#include "core/services/StaticBehaviour.h"
#include "economy/bonuses/ICaseGenerator.h"
#include "engine/objects/Map.h"

namespace Morvik {

class DataLong;
class DataSlots;
class DataTutorial;
class ReferenceSettingsLevelHelper;
class ReferenceUnit;
class ReferenceUnits;

// Puts boxes with new units into the free slots of the board: a usual one from time to time, and the golden
// ones that the player has bought.
class CaseGenerator : public StaticBehaviour, public virtual ICaseGenerator {
 public:
  int32_t minTutorialStep = 6;  // of the main tutorial; before it, no box comes by itself
  // Counts the golden boxes that still wait for a slot, so that they also survive the end of the game.
  std::string goldenBoxesId = "longs.goldenBoxes";

  Morvik::StaticType StaticType() override { return StaticType::CaseGenerator; }
  void Reaction(Message message, const Params& parameters) override;

  // A usual box at once, if there is a free slot.
  void Generate() override;
  // 0: a usual box, unless one waits already; 1: a golden one.
  void AddToQueue(int32_t unitType) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  using Units = engine::Map<int64_t, Ref<ReferenceUnit>>;

  void Init();
  Routine Timer();
  Routine QueueTick();
  void PlaceFirst();
  // False: the box has to wait.
  bool Generate(const Units& unitsDictionary, bool goldenBox);
  DataLong* GoldenBoxes();

  Ref<ReferenceSettingsLevelHelper> settingsLevelHelper_;
  Link<DataSlots> slots_;
  std::deque<int32_t> unitsQueue_;
  Link<ReferenceUnits> units_;
  Link<DataTutorial> dataTutorial_;
  bool inited_ = false;
};

}  // namespace Morvik
