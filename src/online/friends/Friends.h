#pragma once

#include <optional>
#include <string>

#include "engine/objects/Params.h"

namespace Morvik {

class IPlayer;
class IPlayersGroup;

// What the requests and the views of friends and squads share.
class Friends {
 public:
  // The local player and his squad; none in a game without them.
  static IPlayer* Me();
  static IPlayersGroup* Squad();
  // A FriendsAction: its type comes first.
  static void Publish(const Params& action);
  // Who has logged in within the last hour counts as online.
  static bool IsRecent(double utc);
  // Friends, squad and invites share one object for each person. It is made if he is in none of them.
  static IPlayer* PlayerOf(const std::string& id, const std::string& name, std::optional<bool> isOnline = {});
  // Empties the squad of which the local player is no member any more, and tells him why: the message is the
  // beginning of two text keys.
  static void LoseSquad(const std::string& message);
  // Lets the views of the local player draw anew.
  static void UpdateUI();
};

}  // namespace Morvik
