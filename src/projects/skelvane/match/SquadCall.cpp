#include "projects/skelvane/match/SquadCall.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "engine/objects/Text.h"
#include "online/backend/BackendBoxes.h"
#include "online/connector/PlayerNetworkState.h"
#include "online/friends/Friends.h"
#include "online/players/IPlayersGroup.h"
#include "online/players/PlayerNames.h"
#include "projects/skelvane/match/PlayerSkelvane.h"
#include "projects/skelvane/match/PlayersGroupSkelvane.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/windows/MessageBoxParams.h"

namespace Morvik {

void SquadCall::From(PlayerSkelvane* member) {
  constexpr float secondsInBox = 10;
  IPlayer* me = Friends::Me();
  IPlayersGroup* squad = Friends::Squad();
  if (!squad || !squad->Players().contains(member->Id())) return;
  if (me->Ready() || me->NetworkState() == PlayerNetworkState::InGame) return;
  for (const auto& [id, other] : squad->Players()) {
    if (id != member->Id() && other->Ready() && !PlayersGroupSkelvane::IsAway(other)) return;
  }
  // The character's page has the button, and says who is ready.
  if (BehaviourBase::UI()->CurrentPage() == Page::UnitInfo) return;

  MessageBoxParams* box =
      BackendBoxes::Question(engine::Text::Format(ExtensionMethods::Translate("label_squad_call"),
                                                  PlayerNames::InMarkup(member->Name())),
                             secondsInBox);
  box->buttons[0]->OnClick().Add(member, [] {
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::UnitInfo, Page::Base});
  });
  ExtensionsBase::Reaction(StaticType::UI, Message::Alert, {box});
}

}  // namespace Morvik
