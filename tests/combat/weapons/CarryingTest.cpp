/*
 * Follows what a unit carries: weapons from the ground to the hand and back, the inventory that
 * limits them, the stack of slots taken into battle, and the stored settings and prices behind
 * them. The weapon tests pair a carrier from MakeCarrier() with weapons from MakeLyingWeapon(),
 * which lie apart from him until a test moves them or passes them to GetWeapon(). Inventory, stack
 * and storage are also tested on their own. Simulated time is advanced by hand, so a reload can be
 * broken off halfway.
 */
#include <gtest/gtest.h>

#include "combat/pickups/PickUpSettings.h"
#include "combat/pickups/PickUpStorage.h"
#include "combat/pickups/PickUpWeapon.h"
#include "combat/weapons/ReferenceWeapon.h"
#include "combat/weapons/inventory/Consumable.h"
#include "combat/weapons/inventory/Inventory.h"
#include "combat/weapons/inventory/InventoryItem.h"
#include "combat/weapons/inventory/StackController.h"
#include "combat/weapons/inventory/StackItem.h"
#include "combat/weapons/inventory/WeaponSwitcher.h"
#include "combat/weapons/storage/IWeaponStorage.h"
#include "combat/weapons/storage/WeaponSettings.h"
#include "core/services/StaticBehaviour.h"
#include "data/profile/IProfile.h"
#include "data/stats/SettingsContainer.h"
#include "engine/physics/Body.h"
#include "tests/combat/weapons/Range.h"
#include "tests/support/ExpectedError.h"
#include "units/controllers/UnitControllerBase.h"
#include "world/input/Axis.h"

namespace Morvik {

namespace {

using Ids = std::vector<int32_t>;

// Weapons that he takes are hung below the child WeaponContainer, so it belongs to a carrier as
// much as the switcher does.
WeaponSwitcher* MakeCarrier(Range& range) {
  engine::SceneObject* unit =
      range.Make(R"({"BoxCollider": {}, "Body": {"useGravity": false}, "WeaponSwitcher": {},
    "children": {"WeaponContainer": {}}})");
  unit->Add<UnitControllerBase>()->SetIsMine(true);
  return unit->Get<WeaponSwitcher>();
}

// Lies at x = 20, so it doesn't touch the carrier at the origin before a test wants it to. The
// short run lets its components start before it is taken.
engine::SceneObject* MakeLyingWeapon(Range& range) {
  engine::SceneObject* weapon =
      range.Make(R"({"Transform": {"position": [20, 0, 0]}, "SphereCollider": {"trigger": true},
    "Body": {"useGravity": false}, "PickUpWeapon": {}, "InventoryItem": {"weight": 10, "itemType": "ItemPrimary"},
    "children": {"use_point": {}}})");
  range.Run(0.1);
  return weapon;
}

TEST(WeaponSwitcher, TakesWhatItTouchesAndStepsThroughIt) {
  Range range;
  WeaponSwitcher* switcher = MakeCarrier(range);
  MessageRecorder ui(StaticType::UI);
  std::vector<engine::SceneObject*> weapons;
  for (int i = 0; i < 3; i++) {
    weapons.push_back(MakeLyingWeapon(range));
    // The carrier stands at the origin, so this is the touch, and the weapon is taken without a
    // call to GetWeapon().
    weapons.back()->transform->SetPosition({});
    range.Run(0.1);
  }
  EXPECT_EQ(ui.Count(Message::WeaponChase), 3);
  EXPECT_EQ(weapons[2]->transform->Parent()->object->name, "WeaponContainer");

  // The weapon taken last, 2, is in hand at first. 0.05 is too little to change it. -1 steps on
  // from 2 and wraps to 0, 1 steps back from 0 and wraps to 2, and another 1 leads to 1.
  for (auto [wheel, shown] : {std::pair{0.05f, 2}, {-1.0f, 0}, {1.0f, 2}, {1.0f, 1}}) {
    switcher->Reaction(Message::Axis, {Axis::Mouse_Scroll, wheel});
    for (int i = 0; i < 3; i++) EXPECT_EQ(weapons[i]->IsActive(), i == shown) << wheel;
    EXPECT_EQ(switcher->CurrentWeapon(), weapons[shown]->Get<IWeaponBehaviour>());
  }
}

TEST(WeaponSwitcher, MakesWeaponsFireBulletsUnlessTheyKeepTheirType) {
  Range range;
  WeaponSwitcher* switcher = MakeCarrier(range);
  for (bool keeps : {false, true}) {
    engine::SceneObject* weapon = MakeLyingWeapon(range);
    auto* initializer = weapon->Add<WeaponInitializer>();
    // Filled in before GetWeapon(), since taking the weapon settles its type: Melee stays with
    // keepsType and becomes Ray without it.
    initializer->type = WeaponType::Melee;
    initializer->keepsType = keeps;
    switcher->GetWeapon(weapon, false);
    EXPECT_EQ(weapon->Get<WeaponBehavior>()->type, keeps ? WeaponType::Melee : WeaponType::Ray);
  }
}

