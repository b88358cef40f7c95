#pragma once

namespace Morvik {

class DataTops;

class Climbs {
 public:
  // For the main page of a game: queues the page NewTop for each leaderboard in which the player stands
  // higher than on his last visit, and remembers his places.
  static void Announce(DataTops* tops);
};

}  // namespace Morvik
