/*
 * Shows one player in the table of a match, with his relation to the local player, his points and
 * place, and a strip of achievements. UpdateData binds the item to a player, moves the state
 * subscription over to him, fills the fixed parts and then calls UpdateRelation and UpdateResults.
 * The number of achievements listed decides whether the strip or a line of text is seen. The
 * buttons page through the strip or send a friend request.
 */
#include "projects/skelvane/screens/result/ItemTopSkelvane.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/profile/IProfileCommon.h"
#include "economy/prices/IPrice.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/ScrollView.h"
#include "media/colors/ColorGetter.h"
#include "online/connector/PlayerNetworkState.h"
#include "online/friends/FriendsActionType.h"
#include "online/players/IPlayer.h"
#include "online/players/IPlayersGroup.h"
#include "online/players/IResult.h"
#include "online/players/PlayerNames.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/screens/frame/ReusedItems.h"
#include "projects/skelvane/screens/result/StripPaging.h"
#include "screens/rewards/ItemPrice.h"
#include "screens/wallet/ItemSkelvane.h"
#include "ui/controls/ObjectState.h"
#include "ui/displays/ImageColorSwitcher.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "ui/views/UTView.h"
#include "units/controllers/IUnitController.h"
#include "units/controllers/PlayerState.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

void ItemTopSkelvane::WhenCreated() {
  ItemSkelvane::WhenCreated();
  UTExtensions::SafeSetPress(preResultButton, this, &ItemTopSkelvane::OnPreClick);
  UTExtensions::SafeSetPress(nextResultButton, this, &ItemTopSkelvane::OnNextClick);
  UTExtensions::SafeSetPress(addFriendButton, this, &ItemTopSkelvane::OnAddFriendClick);
  UTExtensions::SafeSetComplete(view, this, &ItemTopSkelvane::OnViewEnds);
}

void ItemTopSkelvane::WhenEnabled() { UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate); }

void ItemTopSkelvane::WhenDisabled() { UTExtensions::SafeAnimate(view, UIAnimationEvent::Close); }

// Chains the opening: WhenEnabled starts Actuate, and its end starts Open. The ends of Open and
// Close lead to nothing further here.
void ItemTopSkelvane::OnViewEnds(UTView* ended, UIAnimationEvent event) {
  if (event == UIAnimationEvent::Actuate) ended->PlayAnimation(UIAnimationEvent::Open);
}

void ItemTopSkelvane::Initialize(const Params& parameters) {
  UpdateData(parameters.Get<IPlayer>(), parameters.Get<int32_t>());
}

void ItemTopSkelvane::UpdateData(IPlayer* player, int32_t index) {
  // A null player leaves the item bound to the one it already has.
  if (!player) return;
  // The handler is taken from the former player before the new one is bound. Otherwise a reused
  // item would go on reacting to a player that it no longer shows.
  if (player_) player_->OnUpdateState().Remove(this, &ItemTopSkelvane::UpdateState);
  player_ = player;
  player->OnUpdateState().Add(this, &ItemTopSkelvane::UpdateState);

  // A negative index leaves the view's index as it was.
  if (view && index >= 0) view->index = index;
  ExtensionMethods::SafeSetSprite(playerIcon, player->Icon());
  PlayerNames::Show(playerNameText, player->Name());
  if (ownSelectionBG) ownSelectionBG->SetEnabled(player->IsMine());
  // Any team other than survivors gets maniakState.
  for (ImageColorSwitcher* switcher : colorSwitches)
    switcher->SetState(player->Team() == HuntTeams::survivors ? survivorState : maniakState);
  UpdateRelation();
  UpdateResults();
}

// Relies on player_ being set, so UpdateData calls it only after binding the player.
void ItemTopSkelvane::UpdateRelation() {
  IPlayer* me = GameManager()->MyPlayer();
  const bool inGroup = me->Group() && me->Group()->Players().contains(player_->Id());
  ExtensionMethods::SafeSetColor(playerNameText, inGroup ? groupNickColor : noGroupNickColor);
  ExtensionMethods::SafeSetGOstate(groupMarkImage, inGroup);
  ExtensionMethods::SafeSetGOstate(textInSquad, inGroup);
  // Three cases hide the button: the local player's own row, a player with AI() set, and one who
  // is already among the friends.
  ExtensionMethods::SafeSetGOstate(
      addFriendButton, !player_->IsMine() && !player_->AI() && !me->Friends().contains(player_->Id()));
}

