/*
 * Lists the friends who are in the menu, beside the slot that a ShowList action names. Each
 * opening writes the texts, empties the search field, builds the rows anew from the local player's
 * friends and then shows the panel; typing afterwards only switches existing rows on or off.
 * itemsFriends_ ties each row to its player's id and serves both the rebuilding and the search. A
 * ShowInfo action hides the list.
 */
#include "online/friends/panels/PanelFriendList.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/TextInput.h"
#include "online/connector/PlayerNetworkState.h"
#include "online/friends/Friends.h"
#include "online/friends/items/ItemFriendList.h"
#include "online/players/IPlayer.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void PanelFriendList::WhenCreated() {
  if (inputFieldFriendName)
    inputFieldFriendName->changed.Add(this, [this](const std::string& text) { FilterFriends(text); });
  FriendsPanelBase::WhenCreated();
}

void PanelFriendList::WhenStarted() {
  UTExtensions::SafeSetPress(buttonToFriends, this, &PanelFriendList::OnFriendsClick);
}

void PanelFriendList::OnAction(FriendsActionType action, const Params& parameters) {
  if (action == FriendsActionType::ShowInfo) return Hide();
  if (action != FriendsActionType::ShowList) return;
  UpdateArrowPos(parameters.Get<engine::Transform>());
  ExtensionMethods::SafeSetText(emptyFriendsMessage, ExtensionMethods::Translate(emptyFriendsKey));
  ExtensionMethods::SafeSetText(toFriendsLabel, ExtensionMethods::Translate(toFriendsKey));
  // New rows are made without regard to the search text, so one left from the last opening would
  // not match what is listed.
  if (inputFieldFriendName) inputFieldFriendName->SetText("");
  UpdateItems();
  Show(true);
}

void PanelFriendList::UpdateItems() {
  if (!Friends::Me()) return;
  // The rows go before the map is cleared, since it holds the handles by which this panel reaches
  // them.
  for (const auto& [id, row] : itemsFriends_) {
    if (row) row->DestroySelf();
  }
  itemsFriends_.clear();
  for (const auto& [id, player] : Friends::Me()->Friends()) {
    // Of three friends, two InMenu and one InSquad, two get a row.
    if (!player || player->NetworkState() != PlayerNetworkState::InMenu) continue;
    itemsFriends_.set(id, ExtensionMethods::Create<ItemFriendList>(UIItemType::ItemFriendList,
                                                                   itemsFriendListPlace, {player.Get()}));
  }
  // Exactly one of the two places is on, depending on whether a row was made. The search does not
  // touch them, so a text that matches nobody leaves the list place open with its rows hidden.
  ExtensionMethods::SafeSetGOstate(emptyPlace, itemsFriends_.empty());
  ExtensionMethods::SafeSetGOstate(friendListPlace, !itemsFriends_.empty());
}

void PanelFriendList::FilterFriends(const std::string& namePart) {
  // Both sides are lowered, so "AN" finds both "Ivan" and "Anna".
  const auto holds = [part = engine::Text::ToLower(namePart)](const std::string& text) {
    return engine::Text::Contains(engine::Text::ToLower(text), part);
  };
  for (const auto& [id, row] : itemsFriends_) {
    // Rows are hidden and not destroyed, so that another text can bring them back without a
    // rebuild.
    if (row) row->object->SetActive(holds(row->PlayerName()) || holds(id));
  }
}

void PanelFriendList::UpdateArrowPos(engine::Transform* slot) {
  if (arrow) LineUp(arrow->transform, slot);
}

void PanelFriendList::OnFriendsClick() {
  UI()->Reaction(Message::RequestPage, {Page::Friends, UI()->CurrentPage()});
}

void PanelFriendList::Describe(engine::Type& type) {
  type.Field("arrow", &PanelFriendList::arrow);
  type.Field("friendListPlace", &PanelFriendList::friendListPlace);
  type.Field("emptyPlace", &PanelFriendList::emptyPlace);
  type.Field("buttonToFriends", &PanelFriendList::buttonToFriends);
  type.Field("emptyFriendsMessage", &PanelFriendList::emptyFriendsMessage);
  type.Field("toFriendsLabel", &PanelFriendList::toFriendsLabel);
  type.Field("emptyFriendsKey", &PanelFriendList::emptyFriendsKey);
  type.Field("toFriendsKey", &PanelFriendList::toFriendsKey);
  type.Field("itemsFriendListPlace", &PanelFriendList::itemsFriendListPlace);
  type.Field("inputFieldFriendName", &PanelFriendList::inputFieldFriendName);
}
ENGINE_TYPE(PanelFriendList)

}  // namespace Morvik
