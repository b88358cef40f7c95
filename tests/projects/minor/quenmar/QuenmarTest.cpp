/*
 * Runs the Quenmar menu in a test client and checks the layout of its tiles, its warning and
 * handbook, the way from loading to the first page, the picture behind the pages and the main data
 * record. The fixture's constructor waits for the menu, so each test begins with it open and
 * settled. Tests click through driver or build further windows beside the menu, let time run for
 * layout and animation, and then read places, texts or recorded messages.
 */
#include <string>
#include <vector>

#include <gmock/gmock.h>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/toolkit/UTParams.h"
#include "data/values/DataBool.h"
#include "economy/resources/DataResource.h"
#include "engine/device/Screen.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "projects/minor/quenmar/data/DataQuenmar.h"
#include "projects/minor/quenmar/screens/ItemFundo.h"
#include "projects/minor/quenmar/screens/WindowLoadingScreenQuenmar.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunUntil.h"
#include "tests/support/TestClient.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik::UI::QUENMAR {

namespace {

using engine::Vector2;
using testing::ElementsAre;

class Quenmar : public testing::Test {
 protected:
  // The members below are built before this body runs, so the client is ready here.
  Quenmar() {
    RunUntil(client, "the menu opens", [&] { return client.scenes.Find("Menu"); });
    client.Run(1);
  }

  engine::Rectangle* Place(const std::string& path) {
    return As<engine::Rectangle>(client.driver.Find(path)->transform);
  }

  TestClient client{{.project = "quenmar"}};
  // Refers into client and therefore has to be declared after it.
  engine::Driver& driver = client.driver;
};

// Makes a second menu of a fixed size, named "Full" because the open one has tiles of the same
// names. The numbers fit together: low tiles sit 467 apart and are 417 high, leaving gaps of 50,
// and two of them with one gap make 884, the height of a tall tile.
TEST_F(Quenmar, TheMenuFillsItsWindowWithTwoTallAndFourLowTiles) {
  client
      .Make(R"({"Rectangle": {"size": [1080, 1920]}, "WindowMenuQuenmar": {"permanent": true}})",
            client.scenes.Find("Tiles")->transform->Parent())
      ->name = "Full";
  client.Run(1);
  const struct {
    const char* name;
    Vector2 size, place;
    const char* text;
  } tiles[] = {
      {"ItemL_0", {465, 884}, {-257, 467}, "Training"},  {"ItemL_1", {465, 884}, {-257, -467}, "Towers"},
      {"ItemR_0", {465, 417}, {257, 701}, "Statistics"}, {"ItemR_1", {465, 417}, {257, 234}, "Achievements"},
      {"ItemR_2", {465, 417}, {257, -233}, "Options"},   {"ItemR_3", {465, 417}, {257, -700}, "Coming soon"},
  };
  for (const auto& tile : tiles) {
    const std::string path = std::string("Full/") + tile.name;
    EXPECT_EQ(Place(path)->Size(), tile.size) << tile.name;
    EXPECT_EQ(Place(path)->AnchoredPosition(), tile.place) << tile.name;
    EXPECT_EQ(driver.Text(path), tile.text);
  }
}

// Also when the screen is turned while the menu is open.
TEST_F(Quenmar, NoIconCoversTheTextOfItsTile) {
  auto& screen = client.Of<engine::Screen>();
  for (const Vector2& size : {Vector2{1080, 1920}, Vector2{1920, 1080}, Vector2{1024, 768}}) {
    screen.width = static_cast<int32_t>(size.x);
    screen.height = static_cast<int32_t>(size.y);
    client.Run(0.2);
    const auto menu = Place("Tiles")->WorldCorners();
    for (const char* tile : {"ItemL_0", "ItemL_1", "ItemR_0", "ItemR_1", "ItemR_2", "ItemR_3"}) {
      const auto frame = Place(tile)->WorldCorners();
      const auto icon = Place(std::string(tile) + "/Icon")->WorldCorners();
      const auto text = Place(std::string(tile) + "/Text")->WorldCorners();
      // Corners run from the lower left to the upper left to the upper right. The icon has to lie
      // above its text or wholly to the left of it, whichever the window's shape brings about.
      EXPECT_TRUE(icon[0].y >= text[1].y || icon[2].x <= text[0].x) << tile << " at " << size.x;
      EXPECT_TRUE(icon[0].y > frame[0].y && icon[1].y < frame[1].y) << tile << " at " << size.x;
      EXPECT_TRUE(frame[0].x > menu[0].x && frame[2].x < menu[2].x) << tile << " at " << size.x;
    }
    client.Picture("quenmar-" + std::to_string(screen.width));
  }
}

TEST_F(Quenmar, ATileSaysThatItLeadsNowhereYet) {
  // Takes two tiles, and the warning of the first must be closed before the second is clicked.
  for (const char* tile : {"ItemL_0", "ItemR_3"}) {
    driver.Click(tile);
    client.Run(0.7);
    EXPECT_EQ(driver.Text("Warning(Clone)/Window/Message"), "There is nothing to do here yet");
    client.Picture("quenmar-empty");
    driver.Click("Warning(Clone)/Window/Accept");
    client.Run(0.7);
    EXPECT_FALSE(driver.IsActive("Warning(Clone)"));
  }
}

TEST_F(Quenmar, TheHandbookBeginsAtItsFirstPageEachTime) {
  const auto canGoBack = [&] { return driver.Find("Book/Window/Back")->Get<engine::Button>()->interactable; };
  // Checks the title and the locked way back at each opening. The second call shows that closing
  // the book drops both the page and the history gathered by following the link.
  const auto open = [&] {
    driver.Click("Menu/Handbook");
    client.Run(1);
    EXPECT_EQ(driver.Text("Book/Window/Box/Main/Title"), "The island");
    EXPECT_FALSE(canGoBack());
  };
  open();
  driver.Press("Links/Link0");
  driver.Release();
  client.Run(0.2);
  EXPECT_EQ(driver.Text("Book/Window/Box/Main/Title"), "Towers");
  EXPECT_TRUE(canGoBack());
  client.Picture("quenmar-handbook");
  driver.Click("Book/Window/Close");
  client.Run(1);
  open();
}

TEST_F(Quenmar, LoadingLeadsToTheMenuAndFromThereToAnotherStartPage) {
  auto* loading = client
                      .Make(R"({"template": "UI/Parts/Loading/LoadingScreen",
                                  "WindowLoadingScreenQuenmar": {"dataPrivacyBoolId": "bools.settings.autologin"}})",
                            client.scenes.Find("Menu")->transform->Parent())
                      ->Get<WindowLoadingScreenQuenmar>();
  client.Run(0.1);
  loading->LoadingProgress(0.456f);
  // The text cuts 45.6 down to 45 instead of rounding it, while the bar keeps the exact share.
  EXPECT_EQ(loading->percentText->Text(), "Loading 45%");
  EXPECT_FLOAT_EQ(loading->progressBar->FillAmount(), 0.456f);

  MessageRecorder messages(StaticType::UI);
  // Forgets the earlier messages, moves on and returns the pages requested within 0.2 seconds, in
  // their order.
  const auto next = [&] {
    messages.Clear();
    loading->ToNext(false);
    client.Run(0.2);
    std::vector<Page> pages;
    for (const auto& entry : messages.Entries()) {
      if (entry.message == Message::RequestPage) pages.push_back(entry.parameters.Get<Page>());
    }
    return pages;
  };
  EXPECT_THAT(next(), ElementsAre(Page::Base));
  // The start page comes on top of the menu and doesn't replace it, so both are requested, the
  // menu first.
  loading->Reaction(Message::SetStartPage, {Page::Login});
  EXPECT_THAT(next(), ElementsAre(Page::Base, Page::Login));
  // The window was told above to look at this value. Once it is false, the privacy page is the
  // only one requested, even though a start page is set.
  ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, "bools.settings.autologin")->Set(false);
  EXPECT_THAT(next(), ElementsAre(Page::PrivacyPolicy));
}

