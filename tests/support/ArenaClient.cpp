/*
 * Runs a client of the arena project together with its room server. The constructor writes the
 * match times into the rules, connects the client to the server's carrier, waits for the lobby and
 * signs in. From there the helpers lead into a match, move and turn the player, and lead back. The
 * server is stepped by the client's own polling, so the two advance together.
 */
#include "tests/support/ArenaClient.h"

#include "core/services/ExtensionsBase.h"
#include "data/levels/IMapEntity.h"
#include "data/levels/MapType.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/outside/backend/Backend.h"
#include "engine/outside/backend/BackendStore.h"
#include "engine/outside/rooms/RoomService.h"
#include "engine/scene/SceneObject.h"
#include "projects/samples/arena/fighters/Fighter.h"
#include "projects/samples/arena/match/MatchArena.h"
#include "tests/support/MessageRecorder.h"
#include "world/cameras/FirstPersonCamera.h"
#include "world/flow/GameMode.h"
#include "world/input/Axis.h"
#include "world/input/AxisValues.h"
#include "world/levels/Scenes.h"

namespace Morvik {

namespace {

// Lets the server work whenever its client asks for news.
class SteppingLine : public engine::RoomLine {
 public:
  explicit SteppingLine(ArenaSurroundings& world) : world_(world), line_(world.carrier.Dial()) {}

  void Send(std::string_view message, bool isSample) override { line_->Send(message, isSample); }
  void Flush() override { line_->Flush(); }
  // Each poll gives the server 0.02 seconds. A cut is answered with false, once: the flag is
  // cleared as it is read, so the next line works.
  bool Receive(std::vector<std::string>& messages) override {
    world_.carrier.Step(0.02);
    return !std::exchange(world_.cutsLine, false) && line_->Receive(messages);
  }

 private:
  ArenaSurroundings& world_;
  std::unique_ptr<engine::RoomLine> line_;
};

TestSetup InTheArena(TestSetup setup, MatchTimes times) {
  setup.project = "arena";
  // An emplace leaves a file of this name that the test brought itself, and the times then have no
  // effect.
  setup.files.emplace("System/Rules.json",
                      R"({"GameRules": {"dontDestroy": false, "teamDeathmatchProcessor": )" +
                          engine::Text::Format("[{0}, {1}, 1]", times.countdown, times.game) +
                          R"(}, "MatchArena": {"rules": ".", "resultTime": )" + std::to_string(times.result) +
                          "}}");
  return setup;
}

}  // namespace

ArenaClient::ArenaClient(TestSetup setup, MatchTimes times, bool signsIn)
    : TestClient(InTheArena(std::move(setup), times)) {
  // Set before the first frames run. Each dial makes a new line, so a client can connect again
  // after a cut.
  Of<engine::RoomService>().dial = [this] { return std::make_unique<SteppingLine>(*this); };
  // A valid token admits the player under the name he gave; an empty result refuses him.
  carrier.server.check = [this](const std::string& appId, const std::string& name, const std::string& token) {
    return Of<engine::Backend>().line.Store()->CheckToken(appId, name, token) ? std::optional(name)
                                                                              : std::nullopt;
  };
  RunUntilLoaded();
  if (!signsIn) return;
  ExtensionsBase::Reaction(StaticType::UI, Message::SignIn);
  Run(0.1);
}

void ArenaClient::RunUntilLoaded(double seconds) {
  // A new recorder knows nothing of earlier levels, so the awaited one must still be on its way
  // when this is called.
  MessageRecorder messages(StaticType::UI);
  for (double time = 0; !messages.Count(Message::LevelLoaded); time += driver.frameTime) {
    if (time > seconds) throw std::runtime_error("No level arrives");
    driver.Frame();
  }
  Run(0.3);
}

void ArenaClient::StartMatch(const std::string& map) {
  // Leaves one battle map to choose from. A path that matches none leaves none available.
  for (IMapEntity* one : As<Morvik::Scenes>(BehaviourBase::ScenesManager())->GetMapsByType(MapType::Battle))
    one->SetIsAvailable(one->Path() == map);
  ExtensionsBase::Reaction(StaticType::UI, Message::ToBattle, {GameMode::Solo, true});
  RunUntilLoaded();
}

void ArenaClient::LeaveMatch() {
  driver.Click("Menu(Clone)/Window/Leave");
  // The question needs time to open before its answer can be clicked.
  Run(0.5);
  driver.Click("ApplyExit(Clone)/Window/Answers/Yes");
  RunUntilLoaded();
}

// Throws for an unknown name, so the result is never null for want of a match.
Samples::Fighter* ArenaClient::Fighter(const std::string& name) {
  for (Samples::Fighter* fighter : Samples::MatchArena::Current()->Fighters()) {
    if (fighter->object->name == name) return fighter;
  }
  throw std::runtime_error("There is no fighter " + name);
}

void ArenaClient::TakeTheRifle() {
  for (const float x : {-7, 3}) {
    Fighter("Player")->transform->SetPosition({x, 0, -17});
    Run(0.2);
  }
}

void ArenaClient::LookAt(const engine::Vector3& point) {
  using engine::Maths;
  auto* camera = scenes.First<FirstPersonCamera>();
  const engine::Vector3 now = camera->transform->EulerAngles();
  const engine::Vector3 wanted =
      engine::Quaternion::LookRotation(point - camera->transform->Position()).EulerAngles();
  // The next physics step turns it by the axes times its sensitivity.
  const engine::Vector2 step = camera->Sencitivity() * clock.StepLength();
  auto* axes = New<AxisValues>();
  // Undoes the camera's own calculation. With a sensitivity of 100 and a step of 0.02, one unit
  // turns it by 2 degrees, so 30 degrees need 15.
  axes->set(static_cast<int32_t>(Axis::Mouse_X), Maths::DeltaAngle(now.y, wanted.y) / step.x);
  // The angles change places here, because a positive value lowers the angle about x.
  axes->set(static_cast<int32_t>(Axis::Mouse_Y), Maths::DeltaAngle(wanted.x, now.x) / step.y);
  camera->Reaction(Message::Axis, {axes});
  Run(0.06);
}

}  // namespace Morvik
