/*
 * Turns BattleInformation messages that carry a bonus into countdown items under root. A bonus
 * that comes again restarts its own item, and Clear destroys the items when the match is left,
 * over or replaced.
 */
#include "projects/crowd/screens/hud/PanelBonuses.h"

#include "core/helpers/ExtensionMethods.h"
#include "economy/bonuses/TimeBonusLogic.h"
#include "engine/objects/Type.h"

namespace Morvik {

void PanelBonuses::Reaction(Message message, const Params& parameters) {
  // The next match has bonuses of its own, also one that replaces a lost match.
  if (message == Message::ToHangar || message == Message::EndGame || message == Message::Respawn) Clear();
  auto* bonus = message == Message::BattleInformation ? parameters.Get<TimeBonusLogic>() : nullptr;
  if (!bonus) return;
  for (const Timer& timer : items_) {
    // Initialize with the same bonus makes the item show itself again, also after its countdown
    // has ended.
    if (timer.bonus == bonus && timer.item) return timer.item->Initialize({bonus});
  }
  items_.push_back({bonus, ExtensionMethods::Create(UIItemType::ItemTimeBonus, root, {bonus})});
}

void PanelBonuses::Clear() {
  for (const Timer& timer : items_) {
    if (timer.item) timer.item->DestroySelf();
  }
  items_.clear();
}

void PanelBonuses::Describe(engine::Type& type) { type.Field("root", &PanelBonuses::root); }
ENGINE_TYPE(PanelBonuses)

}  // namespace Morvik
