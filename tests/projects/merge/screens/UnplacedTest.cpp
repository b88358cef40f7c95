/*
 * Tries windows and items that the game's own content doesn't use, by giving the Harbour layouts
 * for them. The layouts tie each component's fields to children by path, and the tests find the
 * same children through the names of the cloned objects. A renamed child therefore has to be
 * changed in both places. Two tests open a window by its page and read what it shows, while the
 * last one creates an item directly and looks at its fields.
 */
#include <gtest/gtest.h>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "economy/bonuses/DataPermanentBonus.h"
#include "engine/objects/Text.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/merge/hud/ItemBoostIconDunmarrows.h"
#include "projects/merge/screens/career/WindowAchievmentDunmarrow.h"
#include "tests/projects/merge/Harbour.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {
namespace {

// What the game's own content has no place for.
const std::map<std::string, std::string> files = {{"UI/Parts/Base/Achievements.json", R"({
      "template": "UI/Windows/Dialog",
      "WindowAchievmentDunmarrow": {
        "pages": ["Achievements"], "type": "Menu", "animator": ".", "pageOnClose": "Main",
        "btnQuests": "Window/Quests", "btnBoosts": "Window/Boosts", "btnMember": "Window/Member",
        "ctrQuestsElements": "Window/QuestList", "ctrBoostsElements": "Window/BoostList",
        "ctrMemberElements": "Window/MemberList"
      },
      "children": {"Window": {"children": {
        "Head": {"Rectangle": {"size": [700, 100]}, "PanelHeader": {"root": ".", "key": "speed_title", "page": "Career"}},
        "Quests": {"template": "UI/Widgets/Button"}, "QuestList": {"Rectangle": {}},
        "Boosts": {"template": "UI/Widgets/Button"}, "BoostList": {"Rectangle": {}},
        "Member": {"template": "UI/Widgets/Button"}, "MemberList": {"Rectangle": {}}
      }}}
    })"},
                                                  {"UI/Parts/Base/Grade.json", R"({
      "template": "UI/Windows/Dialog",
      "WindowUpgradeCongratulateDunmarrow": {
        "pages": ["GemShop"], "type": "Menu", "animator": ".", "txtUpgradeDescription": "Window/Text",
        "imgUpgradeIcon": "Window/Icon"
      },
      "children": {"Window": {"children": {
        "Text": {"template": "UI/Widgets/Text"}, "Icon": {"template": "UI/Widgets/Icon"}
      }}}
    })"},
                                                  {"UI/Items/ItemType/ItemHeader.json", R"({
      "Rectangle": {"size": [700, 100]},
      "ItemHeader": {"button": "Back", "text": "Title"},
      "children": {
        "Title": {"template": "UI/Widgets/Text"},
        "Back": {"template": "UI/Widgets/Button", "UIButtonSetPage": {}}
      }
    })"},
                                                  {"UI/Items/ItemType/ItemBoostIcon.json", R"({
      "template": "UI/Widgets/Icon",
      "ItemBoostIconDunmarrows": {"icon": ".", "boostInfoText": "Text"},
      "children": {"Text": {"template": "UI/Widgets/Text"}}
    })"}};

// Exactly one of the three lists may be on at a time, starting with the members. The header isn't
// part of the window's layout: PanelHeader puts an ItemHeader under Head, with the key and page
// given there, and its Back button has to lead to that page.
TEST(MergeUnplaced, TheAchievementsShowOneTabAndTheirHeaderLeadsToItsPage) {
  Harbour harbour({.files = files});
  harbour.Open({Page::Achievements});
  const std::string window = "Achievements(Clone)/Window/";
  // Joins the names of the lists that are on, so two at once would give something like
  // "QuestMember" and fail, and none would give nothing.
  const auto shown = [&] {
    std::string lists;
    for (const char* tab : {"Quest", "Boost", "Member"}) {
      if (harbour.Hand().IsActive(window + tab + "List")) lists += tab;
    }
    return lists;
  };
  EXPECT_EQ(shown(), "Member");
  harbour.Hand().Click(window + "Quests");
  // No time is run after the click, so the tabs have to switch at once. Leaving for another page
  // below does need a run.
  EXPECT_EQ(shown(), "Quest");
  harbour.Hand().Click(window + "Boosts");
  EXPECT_EQ(shown(), "Boost");
  const std::string header = window + "Head/ItemHeader(Clone)/";
  // Compared with the translation of the key and not with fixed words, so the test holds in
  // whichever language the game starts.
  EXPECT_EQ(harbour.Hand().Get<engine::TextGraphic>(header + "Title")->Text(),
            ExtensionMethods::Translate("speed_title"));
  harbour.Hand().Click(header + "Back");
  harbour.Run(0.6);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Career);
}

// The test layout claims Page::GemShop for this window, which is why that page is opened here. The
// bonus travels as the second value of the request and supplies the text.
TEST(MergeUnplaced, AnUpgradeIsShownWithTheGradeThatItHasReached) {
  Harbour harbour({.files = files});
  auto* bonus = ExtensionsBase::GetData<DataPermanentBonus>(ReferenceType::PermatentBonuses,
                                                            "permanentBonuses.offlineTime");
  ASSERT_NE(bonus, nullptr);
  // Has to come before the page is opened. The window must then describe the grade now held, not
  // the next one on offer.
  bonus->SetGrade(1);
  harbour.Open({Page::GemShop, bonus});
  EXPECT_EQ(harbour.Hand().Get<engine::TextGraphic>("Grade(Clone)/Window/Text")->Text(),
            bonus->CurrentGrade()->Description());
}

// The four values given to Create are the icon's path, the key of the text, the id and the kind of
// icon. The first three are read back: a sprite was found, the key was translated and the id is
// still 7.
TEST(MergeUnplaced, ABoostHasItsIconAndItsText) {
  Harbour harbour({.files = files});
  // No page is opened beforehand. The boost list of the achievements window merely serves as a
  // parent for the item.
  auto* item = ExtensionMethods::Create<ItemBoostIconDunmarrows>(
      UIItemType::ItemBoostIcon,
      harbour.Client().scenes.First<WindowAchievmentDunmarrow>(true)->ctrBoostsElements,
      {"UI/Icons/Boost", "speed_title", 7, BoostIconType::None});
  ASSERT_NE(item, nullptr);
  EXPECT_NE(item->icon->Sprite(), nullptr);
  EXPECT_EQ(item->boostInfoText->Text(), ExtensionMethods::Translate("speed_title"));
  EXPECT_EQ(item->ID(), 7);
}

}  // namespace
}  // namespace Morvik
