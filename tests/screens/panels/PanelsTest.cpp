/*
 * Builds single panels from JSON written in the tests and checks how they answer messages and
 * clicks. SmallPanels covers a caption that hides itself, a shop tab, the page switcher and a
 * player's request; QuestList covers a window that fills a list. The blank players and the
 * counting list item stand in for game data, and the recorder from UiTest tells what the panels
 * sent.
 */
#include "economy/offers/ItemShopType.h"
#include "engine/graphics/TextLayout.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "screens/panels/PanelChooseRequest.h"
#include "screens/panels/WindowTabs.h"
#include "tests/support/Blanks.h"
#include "tests/ui/UiTest.h"
#include "ui/lists/ListItem.h"
#include "ui/windows/Window.h"

namespace Morvik {

// Counts how often the list initializes it, which tells a refreshed item from a newly created one.
class RefreshedItem : public ListItem {
 public:
  void Initialize(const Params&) override { times++; }

  int32_t times = 0;
};
// Content can then name the class, as the quest item of QuestList does.
ENGINE_TYPE(RefreshedItem)

namespace {

// The name carries a size tag, to show whether a player's text can act as markup.
class ShoutingPlayer : public BlankPlayer {
 public:
  std::string Name() override { return "<size=400>Bo"; }
};

class SmallPanels : public UiTest {
 protected:
  SmallPanels() : UiTest({.files = {{"Texts/Asking.texts", R"({"asking": {"EN": "{0} <b>asks</b>"}})"}}}) {}
};

TEST_F(SmallPanels, OnlyTheCloseButtonOfACaptionChangesThePage) {
  Make("Note", R"("PanelSimpleShow": {"selfRect": "Body", "caption": "Body", "buttonClose": "Body/Close",
      "withTween": true, "useHideRoutine": true, "soundShow": -1},
      "children": {"Body": {"Label": {}, "children": {"Close": {"template": "UI/Widgets/Button"}}}})");
  EXPECT_FALSE(driver.IsActive("Note/Body"));
  // Both rounds together last 4 seconds, longer than the 3 that the caption is given, so the
  // second message must start the time anew. The 1.1 seconds further down bring the last round to
  // 3.1 and find it hidden.
  for (int32_t round = 0; round < 2; round++) {
    ui->Reaction(Message::ShowSimplePanel, {3, "2/5"});
    driver.Wait(2);
    EXPECT_TRUE(driver.IsActive("Note/Body"));
  }
  EXPECT_EQ(driver.Text("Note/Body"), "2/5");
  driver.Wait(1.1);
  EXPECT_FALSE(driver.IsActive("Note/Body"));
  ui->Reaction(Message::ShowSimplePanel, {1});
  // A single true hides the caption at once, long before its second is over. None of these ways of
  // hiding may request a page.
  ui->Reaction(Message::ShowSimplePanel, {true});
  EXPECT_FALSE(driver.IsActive("Note/Body"));
  EXPECT_EQ(messages.Count(Message::RequestPage), 0);

