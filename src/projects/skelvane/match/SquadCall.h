#pragma once

namespace Morvik {

class PlayerSkelvane;

// Asks the player to join his squad, which waits for him, whichever page of the hub he looks at.
class SquadCall {
 public:
  // Of several members who are ready, only the first one calls.
  static void From(PlayerSkelvane* member);
};

}  // namespace Morvik
