#include "online/backend/data/PlayFabPeriodicRequest.h"

#include <algorithm>

#include "core/services/BehaviourBase.h"
#include "data/profile/IProfileCommon.h"
#include "online/backend/BackendJson.h"
#include "online/backend/PlayFabRunScriptRequest.h"
#include "online/friends/IncomingInvites.h"
#include "online/players/IPlayer.h"
#include "online/players/IPlayersGroup.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

void PlayFabPeriodicRequest::Do() {
  PlayFabRequestBase::Do();
  IProfileCommon* profile = BehaviourBase::Profile();
  auto* arguments = profile ? New<Dictionary>(*profile->ControlData()) : New<Dictionary>();
  const std::string squad = MyPlayer() && MyPlayer()->Group() ? MyPlayer()->Group()->Id() : "";
  arguments->Set("NewAPI", true);
  arguments->Set("squad", squad.empty() ? Value() : Value(squad));
  New<PlayFabRunScriptRequest>(
      "Periodic", engine::Event<bool, Dictionary*>(this, &PlayFabPeriodicRequest::OnResult), arguments)
      ->Do();
}

void PlayFabPeriodicRequest::OnResult(bool result, Dictionary* data) {
  if (!result) return OnFailure(nullptr);
  IPlayer* me = MyPlayer();
  bool invitesChanged = false;
  // A listener that fails must not end the periods.
  engine::Log::Guard(this, [&] {
    if (!me || !data) return;
    UpdateSquad(me, data);
    invitesChanged = UpdateInvites(me, data);
  });
  OnSuccess();
  if (invitesChanged) me->OnUpdateUI()(0);
}

void PlayFabPeriodicRequest::UpdateSquad(IPlayer* me, Dictionary* data) {
  IPlayersGroup* squad = me->Group();
  if (!squad) return;
  squad->SetId(BackendJson::Text(data, "squad"));
  Dictionary* group = BackendJson::Inner(data, "Group");
  if (!BackendJson::List(group, "Members")) return;

  std::vector<std::string> members = BackendJson::Texts(group, "Members");
  std::erase(members, me->Id());
  for (const std::string& id : members) {
    if (squad->Players().contains(id)) continue;
    squad->AddPlayer(
        BehaviourBase::GameManager()->CreatePlayer(New<Dictionary>(Dictionary{{"id", id}, {"name", id}})));
  }
  for (const auto& [id, player] : engine::Map(squad->Players())) {
    if (std::ranges::count(members, id) == 0) squad->RemovePlayer(id);
  }
}

bool PlayFabPeriodicRequest::UpdateInvites(IPlayer* me, Dictionary* data) {
  const std::vector<std::string> lapsed = BackendJson::Texts(data, "KeysToRemove");
  for (const std::string& id : lapsed) me->Invites().erase(id);
  bool changed = !lapsed.empty();
  if (Dictionary* invites = BackendJson::Inner(data, "Invites")) {
    for (const auto& [key, entry] : *invites)
      changed |= IncomingInvites::Receive(BackendJson::Inner(invites, key));
  }
  return changed;
}

}  // namespace Morvik
