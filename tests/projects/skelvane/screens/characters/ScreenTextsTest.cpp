/*
 * Opens the hub's windows one after another in each of two languages and measures the labels in
 * them. The test sets the language and sends page and panel requests as messages; its helpers fill
 * the windows with each side's characters, items and tasks, and ExpectReadable then judges the
 * window by its name. All helpers work on one client, so what one leaves open or chosen is where
 * the next one starts. The order matters for that reason: a side must be set before its pages are
 * requested, and a window must be open before it is measured.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <string>

#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/records/Data.h"
#include "data/references/ReferenceType.h"
#include "economy/quests/DataQuestWithDifficulties.h"
#include "economy/ranks/IRank.h"
#include "economy/ranks/IRankSystem.h"
#include "engine/graphics/TextLayout.h"
#include "engine/maths/Vector2.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/skelvane/data/abilities/DataAbilityBase.h"
#include "projects/skelvane/data/abilities/DataAbilityBindingBase.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/data/tasks/DataQuestsSkelvane.h"
#include "projects/skelvane/match/GameResult.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/screens/characters/DescriptionRequest.h"
#include "projects/skelvane/screens/characters/WindowUnitInfoSkelvane.h"
#include "projects/skelvane/screens/tasks/ItemQuestSkelvane.h"
#include "projects/skelvane/screens/workshop/ItemInventory.h"
#include "tests/projects/skelvane/screens/ScreensClient.h"
#include "ui/lists/UIItemType.h"
#include "ui/pages/Page.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/texts/ILocalization.h"
#include "ui/windows/PanelType.h"
#include "ui/windows/TabNavigator.h"

namespace Morvik {

namespace {

// No label of the window may be larger than its rectangle, or show a key or an unfilled gap.
void ExpectReadable(ScreensClient& client, const char* window) {
  // Text may have been set just before the call, so a frame passes before anything is measured.
  client.driver.Frame();
  const auto labels = client.driver.Find(std::string(window) + "(Clone)")->GetAllBelow<engine::TextGraphic>();
  // Without this check a window with no labels would pass, as the loop below would have nothing to
  // judge.
  EXPECT_FALSE(labels.empty()) << window;
  for (engine::TextGraphic* label : labels) {
    const engine::Vector2 room = As<engine::Rectangle>(label->transform)->Size();
    SCOPED_TRACE(std::string(window) + ": " + label->Text());
    // A wrapping label grows downwards, so its height is what can overflow; any other label stays
    // on its lines and can only get too wide. The small allowances are 8 units of height and 1 of
    // width.
    if (label->IsWrapping()) {
      EXPECT_LE(label->PreferredHeight(), room.y + 8);
    } else {
      EXPECT_LE(label->Layout().Width(), room.x + 1);
    }
    // A key such as "units.mona" is caught by its "s.m", and "label_version" by its "l_v". A full
    // stop followed by a space passes, and so does a decimal such as 1.5. An opening brace means
    // that a placeholder was not filled.
    EXPECT_THAT(label->Text(), testing::Not(testing::ContainsRegex("[a-z][._][a-z]|\\{")));
  }
}

// Expects the character page to be open already, as ReadSide leaves it. The biography count is
// raised to the one in the reference before the click, so that the biography tab is measured with
// that full count and not with what a new player has.
void ReadCharacter(ScreensClient& client, DataUnitSkelvane* unit) {
  unit->BiographyCount = unit->Reference()->biographyCount;
  ExtensionsBase::Reaction(StaticType::UI, Message::ItemClick, {unit->ReferenceId()});
  TabNavigator* tabs = client.driver.Get<WindowUnitInfoSkelvane>("Character(Clone)")->tabNavigator;
  // The tabs share one window, so each is measured before the next is selected.
  for (const char* tab : {"characters", "inventory", "biography", "abilities"}) {
    tabs->OnSelect(tab);
    ExpectReadable(client, "Character");
  }
  // An ability's description is asked for by a request of its own, so selecting the abilities tab
  // alone would leave these texts unmeasured.
  for (DataAbilityBindingBase* binding : unit->Abilities->Bindings()) {
    ReferenceAbility* ability = binding->Ability();
    DescriptionRequest{.kind = UIItemType::ItemAbilityMenu,
                       .anchor = nullptr,
                       .text = ability->GetString({"description"}),
                       .name = ability->GetString({"name"}),
                       .abilityId = ability->Id()}
        .Send();
    ExpectReadable(client, "Character");
  }
}

// The team is set before the page is requested, so that the page opens for this side. The same
// number then picks the characters and the workshop items to go through.
void ReadSide(ScreensClient& client, int64_t team) {
  client.Profile()->units->SetTeam(team);
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::UnitInfo});
  for (DataUnitSkelvane* unit : client.Profile()->units->GetByTeam(team)) ReadCharacter(client, unit);
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Workshop});
  ExpectReadable(client, "Workshop");
  for (DataAbilityBase* item : ItemInventory::ItemsOfTeam(team)) {
    ExtensionsBase::Reaction(StaticType::UI, Message::ShowPanel, {PanelType::Blueprint, item});
    ExpectReadable(client, "Blueprint");
  }
  // Closes the last blueprint, which would otherwise still be open when the next side or the tasks
  // are read.
  ExtensionsBase::Reaction(StaticType::UI, Message::ShowPanel, {PanelType::None});
}

void ReadTasks(ScreensClient& client) {
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Quests});
  auto* row = client.driver.Get<ItemQuestSkelvane>("Tasks(Clone)");
  for (DataQuestWithDifficulties* task : ExtensionsBase::GetDatas<DataQuestsSkelvane>(ReferenceType::Quests)
                                             ->ItemsOf<DataQuestWithDifficulties>()) {
    // Every name is put into the same row in turn, so even a task that the list doesn't show at
    // the moment is measured. The row keeps the last name for the check of the whole window below.
    row->text->SetText(ItemQuestSkelvane::NameOf(task));
    EXPECT_LE(row->text->PreferredHeight(), 88) << row->text->Text();
  }
  ExpectReadable(client, "Tasks");
}

class HuntScreenTexts : public testing::TestWithParam<DeviceLanguage> {};

// The language is set, and the translation announced, before the first page is requested. What
// follows puts a character into the middle of an upgrade, since the upgrade windows need one to
// show.
TEST_P(HuntScreenTexts, FitTheirPlaces) {
  ScreensClient client;
  BehaviourBase::Localizator()->SetSystemLanguage(GetParam());
  ExtensionsBase::Reaction(StaticType::UI, Message::TranslateAll);
  ReadSide(client, HuntTeams::hunter);
  ReadSide(client, HuntTeams::survivors);
  ReadTasks(client);

  DataUnitSkelvane* mona = client.Character("units.mona");
  // Level 4 still has a grade above it, which the next line needs; at 5 she would be at her
  // highest.
  mona->SetLevel(4);
  mona->NextGrade()->Timer()->Update(client.Profile());
  mona->LevelUpInProcess();
  // Pairs the name of a window with the request that opens it, because the two differ:
  // Page::UnitLevelUp, for example, opens "Upgraded".
  const std::pair<const char*, Params> pages[] = {
      {"Upgrade", {Page::UnitUpgrade, mona}},
      {"Upgraded", {Page::UnitLevelUp, mona}},
      {"Profile", {Page::Stat}},
      {"Rank", {Page::LevelUp, BehaviourBase::RankSystem()->GetRank(1)}},
      {"Result", {Page::Result, client.ResultOf(0)}}};
  for (const auto& [window, request] : pages) {
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, request);
    ExpectReadable(client, window);
  }

  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Workshop});
  ExtensionsBase::Reaction(
      StaticType::UI, Message::ShowPanel,
      {PanelType::Workshop, ExtensionsBase::GetData<Data>(ReferenceType::Workshop, "workshop.0")});
  ExpectReadable(client, "WorkshopSlot");
  ExtensionsBase::Reaction(StaticType::UI, Message::ShowPanel,
                           {PanelType::InventoryGift,
                            ExtensionsBase::GetData<Data>(ReferenceType::Actions, "actions.workshop.gift")});
  ExpectReadable(client, "WorkshopGift");
}

// The empty first argument gives the tests no prefix, so they end in /0 for English and /1 for
// Russian.
INSTANTIATE_TEST_SUITE_P(, HuntScreenTexts,
                         testing::Values(DeviceLanguage::English, DeviceLanguage::Russian));

}  // namespace

}  // namespace Morvik
