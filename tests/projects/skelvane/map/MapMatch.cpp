/*
 * Sets up and drives matches for the map tests. State that all clients must share, such as placed
 * objects and abilities, is applied to each of them in turn, while a player's actions run on the
 * client that hosts him and reach the others through the game itself. Placed objects are
 * remembered by client and name, so a lookup finds the copy of the current client.
 */
#include "tests/projects/skelvane/map/MapMatch.h"

#include "combat/health/IDamageProcessor.h"
#include "combat/interaction/IInteractiveDispatcher.h"
#include "core/services/ExtensionsBase.h"
#include "projects/skelvane/abilities/AbilitiesController.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/network/ConnectorSkelvanePUN2.h"

namespace Morvik {

MapMatch::MapMatch(HuntMatchSetup setup) : HuntMatch(std::move(setup)) {
  OnAll([](int32_t) {
    for (auto* abilities : engine::Client::Current().scenes.All<AbilitiesController>()) {
      // Walks a separate map, because RemoveAbility changes the one that the controller holds.
      for (auto [id, held] : engine::Map(abilities->AbilitiesInBattle())) abilities->RemoveAbility(id);
      abilities->UpdateUseMultiplier(0);
      abilities->DamageProcessor()->SetImmuneToHit(0);  // armour that is taken off leaves it
    }
  });
}

void MapMatch::Place(const std::string& name, const std::string& json) {
  OnAll([&](int32_t client) { placed_[{&Client(client), name}] = Client(client).Make(json); });
  Run(0.06);
}

engine::SceneObject* MapMatch::Part(const std::string& name, const std::string& path) {
  // Throws if nothing of that name was placed on the current client.
  engine::SceneObject* found = placed_.at({&engine::Client::Current(), name});
  for (const std::string& step : path.empty() ? std::vector<std::string>() : engine::Text::Split(path, '/')) {
    // An interactive object adds its id to its name.
    const auto& children = found->transform->Children();
    const auto child = std::ranges::find_if(children, [&](engine::Transform* each) {
      // "door" finds "door" and "door(a)" but not "door2". The first match wins.
      return each->object->name == step || each->object->name.starts_with(step + "(");
    });
    if (child == children.end()) throw std::out_of_range("There is no " + path + " in " + name);
    found = (*child)->object;
  }
  return found;
}

void MapMatch::Give(int32_t player, const std::string& id, const std::map<SettingName, float>& stats) {
  OnAll([&](int32_t) {
    IAbilitiesController* abilities = Unit(player)->Actor()->Abilities();
    abilities->AddAbility(id, ExtensionsBase::GetRef<ReferenceAbility>(ReferenceType::Abilities, id), 0);
    // The settings belong to the ability just added, so this cannot come before AddAbility.
    for (auto [stat, value] : stats) abilities->GetAbilitySettings(id)->Set(stat, New<Clamper>(value));
  });
}

void MapMatch::Use(int32_t player, const std::string& id) {
  // A bot has no client of its own, so the call is made where he is run.
  const auto on = On(HostOf(player));
  Unit(player)->Actor()->StartUse(BehaviourBase::InteractiveDispatcher()->GetByID(id),
                                  Unit(player)->UseMultiplier());
}

void MapMatch::Stop(int32_t player) {
  const auto on = On(HostOf(player));
  Unit(player)->Actor()->StopUseCurrentObject();
}

void MapMatch::Send(int32_t client, NetEvent event, const Params& payload) {
  const auto on = On(client);
  // The sender's own state stays as it is; the event goes to the others.
  Connector()->SendNetEventToOthers(event, payload);
}

double MapMatch::TimeUntil(const std::function<bool()>& holds, double most) {
  double seconds = 0;
  // Checks before each frame, so a condition that already holds gives 0. If it never holds, the
  // result is about `most` and the caller's comparison has to fail.
  for (; seconds < most && !holds(); seconds += network.frame) Run(network.frame);
  return seconds;
}

TaskRecorder* MapMatch::RecordTasks() { return ServiceRecorder::Add<TaskRecorder>(); }

AnalyticsRecorder* MapMatch::RecordAnalytics() { return ServiceRecorder::Add<AnalyticsRecorder>(); }

}  // namespace Morvik
