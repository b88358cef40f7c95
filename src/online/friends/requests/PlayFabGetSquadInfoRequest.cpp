/*
 * Brings the local squad in line with the backend's list of members, then reads their user info
 * one after another. Do remembers the squad's id, OnResult applies the answer only while the squad
 * still has that id, and TakeOver fills requests_ for the routine ReadMembers. isReading_ keeps a
 * second answer from starting another routine or adding to a queue that is in use.
 */
#include "online/friends/requests/PlayFabGetSquadInfoRequest.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "engine/objects/Log.h"
#include "online/backend/PlayFabRequestBase.h"
#include "online/backend/data/PlayfabGetUserInfoRequest.h"
#include "online/friends/Friends.h"
#include "online/players/IPlayer.h"
#include "online/players/IPlayersGroup.h"

namespace Morvik {

void PlayFabGetSquadInfoRequest::Do() {
  PlayFabRequestBase::Do();
  IPlayersGroup* squad = Friends::Squad();
  squadId_ = squad ? squad->Id() : "";
  if (squadId_.empty()) {
    // Nothing is sent on this path, so no answer will come to end the request.
    InProcess = false;
    return Friends::LoseSquad("message.squad.over");
  }
  Backend().GetGroupMembers(MyAuthenticationContext(), squadId_,
                            {this, &PlayFabGetSquadInfoRequest::OnResult}, Failure());
}

void PlayFabGetSquadInfoRequest::OnResult(const std::vector<std::string>& members) {
  if (IsDebug())
    DebugTools::Warning(DebugSubject::DEV1, "PlayFabGetSquadInfoRequest Success: {0}", members.size());
  callback.CallGuarded(true);
  // The player may have left that squad meanwhile.
  if (Friends::Squad() && Friends::Squad()->Id() == squadId_)
    engine::Log::Guard(this, [&] { TakeOver(members); });
  // The exchange yields the old value, so a routine starts only if none is running. This must
  // follow TakeOver, which queues requests only while isReading_ is false.
  if (!std::exchange(isReading_, true)) StartRoutine(this, ReadMembers());
  Friends::UpdateUI();
}

void PlayFabGetSquadInfoRequest::TakeOver(const std::vector<std::string>& members) {
  IPlayersGroup* squad = Friends::Squad();
  std::vector<std::string> others = members;
  std::erase(others, MyPlayer()->Id());
  std::erase(others, "");
  for (const std::string& id : others) {
    IPlayer* player = Friends::PlayerOf(id, id, true);
    if (!squad->Players().contains(id)) squad->AddPlayer(player);
    if (!isReading_) requests_.push_back(New<PlayfabGetUserInfoRequest>(player));
  }
  // The loop walks a copy, because RemovePlayer changes the squad's own map.
  for (const auto& [id, player] : engine::Map(squad->Players())) {
    if (std::ranges::count(others, id) > 0) continue;
    // The squad bears the id of one of its players; without him it is over, and the others need no
    // removal.
    if (id == squad->Id()) return Friends::LoseSquad("message.squad.over");
    squad->RemovePlayer(id);
  }
}

Routine PlayFabGetSquadInfoRequest::ReadMembers() {
  while (!requests_.empty()) {
    const Ref<PlayFabRequestBase> request = requests_.front();
    request->Do();
    // The wait comes before the check, so repeated attempts are at least a frame apart. A failed
    // request stays at the front and is sent again.
    do {
      co_await FrameEnd();
    } while (request->InProcess);
    if (!request->IsError) requests_.erase(requests_.begin());
  }
  isReading_ = false;
  OnSuccess();
}

}  // namespace Morvik