// The count in listed drives the rest. With 3 achievements, slots 0 to 2 are filled, HideFrom(3)
// hides what is left from an earlier and longer list, and the text gives way to the strip. While
// the player is in the game, or without a result, the count stays 0 and the text takes over.
void ItemTopSkelvane::UpdateResults() {
  if (!player_) return;
  const bool isPlaying = player_->NetworkState() == PlayerNetworkState::InGame;
  size_t listed = 0;
  if (IResult* result = player_->Result()) {
    // Achievements are held back while the player is still in the game, but points and place are
    // shown all the same.
    if (!isPlaying) {
      for (IPrice* achievement : result->Achievements())
        resultItems_.Show(listed++, resultItemsPlacer, {achievement});
    }
    ExtensionMethods::SafeSetText(pointsText,
                                  engine::ToText(engine::Maths::ToInt64(result->GetPoints(Payer()))));
    ExtensionMethods::SafeSetText(positionText, engine::ToText(result->Position()));
    // The row moves itself among its siblings, so the order on screen follows Position() without a
    // separate sort here.
    transform->SetSiblingIndex(static_cast<int32_t>(result->Position()));
  }
  // Stands outside the check for a result, so that a player without one doesn't keep the
  // achievements of the player shown before.
  resultItems_.HideFrom(listed);

  // The wording depends on whether the player is in the game, but it is visible only when nothing
  // is listed. Someone who has finished without achievements therefore gets noResultsKey.
  ExtensionMethods::SafeSetText(sessionTexts,
                                ExtensionMethods::Translate(isPlaying ? sessionNoEndKey : noResultsKey));
  ExtensionMethods::SafeSetGOstate(sessionTexts, listed == 0);
  for (engine::Rectangle* part : noResultsDisablers) ExtensionMethods::SafeSetGOstate(part, listed > 0);
  // Each update puts the strip back to the same position, so pages turned by the player are lost
  // when the results change.
  if (resultsScroll) resultsScroll->SetPosition({1, 1});
}

// Both paging buttons use the same step, offsetCoef, and differ only in the sign of the direction.
void ItemTopSkelvane::OnPreClick() { StripPaging::Turn(resultsScroll, -1, offsetCoef); }

void ItemTopSkelvane::OnNextClick() { StripPaging::Turn(resultsScroll, 1, offsetCoef); }

void ItemTopSkelvane::OnAddFriendClick() {
  // The active state of the button doubles as the record of a sent request. The button is hidden
  // after sending, so a second click that still arrives finds it inactive and sends nothing.
  // UpdateRelation shows it again if the player is still not a friend by then.
  if (!player_ || !addFriendButton->object->IsActiveSelf()) return;
  ExtensionsBase::Reaction(StaticType::UI, Message::FriendsAction,
                           {FriendsActionType::PlayerAddFriendRequest, player_->Id()});
  ExtensionMethods::SafeSetGOstate(addFriendButton, false);
}

void ItemTopSkelvane::Describe(engine::Type& type) {
  type.Field("colorSwitches", &ItemTopSkelvane::colorSwitches);
  type.Field("maniakState", &ItemTopSkelvane::maniakState);
  type.Field("survivorState", &ItemTopSkelvane::survivorState);
  type.Field("playerIcon", &ItemTopSkelvane::playerIcon);
  type.Field("ownSelectionBG", &ItemTopSkelvane::ownSelectionBG);
  type.Field("positionText", &ItemTopSkelvane::positionText);
  type.Field("playerNameText", &ItemTopSkelvane::playerNameText);
  type.Field("pointsText", &ItemTopSkelvane::pointsText);
  type.Field("sessionTexts", &ItemTopSkelvane::sessionTexts);
  type.Field("sessionNoEndKey", &ItemTopSkelvane::sessionNoEndKey);
  type.Field("noResultsKey", &ItemTopSkelvane::noResultsKey);
  type.Field("noResultsDisablers", &ItemTopSkelvane::noResultsDisablers);
  type.Field("resultItemsPlacer", &ItemTopSkelvane::resultItemsPlacer);
  type.Field("resultsScroll", &ItemTopSkelvane::resultsScroll);
  type.Field("preResultButton", &ItemTopSkelvane::preResultButton);
  type.Field("nextResultButton", &ItemTopSkelvane::nextResultButton);
  type.Field("offsetCoef", &ItemTopSkelvane::offsetCoef);
  type.Field("textInSquad", &ItemTopSkelvane::textInSquad);
  type.Field("groupMarkImage", &ItemTopSkelvane::groupMarkImage);
  type.Field("groupNickColor", &ItemTopSkelvane::groupNickColor);
  type.Field("noGroupNickColor", &ItemTopSkelvane::noGroupNickColor);
  type.Field("addFriendButton", &ItemTopSkelvane::addFriendButton);
}
ENGINE_TYPE(ItemTopSkelvane)

}  // namespace Morvik
