// The example of docs/new-game.md, built from the document itself.

#include "engine/content/ContentChecker.h"
#include "engine/files/FileSystem.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/RunUntil.h"
#include "tests/support/TestClient.h"

namespace Morvik {

namespace {

using GameFiles = std::map<std::string, std::string>;

constexpr const char* gardenCatalogue = "SystemInstantiator/ReferencesContainer.json";

// A paragraph that begins with a path names the file whose text follows it.
GameFiles FilesOfTheDocument() {
  // Each round looks for the next fenced JSON block after the end of the last one, takes its path
  // from the paragraph before it and cuts out its text.
  std::string document;
  engine::FileSystem::Read("docs/new-game.md", document);
  GameFiles files;
  for (size_t end = 0, start; (start = document.find("\n\n```json\n", end)) != document.npos;) {
    // The fence itself starts with two line ends and a backtick, so the backward search begins one
    // character before it and can't match the fence. The 3 skips those two line ends and the
    // backtick, which leaves name on the first letter of the path.
    const size_t name = document.rfind("\n\n`", start - 1) + 3;
    start = document.find('{', start);
    end = document.find("```", start);
    files[document.substr(name, document.find('`', name) - name)] = document.substr(start, end - start);
  }
  return files;
}

// Changes the first place where the old text occurs. Both a missing path and a missing text end in
// std::out_of_range, from at() and from replace() at npos, so a change that no longer fits the
// document can't pass unnoticed.
void ChangeFile(GameFiles& files, const std::string& path, const std::string& from, const std::string& to) {
  std::string& text = files.at(path);
  text.replace(text.find(from), from.size(), to);
}

void AskForConsent(GameFiles& files) {
  ChangeFile(files, gardenCatalogue, R"("catalogue")",
             R"("bools": {"items": ["...", {"id": "bools.privacyPolicy"}]}, "catalogue")");
}

void WaitForMainPage(TestClient& client) {
  RunUntil(client, "the main page opens", [&] { return client.scenes.Find("ToShop"); });
  client.Run(1);
}

TEST(NewGame, SellsGemsWhileTheGoldLastsAndKeepsThem) {
  // Both clients get this folder. The first lives in a block of its own, so it is gone before the
  // second opens the data it left.
  engine::TemporaryFolder data;
  const TestSetup setup{.files = FilesOfTheDocument(), .scene = "boot", .dataFolder = data.Path()};
  {
    TestClient client(setup);
    WaitForMainPage(client);
    EXPECT_EQ(client.driver.Text("Gold/Amount"), "100");
    EXPECT_EQ(client.driver.Text("ToShop/Caption"), "Shop");
    client.Picture("new-game");
    const auto click = [&](const char* button) {
      client.driver.Click(button);
      client.Run(1);
    };
    click("ToShop");
    // Starting with 100 gold, the test ends at 10 gold and 3 gems: three of the four clicks took
    // 30 gold each for a gem, and the fourth found too little.
    for (int32_t i = 0; i < 4; i++) click("Window/Exchange");
    for (const char* button : {"Shop(Clone)/Window/Close", "Gear", "ToLanguage"}) click(button);
    EXPECT_TRUE(client.driver.IsActive("Language(Clone)"));
  }
  TestClient client(setup);
  WaitForMainPage(client);
  EXPECT_EQ(client.driver.Text("Gold/Amount"), "10");
  EXPECT_EQ(client.driver.Text("Gems/Amount"), "3");
}

TEST(NewGame, EachCommonMistakeIsNamed) {
  struct Mistake {
    std::function<void(GameFiles&)> make;
    const char* report;
  };
  const Mistake mistakes[] = {
      {[](GameFiles& files) {
         ChangeFile(files, "Catalogue/Offers.json", "ReferenceActions", "ReferenceActionsMixed");
       },
       "Offers.json:4:5: A ReferenceActionBase must say which \"class\" it is"},
      {[](GameFiles& files) { files.erase("UI/Parts/Loading/LoadingScreen.json"); },
       "UI/Parts/Loading is empty"},
      {AskForConsent, "no window asks for consent"},
      {[](GameFiles& files) {
         // The first closing brace gives way to a text that ends in two: one closes the added
         // object, the other stands in for the brace taken away, so the braces still balance.
         ChangeFile(files, "UI/Parts/Loading/LoadingScreen.json", "}",
                    R"(, "COMMON::WindowLoadingScreen": {"startPage": "Shop"}})");
       },
       "The page Shop was asked for"},
      {[](GameFiles& files) { files.erase("UI/Parts/Base/Base.json"); }, "The page Base was asked for"},
      {[](GameFiles& files) {
         ChangeFile(files, "UI/Parts/Base/Base.json", R"("page":)",
                    R"("soundOnButtonClick": "Clack", "page":)");
       },
       "the name of a sound belongs here, not \"Clack\""},
  };
  for (const Mistake& mistake : mistakes) {
    GameFiles files = FilesOfTheDocument();
    mistake.make(files);
    // The listener is set up through prepare so that faults of the start are heard too. It writes
    // to this list by reference, so the list must be declared before the client and outlive it.
    std::vector<std::string> faults;
    const auto listen = [&](engine::Client& client) {
      client.log.Replace([&](const engine::LogLine& line) {
        if (line.isFault) faults.push_back(line.text);
      });
    };
    TestClient client({.files = files, .scene = "boot", .prepare = listen});
    client.Run(2);
    // One matcher in ElementsAre means exactly one fault: a mistake that sets off a second one
    // fails here.
    EXPECT_THAT(faults, testing::ElementsAre(testing::HasSubstr(mistake.report)));
  }
}

TEST(NewGame, TheContentCheckerFindsNamesThatNameNothing) {
  const struct {
    const char *file, *name, *mistake, *report;
  } cases[] = {
      {"Catalogue/Offers.json", "resources.gold", "resources.gld", "The catalogue has no \"resources.gld\""},
      {"Catalogue/Offers.json", "resources.gems", "resources.gem", "The catalogue has no \"resources.gem\""},
      {"UI/Parts/Base/Wallet.json", "resources.gems", "resources.gem",
       "The catalogue has no \"resources.gem\""},
      {gardenCatalogue, "UI/Icons/Gem", "UI/Icons/Jem", "There is no Sprite \"UI/Icons/Jem\""},
      {"UI/Parts/Base/Base.json", "garden_shop", "garden_shp", "There is no text \"garden_shp\""},
      {"UI/Parts/Base/Shop.json", "actions.gems", "actions.gem", "The catalogue has no \"actions.gem\""},
      {"UI/Parts/Base/Base.json", R"("page": "Shop")", R"("page": "Shp")", "Page has no value \"Shp\""},
      {"UI/Parts/Base/Base.json", R"("page": "Shop")", R"("page": "Inventory")",
       "No window in UI/Parts has the page Inventory"},
  };
  const auto check = [](const GameFiles& files) {
    engine::TemporaryFolder folder;
    for (const auto& [path, text] : files) folder.Write(path, text);
    return engine::ContentChecker::CheckOverlay(folder.Path(), "content");
  };
  // The untouched document has to come out empty first; then the single report expected in each
  // case below must stem from its one change.
  EXPECT_THAT(check(FilesOfTheDocument()), testing::IsEmpty());
  for (const auto& [file, name, mistake, report] : cases) {
    GameFiles files = FilesOfTheDocument();
    ChangeFile(files, file, name, mistake);
    EXPECT_THAT(check(files), testing::ElementsAre(testing::HasSubstr(report)));
  }
}

TEST(NewGame, ARecordThatLeftTheCatalogueDoesNotHoldUpTheStart) {
  engine::TemporaryFolder data;
  GameFiles withConsent = FilesOfTheDocument();
  AskForConsent(withConsent);
  // Asking for consent without a window for it is a fault of its own, as the mistakes above show,
  // so this client gets one.
  withConsent["UI/Parts/Loading/Consent.json"] = R"({"template": "UI/Windows/PrivacyPolicy"})";
  TestClient({.files = withConsent, .scene = "boot", .dataFolder = data.Path()}).Run(2);

  // Has to exist before the client, whose start may report the record that the saved data still
  // names.
  const engine::ExpectedError unknown("'bools.privacyPolicy'", engine::ExpectedError::anyNumber);
  TestClient client({.files = FilesOfTheDocument(), .scene = "boot", .dataFolder = data.Path()});
  WaitForMainPage(client);
}

}  // namespace

}  // namespace Morvik
