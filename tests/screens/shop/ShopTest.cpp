/*
 * Checks the shop from the single card up to the weapon stack that a battle uses. Operations reach
 * the ItemShopController as messages; it changes the state of the entries, while the stack keeps
 * which weapon lies in which slot. Selectors, cards, the slot panel and the stack bar are then
 * read back as plain text, so a test compares whole lists. The recorded messages show what was
 * reported and in what order, which is why several tests clear them before the step they check.
 */
#include "combat/weapons/inventory/StackController.h"
#include "combat/weapons/inventory/StackItem.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/MessageType.h"
#include "core/services/BehaviourBase.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfile.h"
#include "economy/offers/ShopEntity.h"
#include "engine/objects/Text.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Toggle.h"
#include "screens/messages/ItemOperationType.h"
#include "screens/messages/WarningMsg.h"
#include "screens/shop/ItemSelector.h"
#include "screens/shop/ItemShop.h"
#include "screens/shop/ItemShopController.h"
#include "screens/shop/ItemStackElement.h"
#include "screens/shop/WeaponToggleContainer.h"
#include "tests/screens/ShooterUiTest.h"
#include "world/flow/IEntitiesContainer.h"
#include "world/flow/ResultContext.h"
#include "world/levels/Scenes.h"
#include "world/maps/MapEntity.h"

namespace Morvik {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using enum ItemOperationType;
using enum ItemShopState;

// Ids of entries in the test catalogue. The titles expected below, such as "Club" for 2 and
// "Rifle" for 5, depend on them.
constexpr int32_t club = 2, turret = 3, launcher = 4, rifle = 5;

// Joins the catalogue, the stack and the shop controller, and turns the slots and messages into
// lists that can be compared.
class ShooterShop : public ShooterUiTest {
 protected:
  static ShopEntity* Entry(int32_t id) {
    return As<ShopEntity>(OptionalServices::Entities()->GetShopEntityByID(id));
  }
  // Sends the full form of the message, with both flags true. An operation with either flag false,
  // or without its entry, is not carried out.
  void Operate(int32_t id, ItemOperationType operation) {
    ui->Reaction(Message::ItemShopOperation, {true, Entry(id), operation, true});
  }
  // The card is always named "Card" and is looked up by that name, so a test should make no more
  // than one.
  ItemShop* Card(int32_t id, int32_t place = 0) {
    auto* card = ExtensionMethods::Create<ItemShop>(UIItemType::ItemShop, ui->transform, {place, Entry(id)});
    card->SetName("Card");
    return card;
  }
  // The selectors are named "Slot0" and so on.
  void Selectors(const std::vector<int32_t>& weapons, int32_t count = 4) {
    // A weapon's position in the list is its slot, and -1 leaves the slot empty. The -1 goes
    // through Entry as well, so the catalogue must know that id.
    for (int32_t slot = 0; int32_t id : weapons) {
      Entry(id)->SetState(Available);
      stack->AddToStack(id, slot++);
    }
    // The stack is filled before the window is made, so the selectors find their weapons from the
    // start.
    Make("Guns",
         R"("Row": {}, "WindowGuns": {"hideOnStart": false, "slotsCount": )" + std::to_string(count) + "}");
    // The selectors are searched for after a frame has passed, and named by their ID so that the
    // driver can click them.
    driver.Frame();
    for (ItemSelector* one : client.scenes.All<ItemSelector>(true))
      one->object->name = "Slot" + std::to_string(one->ID());
    // Forgets the messages of the setup, so later counts hold just what the test itself sets off.
    messages.Clear();
  }
  // Gives one text for each selector: "locked", or else its title. It needs the names that
  // Selectors gives out.
  std::vector<std::string> Slots() {
    std::vector<std::string> texts;
    for (ItemSelector* one : driver.Find("Guns")->GetAllBelow<ItemSelector>()) {
      const bool locked = one->lockElement->IsActive();
      // A locked slot can't be pressed and an open one can, which is thus checked again each time
      // the slots are read.
      EXPECT_NE(locked, one->object->Get<engine::Button>()->interactable);
      texts.push_back(locked ? "locked" : driver.Text(one->object->name + "/Title"));
    }
    return texts;
  }
  // The kinds of those that were heard, of these only.
  std::vector<Message> Heard(const std::vector<Message>& kinds) {
    // Order and repeats are kept, so comparing the result checks the sequence and the number of
    // messages too.
    std::vector<Message> heard;
    for (const auto& entry : messages.Entries()) {
      if (std::ranges::count(kinds, entry.message)) heard.push_back(entry.message);
    }
    return heard;
  }

