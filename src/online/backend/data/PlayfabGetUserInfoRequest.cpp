/*
 * Fetches four entries of another player's data and derives his network state from them. The age
 * of "lastActive" comes first: if it is missing or too old, he is Offline and the rest is not
 * looked at. Otherwise he is provisionally InSquad or InMenu, the "Info" entry may refine that,
 * and a shorter limit on his silence settles the remaining cases.
 */
#include "online/backend/data/PlayfabGetUserInfoRequest.h"

#include "core/debug/DebugTools.h"
#include "data/files/JsonHelper.h"
#include "online/connector/PlayerNetworkState.h"
#include "online/players/IPlayersGroup.h"

namespace Morvik {

namespace {

// Nothing repeats during a match, so that its players are silent for longer.
constexpr double longestIdleInMenu = 60;
constexpr double longestIdleInGame = 900;

std::string SquadIdOf(IPlayer* player) { return player && player->Group() ? player->Group()->Id() : ""; }

}  // namespace

std::string PlayfabGetUserInfoRequest::RequestName() { return "GetUserInfo(" + player_->Name() + ")"; }

void PlayfabGetUserInfoRequest::Do() {
  PlayFabRequestBase::Do();
  Backend().GetUserData(MyAuthenticationContext(), player_->Id(),
                        {"lastActive", "playerState", "squad", "Info"},
                        {this, &PlayfabGetUserInfoRequest::OnResult}, Failure());
}

void PlayfabGetUserInfoRequest::OnResult(const engine::TextMap& data) {
  if (IsDebug()) {
    DebugTools::Warning(DebugSubject::DEV1, "My squad: {0}, Friend squad: {1}, Player: {2}, Data: {3}",
                        SquadIdOf(MyPlayer()), SquadIdOf(player_), player_->Name(), data.size());
  }
  // Whatever another player has written, the request ends.
  engine::Log::Guard(this, [&] { ApplyPresence(data); });
  OnSuccess();
}

void PlayfabGetUserInfoRequest::ApplyPresence(const engine::TextMap& data) {
  using enum PlayerNetworkState;
  const std::optional<double> idle = SecondsIdle(data);
  // With 900 seconds of silence the evaluation still goes on; with 901 he is Offline and his
  // "Info" is ignored.
  if (!idle || *idle > longestIdleInGame) return player_->SetNetworkState(Offline);

  IPlayersGroup* squad = MyPlayer() ? MyPlayer()->Group() : nullptr;
  const PlayerNetworkState present = squad && squad->Players().contains(player_->Id()) ? InSquad : InMenu;
  player_->SetNetworkState(present);
  bool isPlaying = false;
  if (const std::string* text = data.find("Info")) {
    if (IsDebug()) DebugTools::Warning(DebugSubject::DEV1, "Info: {0}", *text);
    if (Dictionary* info = JsonHelper::FromJSON(*text)) {
      isPlaying = info->Get<std::string>("state") == engine::ToText(InGame);
      player_->SetInfo(info);
    }
  }

  // Read back, because SetInfo may have set another state. One that is neither InMenu nor InSquad
  // stands as it is.
  const PlayerNetworkState told = player_->NetworkState();
  if (told != InMenu && told != InSquad) return;
  // SetInfo leaves a member of the squad InSquad, also one who is in a match.
  const PlayerNetworkState silent = isPlaying ? InGame : Offline;
  // A squad member silent for 200 seconds becomes InGame if his "Info" says so, else Offline.
  // Silent for 30 seconds he stays InSquad, even during a match.
  const PlayerNetworkState state = *idle > longestIdleInMenu ? silent : present;
  if (state != told) player_->SetNetworkState(state);
}

std::optional<double> PlayfabGetUserInfoRequest::SecondsIdle(const engine::TextMap& data) {
  const std::string* text = data.find("lastActive");
  if (!text) return std::nullopt;
  // Unreadable text counts as 0, which makes the idle time the whole of BackendTime. A time later
  // than now gives a negative result, which passes as active.
  const double now = BackendTime(), lastActive = engine::Text::ParseDouble(*text).value_or(0);
  if (IsDebug()) {
    DebugTools::Warning(DebugSubject::DEV1, "{0} => CurrentTime: {1}; Updated: {2}; Diff: {3}",
                        player_->Name(), now, lastActive, now - lastActive);
  }
  return now - lastActive;
}

}  // namespace Morvik
