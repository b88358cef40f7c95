/*
 * Starts a match, places the player, aims a little above Boris's position and takes one picture
 * while shooting.
 */
#include "Hold.h"
#include "Moments.h"
#include "projects/samples/arena/fighters/Fighter.h"
#include "tests/support/ArenaClient.h"

namespace Morvik {

// The first shots of a match.
void ShowArena(Picture& picture) {
  ArenaClient client(TestSetup{});
  client.StartMatch();
  client.Fighter("Player")->transform->SetPosition({2, 0, -11});
  client.Run(1);
  client.LookAt(client.Fighter("Boris")->transform->Position() + engine::Vector3{0, 1.5f, 0});
  Hold(engine::Key::Primary, true);
  // The button is still held when the picture is taken.
  client.Run(0.06);
  picture.Take(client);
}

}  // namespace Morvik
