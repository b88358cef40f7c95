#pragma once

#include <string>

#include "engine/objects/Dictionary.h"

namespace Morvik {

class Invite;

// Turns the invites that the backend reports into those of the local player, and carries out his answers.
// Among them, an invitation to a squad has a key of its own beside the friend request of the same player.
class IncomingInvites {
 public:
  // Stores one and offers it in a box. False for one without a sender, or from one who has invited already.
  static bool Receive(Dictionary* entry);
  // Takes back the invitation to a squad that this player has sent.
  static void Withdraw(const std::string& senderId);

 private:
  static void Accept(Invite* invite, const std::string& type, const std::string& squadId);
  static void Reject(Invite* invite, const std::string& type);
};

}  // namespace Morvik
