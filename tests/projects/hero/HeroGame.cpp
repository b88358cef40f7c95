/*
 * Runs the hero project in a test client that can be closed and started again, and gives tests
 * short ways to its pages, messages and balances. The constructor and Restart both go through
 * Launch, which returns once the hub is open. Each start uses the same files and data folder, and
 * time_ carries the clock over. The static helpers ask the global services, so they need a
 * launched game.
 */
#include "tests/projects/hero/HeroGame.h"

#include "economy/resources/DataResource.h"
#include "engine/device/Screen.h"
#include "projects/hero/data/skins/DataUnitHero.h"
#include "projects/hero/data/stages/DataStageHero.h"
#include "projects/hero/data/towers/DataTowerHero.h"
#include "projects/hero/screens/hub/WindowMainMenuFenwhistle.h"
#include "tests/support/RunUntil.h"

namespace Morvik {

HeroGame::HeroGame(std::map<std::string, std::string> files) : files_(std::move(files)) { Launch(); }

std::map<std::string, std::string> HeroGame::Meadow() {
  // The box is 400 wide around x 205, so the ground runs from 5 to 405 with its top at y 0.
  return {{"Prefabs/Stages/Stage1.json", R"({
  "children": {
    "Start": {"template": "Prefabs/Stages/Start", "Transform": {"position": [0, 1, 0]}},
    "End": {"template": "Prefabs/Stages/CheckPoint", "Transform": {"position": [900, 0, 0]}, "StageCheckPoint": {"order": 0}},
    "Ground": {"tag": "Island", "Transform": {"position": [205, -1, 0]}, "BoxCollider2D": {"size": [400, 2]}},
    "Goal": {"Transform": {"position": [950, 0, 0]}, "StageController": {}}
  }})"}};
}

void HeroGame::Launch() {
  client_.emplace(TestSetup{
      .project = "hero", .files = files_, .dataFolder = Path(), .prepare = [&](engine::Client& fresh) {
        // A fixed zone and time make days begin alike on every machine.
        fresh.clock.SetTimeZone(0);
        fresh.clock.SetUtc(time_);
        fresh.Of<engine::Screen>().width = 1920;
        fresh.Of<engine::Screen>().height = 1080;
      }});
  RunUntil(*client_, "the hub is open",
           [&] { return client_->scenes.First<WindowMainMenuFenwhistle>() != nullptr; });
  Run(0.3);
}

void HeroGame::Restart(double secondsLater) {
  // Read before the reset, which destroys the client and its clock.
  time_ = client_->clock.Utc() + secondsLater;
  client_.reset();
  Launch();
}

void HeroGame::Send(Message message, const Params& parameters) {
  ExtensionsBase::Reaction(StaticType::UI, message, parameters);
}

void HeroGame::Open(Page page, const Params& payload) {
  // The payload follows the two pages, so a payload of 2 is sent as page, Base, 2.
  Params request{page, Page::Base};
  request.Append(payload);
  Send(Message::RequestPage, request);
  Run(0.6);
}

DataUnitsHero* HeroGame::Units() { return ExtensionsBase::GetDatas<DataUnitsHero>(ReferenceType::Units); }

DataStagesHero* HeroGame::Stages() { return ExtensionsBase::GetDatas<DataStagesHero>(ReferenceType::Stages); }

DataTowerHero* HeroGame::Tower() {
  return ExtensionsBase::GetData<DataTowerHero>(ReferenceType::Towers, "towers.main");
}

double HeroGame::Amount(const std::string& resource) {
  return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, resource)->Value();
}

void HeroGame::Give(const std::string& resource, double amount) {
  ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, resource)->Set(amount);
}

HeroRecords::HeroRecords(std::map<std::string, std::string> files)
    : TestClient([&] {
        // Adds a scene with the services alone, unless the caller brought his own: try_emplace
        // keeps an existing entry.
        files.try_emplace("Scenes/boot.json",
                          R"({"objects": {"Services": {"template": "System/Services"}}})");
        return TestSetup{.project = "hero", .files = files};
      }()) {
  Run(1);  // the profile loads
}

}  // namespace Morvik
