/*
 * Checks the menu windows outside and around a battle: exit questions, map list, equipment, hero
 * list and stat rows. Tests place a window, send it the messages that open or fill it, click
 * through the driver, and compare the rows on screen with the entities behind them or with the
 * recorded messages. Several tests open or fill a window twice, because lists must be refreshed
 * and not appended to.
 */
#include <set>

#include "combat/weapons/storage/WeaponEntity.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/values/Clamper.h"
#include "data/levels/IMapEntity.h"
#include "data/levels/MapType.h"
#include "data/stats/Settings.h"
#include "engine/content/Resources.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "screens/menus/ItemCustomizationSlot.h"
#include "screens/menus/ItemMap.h"
#include "screens/pieces/ItemSetting.h"
#include "screens/pieces/ItemUnit.h"
#include "tests/screens/ShooterUiTest.h"
#include "units/entities/Unit.h"
#include "units/looks/CustomizationToon.h"
#include "units/looks/ICustomizationItem.h"
#include "world/levels/Scenes.h"

namespace Morvik {

namespace {

using testing::ElementsAre;

class ShooterMenus : public ShooterUiTest {
 protected:
  void Place(const std::string& name) {
    // The object is renamed after its template so that the driver can find it by that name. The
    // frame afterwards lets the new window start before a test sends it anything.
    client.Make(R"({"template": "UI/Windows/)" + name + "\"}", ui->transform)->name = name;
    driver.Frame();
  }
  // "1 Speed" for each row of stats: its place and its name.
  std::vector<std::string> Rows(const std::string& window) {
    std::vector<std::string> rows;
    for (ItemSetting* row : driver.Find(window)->GetAllBelow<ItemSetting>()) {
      // Rows hang downwards from y = 0, so -y divided by the height gives the place: at a height
      // of 40, y = -80 is place 2. Reading it from the position also reveals gaps and overlaps,
      // which the order of the objects wouldn't.
      const auto place = static_cast<int32_t>(-row->rectTransform->AnchoredPosition().y / row->Height());
      rows.push_back(std::to_string(place) + " " + row->key->Text());
    }
    return rows;
  }
};

TEST_F(ShooterMenus, EachMenuAsksOnlyForItsOwnWaysOut) {
  Make("Main", R"("WindowMainMenu": {"senders": ["Profile"]})");
  // This belongs to the battle menu, so the main menu must leave it unanswered.
  Send(Message::BattleMenuToExit);
  EXPECT_EQ(messages.Count(Message::ApplyExitWindow), 0);
  Send(Message::MainMenuToExit);
  EXPECT_THAT(
      messages.Texts(),
      testing::Contains("ApplyExitWindow Leave the game?<br>You keep all that you have earned., None"));
  // Otherwise the main menu would answer the MainMenuToExit sent further down, and the battle menu
  // couldn't be tested by itself.
  engine::Scenes::Destroy(driver.Find("Main"));

  Make("BattleMenu", R"("WindowBattleMenu": {"pages": ["ExitMenu"], "senders": ["Profile"]})");
  for (const auto& [message, answer] :
       {std::pair(Message::BattleMenuToExit,
                  "ApplyExitWindow Leave the game?<br>You keep all that you have earned., None"),
        {Message::BattleMenuToBase,
         "ApplyExitWindow Leave the battle?<br>You keep what your frags earned., True, Base"},
        {Message::ExitMenuReturn, "LockCursor True"},
        {Message::EndPause, "LockCursor True"}}) {
    // A newer sibling is drawn above the menu. ExitMenu therefore has to move the menu to the end
    // of the children, which the next check looks for.
    Make("Later", R"("Image": {})");
    Send(Message::ExitMenu);
    EXPECT_EQ(ui->transform->Children().back()->object->name, "BattleMenu");
    messages.Clear();
    Send(Message::MainMenuToExit);
    // The one entry is the message just sent; an answer from the battle menu would make it two.
    EXPECT_EQ(messages.Entries().size(), 1u);
    Send(message);
    EXPECT_THAT(messages.Texts(), testing::Contains(answer));
    EXPECT_FALSE(driver.IsActive("BattleMenu"));
  }
}

TEST_F(ShooterMenus, TheGlobalMapStartsOneBattle) {
  Make("World", R"("Button": {}, "WindowGlobalMap": {"startBattleButton": "."})");
  Send(Message::ToMatchMaker);
  // A disabled button can't be clicked again, so a second battle can't be started from it.
  EXPECT_FALSE(driver.Get<engine::Button>("World")->interactable);
  EXPECT_EQ(ui->CurrentPage(), Page::Battle);
}

TEST_F(ShooterMenus, MapsAreListedOnceAndSwitchedAtOnce) {
  const auto maps = As<Scenes>(BehaviourBase::ScenesManager())->GetMapsByType(MapType::Battle);
  Place("Maps");
  Send(Message::ToGameMode);
  // A click switches the first map off, and the later click switches it on again. Both are needed:
  // the test also leaves the map as available as it found it.
  driver.Click("ItemMap(Clone)");
  EXPECT_FALSE(maps.at(0)->IsAvailable());
  Send(Message::RequestPage, {Page::Base});
  EXPECT_EQ(CountOf<ItemMap>(), maps.size());
  // Opening the list a second time must reuse or replace the items; the count would double if they
  // were added again.
  Send(Message::ToGameMode);
  EXPECT_EQ(CountOf<ItemMap>(), maps.size());
  EXPECT_THAT(driver.Text("ItemMap(Clone)/Title"),
              testing::MatchesRegex("CODE NAME: [A-Z].+\nLOCATION: [A-Z].+"));
  driver.Click("ItemMap(Clone)");
  EXPECT_TRUE(maps.at(0)->IsAvailable());
}

TEST_F(ShooterMenus, TheEquipmentHasARowForEachRegionOfTheLastHero) {
  Place("Equipment");
  auto* toon = client
                   .Make(R"({"template": "Models/Units/Soldier", "CustomizationToon": {"isMine": true,
      "skins": ["Models/Skins/Forest", "Models/Skins/Snow"]}})")
                   ->Get<CustomizationToon>();
  driver.Frame();
  // The hero sets up its slots and skin before the window opens, since ToEquipment fills the rows
  // from what the hero has by then.
  toon->Init();
  toon->NextSkin(1);
  Send(Message::ToEquipment);
  const auto rows = driver.Find("Equipment")->GetAllBelow<ItemCustomizationSlot>();
  ASSERT_EQ(rows.size(), 2u);
  EXPECT_EQ(driver.Text("Window/Skin/Caption"), "Forest colours");
  // Forest is the first of the two skins, so a step back wraps round to the last one, Snow.
  driver.Click("Window/Skin/Previous");
  EXPECT_EQ(messages.Last(Message::NextSkin).Get<int32_t>(), -1);
  EXPECT_EQ(driver.Text("Window/Skin/Caption"), "Winter colours");

  driver.Click("ItemCustomizationSlot(Clone)/Next");
  EXPECT_EQ(rows[0]->currentItem->Text(), "Headband");
  // That was the arena's row. The common one doesn't translate.
  auto* plain = Make<ItemCustomizationSlot>(
      "Plain", R"("template": "UI/Widgets/Stepper", "ItemCustomizationSlot": {"currentItem": "Caption"})");
  plain->Initialize({messages.Last(Message::ItemsInited).Get<std::vector<Ref<ICustomizationSlot>>>().at(0)});
  EXPECT_EQ(plain->currentItem->Text(), "head: band");
  // Collects the name of each item ever worn. Two regions with four items in all means that twelve
  // random looks have to reach every one.
  std::set<std::string> worn;
  const auto look = [&] { return rows[0]->currentItem->Text() + rows[1]->currentItem->Text(); };
  for (int i = 0; i < 12; i++) {
    const std::string before = look();
    driver.Click("Window/Random");
    // A random look must differ from the one before in at least one region, so that a press is
    // never without effect.
    EXPECT_NE(look(), before);
    // The rows follow the order of DictionarySlots(), which lets the counter pair each slot with
    // its row.
    for (size_t n = 0; const auto& [region, slot] : toon->DictionarySlots()) {
      EXPECT_EQ(rows[n++]->currentItem->Text(), ExtensionMethods::Translate(slot->CurrentItem()->Name()));
      worn.insert(slot->CurrentItem()->Name());
    }
  }
  EXPECT_EQ(worn.size(), 4u);
}

