/*
 * Fills one row with a crowd's power, name, colour and place, and keeps it up to date through the
 * crowd's OnChange. Initialize and the ranking panel both hand the crowd to UpdateData, which
 * moves the subscription over and then draws. The place is written there alone, while OnChange
 * redraws the rest and decides whether the row is visible.
 */
#include "projects/crowd/screens/hud/ItemTopPlayer.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/crowd/crowds/PlayerCrowd.h"

namespace Morvik {

void ItemTopPlayer::Initialize(const Params& parameters) {
  // From then on the row doesn't show or hide itself; that is left to its owner.
  if (parameters.Get<bool>()) goControl_ = false;
  UpdateData(parameters.Get<PlayerCrowd>());
}

void ItemTopPlayer::UpdateData(PlayerCrowd* player) {
  // The same crowd again keeps its one subscription; a second Add could call OnChange twice for
  // one change.
  if (player_ != player) {
    // The old crowd is left first, or its changes would still redraw a row that shows another.
    if (player_) player_->OnChange.Remove(this, &ItemTopPlayer::OnChange);
    if (player) player->OnChange.Add(this, &ItemTopPlayer::OnChange);
    player_ = player;
  }
  OnChange();
  if (player_) ExtensionMethods::SafeSetText(positionTopText, "#" + engine::ToText(player_->Position()));
}

// Without the place: the other rows would keep theirs until the whole ranking is shown anew.
void ItemTopPlayer::OnChange() {
  if (player_) {
    const engine::Color color = player_->Color();
    ExtensionMethods::SafeSetText(skinsAmountText, engine::ToText(player_->Power()));
    ExtensionMethods::SafeSetText(nicknameText, player_->Name());
    if (skinsAmountColored) {
      ExtensionMethods::SafeSetColor(skinsAmountText, color);
      ExtensionMethods::SafeSetColor(skinsIcon, color);
    }
    if (nicknameColored) ExtensionMethods::SafeSetColor(nicknameText, color);
    if (positionColored) ExtensionMethods::SafeSetColor(positionTopText, color);
    for (engine::Image* image : playerColoredObjects) {
      if (image) image->color = color.WithAlpha(image->color.a);
    }
    ExtensionMethods::SafeSetGOstate(ownSelectionBG, player_->IsMine());
  }
  // With alphaOnDead set, a dead crowd or none at all hides the row; without it the row is
  // switched on at each change.
  if (goControl_) object->SetActive(!alphaOnDead || (player_ && !player_->IsDead()));
}

void ItemTopPlayer::Describe(engine::Type& type) {
  type.Field("skinsIcon", &ItemTopPlayer::skinsIcon);
  type.Field("skinsAmountText", &ItemTopPlayer::skinsAmountText);
  type.Field("nicknameText", &ItemTopPlayer::nicknameText);
  type.Field("positionTopText", &ItemTopPlayer::positionTopText);
  type.Field("ownSelectionBG", &ItemTopPlayer::ownSelectionBG);
  type.Field("playerColoredObjects", &ItemTopPlayer::playerColoredObjects);
  type.Field("skinsAmountColored", &ItemTopPlayer::skinsAmountColored);
  type.Field("nicknameColored", &ItemTopPlayer::nicknameColored);
  type.Field("positionColored", &ItemTopPlayer::positionColored);
  type.Field("alphaOnDead", &ItemTopPlayer::alphaOnDead);
}
ENGINE_TYPE(ItemTopPlayer)

}  // namespace Morvik
