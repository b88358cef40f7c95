/*
 * Answers questions about the player from the saves: values are read anew at each call, so a
 * change shows at once, and a start value stands in where nothing is saved. The level is not saved
 * but counted from the experience. What concerns weapon slots is asked of the stack controller,
 * and Loadout turns its ids into weapons through the catalogue.
 */
#include "projects/samples/arena/lobby/ProfileArena.h"

#include <algorithm>

#include "combat/weapons/IStackController.h"
#include "combat/weapons/IWeaponEntity.h"
#include "combat/weapons/inventory/StackItem.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/saves/SaveInt.h"
#include "economy/offers/WeaponSlot.h"
#include "engine/content/Resources.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "screens/shop/ShopEntries.h"
#include "units/entities/Unit.h"
#include "world/flow/IEntitiesContainer.h"

namespace Morvik::Samples {

namespace {

// Serves both directions: a writer passes the part to be stored, a reader passes 0, and the region
// tells the places apart.
SaveInt* WornPart(CustomizeType region, int32_t part) {
  auto* save = New<SaveInt>(SaveKey::Skin, static_cast<int32_t>(region));
  save->SetDepth(New<SaveInt>(SaveKey::Slot, part));
  return save;
}

}  // namespace

ProfileArena* ProfileArena::Current() { return As<ProfileArena>(OptionalServices::ShooterProfile()); }

void ProfileArena::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void ProfileArena::Reaction(Message message, const Params&) {
  // Nothing sets it back, which is how the sign-in window knows a later lobby from the first.
  if (message == Message::SignIn) isSignedIn_ = true;
}

int32_t ProfileArena::Credits() { return ExtensionMethods::Get(SaveKey::Credits, startCredits); }

void ProfileArena::SetCredits(int32_t credits) { ExtensionMethods::Set(SaveKey::Credits, credits); }

int32_t ProfileArena::Experience() const { return ExtensionMethods::Get(SaveKey::Experience, 0); }

void ProfileArena::AddExpa(int32_t experience) {
  // The 1.0 makes the sum a double, which an int32_t could not always hold: 2,000,000,000 and
  // 500,000,000 are beyond its end. ToInt32 brings it back.
  ExtensionMethods::Set(SaveKey::Experience, engine::Maths::ToInt32(1.0 * Experience() + experience));
}

int32_t ProfileArena::Level() const {
  // With levels at 100 and 300, an experience of 99 gives level 1, 100 gives 2 and 300 gives 3.
  return 1 + static_cast<int32_t>(
                 std::ranges::count_if(levels, [&](int32_t begin) { return begin <= Experience(); }));
}

int32_t ProfileArena::Slots() { return ExtensionMethods::Get(SaveKey::Slots, startSlots); }

int32_t ProfileArena::GetWeaponIdInSlot(WeaponSlot slot) {
  IStackController* stack = OptionalServices::StackController();
  // Only the primary slot has an answer, the first weapon of the stack.
  return stack && slot == WeaponSlot::Primary ? stack->GetWeaponID(0) : ShopEntries::nothing;
}

int32_t ProfileArena::GetItemIdInSlot(CustomizeType type) { return WornPart(type, 0)->Load().Get<int32_t>(); }

void ProfileArena::SetItemIdToSlot(CustomizeType type, int32_t id) { WornPart(type, id)->Save(); }

bool ProfileArena::ItemUsed(int32_t id) {
  IStackController* stack = OptionalServices::StackController();
  // The id for nothing is ruled out first, since GetSlotID would find an empty slot for it.
  return stack && id != ShopEntries::nothing && stack->GetSlotID(id) >= 0;
}

Unit* ProfileArena::Hero() const {
  const std::vector<Unit*> heroes = engine::Resources::LoadAll<Unit>("Entities/Units");
  // Must come before the clamp, whose upper end would otherwise be -1, below the lower one.
  if (heroes.empty()) return nullptr;
  // The save holds a place in the loaded list, not a hero's id. With 4 heroes, a saved 7 gives the
  // last one.
  return heroes[std::clamp(ExtensionMethods::Get(SaveKey::Unit, 0), 0,
                           static_cast<int32_t>(heroes.size()) - 1)];
}

std::vector<Ref<IWeaponEntity>> ProfileArena::Loadout() const {
  std::vector<Ref<IWeaponEntity>> weapons;
  IEntitiesContainer* catalogue = OptionalServices::Entities();
  if (IStackController* stack = OptionalServices::StackController(); stack && catalogue) {
    for (StackItem* item : stack->NormaliseStack()) {
      // An id that the catalogue does not know is left out, so a place in the result need not be
      // the slot's number.
      if (IWeaponEntity* weapon = catalogue->GetWeaponByID(item->weaponId)) weapons.push_back(weapon);
    }
  }
  if (Unit* hero = Hero(); hero && hero->PrimaryWeapon()) weapons.push_back(hero->PrimaryWeapon());
  return weapons;
}

void ProfileArena::Describe(engine::Type& type) {
  type.Field("startCredits", &ProfileArena::startCredits);
  type.Field("startSlots", &ProfileArena::startSlots);
  type.Field("levels", &ProfileArena::levels);
}
ENGINE_TYPE(ProfileArena)

}  // namespace Morvik::Samples
