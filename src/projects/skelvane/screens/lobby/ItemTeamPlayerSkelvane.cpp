/*
 * Runs one player's slot in the lobby, which alternates between a random silhouette and a real
 * player. UpdateData is the single way in and out: it swaps the player, his subscription and the
 * visible parts, then starts the entry animation. The character's picture and the hunter's sounds
 * wait until that animation completes. When the player's object is destroyed, the slot empties
 * itself or goes away, depending on selfDestroyable. The local player is kept alongside, for the
 * friend and group buttons.
 */
#include "projects/skelvane/screens/lobby/ItemTeamPlayerSkelvane.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "media/colors/ColorGetter.h"
#include "media/sound/SoundGetter.h"
#include "online/friends/FriendsActionType.h"
#include "online/players/IPlayer.h"
#include "online/players/IPlayersGroup.h"
#include "online/players/PlayerNames.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/data/characters/ReferenceUnitSkelvane.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/match/PlayerSkelvane.h"
#include "projects/skelvane/screens/hud/MatchScreens.h"
#include "ui/views/UTExtensions.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

void ItemTeamPlayerSkelvane::WhenCreated() {
  ListItem::WhenCreated();
  UTExtensions::SafeSetComplete(viewMain, this, &ItemTeamPlayerSkelvane::OnViewAnimationComplete);
  UTExtensions::SafeSetPress(buttonAddFriend, this, &ItemTeamPlayerSkelvane::OnAddFriend);
  UTExtensions::SafeSetPress(buttonAddToGroup, this, &ItemTeamPlayerSkelvane::OnAddToGroup);
  // The slot has a picture from the start, before any player is given to it.
  ShowSilhouette();
}

void ItemTeamPlayerSkelvane::WhenStarted() {
  // A player may have taken it in the frame in which it was made.
  if (!player_) viewMain->PlayAnimation(UIAnimationEvent::Custom1);
  myPlayer_ = GameManager()->MyPlayer();
  // A change on the local player's side, such as a longer friends list, can alter which buttons
  // this slot offers.
  if (myPlayer_) myPlayer_->OnUpdateUI().Add(this, [this](float) { UpdatePlayerFriendStates(); });
}

// Both players can outlive the slot, and their events hold pointers to it, so each subscription is
// taken back here.
void ItemTeamPlayerSkelvane::WhenDestroyed() {
  if (myPlayer_) myPlayer_->OnUpdateUI().RemoveAll(this);
  if (player_) player_->OnDestroyObject().RemoveAll(this);
}

void ItemTeamPlayerSkelvane::Initialize(const Params& parameters) {
  UpdateData(parameters.Get<PlayerSkelvane>(), parameters.Get<IPlayer>(1));
}

// Also the handler for the end of the player's object. A slot that may not destroy itself is
// emptied instead and can take another player later.
void ItemTeamPlayerSkelvane::DestroySelf() {
  if (selfDestroyable) return ListItem::DestroySelf();
  Deactivate();
}

void ItemTeamPlayerSkelvane::Deactivate() {
  // The player is dropped before the closing animation, so nothing that runs during it finds him
  // still in the slot.
  UpdateData(nullptr, myPlayer_);
  Actuate();
}

void ItemTeamPlayerSkelvane::Actuate() {
  ShowSilhouette();
  // The end of Close is caught in OnViewAnimationComplete, which goes on to Custom1, the animation
  // of an empty slot.
  viewMain->PlayAnimation(UIAnimationEvent::Close);
}

void ItemTeamPlayerSkelvane::ShowSilhouette() {
  // With no icons listed the picture stays as it is, since there is nothing to draw from.
  if (!darkIcons.empty())
    ExtensionMethods::SafeSetSprite(playerIcon, "UI/Icons/Units/" + ExtensionMethods::GetRnd(darkIcons));
}

void ItemTeamPlayerSkelvane::UpdateData(PlayerSkelvane* player, IPlayer* ourPlayer) {
  // This must come while player_ is still the old one. Otherwise his later destruction would empty
  // a slot that already belongs to someone else, and giving the same player twice would leave two
  // handlers.
  if (player_) player_->OnDestroyObject().RemoveAll(this);
  player_ = player;
  // A null here keeps the local player already known.
  if (ourPlayer) myPlayer_ = ourPlayer;
  ExtensionMethods::SafeSetGOstate(waitingProcessor, !player);
  ExtensionMethods::SafeSetGOstate(nickNamePlace, player != nullptr);
  // Reads player_ and myPlayer_, so it has to follow both assignments.
  UpdatePlayerFriendStates();
  if (!player) return ExtensionMethods::SafeSetGOstate(loadingPlace, true);

  player->OnDestroyObject().Add(this, &ItemTeamPlayerSkelvane::DestroySelf);
  ShowPlayer();
  // Only a survivor is announced on joining; the hunter is heard when his character is revealed.
  if (player->Team() == HuntTeams::survivors) ExtensionMethods::SafePlay(soundPlayerConnected);
  // Looping animations are stopped first, so that none runs on beside the entry.
  viewMain->StopCyclicAnimations();
  viewMain->PlayAnimation(UIAnimationEvent::Open);
}

