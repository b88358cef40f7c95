/*
 * Plays the launch game from outside, by sending the messages and axis values of an interface and
 * advancing the client's clock between them. The constructor picks the challenge and gets past the
 * privacy policy, Start begins a run, DriveTo and Throw put the driver in the air, RunToResult
 * waits for the end and ToHangar goes back. Car, Driver, Score and Place all go through Game,
 * which looks the controller up once and keeps a link to it.
 */
#include "tests/projects/traffic/launch/LaunchGame.h"

#include <algorithm>

#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "engine/physics/Body.h"
#include "projects/traffic/data/launch/DataChallengeVelkarro.h"
#include "projects/traffic/launch/driver/RagdollController.h"
#include "projects/traffic/launch/run/GameControllerVelkarro.h"
#include "projects/traffic/launch/run/StatisticDataVelkarro.h"
#include "projects/traffic/launch/vehicle/VehicleVelkarro.h"
#include "ui/pages/Page.h"
#include "world/input/Axis.h"
#include "world/input/ButtonKey.h"
#include "world/input/IInput.h"

namespace Morvik {

LaunchGame::LaunchGame(int32_t challenge, uint64_t seed, const std::string& dataFolder)
    : client({.project = "launch", .dataFolder = dataFolder, .seed = seed}) {
  ExtensionsBase::GetDatas<DataChallengesVelkarro>(ReferenceType::Scenes)->SetCurrent(challenge);
  client.Run(2);
  ExtensionsBase::Reaction(StaticType::UI, Message::PrivatePolicyAgreed);
  client.Run(2);
}

GameControllerVelkarro* LaunchGame::Game() {
  if (!game_) game_ = client.scenes.First<GameControllerVelkarro>();
  return game_;
}
VehicleVelkarro* LaunchGame::Car() { return As<VehicleVelkarro>(Game()->currentUnit.Get()); }
RagdollController* LaunchGame::Driver() { return Car()->ragdolls.front(); }
StatisticDataVelkarro* LaunchGame::Score() { return Game()->StatisticData(); }
engine::Vector3 LaunchGame::Place() { return Driver()->transform->Position(); }

void LaunchGame::Start() {
  ExtensionsBase::Reaction(StaticType::UI, Message::ToBattle, {Page::GameMode});
  client.Run(0.1);
}

bool LaunchGame::DriveTo(float z, const std::function<float()>& hand) {
  // Twenty seconds of the client's clock bound the drive, so a car that gets stuck ends the loop
  // and the result is false.
  const double end = client.clock.RealNowExact() + 20;
  IInput* input = BehaviourBase::InputController();
  input->SetExternalAxis(Axis::Vertical, 1);
  while (Car()->transform->Position().z < z && Game()->IsRunning() && client.clock.RealNowExact() < end) {
    input->SetExternalAxis(Axis::Horizontal, hand());
    client.Frame(0.02);
  }
  // The axes keep their last values, so both are let go here, whichever condition ended the loop.
  input->SetExternalAxis(Axis::Vertical, 0);
  input->SetExternalAxis(Axis::Horizontal, 0);
  return Car()->transform->Position().z >= z;
}

void LaunchGame::Button(ButtonMode mode) {
  ExtensionsBase::Event(StaticType::Input, Message::Button, {ButtonKey::Space, mode});
}

void LaunchGame::Throw(float degrees) {
  Button(ButtonMode::Down);
  // At most 200 frames, which is 4 s: if the gauge stays below the angle, the button is let go at
  // whatever it shows.
  for (int32_t i = 0; i < 200 && Car()->AimAngle()->current < degrees; i++) client.Frame(0.02);
  Button(ButtonMode::Up);
  client.Frame(0.02);
}

bool LaunchGame::RunToResult(double seconds) {
  // The check comes before the frame, so an attempt that ends in the last frame still gives false,
  // and the next call gives true.
  for (double time = 0; time < seconds; time += 0.02) {
    if (!Game()->IsRunning()) return true;
    client.Frame(0.02);
  }
  return false;
}

void LaunchGame::ToHangar() {
  ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar, {Page::Base});
  client.Run(1.5);
}

int32_t LaunchGame::Results() const {
  return static_cast<int32_t>(std::ranges::count_if(messages.Entries(), [](const auto& entry) {
    return entry.message == Message::RequestPage && entry.parameters.template Get<Page>() == Page::Result;
  }));
}

}  // namespace Morvik
