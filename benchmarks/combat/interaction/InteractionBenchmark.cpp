/*
 * Builds two clients with the same scene, fills one with idle interactive things, and compares how
 * long both take to run on. The difference between "ours" and "bare" is what the idle things cost.
 */
#include "Compare.h"
#include "combat/interaction/InteractiveDispatcher.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "combat/interaction/InteractiveSimpleProcessor.h"
#include "engine/scene/Client.h"

namespace Morvik {
namespace {

// A frame of the yard with 1,000 more things that nobody uses, against one without them.
void IdleInteractiveObjects(benchmark::State& state) {
  const engine::ClientSettings yard{.project = "skelvane", .overlays = {"tests/content/skelvane-yard"}};
  engine::Client plain(yard), crowded(yard);
  for (engine::Client* client : {&plain, &crowded}) {
    // Create below takes no client, so the scope around it has to name the one that is meant.
    engine::Client::Scope scope(*client);
    client->scenes.Load("boot");
    client->Run(1);
    client->scenes.Load("yard");
    client->Run(1);
    engine::SceneObject::Create("Interactions")->Add<InteractiveDispatcher>();
  }
  for (int i = 0; i < 1000; i++) {
    auto* thing = engine::SceneObject::CreateTemplate("Thing");
    thing->Add<InteractiveSimpleBehaviour>()->id = "things." + std::to_string(i);
    thing->Add<InteractiveSimpleProcessor>();
    thing->Enter();
  }
  // Run once untimed, so that the first frame of the new things isn't counted.
  crowded.Run(1);
  // A run is counted as 100 frames, so the report shows a hundredth of it.
  Compare(
      state, 100, [&] { crowded.Run(2); }, [&] { plain.Run(2); });
}
COMPARISON(IdleInteractiveObjects);

}  // namespace
}  // namespace Morvik
