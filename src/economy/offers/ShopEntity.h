#pragma once

#include <string>

#include "data/references/IEntity.h"
#include "data/stats/Settings.h"
#include "economy/offers/IShopEntity.h"
#include "economy/offers/ItemGroup.h"
#include "economy/offers/ItemShopState.h"
#include "economy/offers/ItemShopType.h"
#include "economy/offers/WeaponSlot.h"
#include "economy/resources/Cost.h"
#include "engine/content/Asset.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

class IProfile;
class SaveParameter;

// An item of a shooter's shop: an asset that also holds how far the player has come with it. That stands in
// the device's preferences, is read once and written at each change.
class ShopEntity : public engine::Asset, public virtual IShopEntity, public virtual IEntity {
 public:
  bool isAvailable = true;
  // A text key.
  std::string title;
  std::string description;
  // Part of its key in the preferences, so no two have the same.
  int32_t id = 0;
  int32_t level = -1;
  std::string icon;
  UIItemType itemType = UIItemType::ItemShop;
  // Resource paths of its models in the hub and in battle.
  std::string modelPathBase;
  std::string modelPathBattle;
  Ref<Morvik::Settings> settings;
  Morvik::ItemShopType itemShopType = Morvik::ItemShopType::ItemEmpty;
  Ref<Morvik::Cost> cost = New<Morvik::Cost>();
  // Until something has been saved.
  ItemShopState defaultState = ItemShopState::Locked;
  ItemGroup group = ItemGroup::Weapons;
  WeaponSlot slot = WeaponSlot::Empty;

  virtual void Load();
  virtual void Save();
  ItemShopState State() override;
  void SetState(ItemShopState state) override;
  void SetDefaultState(ItemShopState state) { defaultState = currentState_ = state; }

  // Its price; 0 when it isn't sold for credits.
  int32_t Credits() const;
  // What a sale brings: four fifths of that.
  int32_t Refund() const { return static_cast<int32_t>(int64_t{Credits()} * 4 / 5); }
  bool IsBuyAvailable() override;
  void Buy() override;
  void Sell() override;
  void Unlock() override;
  void Select() override;
  void Deselect() override;
  void SetEntityStatus() override;

  int32_t ID() override { return id; }
  void SetID(int32_t value) { id = value; }
  std::string Name() override { return name; }
  void SetName(const std::string& value) { name = value; }
  // For logs.
  std::string Description() override { return "[Entity Shop by name: " + name + "]"; }
  void SetDescription(const std::string& value) { description = value; }
  std::string Title() override { return title; }
  void SetTitle(const std::string& key) { title = key; }
  std::string Icon() override { return icon; }
  void SetIcon(const std::string& path) { icon = path; }
  UIItemType ItemType() override { return itemType; }
  void SetItemType(UIItemType value) { itemType = value; }
  Morvik::ItemShopType ItemShopType() override { return itemShopType; }
  void SetItemShopType(Morvik::ItemShopType value) override { itemShopType = value; }
  ItemGroup Group() const { return group; }
  void SetGroup(ItemGroup value) { group = value; }
  WeaponSlot Slot() override { return slot; }
  void SetSlot(WeaponSlot value) override { slot = value; }
  const std::string& ModelPathBase() const { return modelPathBase; }
  void SetModelPathBase(const std::string& path) { modelPathBase = path; }
  const std::string& ModelPathBattle() const { return modelPathBattle; }
  void SetModelPathBattle(const std::string& path) { modelPathBattle = path; }
  Morvik::Cost* Cost() override { return cost; }
  void SetCost(Morvik::Cost* value) override { cost = value; }
  int32_t Level() override { return level; }
  void SetLevel(int32_t value) override { level = value; }
  bool IsAvailable() override { return isAvailable; }
  bool IsNew() override { return isNew_; }
  void SetIsNew(bool value) override { isNew_ = value; }

  static void Describe(engine::Type& type);

 private:
  static IProfile* Wallet();
  bool IsOwned() const {
    return currentState_ == ItemShopState::Available || currentState_ == ItemShopState::Selected;
  }
  void ChangeTo(ItemShopState state);
  void Refuse(const char* operation);
  SaveParameter* Parameter();

  ItemShopState currentState_ = ItemShopState::Locked;
  ItemShopState lastState_ = ItemShopState::Priced;
  bool isNew_ = false;
  Ref<SaveParameter> saveParameter_;
};

}  // namespace Morvik
