/*
 * Draws one player's row in the HUD and keeps it in step with his state and health. Initialize
 * binds the row to the player's events and fills it once through UpdateData; after that
 * UpdateState redraws it when his state changes and UpdateHealth moves the fills. Two images share
 * the portrait, playerIcon and lifeFillBG, and the state decides which of them shows and how. Open
 * needs Initialize to have run, since the handler that follows up its Delay animation is set
 * there.
 */
#include "projects/skelvane/screens/hud/ItemPlayerInfoSkelvane.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "data/references/ReferenceIcon.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "media/colors/ColorGetter.h"
#include "media/sound/SoundGetter.h"
#include "online/players/PlayerNames.h"
#include "projects/skelvane/match/PlayerSkelvane.h"
#include "projects/skelvane/screens/hud/MatchScreens.h"
#include "projects/skelvane/screens/hud/StateOptions.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ItemPlayerInfoSkelvane::Initialize(const Params& parameters) {
  player_ = parameters.Get<PlayerSkelvane>();
  if (player_) {
    player_->OnUpdateState().Add(this, &ItemPlayerInfoSkelvane::UpdateState);
    player_->OnUpdate().Add(this, &ItemPlayerInfoSkelvane::UpdateHealth);
    player_->OnDestroyObject().Add(this, &ItemPlayerInfoSkelvane::DestroySelf);
    UpdateData();
  }
  if (viewPanel) viewPanel->index = parameters.Get<int32_t>();
  if (viewMain) viewMain->index = parameters.Get<int32_t>();
  UTExtensions::SafeSetComplete(viewPanel, this, &ItemPlayerInfoSkelvane::OnViewAnimationComplete);
}

void ItemPlayerInfoSkelvane::WhenDestroyed() {
  if (!player_) return;
  player_->OnUpdateState().RemoveAll(this);
  player_->OnUpdate().RemoveAll(this);
  player_->OnDestroyObject().RemoveAll(this);
}

// The main view opens at once, while the panel waits out its Delay and goes on in
// OnViewAnimationComplete.
void ItemPlayerInfoSkelvane::Open() {
  UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Delay);
  UTExtensions::SafeAnimate(viewMain, UIAnimationEvent::Open);
}

void ItemPlayerInfoSkelvane::OnViewAnimationComplete(UTView*, UIAnimationEvent event) {
  // The state animations of the panel also end here, and must not start the entry or its sound
  // again.
  if (event != UIAnimationEvent::Delay) return;
  viewPanel->PlayAnimation(UIAnimationEvent::Actuate);
  ExtensionMethods::SafePlay(soundOnShow);
}

void ItemPlayerInfoSkelvane::UpdateData() {
  if (!player_) return;
  ExtensionMethods::SafeSetSprite(playerIcon, player_->Icon());
  UpdateState(PlayerState::Normal);
  if (ownSelectionBG) {
    ownSelectionBG->color = engine::Color::White().WithAlpha(player_->IsMine() ? 1 : 0);
    // The local player is tested first, so his own colour wins over that of the group.
    ExtensionMethods::SafeSetColor(textName, player_->IsMine()                    ? colorMine
                                             : MatchScreens::IsInMyGroup(player_) ? colorOnGroup
                                                                                  : colorCommon);
  }
  MatchScreens::TintBySide(situateColoredImages, player_->Team(), survivorColor, maniacColor);
  PlayerNames::Show(textName, FilterName(player_->Name()));
}

// With the limit of 11, a bot's name of 14 characters such as "Constantinople" becomes
// "Constan..AI": 7 characters and the 4 of the ending. The max keeps the count from going negative
// when the limit is below 4; the ending alone is then left.
std::string ItemPlayerInfoSkelvane::FilterName(const std::string& name) {
  if (!showAIPostfixOverflow || !player_->AI() ||
      static_cast<int32_t>(engine::Text::Length(name)) <= maxSymbolCount)
    return name;
  return engine::Text::Left(name, std::max(0, maxSymbolCount - 4)) + "..AI";
}

void ItemPlayerInfoSkelvane::UpdateState(PlayerState state) {
  if (!player_) return;
  ExtensionMethods::SafeSetGOstate(ImprisonedImage, state == PlayerState::Imprisoned);
  ExtensionMethods::SafeSetGOstate(disconnectedImage, state == PlayerState::Disconnected);
  const std::string portrait = player_->Icon();
  ExtensionMethods::SafeSetSprite(
      lifeFillBG, state == PlayerState::Injured ? ReferenceIcon::Variant(portrait, {"Injured"}) : portrait);
  // The alpha of the configured colour is replaced: 0.5 for the dead, 1 otherwise.
  ExtensionMethods::SafeSetColor(lifeFillBG,
                                 StateColorOf(state).WithAlpha(state == PlayerState::Dead ? 0.5f : 1));
  ShowLayers(state);
  if (viewPanel) AnimateState(state);
}

