/*
 * Runs several clients against one in-process server and checks what a player sees of the
 * connection: the smooth walk of another player's unit, and the way from a refused entry back to a
 * lobby.
 */
#include "core/services/BehaviourBase.h"
#include "engine/device/Input.h"
#include "projects/skelvane/units/UnitControllerSkelvane.h"
#include "tests/projects/skelvane/HuntMatch.h"
#include "tests/projects/skelvane/screens/HubClient.h"

namespace Morvik {

namespace {

TEST(HuntCopies, AnotherPlayersUnitWalksWithoutJumps) {
  HuntMatch match({.characters = {"units.mona", "units.irons"}});
  match.Move(1, {-10, 0, -10});
  match.Client(1).Of<engine::Input>().Press(engine::Key::W);
  match.Run(3);
  const auto placeOfTheCopy = [&] {
    // While this guard lives, client 0 is current, so Unit(1) is its copy and not the original
    // that client 1 steers.
    auto on = match.On(0);
    return match.Unit(1)->transform->Position();
  };
  for (int32_t step = 0; step < 20; step++) {
    const engine::Vector3 before = placeOfTheCopy();
    match.Run(0.02);
    // Steps of 0.02 seconds allow speeds between 4 and 5.5 units per second. A stalled copy would
    // give 0, one catching up about 0.2.
    EXPECT_THAT(before.DistanceTo(placeOfTheCopy()), testing::AllOf(testing::Gt(0.08f), testing::Lt(0.11f)));
  }
}

TEST(HuntConnection, ARefusalIsShownAndTheNextTryEntersARoom) {
  HuntMatch match({.starts = false});
  auto& check = match.network.carrier.server.check;
  // The replacement returns an empty optional for everything. The usual check is kept to be put
  // back before the retry.
  const auto usual = std::exchange(check, [](auto&&...) { return std::optional<std::string>(); });
  ExtensionsBase::Reaction(StaticType::UI, Message::ToBattle);
  match.RunUntil("a warning is shown", [&] { return HuntMatch::CurrentPage() == Page::WarningResource; });
  EXPECT_THAT(match.Client(0).driver.Text("Warning(Clone)/Window/Message"),
              testing::HasSubstr("without the server"));

  check = usual;
  match.RunUntil("the warning closes", [&] { return HuntMatch::CurrentPage() == Page::Connection; });
  ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar);
  match.RunUntil("the main page is back", [&] { return HuntMatch::CurrentPage() == Page::Base; });
  match.EnterLobby();
}

}  // namespace

}  // namespace Morvik