TEST_F(Quenmar, ThePictureBehindThePagesCoversMoreThanThem) {
  auto* picture = driver.Get<ItemFundo>("Picture");
  ASSERT_FALSE(picture->Squares().empty());
  EXPECT_EQ(picture->Colors().size(), 3u);
  const Vector2 size = picture->Rect()->Size();
  // The pieces lie around the middle of the picture, so their outermost places are compared with
  // half its size on each side. For a width of 1000 there must be centres left of -500 and right
  // of 500.
  Vector2 least, most;
  for (engine::Image* piece : picture->Squares()) {
    const Vector2 place = piece->rectangle->AnchoredPosition();
    least = {std::min(least.x, place.x), std::min(least.y, place.y)};
    most = {std::max(most.x, place.x), std::max(most.y, place.y)};
  }
  EXPECT_LT(least.x, -size.x / 2);
  EXPECT_LT(least.y, -size.y / 2);
  EXPECT_GT(most.x, size.x / 2);
  EXPECT_GT(most.y, size.y / 2);

  // However small the item is.
  client.Make(
      R"({"template": "UI/Parts/Base/Back", "Rectangle": {"anchorMin": [0.5, 0.5], "anchorMax": [0.5, 0.5],
                 "size": [8, 8]}})",
      client.scenes.Find("Menu")->transform->Parent());
  // Nothing is compared here: an item of 8 by 8 only has to be built and run without trouble.
  client.Run(0.2);
}

TEST_F(Quenmar, ItsRecordLeadsToTheOthers) {
  auto* quenmar = ExtensionsBase::GetDatas<FARM::DataQuenmar>(ReferenceType::Quenmar);
  ASSERT_TRUE(quenmar);
  EXPECT_EQ(quenmar->Gold()->ReferenceId(), "resources.gold");
  EXPECT_TRUE(quenmar->Rank());
  // An empty reference is expected here, in contrast to the rank above.
  EXPECT_FALSE(quenmar->Tutorial());
}

}  // namespace

}  // namespace Morvik::UI::QUENMAR
