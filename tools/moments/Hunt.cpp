#include "Moments.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "engine/device/Key.h"
#include "tests/projects/skelvane/HuntMatch.h"
#include "tests/projects/skelvane/screens/HubClient.h"
#include "tests/support/RunUntil.h"
#include "units/bots/IAI.h"

namespace Morvik {

// The hub of a player who has something to do in it.
void ShowSkelvaneCamp(Picture& picture) {
  HubClient client;
  client.Choose("units.mona", 2);
  client.Give("resources.cards.units.mona", 99);
  client.Give("resources.soft", 6060);
  client.Give("resources.hard", 820);
  client.FillMainPage();
  client.Run(3);
  picture.Take(client);
}

// Before the lights of the mansion, a survivor repairs a generator and the hunter runs at her.
void ShowSkelvane(Picture& picture) {
  HuntMatch match({.map = "scenes.battle.mansion", .seed = 3});  // she keeps her nerve
  InteractiveSimpleBehaviour* generator = nullptr;
  const engine::Vector3 door{0, 0, -8};
  for (auto* thing : match.Client(0).scenes.All<InteractiveSimpleBehaviour>()) {
    if (thing->TypePoint() != "repair") continue;
    const auto way = [&](auto* each) { return each->transform->Position().DistanceTo(door); };
    if (!generator || way(thing) < way(generator)) generator = thing;
  }
  const engine::Vector3 place = generator->transformInterest->Position();
  match.Move(0, place, generator->transform->EulerAngles().y);
  match.Run(12);  // until the hints have gone
  match.Client(0).driver.Press(engine::Key::E);
  match.Run(2);
  match.Move(4, place + engine::Vector3{-7, 0, 0});
  match.Hunter()->AI()->SetEnabled(true);
  engine::RunUntil(
      "the hunter comes", [&] { return match.Hunter()->Transform()->Position().DistanceTo(place) < 4; },
      [&] { match.network.Run(0.02); }, 1000);
  picture.Take(match.Client(0));
}

}  // namespace Morvik
