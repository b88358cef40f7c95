/*
 * Runs the backend script InviteAccept for one user id and type. Only the type "Squad" gets a
 * listener, which gives up the local squad if the script fails or reports it full.
 */
#include "online/friends/requests/PlayFabInviteAcceptRequest.h"

#include "online/backend/PlayFabRunScriptRequest.h"
#include "online/friends/Friends.h"

namespace Morvik {

void PlayFabInviteAcceptRequest::Do() {
  PlayFabRequestBase::Do();
  engine::Event<bool, Dictionary*> answered;
  if (type_ == "Squad") answered.Add(this, &PlayFabInviteAcceptRequest::OnSquadAnswer);
  New<PlayFabRunScriptRequest>(
      "InviteAccept", answered,
      New<Dictionary>(Dictionary{{"Type", type_}, {"UserId", playFabId_}, {"NewAPI", true}}))
      ->Do();
}

void PlayFabInviteAcceptRequest::OnSquadAnswer(bool result, Dictionary* data) {
  if (!result) return Friends::LoseSquad("message.squad.over");
  // An answer without data leaves the squad as it is.
  if (data && data->Get<bool>("full")) Friends::LoseSquad("message.squad.full");
}

}  // namespace Morvik
