#include "Compare.h"
#include "benchmarks/projects/skelvane/BareTwin.h"
#include "benchmarks/projects/skelvane/HuntRoom.h"
#include "benchmarks/projects/skelvane/PhysicsNotes.h"
#include "engine/physics/Physics.h"
#include "projects/skelvane/abilities/AbilitiesController.h"
#include "projects/skelvane/bots/AIDispatcherSkelvane.h"
#include "units/controllers/IUnitController.h"
#include "world/flow/IGameManager.h"

namespace Morvik {
namespace {

using engine::Client;
using engine::Vector3;

// Five clients in the mansion, each of whose units is played by a brain. Each match is the same.
class MatchOfFive : public HuntRoom {
 public:
  using Frame = std::vector<PhysicsFrame>;  // of each client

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
        units_.push_back({client.get(), unit->Transform()});
      }
    }
  }

  void Play(int32_t frames) { Run(frames); }

  std::vector<Frame> PlayAndNote(int32_t frames) {
    const auto take = [this] {
      Frame frame;
      for (const auto& client : clients) {
        Client::Scope scope(*client);
        frame.push_back(client->Of<PhysicsNotes>().TakeFrame());
      }
      return frame;
    };
    take();
    std::vector<Frame> record;
    for (int32_t i = 0; i < frames; i++) {
      Run(1);
      record.push_back(take());
    }
    return record;
  }

  // Leaves only the physics of the map and the units, and what paths lead round.
  void Strip() {
    for (const auto& client : clients) {
      Client::Scope scope(*client);
      client->Of<PhysicsTwin>().Strip();
    }
  }

  // A twin does what another match has done there.
  template <class Twin>
  void Repeat(int32_t frames, const std::vector<Frame>& record) {
    for (int32_t i = 0; i < frames; i++, repeated_++) {
      const Frame& frame = record[repeated_ % record.size()];
      for (size_t n = 0; n < clients.size(); n++) {
        Client::Scope scope(*clients[n]);
        clients[n]->Of<Twin>().Repeat(frame[n]);
      }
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
  };

  std::vector<Unit> units_;
  size_t repeated_ = 0;
};

// One frame of all five clients, against their physics and paths alone. "realTime" says how many times faster
// than real time the match runs.
template <class Twin>
void CompareWithTwin(benchmark::State& state, MatchOfFive& twin) {
  constexpr int32_t frames = 250, runs = 10;
  MatchOfFive match;
  const std::vector<MatchOfFive::Frame> record = MatchOfFive().PlayAndNote(runs * frames);
  Compare(
      state, frames, [&] { match.Play(frames); }, [&] { twin.Repeat<Twin>(frames, record); });
  state.counters["realTime"] = HuntRoom::frameTime * 1e9 / state.counters["ours"];
}

void MatchOfFiveOverPhysicsAndPaths(benchmark::State& state) {
  MatchOfFive twin;
  twin.Strip();
  CompareWithTwin<PhysicsTwin>(state, twin);
}
COMPARISON(MatchOfFiveOverPhysicsAndPaths);

void MatchOfFiveOverBulletAndDetour(benchmark::State& state) {
  MatchOfFive twin;
  CompareWithTwin<BareTwin>(state, twin);
}
COMPARISON(MatchOfFiveOverBulletAndDetour);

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
