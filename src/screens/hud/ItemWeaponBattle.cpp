/*
 * Fills a weapon's card once, from the IWeaponBehaviour among its parameters. The picture and name
 * come from the weapon's data, the rounds from its settings, and each half is skipped on its own
 * if its source is absent.
 */
#include "screens/hud/ItemWeaponBattle.h"

#include "combat/weapons/IWeaponBehaviour.h"
#include "combat/weapons/IWeaponData.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/values/Clamper.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/SettingName.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void ItemWeaponBattle::Initialize(const Params& parameters) {
  auto* weapon = parameters.Get<IWeaponBehaviour>();
  // Without a weapon the card keeps the texts and the picture that it was made with.
  if (!weapon) return;
  if (IWeaponData* data = weapon->WeaponData()) {
    ExtensionMethods::SafeSetSprite(icon, data->Icon());
    ExtensionMethods::SafeSetText(title, ExtensionMethods::Translate(data->Name()));
  }
  if (ISettingsContainer* stats = weapon->SettingsContainer()) {
    // A container must hold both Cage and Ammunition, since their settings are read directly.
    // Numbers are copied into the texts, so later shots do not change the card.
    ExtensionMethods::SafeSetText(cage, engine::ToText(stats->GetSetting(SettingName::Cage)->current));
    ExtensionMethods::SafeSetText(ammunition,
                                  engine::ToText(stats->GetSetting(SettingName::Ammunition)->current));
  }
}

void ItemWeaponBattle::Describe(engine::Type& type) {
  type.Field("icon", &ItemWeaponBattle::icon);
  type.Field("title", &ItemWeaponBattle::title);
  type.Field("cage", &ItemWeaponBattle::cage);
  type.Field("ammunition", &ItemWeaponBattle::ammunition);
}
ENGINE_TYPE(ItemWeaponBattle)

}  // namespace Morvik
