/*
 * Shows a squad member's call as a question box and turns a click on its first button into
 * joining. The call is dropped when the player is ready, in a game or already on the character's
 * page. Joining runs later, from the click, so it can't rely on what was checked before the box
 * appeared.
 */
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
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/match/PlayerSkelvane.h"
#include "projects/skelvane/match/PlayersGroupSkelvane.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/windows/MessageBoxParams.h"

namespace Morvik {

namespace {

// The character's page says for whom the squad still waits, and takes the answer back.
void Join(PlayerSkelvane* member) {
  IPlayersGroup* squad = Friends::Squad();
  // The member may have left the squad, or the squad may be gone, while the box was open.
  if (!squad || !squad->Players().contains(member->Id())) return;
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::UnitInfo, Page::Base});
  // If the player has become ready in the meantime, he only gets the page.
  if (!Friends::Me()->Ready()) ExtensionsBase::Reaction(StaticType::UI, Message::ToBattle);
}

}  // namespace

void SquadCall::From(PlayerSkelvane* member) {
  constexpr float secondsInBox = 10;
  IPlayer* me = Friends::Me();
  IPlayersGroup* squad = Friends::Squad();
  if (!squad || !squad->Players().contains(member->Id())) return;
  if (me->Ready() || me->NetworkState() == PlayerNetworkState::InGame) return;
  for (const auto& [id, other] : squad->Players()) {
    // If A is ready and B calls next, A's readiness ends B's call here. Someone offline doesn't
    // block it, even if he still counts as ready.
    if (id != member->Id() && other->Ready() && !PlayersGroupSkelvane::IsAway(other)) return;
  }
  // The character's page has the button, and says who is ready.
  if (BehaviourBase::UI()->CurrentPage() == Page::UnitInfo) return;

  // This is the player's own character, not the caller's.
  const std::string character = As<PlayerSkelvane>(me)->DataUnit()->Reference()->GetString({"name"});
  MessageBoxParams* box = BackendBoxes::Question(
      engine::Text::Format(ExtensionMethods::Translate("label_squad_call"),
                           PlayerNames::InMarkup(member->Name()), ExtensionMethods::Translate(character)),
      secondsInBox);
  box->buttons[0]->OnClick().Add(member, [member] { Join(member); });
  ExtensionsBase::Reaction(StaticType::UI, Message::Alert, {box});
}

}  // namespace Morvik
