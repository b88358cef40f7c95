/*
 * Helpers for friends and squad: they find or make the player behind an id, announce actions to
 * the UI and clear a lost squad. All start from Me(), which may be null, so most check it first.
 */
#include "online/friends/Friends.h"

#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "engine/objects/Dictionary.h"
#include "online/backend/BackendBoxes.h"
#include "online/backend/PlayFabRequestBase.h"
#include "online/players/IPlayer.h"
#include "online/players/IPlayersGroup.h"
#include "online/players/PlayerNames.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

IPlayer* Friends::Me() { return PlayFabRequestBase::MyPlayer(); }

IPlayersGroup* Friends::Squad() { return Me() ? Me()->Group() : nullptr; }

void Friends::Publish(const Params& action) {
  ExtensionsBase::Reaction(StaticType::UI, Message::FriendsAction, action);
}

// A time ahead of the backend's gives a negative difference and counts as recent too.
bool Friends::IsRecent(double utc) { return PlayFabRequestBase::BackendTime() - utc < 3600; }

// Friends come before squad mates, and a known player is returned unchanged, without the given
// name or state. "network" is set only if isOnline has a value.
IPlayer* Friends::PlayerOf(const std::string& id, const std::string& name, std::optional<bool> isOnline) {
  if (const Ref<IPlayer>* known = Me() ? Me()->Friends().find(id) : nullptr) return *known;
  if (const Ref<IPlayer>* known = Squad() ? Squad()->Players().find(id) : nullptr) return *known;
  auto* data = New<Dictionary>(Dictionary{{"id", id}, {"name", PlayerNames::OneLine(name)}});
  if (isOnline) data->Set("network", int64_t{*isOnline});
  return BehaviourBase::GameManager()->CreatePlayer(data);
}

void Friends::LoseSquad(const std::string& message) {
  // Asked before the squad is cleared, as the warning depends on it.
  const bool hasMates = Squad() && !Squad()->Players().empty();
  if (Squad()) Squad()->Clear("");
  if (!hasMates) return;
  UpdateUI();
  BackendBoxes::Warn(message + ".title", message + ".text");
}

void Friends::UpdateUI() {
  if (Me()) Me()->OnUpdateUI().CallGuarded(0);
}

}  // namespace Morvik