engine::Color ItemPlayerInfoSkelvane::StateColorOf(PlayerState state) {
  engine::Color color = engine::Color::White();
  // The loop has no early exit, so the last match wins; white remains when no entry matches.
  for (const StateOptions* options : statesOptions) {
    if (options->state == state) color = options->ImageColor();
  }
  return color;
}

// In a cage the two portraits share the picture: the tinted one rises as his life drains.
void ItemPlayerInfoSkelvane::ShowLayers(PlayerState state) {
  // Caged, both images are on and fill from opposite edges. In Normal only playerIcon is on, and
  // in the other states only lifeFillBG.
  const bool isCaged = state == PlayerState::Imprisoned;
  const engine::ImageKind kind = isCaged ? engine::ImageKind::Filled : engine::ImageKind::Simple;
  if (playerIcon) {
    playerIcon->kind = kind;
    playerIcon->fill = engine::ImageFill::Top;
    playerIcon->SetEnabled(isCaged || state == PlayerState::Normal);
  }
  if (!lifeFillBG) return;
  lifeFillBG->kind = kind;
  lifeFillBG->fill = engine::ImageFill::Bottom;
  lifeFillBG->SetEnabled(state != PlayerState::Normal);
  // UpdateHealth does nothing while this object is inactive, so it has to be on for the fills to
  // move.
  if (isCaged) lifeFillBG->object->SetActive(true);
}

void ItemPlayerInfoSkelvane::AnimateState(PlayerState state) {
  if (state == PlayerState::Imprisoned) return viewPanel->PlayAnimation(UIAnimationEvent::Hold);
  // Cyclic animations left from the previous state end here, before the next one starts. A state
  // without a line below, such as Disconnected, plays nothing new.
  viewPanel->StopCyclicAnimations();
  if (state == PlayerState::Normal) viewPanel->PlayAnimation(UIAnimationEvent::Open);
  if (state == PlayerState::Injured) viewPanel->PlayAnimation(UIAnimationEvent::Close);
  if (state == PlayerState::Dead) viewPanel->PlayAnimation(UIAnimationEvent::Kill);
  if (state == PlayerState::Escaped) viewPanel->PlayAnimation(UIAnimationEvent::Custom1);
}

void ItemPlayerInfoSkelvane::UpdateHealth(float value) {
  if (!lifeFillBG || !lifeFillBG->object->IsActive()) return;
  // The two amounts add up to 1, so the pictures meet without a gap or an overlap: at 0.3 the
  // tinted one covers the lower 0.7 and the plain one the upper 0.3.
  lifeFillBG->SetFillAmount(1 - value);
  if (playerIcon) playerIcon->SetFillAmount(value);
}

void ItemPlayerInfoSkelvane::Describe(engine::Type& type) {
  using Self = ItemPlayerInfoSkelvane;
  type.Field("statesOptions", &Self::statesOptions);
  type.Field("situateColoredImages", &Self::situateColoredImages);
  type.Field("playerIcon", &Self::playerIcon);
  type.Field("lifeFillBG", &Self::lifeFillBG);
  type.Field("ImprisonedImage", &Self::ImprisonedImage);
  type.Field("disconnectedImage", &Self::disconnectedImage);
  type.Field("ownSelectionBG", &Self::ownSelectionBG);
  type.Field("textName", &Self::textName);
  type.Field("colorMine", &Self::colorMine);
  type.Field("colorOnGroup", &Self::colorOnGroup);
  type.Field("colorCommon", &Self::colorCommon);
  type.Field("maniacColor", &Self::maniacColor);
  type.Field("survivorColor", &Self::survivorColor);
  type.Field("soundOnShow", &Self::soundOnShow);
  type.Field("maxSymbolCount", &Self::maxSymbolCount);
  type.Field("showAIPostfixOverflow", &Self::showAIPostfixOverflow);
  type.Field("viewMain", &Self::viewMain);
  type.Field("viewPanel", &Self::viewPanel);
}
ENGINE_TYPE(ItemPlayerInfoSkelvane)

}  // namespace Morvik