TEST(WeaponSwitcher, AFullInventoryTakesAWeaponOnlyByForceAndDropsAnother) {
  Range range;
  WeaponSwitcher* switcher = MakeCarrier(range);
  switcher->object->Add<Inventory>()->Init();
  engine::SceneObject *first = MakeLyingWeapon(range), *second = MakeLyingWeapon(range),
                      *third = MakeLyingWeapon(range);
  EXPECT_TRUE(switcher->GetWeapon(first, false));
  EXPECT_TRUE(switcher->GetWeapon(second, false));
  // Physics must not move a weapon while it is carried. The drop below has to undo this.
  EXPECT_TRUE(second->Get<engine::Body>()->IsKinematic());
  EXPECT_FALSE(switcher->GetWeapon(third, false));

  // Two weapons fit, and GetWeapon() with false refuses the third. Picking it up through
  // Interact() forces it in, and the second has to give up its place.
  EXPECT_TRUE(third->Get<IPickUpItem>()->Interact(switcher->object->Get<IUnitController>()));
  EXPECT_EQ(switcher->weapons, (std::vector<Ref<engine::SceneObject>>{first, third}));
  // Without a parent it is no longer part of the carrier and lies in the world again.
  EXPECT_EQ(second->transform->Parent(), nullptr);
  EXPECT_FALSE(second->Get<engine::Body>()->IsKinematic());
  EXPECT_TRUE(second->Get<engine::Collider>()->IsEnabled());
}

TEST(WeaponSwitcher, GivesUpTheWeaponThatTheInventoryDrops) {
  Range range;
  WeaponSwitcher* switcher = MakeCarrier(range);
  switcher->object->Add<Inventory>()->Init();
  engine::SceneObject *first = MakeLyingWeapon(range), *second = MakeLyingWeapon(range),
                      *third = MakeLyingWeapon(range);
  switcher->GetWeapon(first, false);
  switcher->GetWeapon(second, false);
  // Turns back to the first weapon. The one dropped below is still the second, which is put away
  // at that moment, so the drop doesn't simply take the weapon in hand.
  switcher->ChangeWeapon(1);

  EXPECT_TRUE(switcher->GetWeapon(third, true));
  EXPECT_EQ(switcher->weapons, (std::vector<Ref<engine::SceneObject>>{first, third}));
  EXPECT_FALSE(first->IsActive());
  // It was hidden while put away and has to be shown again once it is dropped. The first is hidden
  // because the third is now in hand.
  EXPECT_TRUE(second->IsActive());
  EXPECT_EQ(second->transform->Parent(), nullptr);
}

TEST(WeaponSwitcher, AWeaponPutAwayWhileItReloadsStillCountsItsRounds) {
  Range range;
  WeaponSwitcher* switcher = MakeCarrier(range);
  engine::SceneObject *spare = MakeLyingWeapon(range), *pistol = MakeLyingWeapon(range);
  switcher->GetWeapon(spare, false);
  switcher->GetWeapon(pistol, false);
  auto* weapon = pistol->Get<WeaponBehavior>();
  // Gives the weapon time to get ready before the shot.
  range.Run(0.6);
  // Value() gives a reference, so this leaves a single round. The shot empties the magazine, and
  // the reload starts without being asked for.
  Range::Value(weapon, SettingName::Cage) = 1;
  Range::Fire(weapon);
  ASSERT_EQ(Range::Value(weapon, SettingName::Cage), 0);

  // With two weapons, two steps lead back to the pistol. The change must not finish the reload:
  // 0.6 seconds after the return a shot finds nothing. After 1.2 seconds there are 7 rounds, and
  // the next shot leaves 6.
  switcher->ChangeWeapon(1);
  switcher->ChangeWeapon(1);
  range.Run(0.6);
  Range::Fire(weapon);
  EXPECT_EQ(Range::Value(weapon, SettingName::Cage), 0);
  range.Run(0.6);
  Range::Fire(weapon);
  EXPECT_EQ(Range::Value(weapon, SettingName::Cage), 6);
  EXPECT_EQ(Range::Value(weapon, SettingName::Ammunition), 35);

  // The same with a reload that is asked for: 3 rounds are filled up to 7, neither left at 3 nor
  // raised to 10.
  Range::Value(weapon, SettingName::Cage) = 3;
  Range::Reload(weapon);
  switcher->ChangeWeapon(1);
  switcher->ChangeWeapon(1);
  range.Run(1.1);
  EXPECT_EQ(Range::Value(weapon, SettingName::Cage), 7) << "a magazine that wasn't empty";
}

