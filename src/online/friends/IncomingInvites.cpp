/*
 * Turns an entry from the backend into an Invite of the local player, and sends his answer back.
 * Receive stores the invite in Friends::Me()->Invites(), hangs Accept and Reject on its events and
 * offers it in a box whose buttons raise them. Both answers pass through TakeOut first, so the
 * first one removes the invite and a later one, from the box or from a row, does nothing here.
 * Withdraw removes an invitation in the same map without an answer.
 */
#include "online/friends/IncomingInvites.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/files/JsonHelper.h"
#include "engine/maths/Color.h"
#include "engine/objects/Object.h"
#include "engine/objects/Text.h"
#include "media/colors/IColorScheme.h"
#include "online/backend/BackendBoxes.h"
#include "online/backend/BackendJson.h"
#include "online/friends/Friends.h"
#include "online/friends/FriendsActionType.h"
#include "online/friends/IInvite.h"
#include "online/friends/Invite.h"
#include "online/friends/InviteType.h"
#include "online/friends/requests/PlayFabInviteAcceptRequest.h"
#include "online/friends/requests/PlayFabInviteRejectRequest.h"
#include "online/players/IPlayersGroup.h"
#include "online/players/PlayerNames.h"
#include "ui/windows/MessageBoxParams.h"

namespace Morvik {

namespace {

constexpr float secondsInBox = 10;
// In seconds since 1970 this falls in the year 5138.
constexpr double latestTime = 1e11;  // still a date

// The type's text doubles as the name of the colour, with white when there is no scheme. The name
// goes through InMarkup before the colour is wrapped round it, because the result is a text with
// markup.
std::string Sentence(const std::string& name, const std::string& type) {
  IColorScheme* scheme = BehaviourBase::ColorScheme();
  const engine::Color color =
      scheme ? scheme->GetColor(type, engine::Color::White()) : engine::Color::White();
  return engine::Text::Format(
      ExtensionMethods::Translate(type == "Squad" ? "label.squad.invite" : "label.friends.invite"),
      ExtensionMethods::Color(PlayerNames::InMarkup(name), color));
}

// One player may ask for friendship and invite to his squad at the same time.
std::string KeyOf(const std::string& senderId, InviteType type) {
  // Sender "A7" gets the key "A7" for a friend request and "A7 Squad" for a squad, so neither
  // replaces the other.
  return type == InviteType::Group ? senderId + " Squad" : senderId;
}

// False when it was answered already, in its box or in its row, or has lapsed.
bool TakeOut(Invite* invite) {
  if (!invite || !Friends::Me()) return false;
  const std::string key = KeyOf(invite->PlayerId(), invite->Type());
  const Ref<IInvite>* held = Friends::Me()->Invites().find(key);
  // The same key is not enough: if a sender withdraws and invites again, an old box still holds
  // the former invite, and its answer must not remove the new one. The pointers are compared
  // before erase, since held points into the map.
  return held && As<Invite>(held->Get()) == invite && Friends::Me()->Invites().erase(key);
}

}  // namespace

bool IncomingInvites::Receive(Dictionary* entry) {
  const std::string id = BackendJson::Text(entry, "Id"), type = BackendJson::Text(entry, "Type");
  if (id.empty()) DebugTools::Warning(DebugSubject::DEV1, "An invite that names no sender is skipped");
  // Any type other than "Squad" is handled as a friend request, while the original text goes on to
  // the requests.
  const bool toSquad = type == "Squad";
  const std::string key = KeyOf(id, toSquad ? InviteType::Group : InviteType::Friend);
  // Me() is not checked, so a local player must exist before an entry with a sender comes in.
  if (id.empty() || Friends::Me()->Invites().contains(key)) return false;
  DebugTools::Warning(DebugSubject::DEV1, ExtensionMethods::Color("Invite: {0}", "cyan"),
                      JsonHelper::ToJSON(entry));

  const std::string name = BackendJson::Text(entry, "Name");
  auto* invite = New<Invite>();
  invite->SetPlayerId(id);
  // Without a name the sender's id is shown. The name must be set before the text, which is built
  // from it.
  invite->SetName(PlayerNames::OneLine(name.empty() ? id : name));
  invite->SetText(Sentence(invite->Name(), type));
  invite->SetType(toSquad ? InviteType::Group : InviteType::Friend);
  invite->SetAcceptAction(toSquad ? FriendsActionType::GroupAccept : FriendsActionType::FriendAccept);
  invite->SetRejectAction(toSquad ? FriendsActionType::GroupReject : FriendsActionType::FriendReject);
  // A missing time becomes 0 and a negative one too; 5e12 becomes 1e11. Later conversion to a date
  // thus gets a bounded number.
  invite->SetTime(std::clamp(BackendJson::Number(entry, "TimeStamp").value_or(0), 0.0, latestTime));
  // As its own listener it would never be freed.
  auto* listener = New<engine::Object>();
  invite->OnAccept.Add(
      listener, [invite, type, squad = BackendJson::Text(entry, "Squad")] { Accept(invite, type, squad); });
  invite->OnReject.Add(listener, [invite, type] { Reject(invite, type); });
  // Stored before the box is shown, because TakeOut accepts an answer only for an invite that it
  // finds in the map.
  Friends::Me()->Invites().set(key, invite);

  MessageBoxParams* box = BackendBoxes::Question(invite->Text(), secondsInBox);
  // The order of the buttons counts: the first accepts, the second rejects. They call the invite's
  // own methods, as a row does, so the action is published before the callbacks run.
  box->buttons[0]->OnClick().Add(invite, &Invite::Accept);
  box->buttons[1]->OnClick().Add(invite, &Invite::Reject);
  ExtensionsBase::Reaction(StaticType::UI, Message::Alert, {box});
  return true;
}

void IncomingInvites::Withdraw(const std::string& senderId) {
  // A friend request from the same player has another key and stays. A box that is still open
  // finds nothing to take out when it is answered.
  Friends::Me()->Invites().erase(KeyOf(senderId, InviteType::Group));
}

void IncomingInvites::Accept(Invite* invite, const std::string& type, const std::string& squadId) {
  if (!TakeOut(invite)) return;
  const std::string id = invite->PlayerId();
  if (invite->Type() == InviteType::Group) {
    IPlayersGroup* squad = Friends::Squad();
    // Without a squad to join, the acceptance is sent as a rejection, so that the sender still
    // gets an answer. TakeOut has removed the invite by now, hence the redraw.
    if (!squad || std::ssize(squad->Players()) > squad->MaxPlayers()) {
      New<PlayFabInviteRejectRequest>(id, type)->Do();
      return Friends::UpdateUI();
    }
    squad->SetId(squadId);
    squad->AddPlayer(Friends::PlayerOf(id, invite->Name()));
  } else {
    // The time of the invite serves as the sender's last sign of life: if it is recent, he is
    // entered as online.
    Friends::Me()->Friends().set(id,
                                 Friends::PlayerOf(id, invite->Name(), Friends::IsRecent(invite->Time())));
  }
  Friends::UpdateUI();
  // The local lists and views change first, without waiting for the backend's reply.
  New<PlayFabInviteAcceptRequest>(id, type)->Do();
}

void IncomingInvites::Reject(Invite* invite, const std::string& type) {
  if (!TakeOut(invite)) return;
  New<PlayFabInviteRejectRequest>(invite->PlayerId(), type)->Do();
  Friends::UpdateUI();
}

}  // namespace Morvik
