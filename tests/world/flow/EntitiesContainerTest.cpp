/*
 * Fills a container with one unit, three weapons and three shop entries from files held in memory,
 * then talks to it through UI messages and direct queries. The recorder listens to the container
 * itself and so hears its answers. The data are chosen for their edge cases: two weapons share id
 * 2, one entry isn't available, and the entry with id -1 stands for an empty slot.
 */
#include "world/flow/EntitiesContainer.h"

#include "combat/weapons/IWeaponEntity.h"
#include "combat/weapons/WeaponClass.h"
#include "economy/offers/ShopEntity.h"
#include "engine/objects/Type.h"
#include "tests/world/Listening.h"
#include "units/entities/Unit.h"

namespace Morvik {

namespace {

// A weapon with just enough behind the interface to be listed. The id comes from the JSON through
// Describe; every instance claims the slot Helmet, so a query for another slot finds nothing.
class ListedWeapon : public engine::Asset, public virtual IWeaponEntity {
 public:
  int32_t id = 0;

  int32_t ID() override { return id; }
  std::string Id() override { return std::to_string(id); }
  std::string Name() override { return name; }
  std::string Description() override { return {}; }
  std::string Icon() override { return {}; }
  UIItemType ItemType() override { return {}; }
  Morvik::Settings* Settings() override { return nullptr; }
  std::string PrefabBase() override { return {}; }
  std::string PrefabBattle() override { return {}; }
  std::string Subfolder() override { return {}; }
  Morvik::WeaponClass WeaponClass() override { return {}; }
  WeaponSlot Slot() override { return WeaponSlot::Helmet; }

  static void Describe(engine::Type& type) { type.Field("id", &ListedWeapon::id); }
};
ENGINE_TYPE(ListedWeapon)

class EntitiesTest : public testing::Test {
 protected:
  // Runs after the members below are made, so the recorder already listens in the container's
  // first frame.
  EntitiesTest() { client.driver.Frame(); }

  TestClient client{
      {.files = {
           {"Entities/Units/Scout.json", R"({"class": "Unit"})"},
           {"Entities/Weapons/Axe.json", R"({"class": "ListedWeapon", "id": 1})"},
           {"Entities/Weapons/Bow.json", R"({"class": "ListedWeapon", "id": 2})"},
           {"Entities/Weapons/Twin.json", R"({"class": "ListedWeapon", "id": 2})"},
           {"Entities/Shop/Axe.json", R"({"class": "ShopEntity", "id": 1, "isAvailable": false})"},
           {"Entities/Shop/Bow.json",
            R"({"class": "ShopEntity", "id": 2, "itemShopType": "ItemPrimary", "defaultState": "Selected"})"},
           {"Entities/Shop/Nothing.json",
            R"({"class": "ShopEntity", "id": -1, "defaultState": "Available"})"}}}};
  // Depends on the client above and is needed by the recorder below, so the order of these members
  // matters.
  Ref<EntitiesContainer> entities =
      client.Make(R"({"EntitiesContainer": {"units": ["Entities/Units/Scout"]}})")->Get<EntitiesContainer>();
  MessageRecorder messages{entities.Get()};
};

TEST_F(EntitiesTest, AnnouncesWhatWasAvailableAtFirst) {
  Publish(Message::SignIn);
  // Comes too late: the second announcement still holds two shop entries, those with ids 2 and -1,
  // and not three.
  As<ShopEntity>(entities->GetShopEntityByID(1))->isAvailable = true;
  Publish(Message::SignIn);
  EXPECT_EQ(messages.Count(Message::EntitiesInited), 2);
  const Params told = messages.Last(Message::EntitiesInited);
  EXPECT_EQ(told.Get<std::vector<Ref<IUnitEntity>>>().size(), 1u);
  EXPECT_EQ(told.Get<std::vector<Ref<IShopEntity>>>().size(), 2u);

  Publish(Message::HeroChase, {0});
  EXPECT_EQ(messages.Texts().back(), "EntityUpdated Scout");
}

TEST_F(EntitiesTest, KnowsWhatIsEquipped) {
  // Bow begins as Selected and is of the primary type. No entry is selected for the secondary
  // type, so the one with id -1 takes its place and reports Selected, though its file says
  // Available.
  EXPECT_EQ(entities->GetSelectedWeapon(ItemShopType::ItemPrimary), entities->GetShopEntityByID(2));
  EXPECT_EQ(entities->GetSelectedWeapon(ItemShopType::ItemSecondary), entities->GetShopEntityByID(-1));
  EXPECT_EQ(entities->GetShopEntityByID(-1)->State(), ItemShopState::Selected);
  // All three weapons fit the slot, but only id 2 is selected in the shop. A slot without weapons
  // gives -1.
  EXPECT_EQ(entities->GetDefaultWeaponInSlot(WeaponSlot::Helmet), 2);
  EXPECT_EQ(entities->GetDefaultWeaponInSlot(WeaponSlot::Boots), -1);
}

TEST_F(EntitiesTest, AnswersARequestForAWeaponOnce) {
  ExpectedError nothing("not instance weapon!-1"), empty("'-1' is NULL");
  // Id 2 is answered with Bow and not also with Twin, and the 1 from the request comes back at the
  // end. Id 7 belongs to no weapon and brings no answer; -1 brings none either, but logs both
  // errors.
  for (const int32_t id : {2, 7, -1}) Publish(Message::WeaponChase, {id, 1});
  EXPECT_THAT(messages.Texts(), ElementsAre(testing::MatchesRegex("WeaponChase Bow, 2, .*, Helmet, 1")));
}

}  // namespace

}  // namespace Morvik
