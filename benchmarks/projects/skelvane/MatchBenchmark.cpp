#include <memory>

#include "Compare.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/DataBool.h"
#include "data/values/DataLong.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/device/Device.h"
#include "engine/navigation/Navigation.h"
#include "engine/outside/backend/Backend.h"
#include "engine/outside/backend/BackendStore.h"
#include "engine/outside/rooms/DirectCarrier.h"
#include "engine/outside/rooms/RoomService.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "projects/skelvane/abilities/AbilitiesController.h"
#include "projects/skelvane/bots/AIDispatcherSkelvane.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/data/profile/DataSceneSkelvane.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "units/controllers/IUnitController.h"
#include "world/flow/IGameManager.h"

namespace Morvik {
namespace {

using engine::Client;
using engine::Vector3;

constexpr double frameTime = 0.02;

// Five clients in the mansion, each of whose units is played by a brain.
class MatchOfFive {
 public:
  // Where each client has each of its units.
  using Places = std::vector<Vector3>;

  // From level 5 on the characters have all their abilities.
  explicit MatchOfFive(int64_t level = 0) : level_(level) {
    carrier_.delay = 0.05;
    for (const char* character : {"units.garik", "units.mona", "units.irons", "units.mona", "units.irons"})
      Join(character);
    Run(750);
    for (const auto& client : clients_) {
      Client::Scope scope(*client);
      if (BehaviourBase::UI()->CurrentPage() != Page::GameMode)
        throw std::runtime_error("The match has not begun");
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

  // Leaves only the bodies and colliders of the map and the units.
  void Strip() {
    for (const auto& client : clients_) {
      Client::Scope scope(*client);
      client->Of<engine::RoomService>().listener = nullptr;
      for (engine::Component* part : client->scenes.All<engine::Component>(true)) {
        if (!As<engine::Transform>(part) && !As<engine::Collider>(part) && !As<engine::Body>(part)) {
          client->routines.StopAll(part);
          part->SetEnabled(false);
        }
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
      for (const auto& client : clients_) client->Frame(frameTime);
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
    for (const auto& client : clients_) {
      Client::Scope scope(*client);
      for (int32_t step = 0; step < 5; step++) client->Of<engine::Physics>().Step(frameTime);
    }
  }

 private:
  struct Unit {
    Client* client;
    Ref<engine::Transform> place;
    bool isOwn;
  };

  void Join(const std::string& character) {
    Client& client = *clients_.emplace_back(std::make_unique<Client>(
        engine::ClientSettings{.project = "skelvane", .development = false, .seed = clients_.size()}));
    client.Of<engine::Device>().SetId("device" + std::to_string(clients_.size()));
    client.Of<engine::Backend>().line.Connect(store_);
    client.Of<engine::RoomService>().dial = carrier_.Dialer();
    client.scenes.Load("boot");
    client.Run(6);
    ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, "bools.firstStart")->Set(true);
    ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.battles")->Set(12);
    ExtensionsBase::GetData<DataTutorial>(ReferenceType::Tutorials, "tutorials.main")->SetCompleted();
    for (DataSceneSkelvane* map :
         ExtensionsBase::GetDatas<DataCollection>(ReferenceType::Scenes)->ItemsOf<DataSceneSkelvane>())
      map->Reference()->isAvailable = map->ReferenceId() == "scenes.battle.mansion" || !map->IsBattle();
    auto* characters = ExtensionsBase::GetDatas<DataUnitsSkelvane>(ReferenceType::Units);
    characters->SetCurrent(characters->GetItem<DataUnitSkelvane>(character));
    if (level_ > 0) characters->GetItem<DataUnitSkelvane>(character)->SetLevel(level_);
    BehaviourBase::UI()->Reaction(Message::RequestPage, {Page::Base});
    client.Run(1);
    BehaviourBase::UI()->Reaction(Message::ToBattle, {});
    Run(75);
  }

  void Run(int32_t frames) {
    for (int32_t i = 0; i < frames; i++) {
      carrier_.Step(frameTime);
      for (const auto& client : clients_) client->Frame(frameTime);
    }
  }

  int64_t level_;
  engine::DirectCarrier carrier_;
  std::shared_ptr<engine::BackendStore> store_ = std::make_shared<engine::BackendStore>();
  std::vector<std::unique_ptr<Client>> clients_;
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
  state.counters["realTime"] = frameTime * 1e9 / state.counters["ours"];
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