  // Without parameters the caption is shown as well and is still there after 2 seconds. Only its
  // close button leads to the base.
  ui->Reaction(Message::ShowSimplePanel, {});
  driver.Wait(2);
  Tap("Note/Body/Close");
  EXPECT_FALSE(driver.IsActive("Note/Body"));
  EXPECT_EQ(messages.Last(Message::RequestPage).Get<Page>(), Page::Base);
}

TEST_F(SmallPanels, ATabTellsItsCategory) {
  auto* tab = Make<WindowTabs>(
      "Tab", R"("Image": {}, "Button": {}, "WindowTabs": {"itemType": "ItemVest", "bodyImage": "."})");
  Tap("Tab");
  EXPECT_EQ(messages.Last(Message::TabShopSelect).Get<IShopTabs>(), tab);
  EXPECT_EQ(messages.Last(Message::TabShopSelect).Get<ItemShopType>(), ItemShopType::ItemVest);
  tab->Collapse();
  EXPECT_EQ(tab->bodyImage->color.r, 0);
  // A disabled tab ignores the tap, so the count stays at the one message from before.
  tab->SetEnabled(false);
  Tap("Tab");
  EXPECT_EQ(messages.Count(Message::TabShopSelect), 1);
}

TEST_F(SmallPanels, TheSwitcherStaysUntilTheBattle) {
  auto* window = Make<Window>("Switcher", R"("DelPageSwitcher": {})");
  // Each row goes on from the state the row before left. The same SetPage to the shop is hidden
  // before SignIn and shown after it, and a SetPage also brings the switcher back after the
  // battle.
  for (auto [message, page, isShown] : {std::tuple{Message::SetPage, Page::Shop, false},
                                        {Message::SignIn, Page::Base, true},
                                        {Message::SetPage, Page::Shop, true},
                                        {Message::ToBattle, Page::None, false},
                                        {Message::SetPage, Page::Base, true},
                                        {Message::ToGameMode, Page::None, false}}) {
    ui->Event(message, {page});
    EXPECT_EQ(window->OnScreen(), isShown) << engine::ToText(message);
  }
}

TEST_F(SmallPanels, ARequestIsAnsweredWithItsPlayer) {
  const std::string members = R"("children": {"Text": {"Label": {}},
      "Yes": {"template": "UI/Widgets/Button", "Rectangle": {"position": [0, -200]}},
      "No": {"template": "UI/Widgets/Button", "Rectangle": {"position": [0, -400]}}},
      "PanelChooseRequest": {"textMessage": "Text", "buttonAccept": "Yes", "buttonReject": "No", "messageKey": "asking",
      "messageOnShow": "ItemClick", "messageOnAccept": "SelectItem")";
  // The shared JSON is completed in two ways: without a view, and with one whose Close animation
  // takes 0.5 seconds. The answers must be the same and only the moment of hiding differs.
  for (
      const char* rest :
      {"}",
       R"(, "viewPanel": "."}, "UTView": {"sets": [["Close", [["Scale", "Entire", {"x": 1, "y": 1}, 0.5]]]]})"}) {
    auto* panel = Make<PanelChooseRequest>("Request", members + rest);
    const Ref<IPlayer> other = New<ShoutingPlayer>();
    EXPECT_FALSE(panel->object->IsActive());
    ui->Reaction(Message::ItemClick, {other});
    driver.Frame();
    // The tag in the name has to come out as plain characters, while the bold tag of the message
    // template still works as markup.
    EXPECT_EQ(engine::TextLayout::WithoutMarkup(panel->textMessage->Text()), "<size=400>Bo asks");
    EXPECT_TRUE(panel->textMessage->HasMarkup());
    messages.Clear();
    Tap("Request/No");
    EXPECT_EQ(messages.Count(PanelChooseRequest::noMessage) + messages.Count(Message::SelectItem), 0);
    // Right after the tap a panel without a view is already hidden, while one with a view is still
    // playing its Close.
    EXPECT_EQ(panel->object->IsActive(), panel->View() != nullptr);

    ui->Reaction(Message::ItemClick, {other});
    driver.Wait(1);
    Tap("Request/Yes");
    EXPECT_EQ(messages.Last(Message::SelectItem).Get<IPlayer>(), other.Get());
    driver.Wait(0.6);
    EXPECT_FALSE(panel->object->IsActive());
    // Removed at once, because the next round makes another panel named Request that listens to
    // the same message.
    engine::Scenes::DestroyNow(panel->object);
  }
}

class QuestList : public UiTest {
 protected:
  QuestList()
      : UiTest(
            {.content = "economy",
             .files = {{"UI/Items/ItemType/ItemQuest.json", R"({"Rectangle": {}, "RefreshedItem": {}})"}}}) {}
};

TEST_F(QuestList, ItIsDrawnOnceAndThenRefreshed) {
  auto* window = Make<Window>("Quests", R"("WindowQuestsCommon": {"root": "."})");
  // Two showings with a hiding between them must initialize each item twice. New items on the
  // second showing would have counted 1, and a refresh on hiding would make it 3.
  for (bool show : {true, false, true}) window->Show(show);
  const std::vector<RefreshedItem*> items = window->object->GetAllBelow<RefreshedItem>();
  ASSERT_FALSE(items.empty());
  for (const RefreshedItem* item : items) EXPECT_EQ(item->times, 2);
}

}  // namespace
}  // namespace Morvik
