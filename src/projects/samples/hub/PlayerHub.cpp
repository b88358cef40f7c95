/*
 * Keeps the squad's members and their own records in step: whoever joins or leaves gets a new
 * group id, and a network state to match. Each such change is told to the squad's listeners and to
 * the owner's UI.
 */
#include "projects/samples/hub/PlayerHub.h"

#include "core/services/ExtensionsBase.h"
#include "data/references/ReferenceType.h"
#include "data/values/DataString.h"
#include "online/backend/BackendJson.h"
#include "online/backend/PlayFabRequestBase.h"
#include "online/connector/PlayerNetworkState.h"
#include "online/players/PlayerNames.h"

namespace Morvik::Samples {

void SquadHub::Clear(const std::string& newId) {
  id_ = newId;
  // Loops over a copy, because RemovePlayer erases from players_ and would invalidate the
  // iterators in use.
  for (const auto& [id, player] : engine::Map(players_)) RemovePlayer(id);
}

void SquadHub::AddPlayer(IPlayer* player) {
  // A friend has one record, for the list and for the squad.
  if (const Ref<IPlayer>* known = owner_->Friends().find(player->Id())) player = *known;
  players_.set(player->Id(), player);
  // His own group takes the squad's id, so a PlayerHub "B" in squad "A" is no longer Master.
  player->Group()->SetId(id_);
  player->SetInvited(false);
  player->SetNetworkState(PlayerNetworkState::InSquad);
  Changed();
}

void SquadHub::RemovePlayer(const std::string& playerId) {
  if (!players_.contains(playerId)) return;
  const Ref<IPlayer> player = players_[playerId];
  players_.erase(playerId);
  player->Group()->SetId("");
  // Someone who went offline meanwhile stays offline.
  if (player->NetworkState() == PlayerNetworkState::InSquad)
    player->SetNetworkState(PlayerNetworkState::InMenu);
  Changed();
}

void SquadHub::Changed() {
  onUpdate_(0);
  owner_->OnUpdateUI()(0);
}

PlayerHub::PlayerHub() {
  SetIsMine(true);
  SetNetworkState(PlayerNetworkState::InMenu);
}

PlayerHub::PlayerHub(const Dictionary& data) : PlainPlayer(data) {
  SetNetworkState(data.Get<int64_t>("network") == 1 ? PlayerNetworkState::InMenu
                                                    : PlayerNetworkState::Offline);
}

// Asked anew each time, so the local player needs no id when he is constructed.
std::string PlayerHub::Id() { return IsMine() ? PlayFabRequestBase::MyPlayFabId() : PlainPlayer::Id(); }

Dictionary* PlayerHub::GetInfo() {
  auto* login = ExtensionsBase::GetData<DataString>(ReferenceType::Strings, "strings.login");
  return New<Dictionary>(Dictionary{{"name", IsMine() && login ? login->Value() : Name()}});
}

void PlayerHub::SetInfo(Dictionary* info) {
  // A name equal to the id means that none is known yet. Once one is set, later infos change
  // nothing.
  if (Name() != Id()) return;  // the list of friends knows better
  if (const std::string name = BackendJson::Text(info, "name"); !name.empty())
    SetName(PlayerNames::OneLine(name));
}

}  // namespace Morvik::Samples
