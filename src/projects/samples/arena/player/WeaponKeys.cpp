/*
 * Pairs keys and weapons by their place in two lists: the first key draws the first weapon of the
 * switcher, and so on. NumberOf gives the same pairing the other way round, counted from 1.
 */
#include "projects/samples/arena/player/WeaponKeys.h"

#include <algorithm>

#include "combat/weapons/inventory/WeaponSwitcher.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/samples/arena/player/PlayerArena.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"

namespace Morvik::Samples {

void WeaponKeys::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::Input, this); }

size_t WeaponKeys::NumberOf(engine::SceneObject* weapon) const {
  const auto& weapons = object->Get<WeaponSwitcher>()->weapons;
  const auto place = std::ranges::find_if(weapons, [&](engine::SceneObject* one) { return one == weapon; });
  // The weapon at index 2 gets number 3. With only two keys it has none, and the answer is 0.
  const auto number = static_cast<size_t>(place - weapons.begin()) + 1;
  return place != weapons.end() && number <= keys.size() ? number : 0;
}

void WeaponKeys::Reaction(Message message, const Params& parameters) {
  if (message != Message::Button || parameters.Get<ButtonMode>() != ButtonMode::Down) return;
  const auto key = std::ranges::find(keys, parameters.Get<ButtonKey>());
  // The subscription to Input lasts through menus and death, so the press is dropped here while he
  // isn't steered.
  if (key == keys.end() || !object->Get<PlayerArena>()->IsSteered()) return;
  object->Get<WeaponSwitcher>()->SetCurrent(static_cast<int32_t>(key - keys.begin()));
}

void WeaponKeys::Describe(engine::Type& type) { type.Field("keys", &WeaponKeys::keys); }
ENGINE_TYPE(WeaponKeys)

}  // namespace Morvik::Samples
