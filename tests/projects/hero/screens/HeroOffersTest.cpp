/*
 * Plays through a skin offer window and a stage picker in a running game. Each test opens a page
 * or builds a panel, clicks objects by their scene path, lets game time pass, and then reads the
 * current page, the sent messages or the chosen stage. Time has to pass between a click and its
 * check, because the effects come over later frames.
 */
#include <gtest/gtest.h>

#include "engine/ui/canvas/Canvas.h"
#include "projects/hero/data/skins/DataUnitHero.h"
#include "projects/hero/data/stages/DataStageHero.h"
#include "projects/hero/screens/skins/ItemSkinOffer.h"
#include "projects/hero/world/GameControllerHero.h"
#include "tests/projects/hero/HeroGame.h"
#include "tests/support/MessageRecorder.h"
#include "ui/pages/IUI.h"

namespace Morvik {
namespace {

// The game lends no skins, so it has neither this window nor its items.
const std::map<std::string, std::string> rentPage = {
    {"UI/Parts/Base/Rent.json", R"({
       "Rectangle": {"size": [900, 400]},
       "WindowRentSkins": {"pages": ["SkinOffer"], "skinsOfferPlacer": "Row"},
       "children": {"Row": {"Rectangle": {"size": [900, 300]}, "Row": {}}}
     })"},
    {"UI/Items/ItemType/ItemSkinInformer.ItemSkinOffer.json", R"({
       "template": "UI/Widgets/IconButton",
       "ItemSkinOffer": {"skinIcon": "Icon", "applySkinButton": "."}
     })"},
};

TEST(HeroRentPage, OffersThreeSkinsThatThePlayerLacks) {
  HeroGame game(rentPage);
  MessageRecorder messages(StaticType::UI);
  game.Open(Page::SkinOffer);
  EXPECT_EQ(game.Client().scenes.All<ItemSkinOffer>().size(), 3);
  game.Hand().Click("Rent(Clone)/Row/ItemSkinInformer.ItemSkinOffer(Clone)");
  game.Run(0.3);
  // The message carries the skin behind the clicked item, still unbought: a click only asks for
  // the rent.
  auto* chosen = messages.Last(Message::RentSkin).Get<DataUnitHero>();
  ASSERT_NE(chosen, nullptr);
  EXPECT_FALSE(chosen->Bought());
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Base);

  // One is his already, and another one is left.
  for (DataUnitHero* unit : game.Units()->DrawUnowned(game.Units()->Items().size() - 2))
    unit->SetBought(true);
  // With N skins, N - 2 of the N - 1 unowned ones were just bought, so a single offer is left
  // instead of three.
  game.Open(Page::SkinOffer);
  EXPECT_EQ(game.Client().scenes.All<ItemSkinOffer>().size(), 1);
  game.Open(Page::Base);
  // Now nothing is left to offer, and opening the page must end on Base instead of in an empty
  // window.
  game.Units()->DrawUnowned(1).front()->SetBought(true);
  game.Open(Page::SkinOffer);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Base);
}

TEST(HeroDevelopers, JumpToAnyStage) {
  HeroGame game;
  EXPECT_FALSE(game.Hand().IsActive("Development(Clone)/Open"));
  // The flag is set before the second panel is made. Its own name keeps its path apart from the
  // panel checked above.
  game.Client().scenes.First<GameControllerHero>()->devMode = true;
  game.Client()
      .Make(R"({"template": "UI/Parts/Common/Development"})",
            game.Client().scenes.First<engine::Canvas>()->transform)
      ->name = "Mine";
  game.Run(0.1);
  game.Hand().Click("Mine/Open");
  game.Run(0.3);
  EXPECT_EQ(game.Hand().Text("Mine/Stages/Rows/ItemDevLevel(Clone)"), "[0] Clover Steps");
  auto* rows = game.Hand().Find("Mine/Stages/Rows");
  // The rows share one name, so the fourth is renamed to be found by path. Child 3 counts from
  // zero and must lead to stage 3.
  rows->transform->Child(3)->object->name = "Fourth";
  game.Hand().Click("Mine/Stages/Rows/Fourth");
  game.Run(0.3);
  EXPECT_EQ(game.Stages()->CurrentStage(), 3);
}

}  // namespace
}  // namespace Morvik
