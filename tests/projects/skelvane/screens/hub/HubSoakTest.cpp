#include <gmock/gmock.h>

#include <optional>

#include "engine/device/Key.h"
#include "engine/objects/Text.h"
#include "engine/outside/backend/Backend.h"
#include "engine/outside/backend/BackendLine.h"
#include "engine/scene/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "tests/projects/skelvane/screens/HubClient.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/RandomPlayer.h"
#include "tests/support/RunLength.h"
#include "tests/support/ServiceRecorders.h"
#include "ui/pages/Page.h"

namespace Morvik {

namespace {

using ::testing::AnyOf;

// Somebody clicks whatever there is, while adverts are broken off or end late, time passes and the game is
// started again. Of three runs, one meets a backend that often refuses, answers late or not at all, and one
// ends with a kill that loses what the device has not saved. After each login the device owns what the
// backend does, and that is what it had before. What didn't get through to the backend may reach it with the
// login.
TEST(HuntHub, NothingIsLostOrDoubledByRandomPlay) {
  const int32_t runs = engine::RunLength(4, 100);
  const engine::TemporaryFolder data;
  HuntSetup setup{.client = {.dataFolder = data.Path()}};
  const engine::ExpectedError pressCutShort("transform is null!", engine::ExpectedError::anyNumber),
      unknownFriend("There is no such player", engine::ExpectedError::anyNumber),
      unreachable("The backend can't be reached", engine::ExpectedError::anyNumber),
      details("Here's some debug information", engine::ExpectedError::anyNumber);
  std::map<std::string, int64_t> owned, unsent;
  for (int32_t run = 0; run < runs; run++) {
    setup.client.seed = run;
    HubClient client(setup);
    if (run > 0) {
      ASSERT_THAT(client.OwnedHere(), AnyOf(owned, unsent)) << "The login has changed it in run " << run;
    }
    client.Give("resources.hard", 150);
    client.GiveBoxes("lootboxes." + engine::ToText(run % 3), 1);
    auto* ads = ServiceRecorder::Add<AdsRecorder>();
    const bool isUnreachable = run % 3 == 1, isKilled = run % 3 == 2;
    // The backend refuses what follows from a call that it has never seen.
    std::optional<engine::ExpectedError> refused;
    if (isUnreachable) refused.emplace("Failure! ===>>>", engine::ExpectedError::anyNumber);
    if (isUnreachable) {
      client.Of<engine::Backend>().line.trouble = [dice = engine::Random(run)](const auto&) mutable {
        const int32_t fate = dice.Int(0, 8);
        return engine::BackendLine::Trouble{
            .delay = fate == 2 ? 3.0 : 0, .fails = fate < 2, .isSilent = fate == 3};
      };
    }

    RandomPlayer player(client, run);
    client.driver.frameTime = 0.04;
    player.mayClick = [](engine::SceneObject* target) {
      for (engine::Transform* up = target->transform; up; up = up->Parent()) {
        // These lead into a match, to another account or out of the game.
        for (const char* name : {"Sides", "ToUnits", "Link", "Quit"}) {
          if (up->object->name == name) return false;
        }
      }
      return true;
    };
    player.moves = {[&] {
                      if (ads->IsShowing()) ads->Finish(player.Roll(3) > 0);
                    },
                    [&] {
                      client.PassTime(player.Any({30.0, 2000.0}));
                    },
                    [&] { player.ClickOn("Rail/ToHome"); }, [&] { player.ClickOn("Rail/ToShop"); }};
    player.Fumble(70);
    if (isKilled) client.Kill();
    player.Fumble(30);
    player.Until(
        "to the main page", [&] { return client.CurrentPage() == Page::Base; },
        [&] {
          player.Tap(engine::Key::Escape);
          player.Wait(0.4);
        },
        10);
    player.Wait(1);
    owned = client.OwnedOnServer();
    unsent = client.OwnedHere();
    if (!isUnreachable) {
      ASSERT_EQ(unsent, owned) << "In run " << run << ", after:\n" << player.LastSteps();
    }
    setup.utc = client.clock.Utc() + 600;
  }
}

}  // namespace

}  // namespace Morvik
