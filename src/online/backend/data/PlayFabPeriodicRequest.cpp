/*
 * Runs the cloud function "Periodic" with the player's control values and his squad, and takes its
 * answer into the running game. OnResult first corrects the clock difference, then applies the
 * verdict, the squad and the invites, and reports success after them. Do keeps the squad id it has
 * sent, by which UpdateSquad recognises an answer that has been overtaken.
 */
#include "online/backend/data/PlayFabPeriodicRequest.h"

#include <algorithm>

#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "data/profile/ProfileBase.h"
#include "economy/resources/DataResource.h"
#include "online/backend/BackendBoxes.h"
#include "online/backend/BackendJson.h"
#include "online/backend/PlayFabRunScriptRequest.h"
#include "online/backend/items/PlayfabGetUserInventoryRequest.h"
#include "online/friends/Friends.h"
#include "online/friends/IncomingInvites.h"
#include "online/players/IPlayer.h"
#include "online/players/IPlayersGroup.h"

namespace Morvik {

namespace {

// Without what is no number, or none that the backend could keep.
engine::Map<std::string, int32_t> AmountsIn(Dictionary* verdict, std::string_view kind, int32_t least) {
  Dictionary* values = BackendJson::Inner(verdict, kind);
  if (!values) return {};
  engine::Map<std::string, int32_t> amounts;
  for (const auto& [key, value] : *values) {
    const std::optional<double> amount = BackendJson::Number(values, key);
    // The range is checked before the cast, since converting a double that doesn't fit into
    // int32_t is undefined. With a least of 0, 12.7 becomes 12, while -1 and 3000000000 are left
    // out.
    if (amount && *amount >= least && *amount <= INT32_MAX) amounts.set(key, static_cast<int32_t>(*amount));
  }
  return amounts;
}

}  // namespace

void PlayFabPeriodicRequest::Do() {
  PlayFabRequestBase::Do();
  IProfileCommon* profile = BehaviourBase::Profile();
  // A copy, so that the entries added below don't end up in the profile's control values.
  auto* arguments = profile ? New<Dictionary>(*profile->ControlData()) : New<Dictionary>();
  squadId_ = Friends::Squad() ? Friends::Squad()->Id() : "";
  arguments->Set("NewAPI", true);
  arguments->Set("squad", squadId_.empty() ? Value() : Value(squadId_));
  New<PlayFabRunScriptRequest>(
      "Periodic", engine::Event<bool, Dictionary*>(this, &PlayFabPeriodicRequest::OnResult), arguments)
      ->Do();
}

void PlayFabPeriodicRequest::OnResult(bool result, Dictionary* data) {
  if (!result) return OnFailure(nullptr);
  if (const std::optional<double> time = BackendJson::Number(data, "Time"))
    Shared().clockAhead = ExtensionsBase::CurrentTime() - *time;
  IPlayer* me = MyPlayer();
  bool invitesChanged = false;
  const engine::ChangeCounts stored(BackendJson::Text(data, "Changes"));
  if (!DeviceProfile()->Origin().changes.Know(stored)) BackendBoxes::TellOfOtherDevice();
  // A listener that fails must not end the periods.
  if (IsUpToDate()) Impose([data] { AcceptVerdict(BackendJson::Inner(data, "Verdict")); });
  engine::Log::Guard(this, [&] {
    if (!me || !data) return;
    UpdateSquad(me, data);
    invitesChanged = UpdateInvites(data);
  });
  OnSuccess();
  // Needs no check of me: invitesChanged can become true only past the guard's own check for a
  // player.
  if (invitesChanged) me->OnUpdateUI()(0);
}

void PlayFabPeriodicRequest::AcceptVerdict(Dictionary* verdict) {
  for (const auto& [code, balance] : AmountsIn(verdict, "Currencies", 0))
    PlayfabGetUserInventoryRequest::SetBalance(code, balance);
  for (const auto& [id, amount] : AmountsIn(verdict, "Cards", 0)) {
    if (auto* card = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, id))
      card->Set(static_cast<double>(amount));
  }
  // Levels may go down to -1, unlike balances and cards, which start at 0.
  for (const auto& [id, level] : AmountsIn(verdict, "Characters", -1)) {
    if (auto* character = ExtensionsBase::GetData<Data>(ReferenceType::Units, id))
      character->Set({int64_t{level}});
  }
}

void PlayFabPeriodicRequest::UpdateSquad(IPlayer* me, Dictionary* data) {
  IPlayersGroup* squad = me->Group();
  // The player may have joined or left one meanwhile.
  if (!squad || squad->Id() != squadId_) return;
  squad->SetId(BackendJson::Text(data, "squad"));
  Dictionary* group = BackendJson::Inner(data, "Group");
  // Without a member list the players stay as they are, whereas an empty list removes them all.
  if (!BackendJson::List(group, "Members")) return;

  std::vector<std::string> members = BackendJson::Texts(group, "Members");
  std::erase(members, me->Id());
  for (const std::string& id : members) {
    if (!squad->Players().contains(id)) squad->AddPlayer(Friends::PlayerOf(id, id));
  }
  // Walks over a copy, because RemovePlayer takes entries out while the loop runs.
  for (const auto& [id, player] : engine::Map(squad->Players())) {
    if (std::ranges::count(members, id) == 0) squad->RemovePlayer(id);
  }
}

bool PlayFabPeriodicRequest::UpdateInvites(Dictionary* data) {
  const std::vector<std::string> lapsed = BackendJson::Texts(data, "KeysToRemove");
  for (const std::string& id : lapsed) IncomingInvites::Withdraw(id);
  bool changed = !lapsed.empty();
  if (Dictionary* invites = BackendJson::Inner(data, "Invites")) {
    for (const auto& [key, entry] : *invites) {
      // The operator |= doesn't short-circuit, so each invite is received even after an earlier
      // one has changed something.
      if (Dictionary* invite = BackendJson::Inner(invites, key)) changed |= IncomingInvites::Receive(invite);
    }
  }
  return changed;
}

}  // namespace Morvik