  // Members are initialised after the base class, so these lookups rely on the services and the
  // scene that ShooterUiTest has built by then.
  IProfile* profile = OptionalServices::ShooterProfile();
  StackController* stack = As<StackController>(OptionalServices::StackController());
  ItemShopController* controller = client.scenes.First<ItemShopController>();
};

TEST_F(ShooterShop, ACardShowsTheStateOfItsEntry) {
  // The rifle costs 120, so the two Priced rows lie on either side of the limit: 120 credits can
  // buy, 119 show Buy/NoMoney. The Locked row has 500 credits and shows Buy/NoMoney all the same.
  // canBuy is false unless a row sets it.
  const struct {
    ItemShopState state;
    int32_t credits;
    std::string price;
    std::vector<std::string> marks;
    bool canBuy = false;
  } cases[] = {{Locked, 500, "120 cr", {"Lock", "Buy/NoMoney"}},
               {Priced, 120, "120 cr", {"Buy/Coin"}, true},
               {Priced, 119, "120 cr", {"Buy/NoMoney"}},
               {Available, 500, "Take", {"Take"}},
               {Selected, 500, "", {"Carried"}}};
  ItemShop* card = Card(rifle, 2);
  // The card was made for place 2, and its x position follows from the place.
  EXPECT_EQ(card->rectTransform->AnchoredPosition().x, 584);
  Entry(rifle)->SetLevel(7);
  for (const auto& one : cases) {
    Entry(rifle)->SetState(one.state);
    profile->SetCredits(one.credits);
    card->SetShopItemStateIcon(Entry(rifle));
    // Starts with all the names and removes the hidden ones, so the lists in the cases must keep
    // this order. Border and New are in no case and must therefore stay hidden.
    std::vector<std::string> marks = {"Lock", "Buy/NoMoney", "Buy/Coin", "Take", "Carried", "Border", "New"};
    std::erase_if(marks, [&](const std::string& mark) { return !driver.IsActive("Card/" + mark); });
    EXPECT_EQ(marks, one.marks);
    EXPECT_EQ(driver.Text("Card/Price"), one.price);
    EXPECT_EQ(card->buyButton->IsOn() && card->buyButton->interactable, one.canBuy);
    if (one.state == Locked) {
      EXPECT_EQ(driver.Text("Card/Lock/Level"), "7");
    }
  }
}

TEST_F(ShooterShop, OnlyAQuickSecondClickOnAShownCardIsADoubleOne) {
  ItemShop* card = Card(rifle);
  // Tells whether a click after the given pause counts as double. The plain click must be the last
  // message, so a double one is reported before it.
  const auto doublesAfter = [&](double seconds) {
    messages.Clear();
    driver.Wait(seconds);
    card->OnClick();
    EXPECT_EQ(messages.Entries().back().message, Message::ItemShopClick);
    return messages.Count(Message::ItemDoubleClick) > 0;
  };
  EXPECT_FALSE(doublesAfter(0));
  EXPECT_TRUE(doublesAfter(0.3));
  // The double click has used up the pair, so a click right after it is a first one again.
  EXPECT_FALSE(doublesAfter(0));
  EXPECT_TRUE(doublesAfter(0.4));  // the first wait would have ended meanwhile
  EXPECT_FALSE(doublesAfter(0));
  // Together with the 0.4 above this places the limit between 0.4 and 0.7 seconds.
  EXPECT_FALSE(doublesAfter(0.7));
  // The late click was a first one, and the card is hidden while that click still waits for a
  // second. Once shown again, the card must not take a click 5 seconds later for the second.
  card->Active(false);
  card->Active(true);
  EXPECT_FALSE(doublesAfter(5));
}

TEST_F(ShooterShop, OnlyConfirmedOperationsAreCarriedOutAndEachIsReported) {
  // One of the flags is false in the first two messages, and the third has no entry. The count of
  // three means that nothing was sent in reply.
  ui->Reaction(Message::ItemShopOperation, {true, Entry(rifle), Buy, false});
  ui->Reaction(Message::ItemShopOperation, {false, Entry(rifle), Buy, true});
  ui->Reaction(Message::ItemShopOperation, {true, Buy, true});
  EXPECT_EQ(messages.Entries().size(), 3u);

  // One credit less than the price: the rifle stays Priced, but the operation is still reported.
  profile->SetCredits(119);
  Operate(rifle, Buy);
  EXPECT_EQ(Entry(rifle)->State(), Priced);
  EXPECT_THAT(Heard({Message::SelectItem, Message::RefreshShopItemStats}),
              ElementsAre(Message::SelectItem, Message::RefreshShopItemStats));

  Entry(club)->SetState(Locked);
  Operate(club, Unlock);
  Operate(club, Buy);
  Operate(club, Set);
  EXPECT_EQ(Entry(club)->State(), Available);  // it has no place in the stack
  // After this message the same Set succeeds, and the club goes from Available to Selected.
  Send(Message::AddToStackNew, {false});
  Operate(club, Set);
  EXPECT_EQ(Entry(club)->State(), Selected);
  // One of the two is the message sent by the test, so the operations add exactly one.
  EXPECT_EQ(messages.Count(Message::AddToStackNew), 2);
}

TEST_F(ShooterShop, AnEmptyCatalogueHasNoDetailedEntry) {
  // Without a list the club becomes the detailed entry; an empty list must clear it, not leave the
  // club behind.
  Send(Message::EntitiesInited);
  EXPECT_EQ(controller->DetailedEntity(), Entry(club));
  Send(Message::EntitiesInited, {std::vector<Ref<IShopEntity>>()});
  EXPECT_EQ(controller->DetailedEntity(), nullptr);
  Send(Message::AddToStackNew, {false});
  // The one counted is the test's own message; with no detailed entry nothing more follows.
  EXPECT_EQ(messages.Count(Message::AddToStackNew), 1);
}

TEST_F(ShooterShop, WhatARankHasUnlockedIsCongratulated) {
  Entry(rifle)->SetState(Locked);
  Entry(rifle)->SetLevel(1);
  // Level 1 is still out of reach, so this request unlocks nothing. The next message has a level
  // within reach but is an Answer, which unlocks nothing either. Both conditions are met by the
  // last request.
  Send(Message::RefreshShopItemStats, {MessageType::Request});
  Entry(rifle)->SetLevel(0);
  Send(Message::RefreshShopItemStats, {MessageType::Answer});
  EXPECT_EQ(messages.Count(Message::Warning), 0);
  Send(Message::RefreshShopItemStats, {MessageType::Request});
  // Stops the test here on failure, because the next line reads the last warning and needs one to
  // exist.
  ASSERT_EQ(messages.Count(Message::Warning), 1);
  EXPECT_EQ(messages.Last(Message::Warning).Get<WarningMsg>()->Header(), "Congratulations!");
}

TEST_F(ShooterShop, SlotsOpenOneAfterAnotherAndNeverBeyondTheStack) {
  Selectors({club, -1, rifle, launcher}, 5);
  // The first empty slot is the last open one. Rifle and launcher lie behind the gap, so their
  // slots are locked although the stack holds them.
  EXPECT_THAT(Slots(), ElementsAre("Club", "Empty", "locked", "locked", "locked"));
  // The chosen slot receives the purchase. With the gap filled the next two open, while the fifth
  // stays locked because the stack has four places.
  driver.Click("Slot1");
  Operate(turret, Buy);
  EXPECT_THAT(Slots(), ElementsAre("Club", "Turret", "Rifle", "Launcher", "locked"));
  // Selling the club moves the gap to the front, which locks all the others.
  Operate(club, Sell);
  EXPECT_THAT(Slots(), ElementsAre("Empty", "locked", "locked", "locked", "locked"));
}

TEST_F(ShooterShop, ASlotTakesOnlyWhatIsOwnedAndFreeWhileItIsChosen) {
  Selectors({club, rifle});
  // Plays the part of the item list, answering the slot's question with an entry.
  const auto answer = [&](int32_t id) { Send(Message::SelectItem, {MessageType::Answer, Entry(id), false}); };
  Entry(turret)->SetState(Available);
  // No slot has been chosen yet, so the answer must not place the turret.
  answer(turret);
  EXPECT_EQ(messages.Last(Message::ItemChange).Get<int32_t>(), 0);
  driver.Click("Slot2");
  EXPECT_TRUE(driver.IsActive("Slot2/Border"));
  // Cancelling ends the choice of Slot2, so the turret that follows is not placed either.
  Send(Message::CancelPage);
  answer(turret);
  // The launcher is not owned and the club already lies in Slot0. A refusal ends the choice too,
  // as the border shows.
  for (int32_t refused : {launcher, club}) {
    driver.Click("Slot2");
    answer(refused);
    EXPECT_FALSE(driver.IsActive("Slot2/Border"));
  }
  EXPECT_THAT(Heard({Message::WeaponChase}), IsEmpty());

  driver.Click("Slot1");
  // The turret replaces the rifle in Slot1: the rifle is only owned again and the turret is
  // carried.
  answer(turret);
  EXPECT_THAT(stack->GetWeaponIDList(), ElementsAre(club, turret, -1, -1));
  EXPECT_EQ(Entry(rifle)->State(), Available);
  EXPECT_EQ(Entry(turret)->State(), Selected);
  driver.Click("Slot1");
  // The -1 empties the chosen slot, which locks the ones behind it.
  answer(-1);
  EXPECT_THAT(Slots(), ElementsAre("Club", "Empty", "locked", "locked"));
}

TEST_F(ShooterShop, ASlotFollowsChangesThatItDidNotMake) {
  Selectors({club});
  // The weapon is added without a selector being chosen and lands in the first free slot.
  stack->AddNewWeapon(rifle);
  EXPECT_THAT(Slots(), ElementsAre("Club", "Rifle", "Empty", "locked"));
  // The rifle moves from slot 1 to slot 0 and pushes out the club. It isn't held twice, so slot 1
  // is empty afterwards.
  Send(Message::WeaponChase, {rifle, WeaponSlot::Primary, 0});
  EXPECT_THAT(Slots(), ElementsAre("Rifle", "Empty", "locked", "locked"));
}

TEST_F(ShooterShop, ThePanelOfSlotsIsSeenWhileItsKeyIsHeld) {
  stack->AddToStack(rifle, 1);
  Make("Panel", R"("Rectangle": {}, "template": "UI/Windows/BattleSlots")");
  Send(Message::SetStackElements);
  EXPECT_EQ(CountOf<ItemShop>(), 4u);
  EXPECT_EQ(driver.Find("Panel")->GetAllBelow<ItemShop>(true).at(1)->ID(), rifle);
  // The order matters, since each row starts from the panel the one before has left. PlayerDead
  // doesn't open the panel, nor does it close one that TabPressed has opened; a false first value
  // closes it.
  for (const auto& [show, context, isSeen] : {std::tuple(true, ResultContext::PlayerDead, false),
                                              {true, ResultContext::TabPressed, true},
                                              {true, ResultContext::PlayerDead, true},
                                              {false, ResultContext::PlayerDead, false}}) {
    Send(Message::Result, {show, context});
    EXPECT_EQ(driver.IsActive("Panel"), isSeen);
  }
}

TEST_F(ShooterShop, TheBarShowsTheFrontOfTheStackAndFollowsItInABattle) {
  stack->AddToStack(club, 0);
  stack->AddToStack(rifle, 2);
  Make("Bar", R"("Rectangle": {}, "template": "UI/Windows/BattleStack")");
  const auto shown = [&] {
    std::vector<std::string> texts;
    for (ItemStackElement* one : driver.Find("Bar")->GetAllBelow<ItemStackElement>()) {
      // Reads as number, weapon ID, charge and whether the toggle is on, as in "1: 5 0.5 True".
      texts.push_back(engine::Text::Format("{0}: {1} {2} {3}", one->number->Text(), one->ID(),
                                           one->charge->FillAmount(), one->toggle->Value()));
    }
    return texts;
  };
  // The empty item ends the front of the stack, so the club behind it must not appear.
  std::vector<Ref<StackItem>> items = {New<StackItem>(rifle), New<StackItem>(turret), StackItem::Empty(),
                                       New<StackItem>(club)};
  items[0]->weaponCharge = 0.5f;
  Send(Message::StackWeaponTaken, {WeaponSlot::Primary, rifle, items});
  // Outside a battle the bar keeps to the stack, where slot 1 is empty, and ignores the items of
  // the message.
  EXPECT_THAT(shown(), ElementsAre("1: 2 1 True"));
  // The same message is sent again, so the different result comes from this flag alone.
  As<MapEntity>(BehaviourBase::ScenesManager()->Current())->isBattle = true;
  Send(Message::StackWeaponTaken, {WeaponSlot::Primary, rifle, items});
  EXPECT_THAT(shown(), ElementsAre("1: 5 0.5 True", "2: 3 1 False"));
  Send(Message::StackWeaponTaken, {WeaponSlot::Primary, -1, std::vector<Ref<StackItem>>()});
  EXPECT_THAT(shown(), IsEmpty());
}

TEST_F(ShooterShop, EachHeroKeepsHisOwnChoiceOfWeapon) {
  const std::string toggle = R"({"Toggle": {"changed": "ToggleReactor.Select"}, "ToggleReactor": {}})";
  auto* choice = Make<WeaponToggleContainer>(
      "Choice",
      R"("WeaponToggleContainer": {"message": "WeaponChase", "saveKey": "Weapon", "slot": "Secondary"},
                   "children": {"A": )" +
          toggle + ", \"B\": " + toggle + "}");
  const auto choose = [&](int32_t hero, int32_t weapon) {
    Send(Message::HeroChase, {hero});
    // The toggle is set first and Select called after it, with the index of the toggle as the
    // weapon.
    choice->toggles[weapon]->SetValue(true);
    choice->Select(weapon);
  };
  choose(0, 1);
  choose(1, 0);
  // The saved choice is restored one frame later. Until then current still holds 0, the choice of
  // hero 1; after the frame it is 1, as chosen for hero 0.
  ui->Reaction(Message::HeroChase, {0});
  EXPECT_EQ(choice->current, 0);
  driver.Frame();
  EXPECT_EQ(choice->current, 1);
  EXPECT_THAT(messages.Texts(), testing::Contains("WeaponChase 1, Secondary"));
}

}  // namespace

}  // namespace Morvik
