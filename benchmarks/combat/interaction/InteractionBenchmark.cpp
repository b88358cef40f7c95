#include "Compare.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "combat/interaction/InteractiveSimpleProcessor.h"
#include "engine/scene/Client.h"

namespace Morvik {
namespace {

// A frame of the errand with 1,000 more things that nobody uses, against one without them.
void IdleInteractiveObjects(benchmark::State& state) {
  engine::Client plain({.project = "skelvane"}), crowded({.project = "skelvane"});
  for (engine::Client* client : {&plain, &crowded}) {
    engine::Client::Scope scope(*client);
    client->scenes.Load("errand");
    client->Run(1);
  }
  for (int i = 0; i < 1000; i++) {
    auto* thing = engine::SceneObject::CreateTemplate("Thing");
    thing->Add<InteractiveSimpleBehaviour>()->id = "things." + std::to_string(i);
    thing->Add<InteractiveSimpleProcessor>();
    thing->Enter();
  }
  crowded.Run(1);
  Compare(
      state, 100, [&] { crowded.Run(2); }, [&] { plain.Run(2); });
}
COMPARISON(IdleInteractiveObjects);

}  // namespace
}  // namespace Morvik
