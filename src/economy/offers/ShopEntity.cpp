/*
 * Keeps a shop item's progress from locked through priced and available to selected, and moves
 * credits when it is bought or sold. The state is read from its save parameter on first use, and
 * each change is written back at once. Trades and selection go through ChangeTo, which remembers
 * the state before. SetEntityStatus compares with that memory to tell whether the item has newly
 * opened.
 */
#include "economy/offers/ShopEntity.h"

#include <algorithm>

#include "combat/weapons/IStackController.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfile.h"
#include "data/saves/SaveInt.h"
#include "economy/ranks/IRank.h"
#include "economy/ranks/IRankSystem.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"

namespace Morvik {

// The saved state

SaveParameter* ShopEntity::Parameter() {
  // Load takes an existing parameter as the sign that the state is known, so whoever creates it
  // must read or write the state right after.
  if (!saveParameter_) {
    saveParameter_ = New<SaveInt>(SaveKey::ItemShop, id);
    saveParameter_->SetDepth(New<SaveInt>(SaveKey::Status, static_cast<int32_t>(defaultState)));
  }
  return saveParameter_;
}

void ShopEntity::Load() {
  // A state set before the first read stays: Save has then made the parameter already.
  if (saveParameter_) return;
  currentState_ = static_cast<ItemShopState>(Parameter()->Load().Get<int32_t>());
  if (!IsOwned() || itemShopType != Morvik::ItemShopType::ItemPrimary) return;
  auto* stack = OptionalServices::StackController();
  // A slot of -1 means that it lies in none. Otherwise an owned primary item counts as selected,
  // whatever was saved.
  if (stack && stack->GetSlotID(id) != -1) currentState_ = ItemShopState::Selected;
}

void ShopEntity::Save() {
  Parameter()->SetValue(static_cast<int32_t>(currentState_));
  Parameter()->Save();
}

ItemShopState ShopEntity::State() {
  Load();
  return currentState_;
}

void ShopEntity::SetState(ItemShopState state) {
  currentState_ = state;
  Save();
}

void ShopEntity::ChangeTo(ItemShopState state) {
  // State() loads first, so this is the saved state even when nothing was read before.
  lastState_ = State();
  SetState(state);
}

// Trade

IProfile* ShopEntity::Wallet() { return OptionalServices::ShooterProfile(); }

// A negative cost counts as 0, so buying can't add credits.
int32_t ShopEntity::Credits() const { return cost ? std::max(cost->GetCost(ValutaName::Credits), 0) : 0; }

bool ShopEntity::IsBuyAvailable() {
  IProfile* wallet = Wallet();
  return State() == ItemShopState::Priced && wallet && wallet->Credits() >= Credits();
}

void ShopEntity::Buy() {
  if (!IsBuyAvailable()) return Refuse("Buy");
  Wallet()->SetCredits(Wallet()->Credits() - Credits());
  ChangeTo(ItemShopState::Available);
}

void ShopEntity::Sell() {
  Load();
  IProfile* wallet = Wallet();
  if (!IsOwned() || !wallet) return Refuse("Sell");
  // Summed as a double, since two int32 values could overflow. An item of 750 credits brings back
  // 600.
  wallet->SetCredits(engine::Maths::ToInt32(static_cast<double>(wallet->Credits()) + Refund()));
  ChangeTo(ItemShopState::Priced);
}

void ShopEntity::Refuse(const char* operation) {
  engine::Log::Info(engine::Text::Format("[Shop Entity] {0} come to {1} with non priced state!",
                                         ExtensionMethods::Translate(title), operation));
}

void ShopEntity::Unlock() {
  if (State() == ItemShopState::Locked) ChangeTo(ItemShopState::Priced);
}

void ShopEntity::Select() {
  if (itemShopType != Morvik::ItemShopType::ItemEmpty && State() == ItemShopState::Available)
    ChangeTo(ItemShopState::Selected);
}

void ShopEntity::Deselect() {
  if (State() == ItemShopState::Selected) ChangeTo(ItemShopState::Available);
}

void ShopEntity::SetEntityStatus() {
  Load();
  IRankSystem* ranks = OptionalServices::RankSystem();
  const int64_t accountLevel = ranks && ranks->Current() ? ranks->Current()->Level() : 0;
  // Without a rank the account level is 0, which is enough for the default level of -1.
  if (!IsOwned() && accountLevel >= level) {
    SetState(ItemShopState::Priced);
    // An item of level 5 that one call leaves Locked at account level 4 is marked new by the next
    // call at level 5. lastState_ starts as Priced, so an item already open at the first call
    // isn't marked, unless Unlock came before.
    if (lastState_ == ItemShopState::Locked) isNew_ = true;
  }
  lastState_ = currentState_;
}

void ShopEntity::Describe(engine::Type& type) {
  type.Field("isAvailable", &ShopEntity::isAvailable);
  type.Field("title", &ShopEntity::title);
  type.Field("description", &ShopEntity::description);
  type.Field("id", &ShopEntity::id);
  type.Field("level", &ShopEntity::level);
  type.Field("icon", &ShopEntity::icon);
  type.Field("itemType", &ShopEntity::itemType);
  type.Field("modelPathBase", &ShopEntity::modelPathBase);
  type.Field("modelPathBattle", &ShopEntity::modelPathBattle);
  type.Field("settings", &ShopEntity::settings);
  type.Field("itemShopType", &ShopEntity::itemShopType);
  type.Field("cost", &ShopEntity::cost);
  type.Field("defaultState", &ShopEntity::defaultState);
  type.Field("group", &ShopEntity::group);
  type.Field("slot", &ShopEntity::slot);
}
ENGINE_TYPE(ShopEntity)

}  // namespace Morvik
