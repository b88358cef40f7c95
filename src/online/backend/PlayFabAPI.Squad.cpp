/*
 * Carries out what the player does with friends and the squad, and writes the player's own record
 * to the backend. OnFriendsAction chooses by the type of action; leaving the squad and removing a
 * member first go through Confirm and happen on a yes. Both change the local squad at once and
 * raise OnUpdateUI, without waiting for the backend's answer.
 */
#include "online/backend/PlayFabAPI.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/files/JsonHelper.h"
#include "online/backend/BackendBoxes.h"
#include "online/backend/PlayFabRunScriptRequest.h"
#include "online/backend/data/PlayfabSetUserInfoRequest.h"
#include "online/connector/PlayerNetworkState.h"
#include "online/friends/FriendsActionType.h"
#include "online/friends/requests/PlayFabAddFriendRequest.h"
#include "online/friends/requests/PlayFabRemoveFriendRequest.h"
#include "online/players/IPlayer.h"
#include "online/players/IPlayersGroup.h"
#include "ui/windows/MessageBoxParams.h"

namespace Morvik {

namespace {

constexpr float secondsToConfirm = 5;
constexpr float secondsInvited = 30;

// Null while there is no player or the player has no group, so callers have to check it.
IPlayersGroup* OwnSquad() {
  IPlayer* player = PlayFabRequestBase::MyPlayer();
  return player ? player->Group() : nullptr;
}

void MarkInvited(IPlayer* player, bool isInvited) {
  player->SetInvited(isInvited);
  // The state itself is unchanged; it is announced again so that its listeners take notice of the
  // new mark.
  player->OnUpdateNetworkState()(player->NetworkState());
}

}  // namespace

PlayFabRequestBase* PlayFabAPI::NewUserInfoWrite() {
  // Needs a player, which isn't checked here: OnSendData and AddParallelRequests do so before they
  // call. Without a squad its id is written as an empty text.
  const engine::TextMap record{{"Info", JsonHelper::ToJSON(PlayFabRequestBase::MyPlayer()->GetInfo())},
                               {"squad", OwnSquad() ? OwnSquad()->Id() : ""}};
  return New<PlayfabSetUserInfoRequest>(record, std::vector<std::string>());
}

void PlayFabAPI::OnSendData() {
  if (PlayFabRequestBase::MyPlayer()) NewUserInfoWrite()->Do();
}

void PlayFabAPI::OnFriendsAction(const Params& parameters) {
  const auto playerId = parameters.Get<std::string>();
  switch (parameters.Get<FriendsActionType>()) {
    case FriendsActionType::GroupAdd:
      Start(AddPlayerCoroutine(playerId));
      return;
    case FriendsActionType::PlayerAddFriendRequest:
      return New<PlayFabAddFriendRequest>(playerId)->Do();
    case FriendsActionType::PlayerRemoveFriendRequest:
      return New<PlayFabRemoveFriendRequest>(playerId)->Do();
    case FriendsActionType::GroupLeave:
      return Confirm("label.squad.leave.text", [this] { LeaveGroup(); });
    case FriendsActionType::GroupRemoveRequest:
      // The id is captured by value, since the click comes long after this call has returned.
      return Confirm("label.squad.remove.text", [playerId] { RemoveFromGroup(playerId); });
    default:
      return;
  }
}

Routine PlayFabAPI::AddPlayerCoroutine(std::string playerId) {
  co_await FrameEnd();
  if (!OwnSquad()) co_return;
  // A squad without an id takes the player's own, and has to have it before the invitation is sent
  // with it.
  if (OwnSquad()->Id().empty()) OwnSquad()->SetId(PlayFabRequestBase::MyPlayer()->Id());
  PlayFabRunScriptRequest::Run(
      "InviteRequest",
      {{"UserId", playerId}, {"Type", "Squad"}, {"NewAPI", true}, {"squad", OwnSquad()->Id()}});

  // Someone who isn't a friend is invited too, but there is no entry to mark.
  if (!PlayFabRequestBase::MyPlayer()->Friends().contains(playerId)) co_return;
  const Ref<IPlayer> invited = PlayFabRequestBase::MyPlayer()->Friends()[playerId];
  MarkInvited(invited, true);
  co_await Seconds(secondsInvited);
  // The mark goes after 30 seconds, whatever has become of the invitation.
  if (invited) MarkInvited(invited, false);
}

void PlayFabAPI::Confirm(const std::string& title, std::function<void()> action) {
  MessageBoxParams* box = BackendBoxes::Question(title, secondsToConfirm);
  box->buttons[0]->SetSound(positiveButtonSound);
  // Only the yes gets a handler, so a no changes nothing.
  box->buttons[0]->OnClick().Add(this, std::move(action));
  ExtensionsBase::Reaction(StaticType::UI, Message::Alert, {box});
}

void PlayFabAPI::LeaveGroup() {
  IPlayersGroup* squad = OwnSquad();
  if (!squad) return;
  // The call takes the squad's id before Clear can change it.
  PlayFabRunScriptRequest::Run("LeaveFromGroup", {{"squad", squad->Id()}});
  squad->Clear("");
  PlayFabRequestBase::MyPlayer()->OnUpdateUI()(0);
  // The player's record names the squad, so it is written again after leaving.
  OnSendData();
}

// Unlike in LeaveGroup, the player's own record isn't written, since the player stays in the same
// squad.
void PlayFabAPI::RemoveFromGroup(const std::string& memberId) {
  IPlayersGroup* squad = OwnSquad();
  if (!squad) return;
  squad->RemovePlayer(memberId);
  PlayFabRequestBase::MyPlayer()->OnUpdateUI()(0);
  PlayFabRunScriptRequest::Run("RemoveFromGroup",
                               {{"UserId", memberId}, {"squad", squad->Id()}, {"NewAPI", true}});
}

}  // namespace Morvik
