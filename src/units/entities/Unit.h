/*
 * Keeps one unit's data in public fields and serves the same data through five interfaces, so that
 * a shop, a model loader or a battle can each ask for just its own part. The getters read the
 * fields at each call, so a change to a field shows at once.
 */
#pragma once

#include <string>

#include "data/references/IEntity.h"
#include "economy/offers/ItemShopState.h"
#include "engine/content/Asset.h"
#include "engine/objects/Ref.h"
#include "units/entities/IBattleEntity.h"
#include "units/entities/IPrefabEntity.h"
#include "units/entities/IResearchEntity.h"
#include "units/entities/IUnitEntity.h"

namespace Morvik {

// A kind of unit in the shop.
class Unit : public engine::Asset,
             public virtual IUnitEntity,
             public virtual IBattleEntity,
             public virtual IPrefabEntity,
             public virtual IEntity,
             public virtual IResearchEntity {
 public:
  std::string title;
  int32_t id = 0;
  // The cast puts in -1 until the type is set.
  UIItemType type = static_cast<UIItemType>(-1);
  std::string description;
  std::string icon;
  std::string prefabBase;
  std::string prefabBattle;
  // Inside the class the name Settings means the method below, so the type needs its namespace in
  // front; the same goes for Cost.
  Ref<Morvik::Settings> settings;
  Ref<IWeaponEntity> primaryWeapon;
  Ref<Morvik::Cost> cost;
  ItemShopState state = ItemShopState::Locked;

  std::string Name() override { return title; }
  int32_t ID() override { return id; }
  UIItemType ItemType() override { return type; }
  std::string Description() override { return description; }
  std::string Icon() override { return icon; }
  std::string PrefabBase() override { return prefabBase; }
  std::string PrefabBattle() override { return prefabBattle; }
  std::string Subfolder() override { return "Units"; }
  Morvik::Settings* Settings() override { return settings; }
  IWeaponEntity* PrimaryWeapon() override { return primaryWeapon; }
  void SetPrimaryWeapon(IWeaponEntity* weapon) override;
  Morvik::Cost* Cost() override { return cost; }
  ItemShopState State() override { return state; }
  // Not in any of the interfaces, and it tells nobody of the change.
  void SetState(ItemShopState value) { state = value; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
