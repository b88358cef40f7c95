/*
 * Shows one stat as numbers and as a filled image. Reaction passes on just the changes of its own
 * `setting` to Show, and for Cage it also keeps the caption in step with the weapon in use.
 */
#include "screens/hud/PlayerParameter.h"

#include <algorithm>
#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/stats/StatChange.h"
#include "economy/offers/IShopEntity.h"
#include "economy/offers/ItemShopType.h"
#include "economy/offers/WeaponSlot.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "world/flow/IEntitiesContainer.h"

namespace Morvik {

void PlayerParameter::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void PlayerParameter::Reaction(Message message, const Params& parameters) {
  if (message == Message::ParameterChanged) {
    if (const auto change = StatChange::Read(parameters); change.stat == setting)
      Show(change.current, change.limit);
  }
  // The messages below concern the weapon's name, which no other stat has as its caption.
  if (setting != SettingName::Cage) return;
  if (message == Message::ToBattle) SetWeaponNames(WeaponSlot::Primary);
  if (message == Message::WeaponUsed) SetWeaponNames(parameters.Get<WeaponSlot>());
}

void PlayerParameter::Show(float current, float max) {
  current = std::max(0.0f, std::floor(current));  // the last hit takes more than was left
  max = std::floor(max);
  const std::string suffix = ExtensionMethods::Suffix(setting);
  // Rounding up keeps a small rest visible: 1 of 200 is 0.5 and shows as 1%. The maximum below
  // stays a plain number.
  const float shown = suffix == "%" && max > 0 ? std::ceil(current * 100 / max) : current;
  ExtensionMethods::SafeSetText(valueCurrent, engine::ToText(shown) + suffix);
  ExtensionMethods::SafeSetText(valueMax, engine::ToText(max));
  if (!filler) return;
  // The order matters. An empty value comes first, so 0 of 0 is empty and not full. Then a value
  // at or above the maximum is full, as when the magazine holds 30 and the reserve 10. What is
  // left has a maximum above 0 to divide by.
  const float share = current == 0 ? 0 : current >= max ? 1 : current / max;
  filler->SetFillAmount(share);
  if (fills.empty()) return;
  // With four pictures a share of 0.5 gives place 2, the third one. A share of 1 gives 4, which is
  // past the end and is brought back to 3.
  const auto place = static_cast<size_t>(share * static_cast<float>(fills.size()));
  filler->SetSprite(fills[std::min(place, fills.size() - 1)]);
}

void PlayerParameter::SetWeaponNames(WeaponSlot slot) {
  // Any slot other than Primary counts as the secondary one.
  const ItemShopType kind =
      slot == WeaponSlot::Primary ? ItemShopType::ItemPrimary : ItemShopType::ItemSecondary;
  IEntitiesContainer* entities = OptionalServices::Entities();
  IShopEntity* weapon = entities ? entities->GetSelectedWeapon(kind) : nullptr;
  // The plain word stands in when there is no container or nothing is selected for the slot.
  ExtensionMethods::SafeSetText(key, weapon ? ExtensionMethods::Translate(weapon->Title()) : "Weapon");
}

void PlayerParameter::Describe(engine::Type& type) {
  type.Field("setting", &PlayerParameter::setting);
  type.Field("key", &PlayerParameter::key);
  type.Field("valueCurrent", &PlayerParameter::valueCurrent);
  type.Field("valueMax", &PlayerParameter::valueMax);
  type.Field("filler", &PlayerParameter::filler);
  type.Field("fills", &PlayerParameter::fills);
}
ENGINE_TYPE(PlayerParameter)

}  // namespace Morvik
