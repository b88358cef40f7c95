/*
 * Creates a label when a crowd connects, files it under the crowd's team, and destroys it when
 * that team disconnects. The player's own crowd also brings the pointer to the nearest bonus,
 * unless withBonuses is off.
 */
#include "projects/crowd/screens/hud/PanelContextPlayers.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "projects/crowd/crowds/PlayerCrowd.h"
#include "projects/crowd/screens/hud/ScreenPointer.h"

namespace Morvik {

void PanelContextPlayers::Reaction(Message message, const Params& parameters) {
  if (message == Message::Connected) {
    auto* player = parameters.Get<PlayerCrowd>();
    if (!player) return;
    items_.set(player->Team(), ExtensionMethods::Create(UIItemType::ItemContextPlayer, root, {player}));
    // Asked after each new label, since that one may have come to lie above the player's.
    RaiseOwnLabel();
    if (!player->IsMine() || !withBonuses) return;
    if (nearBonus_) nearBonus_->DestroySelf();  // that of the last match
    nearBonus_ = ExtensionMethods::Create(UIItemType::ItemNearBonus, root, {player});
  }
  if (message == Message::Disconnected) {
    const auto team = parameters.Get<int32_t>();
    // The label may be gone already, so both the entry and what it refers to are checked.
    if (const auto* label = items_.find(team); label && *label) (*label)->DestroySelf();
    items_.erase(team);
  }
}

// Over those of the others, so that the player always reads his own strength.
void PanelContextPlayers::RaiseOwnLabel() {
  // The player's crowd is team 0; before its label exists there is nothing to raise.
  const auto* own = items_.find(0);
  if (auto* label = own ? As<ScreenPointer>(own->Get()) : nullptr)
    label->transform->SetSiblingIndex(INT32_MAX);
}

void PanelContextPlayers::Describe(engine::Type& type) {
  type.Field("root", &PanelContextPlayers::root);
  type.Field("withBonuses", &PanelContextPlayers::withBonuses);
}
ENGINE_TYPE(PanelContextPlayers)

}  // namespace Morvik
