/*
 * Shows whether one player has loaded the map. Initialize binds the row to its player, draws the
 * loading look and starts the entry animation. When the entry ends, the row settles into the ready
 * or the waiting look. From then on the player's two events lead to UpdateState, which reads
 * Loaded() afresh.
 */
#include "projects/skelvane/screens/lobby/ItemPlayerLoadInfo.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "online/players/IPlayer.h"
#include "online/players/PlayerNames.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "units/controllers/PlayerState.h"

namespace Morvik {

void ItemPlayerLoadInfo::WhenCreated() {
  ListItem::WhenCreated();
  UTExtensions::SafeSetComplete(view, this, [this](UTView*, UIAnimationEvent event) {
    if (event != UIAnimationEvent::Open) return;
    // A bot has loaded before its row is made, and never reports again.
    if (player_ && player_->Loaded()) return UpdateState();
    view->PlayAnimation(UIAnimationEvent::Disable);
  });
}

void ItemPlayerLoadInfo::WhenDestroyed() {
  // The handlers hold a bare pointer to this row, so they must leave the player's events before
  // the row is gone. A row without a player added none.
  if (!player_) return;
  player_->OnUpdate().RemoveAll(this);
  player_->OnUpdateState().RemoveAll(this);
}

void ItemPlayerLoadInfo::Initialize(const Params& parameters) {
  player_ = parameters.Get<IPlayer>();
  // A row given no player is hidden and stays unbound.
  object->SetActive(player_ != nullptr);
  if (!player_) return;
  player_->OnUpdate().Add(this, [this](float) { UpdateState(); });
  player_->OnUpdateState().Add(this, [this](PlayerState) { UpdateState(); });
  UpdateData();
  // The index is set before Open, so the view has the row's place when its entry starts.
  if (view) view->index = parameters.Get<int32_t>();
  Open();
}

void ItemPlayerLoadInfo::Open() { UTExtensions::SafeAnimate(view, UIAnimationEvent::Open); }

// Draws the loading sprite and text colour even for a player who has loaded; only the icon's alpha
// differs, 1 against 0.2. UpdateState brings the ready look later.
void ItemPlayerLoadInfo::UpdateData() {
  ExtensionMethods::SafeSetSprite(playerIcon, player_->Icon());
  ExtensionMethods::SafeSetSprite(stateIcon, loadingSprite);
  ExtensionMethods::SafeSetAlpha(stateIcon, player_->Loaded() ? 1 : 0.2f);
  PlayerNames::Show(textName, player_->Name());
  ExtensionMethods::SafeSetColor(textName, loadingTextColor);
}

void ItemPlayerLoadInfo::UpdateState() {
  const bool loaded = player_->Loaded();
  ExtensionMethods::SafeSetSprite(stateIcon, loaded ? readySprite : loadingSprite);
  ExtensionMethods::SafeSetAlpha(stateIcon, loaded ? 1 : 0.2f);
  ExtensionMethods::SafeSetColor(textName, loaded ? readyTextColor : loadingTextColor);
  if (loaded) UTExtensions::SafeAnimate(view, UIAnimationEvent::Enable);
}

void ItemPlayerLoadInfo::Describe(engine::Type& type) {
  type.Field("playerIcon", &ItemPlayerLoadInfo::playerIcon);
  type.Field("stateIcon", &ItemPlayerLoadInfo::stateIcon);
  type.Field("textName", &ItemPlayerLoadInfo::textName);
  type.Field("loadingSprite", &ItemPlayerLoadInfo::loadingSprite);
  type.Field("readySprite", &ItemPlayerLoadInfo::readySprite);
  type.Field("loadingTextColor", &ItemPlayerLoadInfo::loadingTextColor);
  type.Field("readyTextColor", &ItemPlayerLoadInfo::readyTextColor);
  type.Field("view", &ItemPlayerLoadInfo::view);
  type.Method("Open", &ItemPlayerLoadInfo::Open);
}
ENGINE_TYPE(ItemPlayerLoadInfo)

}  // namespace Morvik
