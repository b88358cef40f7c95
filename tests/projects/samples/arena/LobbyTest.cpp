/*
 * Works the lobby of the arena sample by clicks and checks that purchases, slots, money, heroes,
 * maps and language agree on the screen, in the profile and after a restart. Customer turns the
 * screen, signs in unless told not to, and clicks through Tap, which then runs the client on; Buy
 * and Sell build on it and answer the shop's question. Slots reads the screen and Loadout the
 * profile. A restart is played by giving two clients the same data folder, the first destroyed
 * before the second begins. The last test goes without Customer and connects two clients to one
 * backend store.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "combat/crashing/IPlayerData.h"
#include "combat/weapons/IStackController.h"
#include "combat/weapons/IWeaponEntity.h"
#include "combat/weapons/WeaponName.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/values/DataLong.h"
#include "economy/offers/ShopEntity.h"
#include "engine/content/Resources.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/files/Preferences.h"
#include "engine/graphics/Texture.h"
#include "engine/outside/backend/Backend.h"
#include "engine/outside/backend/BackendStore.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Toggle.h"
#include "projects/samples/arena/fighters/Fighter.h"
#include "projects/samples/arena/lobby/ProfileArena.h"
#include "screens/menus/ItemMap.h"
#include "screens/pieces/ItemUnit.h"
#include "screens/shop/ItemSelector.h"
#include "screens/shop/ItemShop.h"
#include "screens/shop/ShopEntries.h"
#include "tests/support/ArenaClient.h"
#include "tests/support/Census.h"
#include "tests/support/FullDisk.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunLength.h"
#include "tests/support/RunUntil.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/texts/ILocalization.h"
#include "world/flow/IEntitiesContainer.h"

namespace Morvik {

namespace {

using Samples::ProfileArena;
using testing::ElementsAre;

// A person in the lobby, who only clicks.
class Customer : public ArenaClient {
 public:
  // Without signsIn the client stays on the sign-in page, so a test can turn the screen or start a
  // recorder before it taps SignIn itself.
  explicit Customer(const std::string& dataFolder = "", bool signsIn = true)
      : ArenaClient({.dataFolder = dataFolder, .release = true}, {}, false) {
    Turn(960, 540);
    if (signsIn) Tap("SignIn");
  }

  void Turn(int32_t width, int32_t height) {
    Of<engine::Screen>().width = width;
    Of<engine::Screen>().height = height;
    Run(0.06);
  }
  void Tap(const std::string& path) {
    driver.Click(path);
    Run(0.52);  // no double click
  }
  // The n-th of a row.
  template <class T>
  void Tap(size_t n) {
    engine::SceneObject* object = driver.Find("UI")->GetAllBelow<T>().at(n)->object;
    // Items of a row can share one name, and a path wouldn't tell them apart. The name Tapped
    // leads the click to this one, and the old name is put back because later paths may rely on
    // it.
    const std::string name = std::exchange(object->name, "Tapped");
    Tap("Tapped");
    object->name = name;
  }
  void Answer(const std::string& answer) { Tap("WindowQuestion(Clone)/Window/Answers/" + answer); }
  void Buy(const std::string& weapon) {
    Tap("Cards/" + weapon + "/Buy");
    Answer("Yes");
  }
  // The Sell button is not part of the card and acts on the chosen weapon, so the card is clicked
  // first.
  void Sell(const std::string& weapon) {
    Tap("Cards/" + weapon);
    Tap("Sell");
    Answer("Yes");
  }

  std::string Credits() { return driver.Text("Credits/Amount"); }
  // One word for each slot, from the first: "locked", or the icon of what it holds. An open slot
  // without a weapon reads "Nothing".
  std::vector<std::string> Slots() {
    std::vector<std::string> names;
    for (ItemSelector* slot : driver.Find("UI")->GetAllBelow<ItemSelector>())
      names.push_back(slot->lockElement->IsActive() ? "locked" : As<IEntity>(slot->CurrentEntity())->Icon());
    return names;
  }
  // Comes from the profile and not from the slots on the screen. The pistol has no slot but stands
  // last in the list, even when nothing was bought.
  static std::vector<std::string> Loadout() {
    std::vector<std::string> names;
    for (IWeaponEntity* weapon : ProfileArena::Current()->Loadout()) names.push_back(weapon->Icon());
    return names;
  }
};

TEST(Lobby, EscapeAnswersTheQuestionOfTheShopWithNo) {
  Customer customer;
  customer.Tap("Cards/Rifle/Buy");
  ASSERT_TRUE(customer.driver.IsActive("WindowQuestion(Clone)"));
  customer.driver.Press(engine::Key::Escape);
  customer.Run(0.5);
  EXPECT_FALSE(customer.driver.IsActive("WindowQuestion(Clone)"));
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Base);
  EXPECT_EQ(customer.Credits(), "150");
}

TEST(Lobby, ARifleIsBoughtIntoTheChosenSlotAndSoldOutOfIt) {
  Customer customer;
  MessageRecorder messages(StaticType::UI);
  EXPECT_EQ(customer.Credits(), "150");
  customer.Tap("Cards/Rifle/Buy");
  customer.Answer("No");
  EXPECT_THAT(customer.Loadout(), ElementsAre("Pistol"));

  customer.Tap<ItemSelector>(0);
  messages.Clear();
  customer.Buy("Rifle");
  EXPECT_EQ(customer.Credits(), "30");
  // Gives the place of the first message of a kind; comparing two places compares the order of
  // sending. A SelectItem that never came would stand at the end and fail the check.
  const auto first = [&](Message kind) {
    return std::ranges::find(messages.Entries(), kind, &MessageRecorder::Entry::message);
  };
  EXPECT_TRUE(first(Message::SelectItem) < first(Message::RefreshShopItemStats));
  EXPECT_EQ(customer.Of<engine::Preferences>().GetInt("_Slot_0_Weapon"), 5);
  // One more slot is open than there are weapons: a bought rifle opens the second, and its sale
  // below locks it again.
  EXPECT_THAT(customer.Slots(), ElementsAre("Rifle", "Nothing", "locked", "locked"));
  EXPECT_THAT(customer.Loadout(), ElementsAre("Rifle", "Pistol"));

  customer.Sell("Rifle");
  // The rifle cost 120 (150 down to 30) and brings back 96, four fifths of its price.
  EXPECT_EQ(customer.Credits(), "126");
  EXPECT_THAT(customer.Slots(), ElementsAre("Nothing", "locked", "locked", "locked"));
}

TEST(Lobby, WhatEachWeaponDoesFitsBelowTheCards) {
  Customer customer;
  const auto* hint = customer.driver.Get<engine::TextGraphic>("Frame/Hint");
  for (const DeviceLanguage language : {DeviceLanguage::English, DeviceLanguage::Russian}) {
    ExtensionMethods::Localization()->SetSystemLanguage(language);
    customer.Run(0.1);
    for (const char* weapon :
         {"Club", "Beacon", "Launcher", "Rifle", "Sniper", "Bazooka", "Shotgun", "MachineGun"}) {
      customer.Tap(std::string("Cards/") + weapon);
      EXPECT_EQ(hint->Text(), ExtensionMethods::Translate(std::string("about_") + weapon));
      EXPECT_LE(hint->PreferredHeight(), As<engine::Rectangle>(hint->transform)->Height()) << hint->Text();
    }
  }
}

TEST(Lobby, ALevelBringsItsWeapon) {
  const engine::TemporaryFolder folder;
  {
    Customer customer(folder.Path());
    EXPECT_EQ(customer.driver.Text("Experience/Amount"), "Level 1: 0/100 XP");
    customer.Tap("Cards/Sniper/Buy");
    EXPECT_FALSE(customer.driver.IsActive("WindowQuestion(Clone)"));
    // 130 is past the 100 that level 1 needs. The count goes on from there and isn't reset, hence
    // 130/500 at level 2.
    ProfileArena::Current()->AddExpa(130);
    ProfileArena::Current()->SetCredits(250);
  }
  // Held back before the sign-in, because the recorder has to listen when the congratulation is
  // sent.
  Customer customer(folder.Path(), false);
  MessageRecorder messages(StaticType::UI);
  customer.Tap("SignIn");
  EXPECT_EQ(messages.Count(Message::Warning), 1) << "He is congratulated";
  customer.Picture("lobby-new-weapon");
  EXPECT_EQ(customer.driver.Text("Experience/Amount"), "Level 2: 130/500 XP");
  EXPECT_TRUE(customer.driver.IsActive("Cards/Sniper/New"));
  EXPECT_TRUE(customer.driver.IsActive("Cards/Bazooka/Lock"));
  customer.Run(3);
  customer.Buy("Sniper");
  EXPECT_FALSE(customer.driver.IsActive("Cards/Sniper/New"));
  EXPECT_THAT(customer.Loadout(), ElementsAre("Sniper", "Pistol"));
}

TEST(Lobby, WeaponsFillTheSlotsWithoutGaps) {
  Customer customer;
  for (const char* weapon : {"Club", "Beacon", "Launcher"}) customer.Buy(weapon);
  EXPECT_THAT(customer.Slots(), ElementsAre("Club", "Beacon", "Launcher", "Nothing"));
  customer.Tap<ItemSelector>(1);
  customer.Tap<ItemSelector>(0);  // the later click counts
  // Slot 0 is the chosen one, so Launcher trades places with Club, which was there, and Beacon
  // keeps its slot.
  customer.Tap("Cards/Launcher");
  EXPECT_THAT(customer.Slots(), ElementsAre("Launcher", "Beacon", "Club", "Nothing"));
  // Selling from slot 0 moves Beacon and Club up one, and with two weapons left the fourth slot
  // locks.
  customer.Sell("Launcher");
  EXPECT_THAT(customer.Slots(), ElementsAre("Beacon", "Club", "Nothing", "locked"));
  EXPECT_THAT(customer.Loadout(), ElementsAre("Beacon", "Club", "Pistol"));
}

TEST(Lobby, AllIsThereAgainAfterABattleAndAfterARestart) {
  const engine::TemporaryFolder folder;
  // Runs once in the client that fought and once in a new one on the same folder. It ends on the
  // equipment page, so nothing that needs the main page can follow it.
  const auto expectAll = [](Customer& customer) {
    EXPECT_FALSE(customer.driver.IsActive("SignIn"));
    EXPECT_EQ(customer.Credits(), "30");
    EXPECT_THAT(customer.Slots(), ElementsAre("Rifle", "Nothing", "locked", "locked"));
    EXPECT_TRUE(customer.driver.IsActive("Cards/Rifle/Carried"));
    EXPECT_EQ(customer.driver.Text("HeroInfo(Clone)/Frame/Name"), "Heavy");
    customer.Tap("ToEquipment");
    EXPECT_EQ(customer.driver.Text("Window/Skin/Caption"), "Desert colours");
    EXPECT_EQ(customer.driver.Text("ItemCustomizationSlot(Clone)/Caption"), "Headband");
  };
  {
    Customer customer(folder.Path());
    customer.Buy("Rifle");
    customer.Tap<ItemUnit>(2);
    for (const char* button : {"ToEquipment", "Window/Skin/Next", "ItemCustomizationSlot(Clone)/Next",
                               "WindowEquipment(Clone)/Window/Close"})
      customer.Tap(button);
    customer.driver.Click("Start");
    customer.RunUntilLoaded();
    customer.driver.Press(engine::Key::Escape);
    customer.Run(0.4);
    customer.LeaveMatch();
    expectAll(customer);
  }
  Customer again(folder.Path());
  expectAll(again);
}

TEST(Lobby, ThePicturesOfAllHeroesShowWhatTheyWear) {
  Customer customer;
  const auto picture = [] {
    return engine::Resources::Load<engine::Sprite>("Textures/Units/Scout")->texture->AtScale(1).pixels;
  };
  const auto withBeret = picture();
  for (const char* button : {"ToEquipment", "ItemCustomizationSlot(Clone)/Next"}) customer.Tap(button);
  // Trying things on leaves the portrait as it was; closing the window is what changes it.
  EXPECT_EQ(picture(), withBeret);
  customer.Tap("WindowEquipment(Clone)/Window/Close");
  EXPECT_NE(picture(), withBeret);
}

TEST(Lobby, AMapThatWasUntickedStaysSoAfterARestart) {
  const engine::TemporaryFolder folder;
  const auto ticks = [](Customer& customer) {
    std::vector<bool> ticked;
    for (ItemMap* map : customer.driver.Find("UI")->GetAllBelow<ItemMap>())
      ticked.push_back(map->toggle->Value());
    return ticked;
  };
  {
    Customer customer(folder.Path());
    customer.Tap("ToMaps");
    customer.Tap<ItemMap>(0);
    // The client is destroyed right after this key, with no Run between, so the choice must be
    // kept by then.
    customer.driver.Press(engine::Key::Escape);
  }
  Customer again(folder.Path());
  again.Tap("ToMaps");
  EXPECT_THAT(ticks(again), ElementsAre(false, true, true));
}

TEST(Lobby, EachPageHasAWayBackOnBothScreens) {
  for (const bool isUpright : {false, true}) {
    Customer customer("", false);
    if (isUpright) customer.Turn(540, 960);
    const auto picture = [&](const std::string& name) {
      customer.Picture("lobby-" + name + (isUpright ? "-upright" : ""));
    };
    picture("SignIn");
    customer.Tap("SignIn");
    customer.Buy("Rifle");
    picture("Base");
    for (const char* button : {"ToEquipment", "ToMaps", "Main(Clone)/Exit"}) {
      customer.Tap(button);
      picture(customer.driver.Find(button)->name);
      // Made after the page has opened, so the last SetPage it holds was caused by the Escapes.
      MessageRecorder messages(StaticType::UI);
      // The second Escape follows without a pause, and must not lead past the main page.
      for (int i = 0; i < 2; i++) customer.driver.Press(engine::Key::Escape);
      customer.Run(0.4);
      EXPECT_EQ(messages.Last(Message::SetPage).Get<Page>(), Page::Base) << button;
    }
  }
}

TEST(Lobby, TheBattleMenuAsksBeforeItLetsThePlayerGo) {
  Customer customer;
  customer.StartMatch();
  customer.driver.Press(engine::Key::Escape);
  customer.Run(0.4);
  customer.Picture("arena-menu");
  customer.Tap("Menu(Clone)/Window/Leave");
  customer.Tap("ApplyExit(Clone)/Window/Answers/No");
  customer.Tap("Menu(Clone)/Window/Exit");
  customer.driver.Press(engine::Key::Escape);
  customer.Run(0.4);
  EXPECT_EQ(customer.scenes.Name(), "Arena");
  EXPECT_FALSE(customer.IsQuitRequested());
  customer.Tap("Menu(Clone)/Window/Exit");
  customer.Tap("ApplyExit(Clone)/Window/Answers/Yes");
  EXPECT_TRUE(customer.IsQuitRequested());
}

TEST(Lobby, ThePlayersDataKnowsHisWeaponAndCanKillHim) {
  for (const WeaponName weapon : {WeaponName::Pistol, WeaponName::Rifle}) {
    Customer customer;
    if (weapon == WeaponName::Rifle) customer.Buy("Rifle");
    customer.StartMatch();
    auto* data = As<IPlayerData>(ExtensionsBase::Instance(StaticType::PlayerData));
    ASSERT_TRUE(data);
    EXPECT_EQ(data->Weapon(), static_cast<int32_t>(weapon));
    // A suicide has no performer, which is reported as an error; the expectation has to stand
    // before the call.
    engine::ExpectedError nobodysFrag("Performer is null!");
    data->Suicide();
    customer.Run(0.3);
    EXPECT_FALSE(customer.Fighter("Player")->IsAlive());
  }
}

TEST(Lobby, ItFollowsAChangeOfLanguage) {
  Customer customer;
  customer.Buy("Launcher");
  customer.Tap<ItemUnit>(1);
  customer.Tap("ToSettings");
  ExtensionMethods::Localization()->SetSystemLanguage(DeviceLanguage::Russian);
  ExtensionsBase::Reaction(StaticType::UI, Message::OptionOk);
  customer.Run(0.4);
  EXPECT_EQ(customer.driver.Text("Cards/Rifle/Title"), "Винтовка");
  EXPECT_EQ(customer.driver.Text("ItemWindowSelectItem(Clone)/Title"), "Гранатомёт");
  EXPECT_EQ(customer.driver.Text("HeroInfo(Clone)/Frame/Name"), "Разведчик");
  customer.Picture("lobby-Russian");
  customer.Tap("ToEquipment");
  EXPECT_EQ(customer.driver.Text("Window/Skin/Caption"), "Лесная форма");
  EXPECT_EQ(customer.driver.Text("ItemCustomizationSlot(Clone)/Caption"), "Берет");
}

TEST(Lobby, RandomTradeKeepsTheBooksAndLeavesNothingBehind) {
  Customer customer;
  ProfileArena* profile = ProfileArena::Current();
  profile->SetCredits(1'000'000);
  // The test keeps this second account from the prices and refunds the entries name, and compares
  // it with the profile after each step.
  int32_t expected = profile->Credits();
  const auto cards = customer.driver.Find("UI")->GetAllBelow<ItemShop>();
  const auto slots = customer.driver.Find("UI")->GetAllBelow<ItemSelector>();
  for (ItemShop* card : cards)
    As<ShopEntity>(OptionalServices::Entities()->GetShopEntityByID(card->ID()))->Unlock();
  const auto send = [](Message message) { ExtensionsBase::Reaction(StaticType::UI, message); };
  const auto trade = [&](int steps) {
    for (int step = 0; step < steps; step++) {
      ItemShop* card = cards[customer.random.Int(0, std::ssize(cards))];
      auto* entry = As<ShopEntity>(OptionalServices::Entities()->GetShopEntityByID(card->ID()));
      ItemSelector* slot = slots[customer.random.Int(0, std::ssize(slots))];
      // The upper bound of Int is excluded, as the index into cards shows: Int(0, 2) lets the slot
      // be clicked about half the time, and Int(0, 3) below selects in two of three cases and
      // sells in the third.
      if (customer.random.Int(0, 2) && !slot->lockElement->IsActive()) slot->OnClick();
      if (entry->State() == ItemShopState::Priced) {
        // The price is taken before the purchase and, below, the refund before the sale, because
        // both change the entry's state.
        expected -= entry->Credits();
        card->Buy();
        send(Message::ItemShopOperationAply);
      } else if (customer.random.Int(0, 3)) {
        card->Select();
      } else {
        expected += entry->Refund();
        card->OnClick();
        customer.driver.Get<engine::Button>("Sell")->clicked();
        send(Message::ItemShopOperationAply);
      }
      customer.driver.Frame();

      ASSERT_EQ(profile->Credits(), expected);
      IStackController* stack = OptionalServices::StackController();
      for (ItemSelector* one : slots)
        ASSERT_EQ(ShopEntries::IdOf(one->CurrentEntity()), stack->GetWeaponID(one->ID()));
      // The profile's count of carried cards must equal the size of the stack, so a weapon that is
      // left in one and gone from the other shows up here.
      size_t carried = 0;
      for (ItemShop* one : cards) {
        ASSERT_EQ(one->selectedIcon->IsActive(), profile->ItemUsed(one->ID())) << one->Name();
        carried += profile->ItemUsed(one->ID());
      }
      ASSERT_EQ(stack->NormaliseStack().size(), carried);
    }
    // Gives what the trade set in motion time to finish, so the census doesn't count it.
    customer.Run(2);
  };
  // There are as many sound sources as ever played at once, which is a matter of chance.
  const auto census = [] {
    engine::Census all = engine::Census::Take();
    // Takes the sound sources out of the number of objects and sets their own count to 0: 500
    // objects with 8 sources become 492 and 0.
    all.objects -= std::exchange(all.soundSources, 0);
    return all;
  };
  trade(120);  // until each button has been seen
  const engine::Census before = census();
  trade(engine::RunLength(60, 600));
  EXPECT_EQ(census(), before);
}

// His files couldn't be written, but their upload went through.
TEST(ArenaLobby, AsksWhoseDiskWasFullWhichProgressHeKeeps) {
  const engine::TemporaryFolder folder;
  // Shared by both clients, as a server would be: what the first uploads the second finds. The
  // prepare step connects it for each.
  const auto store = std::make_shared<engine::BackendStore>();
  const TestSetup setup{.dataFolder = folder.Path(), .release = true, .prepare = [&](engine::Client& fresh) {
                          fresh.Of<engine::Backend>().line.Connect(store);
                        }};
  const auto battles = [] {
    return ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.battles");
  };
  {
    ArenaClient client(setup);
    client.Run(2);
    const engine::ExpectedError errors("", engine::ExpectedError::anyNumber);
    const engine::FullDisk full(100);
    // Set while the disk is full, so the 7 reaches the store but not the folder; the twelve
    // seconds leave time for the upload.
    battles()->Set(7);
    client.Run(12);
    client.Kill();
  }
  // Same folder, same store: the folder's older progress and the uploaded 7 now disagree, so he is
  // asked. Keeping the server's brings the 7 back.
  ArenaClient client(setup, {}, false);
  RunUntil(client, "he is asked", [] { return BehaviourBase::UI()->CurrentPage() == Page::ServerData; });
  client.Run(0.5);
  client.Picture("arena-progress");
  client.driver.Click("Server/Keep");
  client.Run(1);
  EXPECT_EQ(battles()->Value(), 7);
  EXPECT_TRUE(client.driver.IsActive("Main(Clone)/Start"));
}

}  // namespace

}  // namespace Morvik