TEST_F(ShooterMenus, TheHeroListHasEachHeroOnceHoweverOftenItOpens) {
  client.Make(R"({"template": "UI/Parts/Base/Heroes"})", ui->transform);
  driver.Frame();
  Send(Message::EntitiesInited);
  for (int i = 0; i < 2; i++) {
    Send(Message::RequestPage, {Page::Shop});
    Send(Message::RequestPage, {Page::Base});
  }
  // The slots are initialised three times here, yet the check below still wants three cards in
  // total.
  EXPECT_EQ(messages.Count(Message::InitSlots), 3);
  const auto items = driver.Find("Cards")->GetAllBelow<ItemUnit>();
  ASSERT_EQ(items.size(), 3u);
  // The cards are clones and share a name, so the third is renamed to make the click hit it and no
  // other.
  items[2]->object->name = "Last";
  driver.Click("Last");
  EXPECT_EQ(messages.Last(Message::EntityUpdated).Get<Unit>()->title, "hero_Heavy");
}

TEST_F(ShooterMenus, StatsThatAreZeroOrSkippedGetNoRow) {
  const auto stats = [](const std::vector<std::pair<SettingName, float>>& values) {
    auto* settings = New<Settings>();
    // Minimum, value and maximum: a value of 0 is an existing setting that stands at zero, not a
    // missing one.
    for (const auto& [name, value] : values) settings->Set(name, New<Clamper>(0.0f, value, 10.0f));
    return settings;
  };
  const Ref<Unit> unit = engine::Resources::Load<Unit>("Entities/Units/1Trooper");
  // Damage is zero and Radius is on the window's skip list, so of these three only Speed gets a
  // row.
  unit->settings = stats({{SettingName::Damage, 0}, {SettingName::Radius, 3}, {SettingName::Speed, 5}});
  As<WeaponEntity>(unit->PrimaryWeapon())->settings = stats({{SettingName::Damage, 4}});
  Make("OfUnit",
       R"("WindowUnitInfo": {"hideOnStart": false, "itemsParent": ".", "skippedSettings": ["Radius"]})");
  // The key makes this window describe the unit's primary weapon, so both its row and its title
  // come from the weapon.
  Make("OfWeapon", R"("Label": {},
      "WindowUnitInfo": {"hideOnStart": false, "itemsParent": ".", "title": ".", "key": "Weapon"})");
  // Sent twice so that rows left over from the first filling would show up as extra ones.
  for (int i = 0; i < 2; i++) Send(Message::EntityUpdated, {unit});
  // The places run from 0 without a gap, so a stat that is left out doesn't reserve any space.
  EXPECT_THAT(Rows("OfUnit"), ElementsAre("0 Speed", "1 View ahead", "2 View aside", "3 View behind"));
  EXPECT_THAT(Rows("OfWeapon"), ElementsAre("0 Damage"));
  EXPECT_EQ(driver.Text("OfWeapon"), "Pistol");
}

}  // namespace

}  // namespace Morvik
