/*
 * Opens the hub's pages and panels one after another and expects the centre of each button that
 * can be pressed to lie on the screen. The test runs once for each pair of screen size and
 * language. It fills the account first, because several pages need a box, a character or a rank to
 * show. Both loops pass through the same helper, which waits, checks the buttons and may leave a
 * picture.
 */
#include "core/services/BehaviourBase.h"
#include "data/records/Data.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "economy/ranks/IRank.h"
#include "economy/ranks/IRankSystem.h"
#include "engine/device/Key.h"
#include "engine/device/Screen.h"
#include "engine/objects/Text.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "projects/skelvane/data/abilities/DataAbilityBase.h"
#include "projects/skelvane/match/GameResult.h"
#include "projects/skelvane/screens/tasks/WindowQuestsAlertSkelvane.h"
#include "tests/projects/skelvane/screens/ScreensClient.h"
#include "tests/support/RunLength.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/texts/ILocalization.h"
#include "ui/windows/PanelType.h"

namespace Morvik {

namespace {

struct ScreenCase {
  int32_t width, height;
  DeviceLanguage language;
};

class HuntScreenSizes : public testing::TestWithParam<ScreenCase> {};

// The centre of each button, wherever a page puts it.
void ExpectButtonsOnScreen(ScreensClient& client, const std::string& page) {
  // The limits come from the client's own screen, so the size that the test has set is also the
  // one it is measured against.
  const engine::Vector2 size = client.Of<engine::Screen>().Size();
  for (engine::Button* button : client.scenes.All<engine::Button>()) {
    // The banner of a completed task waits off the screen.
    if (!button->interactable || button->object->GetAbove<WindowQuestsAlertSkelvane>()) continue;
    const engine::Vector3 place = button->transform->Position();
    // The comparisons are strict: on a screen of 1280 by 720 a centre at x = 1280 or y = 0 already
    // fails. A button that only sticks out with its border passes.
    EXPECT_TRUE(place.x > 0 && place.x < size.x && place.y > 0 && place.y < size.y)
        << page << ": " << button->object->name << " at " << place.x << ", " << place.y;
  }
}

TEST_P(HuntScreenSizes, NoPagePutsAButtonOffTheScreen) {
  const ScreenCase& screen = GetParam();
  // The size has to be set in prepare, on the fresh client, so that the first page is already laid
  // out for it.
  ScreensClient client({.client = {.prepare = [&](engine::Client& fresh) {
                          fresh.Of<engine::Screen>().width = screen.width;
                          fresh.Of<engine::Screen>().height = screen.height;
                        }}});
  BehaviourBase::Localizator()->SetSystemLanguage(screen.language);
  client.Give("resources.soft", 2400);
  for (const char* box : {"lootboxes.0", "lootboxes.1", "lootboxes.2"}) client.GiveBoxes(box, 1);
  DataUnitSkelvane* mona = client.Character("units.mona");
  auto* box = ExtensionsBase::GetData<DataLootBoxUniversal>(ReferenceType::LootBoxes, "lootboxes.1");
  const auto look = [&](const std::string& page) {
    // A page or panel gets 0.6 seconds to come to its place before the positions are read.
    client.Run(0.6);
    ExpectButtonsOnScreen(client, page);
    if (engine::RunLength(0, 1) == 1)  // at its full length the test also leaves pictures to look at
      client.Picture(engine::Text::Format("sizes/{0}-{1}-{2}", screen.width,
                                          screen.language == DeviceLanguage::English ? "en" : "ru", page));
  };
  const std::pair<Page, Params> pages[] = {
      {Page::Base, {}},
      {Page::Settings, {}},
      {Page::Shop, {}},
      {Page::Tournament, {}},
      {Page::Friends, {}},
      {Page::FriendsAdd, {}},
      {Page::Instagram, {}},
      {Page::ApplyExit, {}},
      {Page::RateUs, {}},
      {Page::UpdateInfo, {"label_version_caption", "label_version_text"}},
      {Page::LootBoxInfo, {box}},
      {Page::PurchaseBought, {BehaviourBase::RankSystem()->GetRank(1)->Rewards()->items.front().Get()}},
      {Page::UnitInfo, {}},
      {Page::UnitUpgrade, {mona}},
      {Page::UnitLevelUp, {mona}},
      {Page::Workshop, {}},
      {Page::Quests, {}},
      {Page::Stat, {}},
      {Page::LevelUp, {BehaviourBase::RankSystem()->GetRank(1)}},
      {Page::Result, {client.ResultOf(900)}}};
  for (const auto& [page, payload] : pages) {
    // The page goes first and what it shows follows: for the box page the request becomes
    // LootBoxInfo, then the box.
    Params request{page};
    request.Append(payload);
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, request);
    look(engine::ToText(page));
  }
  client.Open(Page::Workshop);
  const std::pair<const char*, Params> panels[] = {
      {"Slot", {PanelType::Workshop, ExtensionsBase::GetData<Data>(ReferenceType::Workshop, "workshop.0")}},
      {"Blueprint", {PanelType::Blueprint, client.Item("items.painkiller")}},
      {"Gift",
       {PanelType::InventoryGift,
        ExtensionsBase::GetData<Data>(ReferenceType::Actions, "actions.workshop.gift")}}};
  // The panels are shown over the workshop that was opened above. Escape after each one keeps it
  // from lying under the next.
  for (const auto& [name, request] : panels) {
    ExtensionsBase::Reaction(StaticType::UI, Message::ShowPanel, request);
    look(name);
    client.driver.Press(engine::Key::Escape);
  }
}

// The widest screen is tried in both languages, the other two in one each. The empty first
// argument leaves the names of the cases without a prefix.
INSTANTIATE_TEST_SUITE_P(, HuntScreenSizes,
                         testing::Values(ScreenCase{1280, 720, DeviceLanguage::English},
                                         ScreenCase{1024, 768, DeviceLanguage::Russian},
                                         ScreenCase{2400, 1080, DeviceLanguage::Russian},
                                         ScreenCase{2400, 1080, DeviceLanguage::English}));

}  // namespace

}  // namespace Morvik
