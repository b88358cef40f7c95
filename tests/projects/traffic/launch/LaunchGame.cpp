#include "tests/projects/traffic/launch/LaunchGame.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/device/Input.h"
#include "engine/physics/Body.h"
#include "projects/traffic/data/launch/DataChallengeVelkarro.h"
#include "projects/traffic/launch/driver/RagdollController.h"
#include "projects/traffic/launch/run/GameControllerVelkarro.h"
#include "projects/traffic/launch/run/StatisticDataVelkarro.h"
#include "projects/traffic/launch/vehicle/VehicleVelkarro.h"
#include "tests/support/MessageRecorder.h"
#include "world/input/Axis.h"
#include "world/input/ButtonKey.h"

namespace Morvik {

LaunchGame::LaunchGame(int32_t challenge, uint64_t seed) : client({.project = "launch", .seed = seed}) {
  ExtensionsBase::GetDatas<DataChallengesVelkarro>(ReferenceType::Scenes)->SetCurrent(challenge);
  client.Run(2);
  ExtensionsBase::Reaction(StaticType::UI, Message::PrivatePolicyAgreed);
  client.Run(2);
}

VehicleVelkarro* LaunchGame::Car() { return As<VehicleVelkarro>(Game()->currentUnit.Get()); }
RagdollController* LaunchGame::Driver() { return Car()->ragdolls.front(); }
StatisticDataVelkarro* LaunchGame::Score() { return Game()->StatisticData(); }
engine::Vector3 LaunchGame::Place() { return Driver()->transform->Position(); }

void LaunchGame::Page(Morvik::Page page) {
  ExtensionsBase::Reaction(StaticType::UI, Message::SetPage, {page});
}

void LaunchGame::Start() { Page(Morvik::Page::GameMode); }

bool LaunchGame::DriveTo(float z, const std::function<float()>& hand) {
  const double end = client.clock.RealNowExact() + 20;
  while (Car()->transform->Position().z < z && client.clock.RealNowExact() < end) {
    ExtensionsBase::Event(StaticType::Input, Message::Axis, {Axis::Vertical, 1.0f});
    ExtensionsBase::Event(StaticType::Input, Message::Axis, {Axis::Horizontal, hand()});
    client.Frame(0.02);
  }
  return Car()->transform->Position().z >= z;
}

void LaunchGame::Button(ButtonMode mode) {
  ExtensionsBase::Event(StaticType::Input, Message::Button, {ButtonKey::Space, mode});
}

void LaunchGame::Throw(float degrees) {
  Button(ButtonMode::Down);
  for (int32_t i = 0; i < 200 && Car()->AimAngle()->current < degrees; i++) client.Frame(0.02);
  Button(ButtonMode::Up);
  client.Frame(0.02);
}

bool LaunchGame::RunToResult(double seconds) {
  MessageRecorder messages(StaticType::UI);
  for (double time = 0; time < seconds; time += 0.02) {
    client.Frame(0.02);
    const Params& page = messages.Last(Message::RequestPage);
    if (page.Get<Morvik::Page>() == Morvik::Page::Result) return true;
  }
  return false;
}

void LaunchGame::ToHangar() {
  ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar, {Morvik::Page::Base});
  client.Run(1);
}

}  // namespace Morvik
