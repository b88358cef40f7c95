#pragma once

namespace Morvik {

class Data;
class DataCollection;

// Tells progress from what merely starting the game and going through its settings leaves in the records.
class PlayedRecords {
 public:
  // Whether one of its records differs from a fresh one. Switches, texts, counters, timers and hidden
  // resources don't count, nor do the tutorials and leaderboards, which each login writes.
  static bool AreIn(DataCollection* collection);
  // As the backend counts: a box is a box, locked or not, and a character has the level that he is rising to.
  static double AmountOf(Data* record);
};

}  // namespace Morvik
