#pragma once

namespace Morvik {

class DataSlot;
class DataSlots;

// Berths for what comes to the pier by itself: crates and the helicopter.
class FreeBerth {
 public:
  // None while the player drags a ship or shops: he may want the last one himself.
  static DataSlot* ForArrivals(DataSlots* slots);
};

}  // namespace Morvik
