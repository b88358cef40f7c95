/*
 * Checks that a loaded profile makes the loading screen ask for the base page and then the login
 * page, and that the driving game's controller throws NotImplemented from Mine.
 */
#include <gtest/gtest.h>

#include "core/messages/Message.h"
#include "engine/objects/NotImplemented.h"
#include "projects/minor/ostrevin/Ostrevin.h"
#include "tests/ui/UiTest.h"

namespace Morvik {

namespace {

class BeginningsTest : public UiTest {};

TEST_F(BeginningsTest, ALoadedProfileOpensTheMainPageAndThenTheLogin) {
  Make("Loading", R"("TARROWIN::WindowLoadingScreen": {"pages": ["LoadingScreen"], "hideOnStart": false})");
  // Drops what building the screen has sent, so that only requests caused by ProfileLoaded are
  // collected.
  messages.Clear();
  ui->Reaction(Message::ProfileLoaded, {});
  driver.Wait(0.1);
  std::vector<Page> requested;
  for (const auto& entry : messages.Entries()) {
    if (entry.message == Message::RequestPage) requested.push_back(entry.parameters.Get<Page>());
  }
  EXPECT_EQ(requested, (std::vector<Page>{Page::Base, Page::Login}));
}

TEST_F(BeginningsTest, TheDrivingGameAnswersWithErrors) {
  auto* game = Make<OSTREVIN::GameControllerOstrevin>("Game", R"("GameControllerOstrevin": {})");
  game->InitGarage();
  EXPECT_THROW(game->Mine(), engine::NotImplemented);
  EXPECT_EQ(game->StaticType(), StaticType::StaticPattern);
}

}  // namespace

}  // namespace Morvik
