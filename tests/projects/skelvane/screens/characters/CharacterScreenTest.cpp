/*
 * Drives the character page and its neighbours the way a player does, and compares what the page
 * shows with the profile behind it. The fixture opens the page before each test; its helpers pick
 * a card, read a packed slot and reopen the page after data was changed directly. The tests go
 * through choosing and unlocking, the squad's start button, stepping back, energy, the story and
 * the inventory. The last ones check that repeated visits build up nothing and that pieces no page
 * uses still work.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <set>
#include <string>
#include <vector>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/references/ReferenceType.h"
#include "data/requirements/IRequirement.h"
#include "data/stats/Setting.h"
#include "data/values/DataLong.h"
#include "economy/prices/ReferencePriceTime.h"
#include "engine/device/Key.h"
#include "engine/maths/Color.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/NotImplemented.h"
#include "engine/scene/Transform.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/ScrollView.h"
#include "media/colors/IColorScheme.h"
#include "online/players/IPlayer.h"
#include "online/players/IPlayersGroup.h"
#include "projects/skelvane/data/abilities/DataAbilityBase.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/screens/characters/ItemCharacterViewSkelvane.h"
#include "projects/skelvane/screens/characters/WindowSkillInfoSkelvane.h"
#include "projects/skelvane/screens/characters/WindowUnitInfoSkelvane.h"
#include "projects/skelvane/screens/workshop/ItemInventorySlot.h"
#include "tests/projects/skelvane/screens/ScreensClient.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/Stock.h"
#include "ui/pages/Page.h"
#include "ui/windows/PanelType.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

namespace {

using testing::Contains;
using testing::HasSubstr;

class HuntCharacterScreen : public testing::Test {
 protected:
  // The client is a member, so it is complete before this body runs, and each test gets its own.
  HuntCharacterScreen() { client.Tap("ToUnits"); }

  std::string Current() { return client.Profile()->units->GetCurrent(-1)->ReferenceId(); }
  void Select(const std::string& id) { client.Tap("Cards/ItemUnitInfo [" + id + "]"); }
  // An empty slot gives an empty text, which the packing test relies on.
  std::string Packed(size_t slot) { return client.Character("units.mona")->Inventory->Slots()[slot]->ItemId; }
  // Goes through the main page and back, so that the page is shown afresh with data that a test
  // changed behind it.
  void Reopen() {
    client.Open(Page::Base);
    client.Tap("ToUnits");
  }

  ScreensClient client;
};

TEST_F(HuntCharacterScreen, SelectsOwnedCharactersAndOnlyShowsLockedOnes) {
  Select("units.irons");
  EXPECT_EQ(Current(), "units.irons");
  // Tenzin is not owned: the window shows him, but the selection must stay with Irons, as the
  // check after the second visit confirms.
  Select("units.tenzin");
  EXPECT_EQ(client.Text("Character(Clone)/Window/Title"), "Tenzin");
  EXPECT_FALSE(client.driver.IsActive("Start/Play"));
  EXPECT_EQ(client.Text("Offer/Buy/Caption"), "More cards needed");
  client.Give("resources.cards.units.tenzin", 99);
  // Going to another card and back shows Tenzin anew, now with enough cards for the offer to
  // change.
  Select("units.irons");
  Select("units.tenzin");
  EXPECT_EQ(client.Text("Offer/Buy/Caption"), "Unlock");
  EXPECT_EQ(Current(), "units.irons");
  // The step starts from Tenzin, who is shown, and not from Irons, who is selected. Mona is owned,
  // so arriving at her selects her.
  client.Tap("Body/Next");
  EXPECT_EQ(Current(), "units.mona");

  // The figure in the scene changes when the window closes, not at the moment of choosing.
  EXPECT_FALSE(client.driver.IsActive("Survivor/units.mona"));
  client.Tap("Character(Clone)/Window/Close");
  EXPECT_TRUE(client.driver.IsActive("Survivor/units.mona"));
  EXPECT_FALSE(client.driver.IsActive("Survivor/units.irons"));
  EXPECT_TRUE(client.driver.IsActive("Hunter/units.garik"));

  client.Choose("units.garik");
  client.Open(Page::UnitInfo);
  EXPECT_EQ(client.driver.Find("Body/Cards")->transform->ChildCount(), 4);
  client.Picture("hunt-character");
}

TEST_F(HuntCharacterScreen, WhoeverUnlocksACharacterPlaysWithIt) {
  client.Give("resources.soft", 1000);
  client.Give("resources.cards.units.tenzin", 99);
  Select("units.tenzin");
  // Without this check the last line would also pass if merely looking at the locked character had
  // selected him.
  ASSERT_NE(Current(), "units.tenzin");
  client.Tap("Offer/Buy");
  EXPECT_EQ(Current(), "units.tenzin");
}

TEST_F(HuntCharacterScreen, TheStartButtonFollowsTheSquad) {
  IGameManager* game = BehaviourBase::GameManager();
  IPlayer* me = game->MyPlayer();
  const auto join = [&](const std::string& id) {
    // A squad member is made from the player's own data with another id. The update is raised by
    // hand, since the button's texts are read straight afterwards.
    Dictionary* info = me->Serialize();
    info->Set("id", id);
    me->Group()->AddPlayer(game->CreatePlayer(info));
    me->OnUpdateUI()(0);
  };
  me->Group()->SetId("0");
  for (const char* id : {"0", "00"}) join(id);  // the first has the first claim to a place
  EXPECT_EQ(client.Text("Play/Places"), "3/4") << "with the player himself";
  EXPECT_EQ(client.Text("Lines/Caption"), ExtensionMethods::Translate("label_ready"));
  (*me->Group()->Players().begin()).second->SetReady(true);
  me->OnUpdateUI()(0);
  // Two have joined, so the squad has three players. One of the others is ready, and the text
  // names who is. Once the player is ready himself, it turns to whom he is still waiting for, as
  // the second guest is not.
  EXPECT_THAT(client.Text("Play/Lines/Squad"), testing::StartsWith("Ready: "));
  me->SetReady(true);
  EXPECT_THAT(client.Text("Play/Lines/Squad"), testing::StartsWith("Waiting for "));
  client.Run(0.1);
  client.Picture("hunt-character-squad");
  me->SetReady(false);
  // Two more make five players for four places, so the button is switched off and the caption
  // gives the reason.
  for (const char* id : {"000", "0000"}) join(id);
  EXPECT_EQ(client.Text("Lines/Caption"), ExtensionMethods::Translate("label_max_players"));
  EXPECT_FALSE(client.driver.Get<engine::Button>("Start/Play")->interactable);

  // The squad is emptied before the click, because the button has to work again for a player
  // alone.
  me->Group()->Clear("");
  me->OnUpdateUI()(0);
  MessageRecorder messages(StaticType::UI);
  auto* step = ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.step");
  std::vector<int64_t> steps;
  // Records each new value of the step, so a step that is skipped or counted twice shows up as
  // well as a wrong final value.
  step->OnChangedItem.Add(&messages, [&] { steps.push_back(step->Value()); });
  client.driver.Click("Start/Play");
  client.Run(0.12);
  EXPECT_THAT(steps, testing::ElementsAre(4, 5)) << "the click, then the lobby";
  EXPECT_THAT(messages.Texts(), Contains("ToBattle 0"));
}

TEST_F(HuntCharacterScreen, GoesBackOneStepAtATime) {
  const auto escape = [&] {
    client.driver.Press(engine::Key::Escape);
    client.Run(0.4);
  };
  client.Tap("Tabs/Abilities");
  // Icons are counted from zero, so number 3 is the fourth skill, the one that level 4 brings.
  client.Tap(client.Child("Skills/Icons", 3));
  EXPECT_EQ(client.Text("Skill/From"), "Available from level 4");
  // A brace left in the text would mean that a placeholder was not filled in.
  EXPECT_THAT(client.Text("Skill/Text"), testing::Not(HasSubstr("{")));
  // The first Escape closes the skill alone and leaves the tab open. Further down, one Escape
  // leads from the tab to the cards and the next from the cards to the main page.
  escape();
  EXPECT_FALSE(client.driver.IsActive("Skills/Skill"));
  EXPECT_TRUE(client.driver.IsActive("Body/Skills"));

  client.Tap("Body/ToWorkshop");
  escape();
  EXPECT_TRUE(client.driver.IsActive("Body/Skills")) << "The workshop keeps the tab";
  client.Tap("Body/ToWorkshop");
  client.Tap("Bar(Clone)/Back");
  EXPECT_EQ(client.CurrentPage(), Page::UnitInfo);
  escape();
  EXPECT_TRUE(client.driver.IsActive("Body/Cards"));
  escape();
  EXPECT_EQ(client.CurrentPage(), Page::Base);
}

TEST_F(HuntCharacterScreen, ShowsEnergyAndItsBonus) {
  DataUnitSkelvane* mona = client.Character("units.mona");
  mona->Settings()->list[0]->value->current = 40;
  mona->IncrementBiographyCount();
  // The base value 40 with the bonus of 30% gives 40 * 1.3 = 52.
  EXPECT_EQ(client.Text("Body/Stats/ItemParameterView(Clone)/Value"), "52");
  EXPECT_THAT(client.Text("Energy/Bonus"), HasSubstr("+30%"));
  client.Open(Page::GetEnergy, mona);
  EXPECT_EQ(client.CurrentPage(), Page::UnitInfo) << "Full energy closes the window";
  client.Tap("Tabs/Biography");
  client.Tap("Body/Stats/ItemParameterView(Clone)");
  EXPECT_EQ(client.Text("StatTip/Text"), "Makes you run faster.");

  ReferencePriceTime* rest = mona->Reference()->restPrice;
  rest->SetSeconds(3600);
  // Of 3600 seconds 2250 have passed, so 1350 are left, shown as 22:30. That is 0.625 of the rest,
  // or 2.5 of four cells: counted from zero, Cell0 and Cell1 are full and Cell2 is half full.
  rest->Requirement()->Set(ExtensionsBase::CurrentTime() - 2250);
  mona->Send();
  const engine::Color color = BehaviourBase::ColorScheme()->GetColor("energy_2", {});
  EXPECT_EQ(client.Text("Body/Energy/Timer"), "22:30");
  EXPECT_EQ(client.driver.Fill("Energy/Cells/Cell1/Bolt"), 1);
  EXPECT_EQ(client.driver.Fill("Energy/Cells/Cell2/Bolt"), 0.5);
  EXPECT_EQ(client.driver.Color("Energy/Cells/Cell1/Border"), color);
  EXPECT_EQ(client.driver.Color("Energy/Cells/Cell2/Border"), engine::Color::White());

  client.Give("resources.hard", 100);
  client.Tap("Energy/Refill");
  // One and a half cells are missing, and the offer rounds this up to 2.
  EXPECT_EQ(client.Text("Body/Missing"), "+2");
  // The price is read before the purchase, while the energy is still missing. The double tap must
  // pay it once.
  const double price = rest->GetAmount(client.Profile(), 1);
  client.DoubleTap("Actions/Buy");
  EXPECT_EQ(client.Amount("resources.hard"), 100 - price);
  EXPECT_EQ(client.CurrentPage(), Page::UnitInfo);
}

TEST_F(HuntCharacterScreen, ALongStoryShowsThatItGoesOn) {
  DataUnitSkelvane* mona = client.Character("units.mona");
  // The count is a plain field, so the page has to be opened again to show a story of another
  // length.
  mona->BiographyCount = 0;
  Reopen();
  client.Tap("Tabs/Biography");
  EXPECT_FALSE(client.driver.IsActive("Story/Below"));
  mona->BiographyCount = mona->Reference()->biographyCount;
  Reopen();
  client.Tap("Tabs/Biography");
  client.Picture("hunt-story");
  EXPECT_TRUE(client.driver.IsActive("Story/Below"));
  // Position 0 is the lower end of the story. Nothing follows there, so the mark has to go.
  client.driver.Get<engine::ScrollView>("Story/Pages")->SetVerticalPosition(0);
  client.Run(0.1);
  EXPECT_FALSE(client.driver.IsActive("Story/Below"));
}

TEST_F(HuntCharacterScreen, ItemsArePackedSwappedAndUnpacked) {
  client.Choose("units.mona", 2);
  client.Give("items.sedative", 1);
  Reopen();
  client.Tap("Tabs/Inventory");
  // At level 2 two slots are open, and the third is there to be refused. The objects are named
  // while the tab is open, and the names serve for all the drags that follow.
  const std::string first = client.Child("Pack/Slots", 0), second = client.Child("Pack/Slots", 1),
                    locked = client.Child("Pack/Slots", 2);
  const std::string painkiller = client.Child("Store/Items", 0), sedative = client.Child("Store/Items", 1);
  client.Drag(painkiller, first);
  client.Drag(sedative, second);
  // A tap on an item that is already packed must leave the slots as they are.
  client.Tap(sedative);
  // Slot 0 held the painkiller and slot 1 the sedative. Dragging one onto the other swaps them.
  client.Drag(first, second);
  EXPECT_EQ(Packed(0) + Packed(1), "items.sedativeitems.painkiller");
  // There is a single sedative, so packing it again moves it: slot 0 is left empty, and the
  // painkiller in slot 1 gives way.
  client.Drag(sedative, second);
  EXPECT_EQ(Packed(0) + "|" + Packed(1), "|items.sedative");

  client.Drag(painkiller, locked);
  EXPECT_THAT(client.Text("Info(Clone)/Window/Message"), HasSubstr("level 5"));
  client.driver.Press(engine::Key::Escape);
  client.Run(0.4);
  EXPECT_TRUE(client.driver.IsActive("Body/Pack")) << "That Escape was the panel's";
  // Dropping an item on the store unpacks it.
  client.Drag(second, "Pack/Store");
  EXPECT_EQ(Packed(1), "");

  client.Drag(sedative, first);
  // The only sedative is taken away while it is packed, so the slot would otherwise point to an
  // item the player no longer has.
  client.Item("items.sedative")->Increment(-1);
  Reopen();
  EXPECT_EQ(Packed(0), "") << "What is used up leaves its slot";
}

TEST_F(HuntCharacterScreen, ASecondOpeningAndARefreshMakeAndSaveNothing) {
  // Lets the first opening settle, so that what it makes late is not counted against the second.
  client.Run(2);
  const auto places = [&] {
    const std::vector<engine::Transform*> all = client.scenes.All<engine::Transform>(true);
    return std::set<engine::Transform*>(all.begin(), all.end());
  };
  const std::set<engine::Transform*> before = places();
  Reopen();
  client.Run(2);
  // The rows of the story are left out of the comparison: they may be made anew. Any other new
  // object is reported by its name.
  engine::Transform* biography = client.driver.Find("Story/Pages/Rows")->transform;
  for (engine::Transform* place : places())
    EXPECT_TRUE(before.contains(place) || place->IsBelow(biography)) << place->object->name;
  auto& layout = client.Of<engine::Layout>();
  // The layout counts its work, so an equal count after the refresh and a frame shows that a
  // refresh without new data lays out nothing.
  const int64_t work = layout.Work();
  client.driver.Get<WindowUnitInfoSkelvane>("Character(Clone)")->UpdateUnitInfo();
  client.driver.Frame();
  EXPECT_EQ(layout.Work(), work);
  EXPECT_FALSE(client.Profile()->units->Changed());
}

TEST_F(HuntCharacterScreen, NothingPilesUpFromVisitToVisit) {
  DataUnitSkelvane* mona = client.Character("units.mona");
  Stock stock;
  for (int32_t round = 0; round < 3; round++) {
    for (Page page : {Page::UnitInfo, Page::UnitUpgrade, Page::UnitLevelUp, Page::Workshop, Page::Quests,
                      Page::Stat, Page::Base})
      client.Open(page, mona);
    client.Run(1.5);
    // The first round is not compared, which leaves room for what the pages make on their first
    // visit. Later rounds must add nothing.
    if (round > 0) stock.ExpectSame();
  }
}

TEST_F(HuntCharacterScreen, ThePiecesThatNoPageUsesWork) {
  MessageRecorder messages(StaticType::UI);
  client.Make(R"({"ItemInventoryStorageSlot": {}})")->Get<ItemInventoryStorageSlot>()->OnClickSlot();
  // Clicking a storage slot that stands alone must send no message.
  EXPECT_THAT(messages.Texts(), testing::IsEmpty());
  EXPECT_THROW(client.Make(R"({"ItemCharacterViewSkelvane": {}})")->Get<ItemCharacterViewSkelvane>()->Move(0),
               engine::NotImplemented);

  auto* window =
      client
          .Make(
              R"({"Rectangle": {}, "Button": {}, "WindowSkillUpgradedSkelvane": {"pages": ["SkillUpgrade"], "toBattleButton": "."}})")
          ->Get<WindowSkillInfoSkelvane>();
  client.Open(Page::Base);
  client.Open(Page::SkillUpgrade);
  window->toBattleButton->clicked();
  // The message is looked for after a short run, as in the test of the start button, and not
  // straight after the click.
  client.Run(0.12);
  EXPECT_THAT(messages.Texts(), Contains("ToBattle"));
}

}  // namespace

}  // namespace Morvik
