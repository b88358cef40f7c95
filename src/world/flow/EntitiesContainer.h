#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/services/PlainService.h"
#include "engine/objects/Map.h"
#include "world/flow/IEntitiesContainer.h"

namespace Morvik {

class Unit;

// The units, shop items and weapons of a shooter. It answers SignIn with EntitiesInited [units, shop items],
// and requests for a unit or a weapon by number with messages that carry the entity itself.
class EntitiesContainer : public PlainService, public virtual IEntitiesContainer {
 public:
  std::vector<Ref<Unit>> units;
  std::string shopEntitiesPath = "Entities/Shop";  // needs an item with the id -1, which stands for nothing
  std::string weaponsEntitiesPath = "Entities/Weapons";

  Morvik::StaticType StaticType() override { return StaticType::Entities; }
  std::string Description() override;
  void Reaction(Message message, const Params& parameters) override;

  std::vector<Ref<IShopEntity>>& ShopEntities() override;
  IWeaponEntity* GetWeaponByID(int32_t id) override;
  IShopEntity* GetShopEntityByID(int32_t id) override;
  IShopEntity* GetSelectedWeapon(ItemShopType type) override;
  int32_t GetDefaultWeaponInSlot(WeaponSlot slot) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;

 private:
  const std::vector<Ref<IWeaponEntity>>& WeaponsEntities();
  // Of two with the same id the first; under -1 there may be none.
  engine::Map<int32_t, Ref<IWeaponEntity>>& WeaponsDictionary();
  void Announce();
  void SendWeapon(int32_t id, int32_t slot);

  std::optional<std::vector<Ref<IShopEntity>>> shopEntities_;
  std::vector<Ref<IShopEntity>> resultShopItems_;  // those that were available when they were loaded
  std::optional<std::vector<Ref<IWeaponEntity>>> weaponsEntities_;
  std::optional<engine::Map<int32_t, Ref<IWeaponEntity>>> weaponsDictionary_;
};

}  // namespace Morvik
