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
#include "units/navigation/NavigationSystemUNavMesh.h"
#include "world/flow/IGameManager.h"

namespace Morvik {
namespace {

using engine::Client;
using engine::Vector3;

// Answers what a client's bots ask about the ground, and notes the questions of the current frame.
class NotedNavigation : public NavigationSystemUNavMesh {
 public:
  struct Question {
    Vector3 from, to;
    bool isStraight;
  };
  std::vector<Question> questions;

  std::vector<Vector3> GetWay(const Vector3& from, const Vector3& to, IAI* ai) override {
    questions.push_back({from, to, false});
    return NavigationSystemUNavMesh::GetWay(from, to, ai);
  }
  int32_t GetWayNonAlloc(const Vector3& from, const Vector3& to, IAI* ai, std::span<Vector3> way) override {
    questions.push_back({from, to, false});
    return NavigationSystemUNavMesh::GetWayNonAlloc(from, to, ai, way);
  }
  bool GetPoint(const Vector3& from, const Vector3& to, Vector3& stop) override {
    questions.push_back({from, to, true});
    return NavigationSystemUNavMesh::GetPoint(from, to, stop);
  }
};

// Five clients in the mansion, each of whose units is played by a brain.
class MatchOfFive : HuntRoom {
 public:
  // What physics and paths had to do in a frame.
  struct Frame {
    std::vector<Vector3> places;                                    // where each client has each of its units
    std::vector<std::vector<NotedNavigation::Question>> questions;  // of each client
  };

  // From level 5 on the characters have all their abilities.
  explicit MatchOfFive(int64_t level = 0) {
    for (const char* character : {"units.garik", "units.mona", "units.irons", "units.mona", "units.irons"})
      Join(character, level);
    Begin();
    for (const auto& client : clients) {
      Client::Scope scope(*client);
      navigation_.emplace_back(engine::SceneObject::Create("Navigation")->Add<NotedNavigation>());
      IUnitController* own = BehaviourBase::GameManager()->Mine();
      As<AIDispatcherSkelvane>(BehaviourBase::AIDispacther())->InitAI(own);
      for (IUnitController* unit : client->scenes.All<IUnitController>(true)) {
        units_.push_back({client.get(), unit->Transform()});
      }
    }
  }

  void Play(int32_t frames, std::vector<Frame>& record) {
    for (int32_t i = 0; i < frames; i++) {
      Run(1);
      Frame& frame = record.emplace_back();
      for (const Unit& unit : units_) frame.places.push_back(unit.place ? unit.place->Position() : Vector3());
      for (NotedNavigation* each : navigation_) frame.questions.push_back(std::exchange(each->questions, {}));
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

  // Moves the units as they moved in a real match, and asks about the ground what the bots asked there.
  void Replay(int32_t frames, const std::vector<Frame>& record) {
    for (int32_t i = 0; i < frames; i++, replayed_++) {
      const Frame& frame = record[replayed_ % record.size()];
      for (size_t n = 0; n < units_.size(); n++) {
        Client::Scope scope(*units_[n].client);
        units_[n].place->SetPosition(frame.places[n]);
      }
      for (size_t n = 0; n < clients.size(); n++) {
        Client::Scope scope(*clients[n]);
        for (const NotedNavigation::Question& question : frame.questions[n]) {
          if (question.isStraight) {
            engine::Navigation::CastRay(question.from, question.to, 1 << engine::Navigation::walkable);
          } else {
            engine::Navigation::FindPath(question.from, question.to, path_);
          }
        }
        clients[n]->Frame(HuntRoom::frameTime);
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
  std::vector<Ref<NotedNavigation>> navigation_;
  size_t replayed_ = 0;
  engine::NavigationPath path_;
};

// One frame of all five clients, against their physics and paths alone. "realTime" says how many times faster
// than real time the match runs.
void MatchOfFiveOverPhysicsAndPaths(benchmark::State& state) {
  constexpr int32_t frames = 250;
  MatchOfFive match, twin;
  twin.Strip();
  std::vector<MatchOfFive::Frame> record;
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
