/*
 * Drives a match the way players would: it puts a unit beside an object, starts the use on the
 * client that hosts the unit, and waits until all clients have seen it. Finish builds on Begin,
 * and Complete builds on Finish for the objects of a quest. On makes a client current for as long
 * as its result lives, so it is held in a local variable around calls that must run there.
 */
#include "tests/projects/skelvane/places/PlaceMatch.h"

#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/IQuestObject.h"
#include "engine/content/Resources.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Body.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundSource.h"
#include "units/controllers/PlayerState.h"

namespace Morvik {

// Replaces both map files with short ones that keep the ground and the things to use. The
// hospital's ground is a box of height 1 centred at -0.5, so its top lies at 0.
std::map<std::string, std::string> PlaceMatch::WithoutScenery() {
  std::map<std::string, std::string> files = WithoutFigures();
  files["Maps/Mountain/Mountain.json"] = R"({"children": {
      "Terrain": {"template": "Maps/Mountain/Terrain"}, "Contents": {"template": "Maps/Mountain/Things"}}})";
  files["Maps/Hospital/Hospital.json"] = R"({"children": {
      "Ground": {"tag": "Terrain", "BoxCollider": {"center": [0, -0.5, 0], "size": [100, 1, 100]}},
      "Contents": {"template": "Maps/Hospital/Things"}}})";
  return files;
}

InteractiveSimpleBehaviour* PlaceMatch::Thing(const std::string& id) {
  return As<InteractiveSimpleBehaviour>(BehaviourBase::InteractiveDispatcher()->GetByID(id));
}

bool PlaceMatch::Hears(const std::string& sound) {
  // Loaded sounds are compared by pointer, so the source must play this very clip.
  const auto* clip = engine::Resources::Load<engine::Sound>("Sounds/Machinery/" + sound);
  return std::ranges::any_of(engine::Client::Current().scenes.All<engine::SoundSource>(),
                             [&](auto* source) { return source->Clip() == clip && source->IsPlaying(); });
}

void PlaceMatch::Begin(int32_t player, const std::string& id) {
  // The point of interest needn't be walkable, so the nearest walkable one within 1.5 is taken,
  // and the test fails if there is none.
  const auto place = engine::Navigation::NearestPoint(Thing(id)->PointInterest(), 1.5f);
  ASSERT_TRUE(place) << id;
  Move(player, *place, Thing(id)->transform->EulerAngles().y);
  Run(0.1);
  const auto on = On(HostOf(player));
  ASSERT_TRUE(Unit(player)->StartUse(Thing(id), 1)) << id;
  RunUntil(
      "he uses " + id + " everywhere", [&] { return OnEach([&] { return Thing(id)->ActorsCount() > 0; }); },
      3);
}

void PlaceMatch::Finish(int32_t player, const std::string& id) {
  Begin(player, id);
  const auto on = On(HostOf(player));
  // Jumps to just before the end and lets the last thousandth pass normally, so the use finishes
  // by itself.
  Thing(id)->ForceTime(0.999f);
  RunUntil(
      id + " is done everywhere", [&] { return OnEach([&] { return Thing(id)->ActorsCount() == 0; }); }, 3);
}

void PlaceMatch::Complete(int32_t player, const std::string& quest) {
  IQuest* goal = BehaviourBase::QuestDispatcher()->GetQuestByID(quest);
  // Loops over a copy, since finishing an object may change the quest's list. Objects left over
  // once the quest is complete are skipped.
  for (IQuestObject* each : std::vector(goal->Objects())) {
    if (!goal->Complete()) Finish(player, each->Transform()->object->Get<IInteractive>()->Id());
  }
}

void PlaceMatch::Walk(int32_t player, const engine::Vector3& direction, double seconds) {
  // The velocity is set again in each frame, so friction or a collision can't end the walk early.
  // One second covers up to 5 units.
  for (double time = 0; time < seconds; time += network.frame) {
    {
      const auto on = On(HostOf(player));
      // The unit may be gone before the time is up, for instance after an escape.
      if (Unit(player)) Unit(player)->object->Get<engine::Body>()->SetVelocity(direction * 5);
    }
    Run(network.frame);
  }
}

bool PlaceMatch::HasEscaped(int32_t player) {
  // True only when all clients list him as escaped.
  return OnEach([&] { return Connector()->Players()[Id(player)]->State() == PlayerState::Escaped; });
}

}  // namespace Morvik
