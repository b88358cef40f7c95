#pragma once

#include <functional>
#include <memory>
#include <ostream>
#include <string>
#include <vector>

#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/DataLong.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/navigation/Navigation.h"
#include "engine/outside/backend/Backend.h"
#include "engine/outside/backend/BackendStore.h"
#include "engine/outside/rooms/RoomService.h"
#include "engine/physics/Body.h"
#include "engine/scene/Scenes.h"
#include "tests/projects/crowd/CrowdTraces.h"
#include "tests/support/DirectCarrier.h"
#include "tests/support/RandomPlayer.h"
#include "tests/support/TestClient.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

using engine::Key;
using engine::Vector2;
using engine::Vector3;

// Somebody who plays a game for the first time. He looks at the scene, but acts only with his mouse and keys.
class Newcomer {
 public:
  // With a folder, he goes on with what was saved there.
  explicit Newcomer(const TestSetup& setup, const std::string& folder = {}, double utc = 1861876800)
      : client(WithBackend(setup, folder, utc)), hands(client, setup.seed) {
    client.Of<engine::RoomService>().dial = rooms.Dialer();
    hands.afterFrame = [this] { rooms.Step(client.driver.frameTime); };
  }

  void Hold(Key key, bool down) {
    if (input.IsHeld(key) == down) return;
    down ? input.Press(key) : input.Release(key);
  }
  void Tap(double pause) {
    Hold(Key::Primary, true);
    hands.Wait(0.04);
    Hold(Key::Primary, false);
    hands.Wait(pause);
  }
  void Swipe(const Vector2& way) {
    const auto& screen = client.Of<engine::Screen>();
    const Vector2 middle = Vector2(screen.width, screen.height) / 2;
    input.MoveMouse(middle);
    Hold(Key::Primary, true);
    hands.Wait(0.04);
    input.MoveMouse(middle + way);
    hands.Wait(0.04);
    Hold(Key::Primary, false);
    hands.Wait(0.8);
  }
  // Of his car; at first there is none.
  Vector3 Place() {
    engine::Transform* unit = BehaviourBase::GameManager<IGameManager>()->CurrentTransform();
    return unit ? unit->Position() : Vector3();
  }
  // Straight ahead, in a match of some seconds instead of two minutes.
  void LeadCrowd() {
    if (auto* seconds = ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.time.battle"))
      seconds->Set(12);
    Hold(Key::W, true);
  }
  // The guide of the hunt shows him generators and a gate, one after the other.
  void FollowTheGuide() {
    InteractiveSimpleBehaviour* next = nullptr;
    engine::Transform* gate = nullptr;
    for (auto* each : client.scenes.All<InteractiveSimpleBehaviour>()) {
      if (each->TutorialObjectId().empty()) continue;
      if (each->TypePoint() == "gate" && each->Completed()) gate = each->transform->Parent();
      const auto way = [&](auto* thing) {
        return thing->TransformInterest()->Position().DistanceTo(Place());
      };
      if (each->GetAvailable() && (!next || way(each) < way(next))) next = each;
    }
    if (gate) {
      const bool isBefore = std::abs(gate->PointToLocal(Place()).x) < 1;
      return Walk(gate->PointToWorld({0, 0, isBefore ? 6.0f : -2.0f}) - Place());
    }
    engine::NavigationPath path;
    if (!next || !engine::Navigation::FindPath(Place(), next->TransformInterest()->Position(), path))
      return Walk({});
    const Vector3 way = path.corners[1] - Place();
    const bool isThere = path.corners.size() == 2 && way.Length() < 0.5f;
    Walk(isThere ? Vector3() : way);
    if (!isThere) return hands.Wait(0.08);
    hands.Tap(Key::E);
    hands.Wait(2);
  }
  // The camera looks north-east.
  void Walk(const Vector3& way) {
    const Vector2 onScreen = Vector2{way.x - way.z, way.x + way.z}.Normalized();
    Hold(Key::W, onScreen.y > 0.4f);
    Hold(Key::S, onScreen.y < -0.4f);
    Hold(Key::D, onScreen.x > 0.4f);
    Hold(Key::A, onScreen.x < -0.4f);
  }
  // Whether other cars leave him room.
  bool HasRoom() {
    for (engine::SceneObject* car : client.scenes.FindTagged("Collider")) {
      const auto* body = car->Get<engine::Body>();
      if (!body) continue;
      const Vector3 way = car->transform->Position() + body->Velocity() * 0.6f - Place();
      if (way.z > 1 && way.z < 16 && std::abs(way.x) < 9) return false;
    }
    return true;
  }

  engine::DirectCarrier rooms;
  TestClient client;
  engine::Input& input = client.Of<engine::Input>();
  RandomPlayer hands;

 private:
  static TestSetup WithBackend(TestSetup setup, const std::string& folder, double utc) {
    if (!folder.empty()) setup.dataFolder = folder + "/device";
    setup.prepare = [=](engine::Client& fresh) {
      fresh.clock.SetUtc(utc);
      fresh.Of<engine::Backend>().line.Connect(
          folder.empty() ? std::make_shared<engine::BackendStore>()
                         : std::make_shared<engine::BackendStore>(folder + "/backend.db"));
    };
    return setup;
  }
};

struct FirstGame {
  const char* project;
  // He clicks these whenever he sees them. The last one begins the game.
  std::vector<std::string> buttons = {};
  std::function<void(Newcomer&)> play;       // what he does while there are none
  std::string result = {};                   // what he sees at last
  bool isButton = true;                      // which leads him back to the beginning
  std::function<void(Newcomer&)> lose = {};  // what ends a run soon, if `play` doesn't
  std::vector<std::string> traces = {};      // what a run writes as errors for its developers
  std::string goal = {};                     // what he sees when he has got on, in a game without runs
  std::string home = {};   // what he can click only on the main page; none: the last of `buttons`
  std::string scene = {};  // none: the first one of the project
};

inline void PrintTo(const FirstGame& game, std::ostream* out) { *out << game.project; }

// The arena has a test of its own: WholeWayTest.cpp.
inline const FirstGame firstGames[] = {
    {.project = "skelvane",
     .buttons = {"PrivacyPolicy(Clone)/Window/Agree", "Rank(Clone)/Window/Take",
                 "Main(Clone)/Sides/Survivor"},
     .play = [](Newcomer& player) { player.FollowTheGuide(); },
     .result = "Result(Clone)/Leave/Claim",
     .traces = {"Create: members."}},
    {.project = "crowd",
     .buttons = {"Daily(Clone)/Window/Take", "Reward(Clone)/Window/Ok", "Feature(Clone)/Window/Ok",
                 "Base(Clone)/Start"},
     .play = [](Newcomer& player) { player.LeadCrowd(); },
     .result = "Result(Clone)/Window/Rewards/Single",
     .traces = crowdTraces},
    {.project = "corvandel",
     .buttons = {"Feature(Clone)/Window/Ok", "Main(Clone)/Start"},
     .play = [](Newcomer& player) { player.LeadCrowd(); },
     .result = "Result(Clone)/Window/Rewards/Single",
     .traces = crowdTraces},
    {.project = "hero",
     .buttons = {"Base(Clone)/Content/Next/Button"},
     .play = [](Newcomer& player) { player.Tap(0.5); },
     .result = "Result(Clone)/Continue"},
    {.project = "farm",
     .buttons = {"PickPlant(Clone)/Window/Cards/ItemPickPlant(Clone)"},
     .play =
         [](Newcomer& player) {
           for (const char* plot : {"Slot_0/Touch", "Slot_1/Touch"}) player.hands.ClickOn(plot);
         },
     .result = "Slot_1/Signs/Normal",  // the gold of the first plot has paid the second one
     .isButton = false},
    {.project = "merge",
     .buttons = {"PrivacyPolicy(Clone)/Window/Agree"},
     .play =
         [](Newcomer& player) {
           for (const char* berth : {"Slot[0]", "Slot[1]"}) player.hands.ClickOn(berth);
           if (player.hands.Reach(player.hands.Shown("Slot[0]")))
             player.client.driver.Drag("Slot[0]", "Slot[1]");
         },
     .result = "NewResearch(Clone)/Window/Accept",
     .isButton = false},
    {.project = "taxi",
     .buttons = {"PrivacyPolicy(Clone)/Window/Agree", "Fail(Clone)/Window/Home", "Main(Clone)/Touch"},
     .play = [](Newcomer& player) { player.Hold(Key::Space, player.HasRoom()); },
     .result = "Result(Clone)/Window/Next",
     .lose = [](Newcomer& player) { player.Hold(Key::Space, true); }},
    {.project = "launch",
     .buttons = {"PrivacyPolicy(Clone)/Window/Agree", "Main(Clone)/Start"},
     .play =
         [](Newcomer& player) {
           const float place = player.Place().z;
           player.Hold(Key::W, place < 104);
           player.Hold(Key::Space, place > 104 && place < 105);  // on the ramp
         },
     .result = "Result(Clone)/Window/Buttons/Accept"},
    {.project = "krv",
     .buttons = {"Main(Clone)/Start"},
     .play = [](Newcomer& player) { player.Tap(0.3); },
     .result = "Result(Clone)/Window/Hangar",
     .traces = {"RestoreAmmo!", "RestoreHP!"}},
    {.project = "wendrake",
     .buttons = {"Menu(Clone)/Start"},
     .play = [](Newcomer& player) { player.Hold(Key::Primary, true); },  // whatever comes
     .result = "Fail(Clone)/Window/Restart"},
    {.project = "pellock",
     .buttons = {"Menu(Clone)/Start"},
     .play =
         [](Newcomer& player) {
           const auto trains = player.client.scenes.FindTagged("Collider");
           const float place = trains.empty() ? 0 : trains.front()->transform->Position().x;
           player.Hold(Key::Primary, place > 27 || place < -10);
         },
     .result = "Result(Clone)/Window/Ways/Next"},
    {.project = "plimsk",
     .buttons = {"Base(Clone)/Play"},
     .play =
         [](Newcomer& player) {
           for (const Vector2& way : {Vector2{0, -90}, Vector2{-90, 0}, Vector2{0, 90}, Vector2{90, 0}})
             player.Swipe(way);
         },
     .result = "Result(Clone)/Window/Next",
     .traces = {"StartGame", "start game! Field"}},
    {.project = "belmoth",
     .play = [](Newcomer& player) { player.Tap(0.3); },
     .result = "Ball(Clone)",
     .isButton = false},
};

}  // namespace Morvik