void ItemTeamPlayerSkelvane::ShowPlayer() {
  // Without character data the name text is left unchanged, while the rest is still filled in.
  if (DataUnitSkelvane* character = player_->DataUnit())
    ExtensionMethods::SafeSetText(unitNameText,
                                  ExtensionMethods::Translate(character->Reference()->GetString({"name"})));
  ExtensionMethods::SafeSetColor(unitNameText,
                                 MatchScreens::IsInMyGroup(player_) ? colorTextInGroup : colorTextCommon);
  ExtensionMethods::SafeSetAlpha(unitNameText, 0);  // the view fades it in
  PlayerNames::Show(nicknameText, player_->Name());
  // Levels count from zero, so a Level() of 0 is shown as 1 and 9 as 10.
  ExtensionMethods::SafeSetText(
      levelText, engine::Text::Format(ExtensionMethods::Translate(levelKey), player_->Level() + 1));
}

void ItemTeamPlayerSkelvane::OnViewAnimationComplete(UTView*, UIAnimationEvent event) {
  if (event == UIAnimationEvent::Close) viewMain->PlayAnimation(UIAnimationEvent::Custom1);
  if (event != UIAnimationEvent::Open) return;
  // The player can leave while the entry is still playing, so he is checked again before the
  // reveal.
  if (player_ && player_->DataUnit()) RevealCharacter();
  viewMain->PlayAnimation(UIAnimationEvent::Custom3);
  viewMain->PlayAnimation(UIAnimationEvent::Custom2);
}

// Expects both a player and his character data, which the caller has checked. The full picture
// replaces the silhouette for either team; the character's own voice and the common sound are for
// the hunter alone.
void ItemTeamPlayerSkelvane::RevealCharacter() {
  ReferenceUnitSkelvane* character = player_->DataUnit()->Reference();
  ExtensionMethods::SafeSetSprite(playerIcon, character->GetIcon({"full"}));
  if (player_->Team() != HuntTeams::hunter) return;
  ExtensionMethods::SafePlay(character->maniacLaunchVoice, {transform, transform->Position()});
  ExtensionMethods::SafePlay(maniac, {transform, transform->Position()});
}

// Friends

void ItemTeamPlayerSkelvane::UpdatePlayerFriendStates() {
  // The group button is hidden at every refresh, whoever is in the slot.
  ExtensionMethods::SafeSetGOstate(buttonAddToGroup, false);
  // Initialize can come before WhenStarted, when the local player has not been looked up yet.
  if (!myPlayer_) myPlayer_ = GameManager()->MyPlayer();
  // Friendship can be offered to a human other than the local player who is not yet among his
  // friends. The order matters: an empty slot stops at the first test, and bots and the local
  // player never reach the friends list.
  const bool isStranger =
      player_ && !player_->AI() && !player_->IsMine() && !myPlayer_->Friends().contains(player_->Id());
  ExtensionMethods::SafeSetGOstate(buttonAddFriend, isStranger);
  // An empty slot keeps the background colour of its last player.
  if (player_)
    ExtensionMethods::SafeSetColor(
        playerNameBG, player_->IsMine() || MatchScreens::IsInMyGroup(player_) ? colorInGroup : colorOutGroup);
}

void ItemTeamPlayerSkelvane::OnAddFriend() {
  // Only sends the request to the UI service. The button is left alone here and is judged again at
  // the next refresh.
  if (player_)
    ExtensionsBase::Reaction(StaticType::UI, Message::FriendsAction,
                             {FriendsActionType::PlayerAddFriendRequest, player_->Id(), myPlayer_.Get()});
}

void ItemTeamPlayerSkelvane::OnAddToGroup() {
  IPlayersGroup* group = myPlayer_ ? myPlayer_->Group() : nullptr;
  // A full group sends nothing: with 4 players and a maximum of 4, 4 < 4 fails. The cast keeps the
  // comparison between signed numbers.
  if (player_ && group && static_cast<int32_t>(group->Players().size()) < group->MaxPlayers())
    ExtensionsBase::Reaction(StaticType::UI, Message::FriendsAction,
                             {FriendsActionType::GroupAdd, player_->Id()});
}

void ItemTeamPlayerSkelvane::Describe(engine::Type& type) {
  using Self = ItemTeamPlayerSkelvane;
  type.Field("playerIcon", &Self::playerIcon);
  type.Field("waitingProcessor", &Self::waitingProcessor);
  type.Field("nickNamePlace", &Self::nickNamePlace);
  type.Field("loadingPlace", &Self::loadingPlace);
  type.Field("unitNameText", &Self::unitNameText);
  type.Field("nicknameText", &Self::nicknameText);
  type.Field("levelText", &Self::levelText);
  type.Field("colorTextCommon", &Self::colorTextCommon);
  type.Field("colorTextInGroup", &Self::colorTextInGroup);
  type.Field("levelKey", &Self::levelKey);
  type.Field("darkIcons", &Self::darkIcons);
  type.Field("viewMain", &Self::viewMain);
  type.Field("maniac", &Self::maniac);
  type.Field("soundPlayerConnected", &Self::soundPlayerConnected);
  type.Field("selfDestroyable", &Self::selfDestroyable);
  type.Field("buttonAddFriend", &Self::buttonAddFriend);
  type.Field("buttonAddToGroup", &Self::buttonAddToGroup);
  type.Field("playerNameBG", &Self::playerNameBG);
  type.Field("colorInGroup", &Self::colorInGroup);
  type.Field("colorOutGroup", &Self::colorOutGroup);
  // Deactivate is registered by name too, so the slot can be emptied through the type system as
  // well as from code.
  type.Method("Deactivate", &Self::Deactivate);
}
ENGINE_TYPE(ItemTeamPlayerSkelvane)

}  // namespace Morvik