TEST(WeaponSwitcher, AWeaponThatIsPickedUpKeepsItsStatsAndItsRounds) {
  Range range;
  WeaponSwitcher* switcher = MakeCarrier(range);
  engine::SceneObject *spare = MakeLyingWeapon(range), *rifle = MakeLyingWeapon(range);
  // The values are minimum 0, current 12 and maximum 30. They are on the weapon before it is
  // taken, and the shot has to count from them: 12 - 1 = 11. Changing away and back must not fill
  // it up.
  rifle->Add<SettingsContainer>()->SetSetting(SettingName::Cage, New<Clamper>(0.f, 12.f, 30.f));
  switcher->GetWeapon(spare, false);
  switcher->GetWeapon(rifle, false);
  auto* weapon = rifle->Get<WeaponBehavior>();
  range.Run(0.6);
  Range::Fire(weapon);
  switcher->ChangeWeapon(1);
  switcher->ChangeWeapon(1);
  EXPECT_EQ(Range::Value(weapon, SettingName::Cage), 11);
}

TEST(Inventory, RefusesWhatItCannotHoldAndAnswersTheRoundsThatRemain) {
  Range range;
  auto* inventory = engine::SceneObject::Create("Bag")->Add<Inventory>();
  inventory->Init();
  const auto item = [](ItemShopType kind, int32_t weight) {
    auto* made = engine::SceneObject::Create("Thing")->Add<WEAPONS::InventoryItem>();
    made->itemType = kind;
    made->weight = weight;
    return made;
  };
  // A refusal shows in two ways, the false result and an error with its exact reason. The error
  // has to be expected before the call.
  const auto expectRefused = [&](IInventoryItem* offered, const std::string& reason) {
    engine::ExpectedError error(reason);
    EXPECT_FALSE(inventory->TrySetItem(offered, true));
  };
  IInventoryItem* rifle = item(ItemShopType::ItemPrimary, 20);
  EXPECT_TRUE(inventory->TrySetItem(rifle, false));
  // The rifle has to be inside already: it fills its slot, and its weight of 20 appears in the
  // second message.
  expectRefused(rifle, "Slot contains: 'Thing=>[Type: ItemPrimary; Weight: 20]'");
  expectRefused(item(ItemShopType::ItemSecondary, 31), "Item is too heavy: '31' from '20'");
  expectRefused(item(ItemShopType::ItemHelmet, 1), "Slot is absent: 'ItemHelmet'");

  inventory->TrySetItem(New<Consumable>(4, 15), false);
  // There are fifteen rounds. Taking 10 leaves 5, and that remainder is the answer, not the number
  // taken. Asking for 10 more stops at 0 and doesn't go below.
  EXPECT_EQ(inventory->GetConsumable(4, 10), 5);
  EXPECT_EQ(inventory->GetConsumable(4, 10), 0);
  // This is the weight of the rifle alone; rounds that are used up add nothing.
  EXPECT_EQ(inventory->CurrentWeight(), 20);
  EXPECT_EQ(inventory->GetConsumable(4, 10), 0);
}

// A profile with four slots, as many as the lists of start items below have, and with nothing in
// them.
class FourSlots : public StaticBehaviour, public virtual IProfile {
 public:
  Morvik::StaticType StaticType() override { return StaticType::Profile; }
  int32_t Slots() override { return 4; }
  int32_t Credits() override { return 0; }
  void SetCredits(int32_t) override {}
  void AddExpa(int32_t) override {}
  int32_t GetWeaponIdInSlot(WeaponSlot) override { return -1; }
  int32_t GetItemIdInSlot(CustomizeType) override { return -1; }
  void SetItemIdToSlot(CustomizeType, int32_t) override {}
  bool ItemUsed(int32_t) override { return false; }
};

StackController* MakeStack(Range& range, const std::string& startItems) {
  // The profile is there before the stack starts, and so are its slots.
  engine::SceneObject::Create("Slots")->Add<FourSlots>();
  auto* stack =
      range.Make(R"({"StackController": {"startItems": )" + startItems + "}}")->Get<StackController>();
  range.Run(0.1);
  return stack;
}

