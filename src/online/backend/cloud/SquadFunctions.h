#pragma once

#include <string>

#include "engine/outside/backend/store/FunctionCall.h"

namespace Morvik {

// The cloud functions of invites and squads. A squad is a group under the id of its leader, and lasts while
// he is in it. Which squad a caller has is looked up, whatever his "squad" says.
class SquadFunctions {
 public:
  using Call = engine::store::FunctionCall;

  // Answers with the caller's squad and its members, the invites that wait for him, those that have lapsed,
  // the "Changes" of his records, and the "Verdict" of the ControlCheck where there is one.
  static std::string Periodic(Call& call);
  // Who invites into a squad and has none founds one.
  static std::string InviteRequest(Call& call);
  // Answers with "full" when the squad already has as many players as it may.
  static std::string InviteAccept(int32_t squadSize, Call& call);
  static std::string InviteReject(Call& call);
  static std::string LeaveFromGroup(Call& call);
  // Only for the leader.
  static std::string RemoveFromGroup(Call& call);
};

}  // namespace Morvik
