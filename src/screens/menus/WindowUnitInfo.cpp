/*
 * Fills a list of stats when EntityUpdated brings a unit. Refill chooses what is described, the
 * unit or its primary weapon, sets the title and replaces the rows; AddRow makes each row and
 * numbers it by the current length of items_.
 */
#include "screens/menus/WindowUnitInfo.h"

#include <algorithm>
#include <utility>

#include "combat/weapons/IWeaponEntity.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/values/Clamper.h"
#include "data/stats/Settings.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "units/entities/IUnitEntity.h"

namespace Morvik {

void WindowUnitInfo::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message != Message::EntityUpdated) return;
  // An update that carries no unit leaves the present rows as they are.
  if (auto* unit = parameters.Get<IUnitEntity>()) Refill(unit);
}

void WindowUnitInfo::Refill(IUnitEntity* unit) {
  // The weapon may be missing; then the title is blank and no rows follow.
  IEntity* described = key == SaveKey::Unit ? As<IEntity>(unit) : unit->PrimaryWeapon();
  ExtensionMethods::SafeSetText(title, described ? ExtensionMethods::Translate(described->Name()) : "");
  ListItem::DestroyAll(items_);
  if (auto* fighter = As<IBattleEntity>(described); fighter && fighter->Settings()) {
    for (Setting* stat : fighter->Settings()->List()) {
      // Stats without a value, at zero or listed in skippedSettings get no row. They use up no
      // number either, so the numbering has no gaps.
      if (!stat->value || stat->value->current == 0 || std::ranges::count(skippedSettings, stat->settingName))
        continue;
      AddRow(stat->settingName, stat->value);
    }
  }
  // The three rows below belong to the unit alone, and come after its stats.
  if (key != SaveKey::Unit) return;
  // A row translates its name, but not its value.
  AddRow("iFront", ExtensionMethods::Translate("iBig"));
  AddRow("iSide", ExtensionMethods::Translate("iMedium"));
  AddRow("iRear", ExtensionMethods::Translate("iSmall"));
}

void WindowUnitInfo::AddRow(const Value& name, const Value& value) {
  // Taken before the push, so with four rows in the list the next one gets 4.
  const auto number = static_cast<int32_t>(items_.size());
  items_.push_back(ExtensionMethods::Create(UIItemType::ItemSetting, itemsParent, {number, name, value}));
}

void WindowUnitInfo::Describe(engine::Type& type) {
  type.Field("title", &WindowUnitInfo::title);
  type.Field("itemsParent", &WindowUnitInfo::itemsParent);
  type.Field("key", &WindowUnitInfo::key);
  type.Field("skippedSettings", &WindowUnitInfo::skippedSettings);
}
ENGINE_TYPE(WindowUnitInfo)

}  // namespace Morvik
