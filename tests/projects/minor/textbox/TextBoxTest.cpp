/*
 * Feeds marked-up text to a UTTextBox and checks the text, pictures, links and separators it makes
 * of it, where they are placed and how pages follow each other. Show puts a page with the id "a"
 * into the box and returns it, so a test can read the result from the page and the shown objects
 * from driver. Markup in braces names a picture, a text and the page it leads to, as in
 * {coin,Buy,shop}. Tests that follow links add a TextPedia first, which turns the link's name into
 * the next page.
 */
#include <gmock/gmock.h>

#include <string>

#include "core/toolkit/UTParams.h"
#include "engine/scene/Random.h"
#include "projects/minor/textbox/UTPedia.h"
#include "projects/minor/textbox/UTTextBox.h"
#include "tests/support/RunLength.h"
#include "tests/ui/UiTest.h"
#include "ui/views/UTView.h"

namespace Morvik {

namespace {

using RUDevuz::UTTextBox;
using RUDevuz::UTTextBoxPage;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

class TextBoxTest : public UiTest {
 protected:
  // The shop's page links on to the cows' page, which has no links, so the texts make a chain of
  // three pages together with the one from Show. Links stay uncoloured, which keeps colour tags
  // out of the texts compared below.
  TextBoxTest()
      : UiTest({.files = {{"UI/Icons/Elements/sprites.json", R"({"coin": "🪙", "cow": "🐄"})"},
                          {"Texts/Pedia.texts", R"({"pedia_shop": {"EN": "The shop of {cow,cows,cows}"},
                              "pedia_shop_title": {"EN": "Shop"}, "pedia_cows": {"EN": "Moo"},
                              "pedia_cows_title": {"EN": "Cows"}})"}}}) {
    box = Make<UTTextBox>("Box", R"("template": "UI/Items/ItemType/ItemTextBox",
        "UTTextBox": {"linkOversize": 6, "useLinksColor": false},
        "children": {"Main": {"children": {"Text": {"Label": {"fontSize": 30}}}},
          "Way back": {"template": "UI/Widgets/Button", "Rectangle": {"position": [0, -400]},
            "Button": {"clicked": "UTTextBox.Back"}}})");
  }

  UTTextBoxPage* Show(const std::string& text) {
    auto* page = engine::New<UTTextBoxPage>("a", "", text, nullptr);
    box->NewPage(page);
    return page;
  }

  UTTextBox* box = nullptr;
};

TEST_F(TextBoxTest, PlacesAPictureAndItsLink) {
  client.Make(R"({"TextPedia": {}})");
  const UTTextBoxPage* page = Show("Go {coin,Buy,shop}");
  ASSERT_THAT(page->Images(), SizeIs(1));
  ASSERT_THAT(page->Links(), SizeIs(1));
  EXPECT_EQ(page->Images()[0].tag, "coin");
  EXPECT_EQ(page->Links()[0].tag, "shop");
  EXPECT_EQ(page->Links()[0].size.y, 40);
  EXPECT_EQ(As<engine::Rectangle>(driver.Find("Images/coin")->transform)->Size(), engine::Vector2(26, 26));

  driver.Press("Links/Link0");
  driver.Release();
  const Params sent = messages.Last(Message::TextBoxLink);
  EXPECT_EQ(sent.Get<UTParams>()->Get<std::string>(), "shop");
  // The link's name becomes the id of the new page, on top of the one it was pressed on.
  EXPECT_THAT(box->Stack(), ElementsAre("a", "shop"));
  driver.Wait(0.1);
  EXPECT_EQ(driver.Text("Box/Main/Title"), "Shop");
  client.Picture("textbox");
}

// Pages that need no picture, and what they show.
TEST_F(TextBoxTest, ReadsItsMarkup) {
  box->useSeparators = box->useQuotesColor = true;
  const std::string longLine =
      "The label breaks a text that is longer than it is wide by itself, in several places";
  // Each row gives a text, what remains of it and the counts of pictures, links and separators.
  // Two or three line breaks make one separator, only a quoted single word is coloured, and braces
  // without a partner stay as text. A link without a picture's name still counts as one picture.
  const struct {
    std::string text, shown;
    size_t images, links, separators;
  } cases[] = {
      {"plain\\nlines", "plain\nlines", 0, 0, 0},
      {longLine, longLine, 0, 0, 0},
      {"A\n\nB", "A\n\nB", 0, 0, 1},
      {"A\n\n\nB", "A\n\n\nB", 0, 0, 1},
      {"A{-}B", "AB", 0, 0, 1},
      {"{,Next,b}", "Next", 1, 1, 0},
      {"a \"word\" and \"two words\"", "a <color=#ffffff>\"word\"</color> and \"two words\"", 0, 0, 0},
      {"\"\" \"", "\"\" \"", 0, 0, 0},
      {"late } early", "late } early", 0, 0, 0},
      {"open { for ever", "open { for ever", 0, 0, 0},
      {"a | b {,|,x}", "a | b |", 1, 1, 0},
      {"", "", 0, 0, 0},
  };
  for (const auto& one : cases) {
    const UTTextBoxPage* page = Show(one.text);
    EXPECT_EQ(page->Text(), one.shown);
    EXPECT_THAT(page->Images(), SizeIs(one.images)) << one.text;
    EXPECT_THAT(page->Links(), SizeIs(one.links)) << one.text;
    EXPECT_THAT(page->Separators(), SizeIs(one.separators)) << one.text;
  }
}

TEST_F(TextBoxTest, LinksAndPicturesWrapWithTheirText) {
  // The link runs over the end of the first line.
  const UTTextBoxPage* page =
      Show("Длинное начало строки, за которым следует {,ссылка из многих слов на другую страницу игры,b}");
  // One link over two lines becomes two areas. Places count downwards, so the first area, with x 0
  // and the larger y, is the part on the second line.
  ASSERT_THAT(page->Links(), SizeIs(2));
  EXPECT_EQ(page->Links()[0].position.x, 0);
  EXPECT_GT(page->Links()[0].position.y, page->Links()[1].position.y);
  EXPECT_GT(page->Links()[1].position.x, 0);

  // The picture doesn't fit behind the words and begins the next line.
  std::string words = "x";
  float x = 0;
  // Adds a letter at a time, which pushes the picture to the right until it jumps back to the
  // line's beginning. If it never wraps, the limit of 200 ends the loop and the checks below fail.
  do {
    words += "x";
    page = Show(words + " {coin,Buy}");
    ASSERT_THAT(page->Images(), SizeIs(1));
    if (page->Images()[0].position.x < x) break;
    x = page->Images()[0].position.x;
  } while (words.size() < 200);
  EXPECT_LT(page->Images()[0].position.x, 30);
  EXPECT_GT(page->Images()[0].position.y, 30);
  EXPECT_THAT(page->Text(), testing::HasSubstr("\n"));
}

// The layout measures with marks in the text, which takes them out afterwards.
TEST_F(TextBoxTest, LinesEndWhereThePicturesExpectIt) {
  const std::string start = "Остров, который никогда не спит: здесь рубят ";
  // Beginnings of different lengths shift the line breaks, so that they fall at other places among
  // the pictures.
  for (const char* words : {"", "и ", "или ", "снова ", "каждый день "}) {
    const UTTextBoxPage* page =
        Show(start + words + "{coin} лес, {coin} ломают {coin} камень и {coin} строят дома");
    driver.Wait(0.1);
    const engine::TextLayout& shown = box->textLabel->Layout();
    ASSERT_THAT(page->Images(), SizeIs(4));
    size_t from = 0;
    for (const auto& image : page->Images()) {
      // Each lies over the gap that was left for it.
      const size_t gap = box->textLabel->Text().find("   ", from);
      ASSERT_NE(gap, std::string::npos);
      // Skips the whole gap and a line break within it, so the next search finds the gap of the
      // next picture.
      from = box->textLabel->Text().find_first_not_of(" \n", gap);
      const engine::Vector2 place = shown.PlaceOf(static_cast<int32_t>(gap));
      EXPECT_NEAR(image.position.x - place.x, 15, 10) << words;
      // Added, not subtracted: the picture's y grows downwards and the label's upwards, so the two
      // nearly cancel out.
      EXPECT_NEAR(image.position.y + place.y, 6, 6) << words;
    }
  }
}

TEST_F(TextBoxTest, APageTakesItsPicturesAway) {
  Show("{coin} {coin} {coin}");
  EXPECT_THAT(driver.Find("Images")->transform->Children(), SizeIs(3));
  Show("{coin} alone");
  EXPECT_THAT(driver.Find("Images")->transform->Children(), SizeIs(1));
}

TEST_F(TextBoxTest, FindsItsWayBack) {
  client.Make(R"({"TextPedia": {}})");
  Show("{,Shop,shop}");
  const auto follow = [&] {
    driver.Press("Links/Link0");
    driver.Release();
  };
  follow();
  follow();
  EXPECT_THAT(box->Stack(), ElementsAre("a", "shop", "cows"));
  // The cows' page has no links, so the one from the shop's page has to be gone.
  EXPECT_EQ(driver.Find("Links")->transform->Children().size(), 0u);
  driver.Click("Way back");
  driver.Click("Way back");
  EXPECT_EQ(box->CurrentPage()->ID(), "a");
  // The first page stays on the stack, and going back from it changes nothing.
  driver.Click("Way back");
  EXPECT_THAT(box->Stack(), ElementsAre("a"));
}

// A broken page is shown as well as it can be, and none hangs.
TEST_F(TextBoxTest, ShowsAnyText) {
  // A fixed seed gives the same texts in each run, so a failure can be repeated.
  engine::Random random(7);
  const std::string pieces[] = {"{",        "}",   "|",   "\"",   ",",      "\n",     "-",         "<b>",
                                "</color>", "{-}", "\\n", "coin", "{coin,", "слово ", "{../../x}", "{a,b,c}",
                                "<",        ">",   " ",   "🐄",    "{coin}", "word ",  "<size=99>", "\n\n"};
  box->useSeparators = box->useQuotesColor = box->useLinksItalic = box->useLinksColor = true;
  for (int32_t i = engine::RunLength(300, 100'000); i > 0; i--) {
    std::string text;
    // The upper bound is left out, as the index below also needs, so a text has 0 to 24 pieces and
    // can be empty.
    for (int32_t count = random.Int(0, 25); count > 0; count--) {
      text += pieces[random.Int(0, static_cast<int32_t>(std::size(pieces)))];
    }
    Show(text);
    // Only every fiftieth text is also drawn: 6 of 300 in the short run. Nothing is compared, as
    // the test only asks that the box gets through.
    if (i % 50 == 0) driver.Frame();
  }
}

}  // namespace

}  // namespace Morvik
