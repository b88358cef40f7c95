/*
 * Loads shop items and weapons from resources when they are first needed, keeps them, and answers
 * lookups and messages from these lists. SignIn leads to Announce, which loads both and sends them
 * on with the units; a WeaponChase that carries just numbers leads to SendWeapon, which answers
 * with the weapon itself. Weapons and shop items are separate objects that belong together by
 * having the same id, and -1 is the id of the empty choice in both.
 */
#include "world/flow/EntitiesContainer.h"

#include "combat/weapons/IWeaponEntity.h"
#include "combat/weapons/WeaponClass.h"
#include "core/debug/ColoredDebug.h"
#include "core/helpers/RichColor.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "economy/offers/ShopEntity.h"
#include "engine/content/Resources.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "ui/pages/IUI.h"
#include "units/entities/Unit.h"

namespace Morvik {

using engine::Log;
using engine::Text;

void EntitiesContainer::WhenCreated() {
  PlainService::WhenCreated();
  transform->Root()->object->KeepAcrossScenes();
}

void EntitiesContainer::WhenStarted() {
  // The subscription goes both ways: this hears the messages of the UI, and the UI, if there is
  // one, hears the events sent from here.
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  if (IStatic* ui = OptionalServices::UI()) AddSubscriber(ui);
}

std::string EntitiesContainer::Description() { return "[EntitiesContainer] " + object->name; }

// Lists

std::vector<Ref<IShopEntity>>& EntitiesContainer::ShopEntities() {
  if (shopEntities_) return *shopEntities_;
  const auto items = engine::Resources::LoadAll<ShopEntity>(shopEntitiesPath);
  shopEntities_.emplace(items.begin(), items.end());
  for (IShopEntity* item : items) {
    // An unavailable item remains in shopEntities_, so lookups still find it, but its status isn't
    // set and EntitiesInited doesn't carry it. This is decided once, at loading.
    if (!item->IsAvailable()) continue;
    item->SetEntityStatus();
    resultShopItems_.push_back(item);
  }
  return *shopEntities_;
}

const std::vector<Ref<IWeaponEntity>>& EntitiesContainer::WeaponsEntities() {
  if (!weaponsEntities_) {
    const auto weapons = engine::Resources::LoadAll<IWeaponEntity>(weaponsEntitiesPath);
    weaponsEntities_.emplace(weapons.begin(), weapons.end());
  }
  return *weaponsEntities_;
}

// Built from WeaponsEntities() at the first call and handed out by reference, because SendWeapon
// adds an entry to it.
engine::Map<int32_t, Ref<IWeaponEntity>>& EntitiesContainer::WeaponsDictionary() {
  if (weaponsDictionary_) return *weaponsDictionary_;
  weaponsDictionary_.emplace();
  for (IWeaponEntity* weapon : WeaponsEntities()) {
    if (!weaponsDictionary_->contains(weapon->ID())) weaponsDictionary_->set(weapon->ID(), weapon);
  }
  return *weaponsDictionary_;
}

// Lookups

IWeaponEntity* EntitiesContainer::GetWeaponByID(int32_t id) {
  // The second test is for the null that SendWeapon may have stored under -1.
  if (const Ref<IWeaponEntity>* weapon = WeaponsDictionary().find(id); weapon && *weapon) return *weapon;
  Log::Error(Text::Format("[EntitiesContainer] Try get non valid or not instance weapon!{0}", id), this);
  return nullptr;
}

IShopEntity* EntitiesContainer::GetShopEntityByID(int32_t id) {
  for (IShopEntity* item : ShopEntities()) {
    if (auto* entity = As<IEntity>(item); entity && entity->ID() == id) return item;
  }
  Log::Error("[EntitiesContainer] Try get non valid or not instance entity!", this);
  return nullptr;
}

// The first selected item of the type wins. If none is selected, the item with the id -1 becomes
// selected and is returned, whatever its own type, so asking can change the state of an item. The
// result is null if that item is missing too.
IShopEntity* EntitiesContainer::GetSelectedWeapon(ItemShopType type) {
  for (IShopEntity* item : ShopEntities()) {
    if (item->State() == ItemShopState::Selected && item->ItemShopType() == type) return item;
  }
  IShopEntity* nothing = GetShopEntityByID(-1);
  if (nothing) nothing->SetState(ItemShopState::Selected);
  return nothing;
}

// A weapon doesn't know whether it is selected, so the state comes from the shop item with the
// same id. A weapon without such an item is logged and passed over, and -1 says that the slot has
// no selected weapon.
int32_t EntitiesContainer::GetDefaultWeaponInSlot(WeaponSlot slot) {
  for (IWeaponEntity* weapon : WeaponsEntities()) {
    if (weapon->Slot() != slot) continue;
    IShopEntity* item = GetShopEntityByID(weapon->ID());
    if (!item) {
      Log::Error(Text::Format("Shop entity is NULL: ID=>'{0}';Name=>'{1}'!", weapon->ID(), weapon->Name()),
                 this);
    } else if (item->State() == ItemShopState::Selected) {
      return weapon->ID();
    }
  }
  return -1;
}

// Messages

void EntitiesContainer::Reaction(Message message, const Params& parameters) {
  if (message == Message::SignIn) {
    Announce();
  } else if (message == Message::HeroChase && !units.empty()) {
    // The number is an index into units, not an id, and at() throws if it lies outside the list.
    Event(Message::EntityUpdated, {units.at(parameters.Get<int32_t>())});
  } else if (message == Message::WeaponChase &&
             !parameters.Get<IWeaponEntity>()) {  // else it is its own answer
    // The first number is the id and the second the requested slot, which goes back unchanged as
    // the last value of the answer.
    SendWeapon(parameters.Get<int32_t>(), parameters.Get<int32_t>(1));
  }
}

void EntitiesContainer::Announce() {
  Log::Info(Text::Format("{0} EntitiesInited: {1}", object->name, units.size()), this);
  // Called for its side effect: the first call fills resultShopItems_, which is sent below.
  ShopEntities();
  WeaponsEntities();
  std::vector<Ref<IUnitEntity>> entities;
  for (Unit* unit : units) entities.push_back(unit);
  Event(Message::EntitiesInited, {std::move(entities), resultShopItems_});
}

void EntitiesContainer::SendWeapon(int32_t id, int32_t slot) {
  auto& weapons = WeaponsDictionary();
  // Makes sure that -1 has an entry, even a null one. A missing weapon is then logged by this
  // lookup just once, and a request for -1 ends at the null check below instead of as an unknown
  // id.
  if (!weapons.contains(-1)) weapons.set(-1, GetWeaponByID(-1));
  const Ref<IWeaponEntity>* entry = weapons.find(id);
  if (!entry) {
    return ColoredDebug::Log(Text::Format("{0} weapon with id {1} not found!", object->name, id), this,
                             RichColor::Darkblue);
  }
  IWeaponEntity* weapon = *entry;
  Log::Write(weapon ? engine::LogLevel::Log : engine::LogLevel::Error,
             Text::Format("Weapon Enity of id '{0}' is {1}", id, weapon ? weapon->Name() : "NULL"), this);
  if (weapon)
    Event(Message::WeaponChase, {weapon, weapon->ID(), weapon->WeaponClass(), weapon->Slot(), slot});
}

void EntitiesContainer::Describe(engine::Type& type) {
  type.Field("units", &EntitiesContainer::units);
  type.Field("shopEntitiesPath", &EntitiesContainer::shopEntitiesPath);
  type.Field("weaponsEntitiesPath", &EntitiesContainer::weaponsEntitiesPath);
}
ENGINE_TYPE(EntitiesContainer)

}  // namespace Morvik
