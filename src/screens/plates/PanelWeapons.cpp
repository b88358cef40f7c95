/*
 * Gathers the weapons of the current unit and makes one card for each. The weapon already in hand
 * is read once at the start, and later ones arrive by message. Both ways meet in Add, which drops
 * null and known weapons, so a weapon that comes by both still gets a single card.
 */
#include "screens/plates/PanelWeapons.h"

#include <algorithm>

#include "combat/weapons/IWeaponBehaviour.h"
#include "combat/weapons/IWeaponSwitcher.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "engine/ui/layout/Rectangle.h"
#include "ui/lists/IUIItem.h"
#include "ui/lists/UIItemType.h"
#include "units/controllers/IUnitController.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

void PanelWeapons::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  IGameManager* game = OptionalServices::GameManager();
  IUnitController* unit = game ? game->Current() : nullptr;
  // Without a game, a unit or a switcher the panel starts empty and fills by messages.
  if (IWeaponSwitcher* switcher = unit ? unit->WeaponSwitcher() : nullptr) Add(switcher->CurrentWeapon());
}

void PanelWeapons::Reaction(Message message, const Params& parameters) {
  if (message == Message::WeaponChase) Add(parameters.Get<IWeaponBehaviour>());
}

void PanelWeapons::Add(IWeaponBehaviour* weapon) {
  // The shop sends the same message, without a weapon of the world.
  if (!weapon || std::find(weapons_.begin(), weapons_.end(), weapon) != weapons_.end()) return;
  // Nothing is taken out of this list here, so going from A to B and back to A leaves two cards.
  weapons_.emplace_back(weapon);
  ExtensionMethods::Create(UIItemType::ItemWeaponBattle, parent, {weapon});
}

void PanelWeapons::Describe(engine::Type& type) { type.Field("parent", &PanelWeapons::parent); }
ENGINE_TYPE(PanelWeapons)

}  // namespace Morvik
