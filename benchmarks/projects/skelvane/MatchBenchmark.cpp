#include "Compare.h"
#include "benchmarks/projects/skelvane/HuntRoom.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationObstacle.h"
#include "engine/outside/rooms/RoomService.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "projects/skelvane/abilities/AbilitiesController.h"
#include "projects/skelvane/bots/AIDispatcherSkelvane.h"
#include "units/controllers/IUnitController.h"
#include "world/flow/IGameManager.h"

namespace Morvik {
namespace {

using engine::Client;
using engine::Vector3;

// Five clients in the mansion, each of whose units is played by a brain.
class MatchOfFive : HuntRoom {
 public:
  // Where each client has each of its units.
  using Places = std::vector<Vector3>;

  // From level 5 on the characters have all their abilities.
  explicit MatchOfFive(int64_t level = 0) {
    for (const char* character : {"units.garik", "units.mona", "units.irons", "units.mona", "units.irons"})
      Join(character, level);
    Begin();
    for (const auto& client : clients) {
      Client::Scope scope(*client);
      IUnitController* own = BehaviourBase::GameManager()->Mine();
      As<AIDispatcherSkelvane>(BehaviourBase::AIDispacther())->InitAI(own);
      for (IUnitController* unit : client->scenes.All<IUnitController>(true)) {
        units_.push_back({client.get(), unit->Transform(), unit == own});
      }
    }
  }

  // Notes where the units were in each frame.
  void Play(int32_t frames, std::vector<Places>& record) {
    for (int32_t i = 0; i < frames; i++) {
      Run(1);
      Places& places = record.emplace_back();
      for (const Unit& unit : units_) places.push_back(unit.place ? unit.place->Position() : Vector3());
    }
  }

  // Leaves only the bodies and colliders of the map and the units, and what paths lead round.
  void Strip() {
    for (const auto& client : clients) {
      Client::Scope scope(*client);
      client->Of<engine::RoomService>().listener = nullptr;
      for (engine::Component* part : client->scenes.All<engine::Component>(true)) {
        const bool stays = As<engine::Transform>(part) || As<engine::Collider>(part) ||
                           As<engine::Body>(part) || As<engine::NavigationObstacle>(part);
        if (!stays) engine::Scenes::Destroy(part);
      }
    }
  }

  // Moves the units as they moved in a real match, and finds a path for each player once a second.
  void Replay(int32_t frames, const std::vector<Places>& record) {
    for (int32_t i = 0; i < frames; i++, replayed_++) {
      const Places& places = record[replayed_ % record.size()];
      for (size_t n = 0; n < units_.size(); n++) {
        Client::Scope scope(*units_[n].client);
        units_[n].place->SetPosition(places[n]);
        if (units_[n].isOwn && replayed_ % 50 == 0)
          engine::Navigation::FindPath(places[n], places[(n + 1) % places.size()], path_);
      }
      for (const auto& client : clients) client->Frame(HuntRoom::frameTime);
    }
  }

  // What the abilities of all units check in a tenth of a second; and the physics steps of that time.
  void CheckAbilities() {
    for (const Unit& unit : units_) {
      Client::Scope scope(*unit.client);
      auto* abilities = unit.place->object->Get<AbilitiesController>();
      abilities->CheckAbilitiesAvailabilityForce();
      abilities->CheckAuras();
    }
  }
  void StepPhysics() {
    for (const auto& client : clients) {
      Client::Scope scope(*client);
      for (int32_t step = 0; step < 5; step++) client->Of<engine::Physics>().Step(HuntRoom::frameTime);
    }
  }

 private:
  struct Unit {
    Client* client;
    Ref<engine::Transform> place;
    bool isOwn;
  };

  std::vector<Unit> units_;
  size_t replayed_ = 0;
  engine::NavigationPath path_;
};

// One frame of all five clients, against their physics and paths alone. "realTime" says how many times faster
// than real time the match runs.
void MatchOfFiveOverPhysicsAndPaths(benchmark::State& state) {
  constexpr int32_t frames = 250;
  MatchOfFive match, twin;
  twin.Strip();
  std::vector<MatchOfFive::Places> record;
  match.Play(frames, record);
  Compare(
      state, frames, [&] { match.Play(frames, record); }, [&] { twin.Replay(frames, record); });
  state.counters["realTime"] = HuntRoom::frameTime * 1e9 / state.counters["ours"];
}
COMPARISON(MatchOfFiveOverPhysicsAndPaths);

// The checks of abilities and auras against the physics, which costs least here: nobody moves.
void AbilityChecksOverPhysics(benchmark::State& state) {
  constexpr int32_t ticks = 50;
  MatchOfFive match(5);
  Compare(
      state, ticks,
      [&] {
        for (int32_t i = 0; i < ticks; i++) match.CheckAbilities();
      },
      [&] {
        for (int32_t i = 0; i < ticks; i++) match.StepPhysics();
      });
}
COMPARISON(AbilityChecksOverPhysics);

}  // namespace
}  // namespace Morvik
