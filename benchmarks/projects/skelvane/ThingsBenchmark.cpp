#include "Compare.h"
#include "benchmarks/projects/skelvane/HuntRoom.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "core/services/BehaviourBase.h"
#include "engine/content/Resources.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/map/cages/Cage.h"
#include "projects/skelvane/screens/hud/PanelBattleSkelvane.h"
#include "units/controllers/IUnitController.h"
#include "world/flow/IGameManager.h"

namespace Morvik {
namespace {

using engine::SceneObject;
using engine::Vector3;

// A survivor who stands in the mansion, with more things to use than the map has itself.
class QuietHunt : public HuntRoom {
 public:
  explicit QuietHunt(int32_t things) {
    Join("units.mona");
    Begin();
    engine::Client::Scope scope(*clients.front());
    for (IUnitController* unit : clients.front()->scenes.All<IUnitController>(true)) {
      if (unit != BehaviourBase::GameManager()->Mine()) unit->GameObject()->SetActive(false);
    }
    for (int32_t i = 0; i < things; i++) Place(i);
    Run(150);
  }

  // Leaves only the HUD, with one thing that can be used.
  void KeepHud() {
    engine::Client& client = *clients.front();
    engine::Client::Scope scope(client);
    client.scenes.First<InteractiveSimpleBehaviour>()->OnSetVisible()(true);
    Run(50);
    const engine::Transform* hud = client.scenes.First<PanelBattleSkelvane>()->transform->Root();
    for (engine::Component* part : client.scenes.All<engine::Component>(true)) {
      if (As<engine::Transform>(part) || part->transform->Root() == hud) continue;
      client.routines.StopAll(part);
      part->SetEnabled(false);
    }
  }

 private:
  // In rows south of the grounds.
  void Place(int32_t number) {
    constexpr const char* kinds[] = {"Things/Cage", "Things/FirstAid", "Things/Generator", "Things/Barricade",
                                     "Things/ElectricalBox"};
    const std::string id = "thing." + std::to_string(number);
    const Vector3 place{-95 + 10.f * static_cast<float>(number % 20), 0,
                        -100 - 10.f * static_cast<float>(number / 20)};
    SceneObject* thing = engine::Instantiate(
        engine::Resources::Load<SceneObject>(kinds[number % std::size(kinds)]), place, {});
    if (auto* cage = thing->Get<Cage>()) cage->id = id;
    int32_t part = 0;
    for (auto* use : thing->GetAllBelow<InteractiveSimpleBehaviour>(true))
      use->SetId(id + "." + std::to_string(part++));
  }
};

// A frame on a map with 300 more idle things, against one without them.
void IdleThings(benchmark::State& state) {
  constexpr int32_t frames = 50;
  QuietHunt full(300), plain(0);
  Compare(
      state, frames, [&] { full.Run(frames); }, [&] { plain.Run(frames); });
}
COMPARISON(IdleThings);

// The same for a frame of the HUD alone, which has a button for each thing.
void HudWithManyThings(benchmark::State& state) {
  constexpr int32_t frames = 50;
  QuietHunt full(300), plain(10);
  full.KeepHud();
  plain.KeepHud();
  Compare(
      state, frames, [&] { full.Run(frames); }, [&] { plain.Run(frames); });
}
COMPARISON(HudWithManyThings);

}  // namespace
}  // namespace Morvik
