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
    items_.set(player->Team(), Create(UIItemType::ItemContextPlayer, player));
    RaiseOwnLabel();
    if (!player->IsMine() || !withBonuses) return;
    if (nearBonus_) nearBonus_->DestroySelf();  // that of the last match
    nearBonus_ = Create(UIItemType::ItemNearBonus, player);
  }
  if (message == Message::Disconnected) {
    const auto team = parameters.Get<int32_t>();
    if (const auto* label = items_.find(team); label && *label) (*label)->DestroySelf();
    items_.erase(team);
  }
}

// Over those of the others, so that the player always reads his own strength.
void PanelContextPlayers::RaiseOwnLabel() {
  const auto* own = items_.find(0);
  if (auto* label = own ? As<ScreenPointer>(own->Get()) : nullptr)
    label->transform->SetSiblingIndex(INT32_MAX);
}

IUIItem* PanelContextPlayers::Create(UIItemType type, PlayerCrowd* player) {
  IUIItem* item = ExtensionMethods::Create(type, root, {player});
  if (auto* pointer = As<ScreenPointer>(item)) {
    pointer->panel = this;
    std::erase(pointers_, nullptr);
    pointers_.push_back(pointer);
  }
  return item;
}

void PanelContextPlayers::Describe(engine::Type& type) {
  type.Field("avoided", &PanelContextPlayers::avoided);
  type.Field("avoidedMarks", &PanelContextPlayers::avoidedMarks);
  type.Field("root", &PanelContextPlayers::root);
  type.Field("withBonuses", &PanelContextPlayers::withBonuses);
}
ENGINE_TYPE(PanelContextPlayers)

}  // namespace Morvik