TEST(StackController, TakesTheFilledFrontIntoBattle) {
  Range range;
  StackController* stack = MakeStack(range, "[3, 7, -1, 9]");
  MessageRecorder ui(StaticType::UI);
  // Puts the weapon taken first and the stack from the same message behind it, so {3, 3, 7} reads
  // as weapon 3 with a stack of 3 and 7.
  const auto taken = [&](Message message) {
    stack->Reaction(message, {});
    const Params told = ui.Last(Message::StackWeaponTaken);
    Ids ids = {told.Get<int32_t>()};
    for (StackItem* item : told.Get<StackController::Stack>()) ids.push_back(item->weaponId);
    return ids;
  };
  // The front ends at the first -1, so the 9 behind the gap stays out. A drop removes the first
  // weapon: 7 remains, and then nothing, which is told as -1 with an empty stack.
  EXPECT_EQ(taken(Message::LevelLoaded), (Ids{3, 3, 7}));
  EXPECT_EQ(taken(Message::WeaponDropped), (Ids{7, 7}));
  EXPECT_EQ(taken(Message::WeaponDropped), Ids{-1});
}

TEST(StackController, ARestartFindsTheSlotsAsTheyWere) {
  struct Case {
    std::string startItems;
    int32_t weapon, slot;
    Ids after;
    int32_t deselected = -1;
  };
  // A weapon that is already there moves: 7 goes from slot 1 to slot 0, pushes out 3 and leaves -1
  // behind. A new one replaces what the slot held, as 5 does with 8. Deselecting a slot doesn't
  // empty it: in the last case 7 is still in slot 1.
  for (const Case& one :
       {Case{"[3, 7, -1, 9]", 7, 0, {7, -1, -1, 9}}, Case{"[3, 7, 8, 9]", 5, 2, {3, 7, 5, 9}},
        Case{"[3, 7, -1, 9]", 7, 2, {3, -1, 7, 9}, 1}, Case{"[3, 7, -1, 9]", 5, 2, {3, 7, 5, 9}, 1}}) {
    engine::TemporaryFolder folder;
    {
      // The inner block ends this range before the next one opens the same folder. The folder is
      // declared outside and outlives both.
      Range range({.dataFolder = folder.Path()});
      StackController* stack = MakeStack(range, one.startItems);
      stack->DeselectSlot(one.deselected);
      stack->AddToStack(one.weapon, one.slot);
    }
    Range range({.dataFolder = folder.Path()});
    // The same start items are given again. If nothing had been stored, they would come back
    // instead of the changed slots.
    EXPECT_EQ(MakeStack(range, one.startItems)->GetWeaponIDList(), one.after);
  }
}

TEST(WeaponStorage, ReadsBackWhatTheStoragesWrote) {
  Range range;
  // A value lists minimum, current and maximum: [0, 90, 90] is read back with a current of 90, and
  // [1, 2, 3] with a maximum of 3.
  engine::SceneObject* services = range.Make(R"({"JsonParcer": {"debug": false},
    "WeaponStorage": {"createSettings": true, "weapons": [{"name": "Rifle", "id": 4, "weaponClass": "Shotgun",
      "settings": {"list": [{"settingName": "RPM", "value": [0, 90, 90]}]}}]},
    "PickUpStorage": {"settings": [{"name": "Heart", "interactor": "Unit",
      "settings": {"list": [{"settingName": "HP", "value": [1, 2, 3]}]}}]}})");
  range.Run(0.1);
  auto* storage = services->Get<IWeaponStorage>();
  auto* rifle = As<WeaponSettings>(storage->GetSettings("Rifle"));
  ASSERT_TRUE(rifle);
  EXPECT_EQ(rifle->weaponClass, WeaponClass::Shotgun);
  EXPECT_EQ(rifle->Settings()->Get(SettingName::RPM)->current, 90);
  // Asking twice gives the same object, so settings are not read into a new one for each caller.
  EXPECT_EQ(As<WeaponSettings>(storage->GetSettings("Rifle")), rifle);

  IPickUpSettings* heart = services->Get<PickUpStorage>()->GetSettings("Heart");
  ASSERT_TRUE(heart);
  EXPECT_EQ(heart->InteractorType(), BuffInteractorType::Unit);
  EXPECT_EQ(heart->Settings()->Get(SettingName::HP)->max, 3);
}

TEST(ReferenceWeapon, ItsStoredPriceGrowsWithItsOwnRecord) {
  Range range;
  auto* written = New<ReferenceWeapon>();
  written->SetId("weapons.bow");
  written->requirement->level = 4;
  written->price = New<ReferencePriceGeometryProgression>(ReferenceType::Resources, "resources.soft", 250.0);
  written->price->q = 1.5;

  auto* read = New<ReferenceWeapon>(written->Serialize());
  EXPECT_EQ(read->requirement->level, 4);
  EXPECT_EQ(read->price->amount, 250);
  EXPECT_EQ(read->price->q, 1.5);
  EXPECT_EQ(read->price->ResourceId(), "resources.soft");
  // The price was not given this id here: it comes from the weapon that owns it, and it has to be
  // there again after reading.
  EXPECT_EQ(read->price->DependenceReferenceId(), "weapons.bow");
}

}  // namespace

}  // namespace Morvik
