/*
 * Lets players invite each other as friends or into squads, and keeps those squads. A squad is a
 * group whose id is its leader's id, and it lasts while the leader is a member. InviteRequest
 * leaves a note with the invited player, Periodic tells him of it, and InviteAccept or
 * InviteReject takes it away. JoinSquad and LeaveSquad keep the groups and the squadId in the
 * player's data in step, so joining and leaving must go through them.
 */
#include "online/backend/cloud/SquadFunctions.h"

#include "engine/outside/backend/ChangeCounts.h"
#include "engine/outside/backend/store/Accounts.h"
#include "engine/outside/backend/store/Friendships.h"
#include "engine/outside/backend/store/Groups.h"
#include "engine/outside/backend/store/JsonObject.h"
#include "engine/outside/backend/store/PlayerData.h"
#include "online/backend/cloud/ControlCheck.h"

namespace Morvik {

namespace store = engine::store;

namespace {

using store::Groups;

// An invite is a note of the invited player, in the form in which he is told of it.
constexpr std::string_view invitePrefix = "invite ";
// In a player's own data: his client reads it at its start.
constexpr std::string_view squadIdKey = "squadId";

bool IsAboutSquad(store::FunctionCall& call) { return call.Text("Type") == "Squad"; }

// Sender and kind make the key, such as "invite Squad A". One sender can thus have a friend and a
// squad invite open at once, while a repeated one replaces the former. An answer must carry the
// same "Type" as the request, or it finds no note.
std::string InviteKey(store::FunctionCall& call, const std::string& sender) {
  return std::string(invitePrefix) + (IsAboutSquad(call) ? "Squad " : "Friend ") + sender;
}

// Empty if the text can't be parsed or lacks the key, as "Squad" is lacking in a friend invite.
std::string TextOfInvite(const std::string& invite, std::string_view key) {
  const engine::JsonTree tree(invite);
  const engine::JsonNode* value = tree.Root() ? tree.Root()->Find(key) : nullptr;
  return value ? std::string(value->AsText()) : "";
}

bool SquadLasts(store::Transaction& call, const std::string& squad) {
  return Groups::Has(call, squad, squad);
}

// Empty without one.
std::string SquadOf(store::Transaction& call, const std::string& player) {
  // A player can still be in the group of a leader who has left, so the first group isn't
  // necessarily his squad.
  for (const std::string& group : Groups::Of(call, player)) {
    if (SquadLasts(call, group)) return group;
  }
  return "";
}

// The others stay in the group of a leader who has left, so that they can read that he has.
void LeaveSquad(store::Transaction& call, const std::string& player) {
  // Must come before the removal below: once the leader is out of his own group, it no longer
  // counts as a squad and the members would keep their squadId.
  if (SquadLasts(call, player)) {
    for (const std::string& member : Groups::Members(call, player))
      store::PlayerData::Remove(call, member, squadIdKey);
  }
  for (const std::string& group : Groups::Of(call, player)) Groups::Remove(call, group, player);
  store::PlayerData::Remove(call, player, squadIdKey);
}

void JoinSquad(store::Transaction& call, const std::string& squad) {
  // Without this, a leader who accepts an invite to his own squad would leave it first and so end
  // it.
  if (Groups::Has(call, squad, call.caller)) return;
  // Leaving first keeps a player in one squad at a time. It also clears squadId, so it has to
  // precede the write below.
  LeaveSquad(call, call.caller);
  Groups::Add(call, squad, call.caller);
  store::PlayerData::Write(call, call.caller, squadIdKey, squad, engine::DataPermission::Private);
}

// Only for a caller without a lasting squad. Members of one that he led before may still be in his
// group, and his return would make it last again with them in it, so they are removed first.
std::string FoundSquad(store::Transaction& call) {
  for (const std::string& leftOver : Groups::Members(call, call.caller))
    Groups::Remove(call, call.caller, leftOver);
  JoinSquad(call, call.caller);
  return call.caller;
}

}  // namespace

std::string SquadFunctions::Periodic(Call& call) {
  store::JsonObject answer, invites;
  constexpr const char* changes = engine::ChangeCounts::key;
  answer.Text("Changes", store::PlayerData::Read(call, call.caller, {changes})[changes]);
  // Left out of the answer, together with "Group", for a player without a lasting squad.
  if (const std::string squad = SquadOf(call, call.caller); !squad.empty()) {
    answer.Text("squad", squad)
        .Raw("Group", store::JsonObject().Texts("Members", Groups::Members(call, squad)).End());
  }
  std::vector<std::string> lapsed;
  for (const auto& [key, invite] : store::PlayerData::Notes(call, call.caller, invitePrefix)) {
    const std::string squad = TextOfInvite(invite, "Squad");
    // Friend invites name no squad and stay until they are answered.
    if (squad.empty() || SquadLasts(call, squad)) {
      // "invite Squad A" is told as "Squad A".
      invites.Raw(key.substr(invitePrefix.size()), invite);
    } else {
      // A lapsed invite is reported once, since its note goes in the same call.
      lapsed.push_back(TextOfInvite(invite, "Id"));
      store::PlayerData::RemoveNote(call, call.caller, key);
    }
  }
  // Present only if the client's values differ from the store's.
  if (const std::optional<std::string> verdict = ControlCheck::Verdict(call)) answer.Raw("Verdict", *verdict);
  return answer.Texts("KeysToRemove", lapsed)
      .Raw("Invites", invites.End())
      .Whole("Time", static_cast<int64_t>(call.now))
      .End();
}

std::string SquadFunctions::InviteRequest(Call& call) {
  const std::string invited = call.Text("UserId");
  store::Accounts::Require(call, invited);
  if (invited == call.caller) throw store::Refusal("Nobody invites himself");

  const std::string name = store::Accounts::Info(call, call.caller).displayName;
  store::JsonObject invite;
  invite.Text("Id", call.caller)
      .Text("Name", name.empty() ? call.caller : name)
      .Whole("TimeStamp", static_cast<int64_t>(call.now));
  if (IsAboutSquad(call)) {
    std::string squad = SquadOf(call, call.caller);
    // The invite must name a squad that lasts, so the caller becomes a leader now, before anybody
    // has accepted. A member who isn't the leader invites into the squad he is in.
    if (squad.empty()) squad = FoundSquad(call);
    if (Groups::Has(call, squad, invited)) return "{}";
    invite.Text("Type", "Squad").Text("Squad", squad);
  } else {
    // Asked from the invited player's side, as friendships are stored once for each direction.
    if (store::Friendships::Has(call, invited, call.caller)) return "{}";
    invite.Text("Type", "Friend");
  }
  store::PlayerData::SetNote(call, invited, InviteKey(call, call.caller), invite.End());
  return "{}";
}

std::string SquadFunctions::InviteAccept(int32_t squadSize, Call& call) {
  const std::string sender = call.Text("UserId");
  const std::optional<std::string> invite =
      store::PlayerData::Note(call, call.caller, InviteKey(call, sender));
  // The sender's id alone isn't enough to join or become a friend; the note must be there.
  if (!invite) throw store::Refusal("There is no such invite");
  // Taken away before the squad is checked, so a player who hears that it is full needs a new
  // invite.
  store::PlayerData::RemoveNote(call, call.caller, InviteKey(call, sender));
  if (!IsAboutSquad(call)) {
    // Both directions are needed, since InviteRequest looks at only one of them.
    store::Friendships::Add(call, call.caller, sender);
    store::Friendships::Add(call, sender, call.caller);
    return "{}";
  }
  const std::string squad = TextOfInvite(*invite, "Squad");
  if (!SquadLasts(call, squad)) throw store::Refusal("The squad is over");
  // With a size of 4, a fifth player is told "full", but one of the four who accepts again gets
  // the plain answer.
  const bool isFull = std::ssize(Groups::Members(call, squad)) >= squadSize;
  if (isFull && !Groups::Has(call, squad, call.caller)) return R"({"full": true})";
  JoinSquad(call, squad);
  return "{}";
}

std::string SquadFunctions::InviteReject(Call& call) {
  store::PlayerData::RemoveNote(call, call.caller, InviteKey(call, call.Text("UserId")));
  return "{}";
}

std::string SquadFunctions::LeaveFromGroup(Call& call) {
  // If the caller leads the squad, this ends it for the other members too.
  LeaveSquad(call, call.caller);
  return "{}";
}

std::string SquadFunctions::RemoveFromGroup(Call& call) {
  // Groups bear their leader's id, so the test holds only for a caller who leads a squad.
  if (!SquadLasts(call, call.caller)) throw store::Refusal("Only the leader removes a member");
  const std::string member = call.Text("UserId");
  // LeaveSquad takes a player out of all his groups. Without this test, a leader could drive
  // anybody out of a squad that isn't his.
  if (Groups::Has(call, call.caller, member)) LeaveSquad(call, member);
  return "{}";
}

}  // namespace Morvik
