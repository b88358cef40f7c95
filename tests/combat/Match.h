#pragma once

#include <gtest/gtest.h>

#include "combat/interaction/InteractiveActor.h"
#include "combat/interaction/InteractiveDispatcher.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "projects/samples/objectives/TimedWork.h"
#include "projects/skelvane/alerts/AlertsContainer.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/Relay.h"
#include "units/controllers/UnitControllerBase.h"
#include "world/flow/GameManager.h"

namespace Morvik {

using Lines = std::vector<std::string>;

// A unit with an actor on the object below it.
class MatchUnit : public UnitControllerBase {
 public:
  InteractiveActor* actor = nullptr;
  int32_t escapes = 0;
  bool sedated = false;

  IActor* Actor() override { return actor; }
  void EscapedHost() override { escapes++; }
  bool IsSedated() override { return sedated; }
  bool Use(IInteractive* interactive) { return actor->StartUse(interactive, New<Clamper>(1.f, 1.f, 1.f)); }
};

// Clients with the services of a match. On each the units 1001, 1002 and so on stand, of which the one with
// its number is its own. Whatever is made goes to the current client.
class Match : public Relay {
 public:
  template <class T>
  static T* Place(const std::string& name, engine::Transform* parent = nullptr) {
    return engine::SceneObject::Create(name, parent)->Add<T>();
  }

  explicit Match(int32_t count = 1, int32_t unitCount = 3) {
    for (int32_t i = 0; i < count; i++) {
      Add();
      Place<InteractiveDispatcher>("Interactives");
      Place<AlertsContainer>("Alerts");
      units.emplace_back();
      for (int32_t j = 0; j < unitCount; j++) units[i].push_back(Unit(1001 + j, i == j));
      auto* game = Place<GameManager>("Game");
      game->SetMine(units[i][i]);
      game->AssignCurrent(units[i][i]);
    }
  }

  static MatchUnit* Unit(int32_t viewID, bool mine) {
    auto* unit = Place<MatchUnit>("Unit");
    unit->SetViewID(viewID);
    unit->SetIsLocal(mine);
    unit->actor = Place<InteractiveActor>("Model", unit->transform);
    unit->actor->SetOwner(unit);
    unit->actor->SetViewID(viewID);
    unit->actor->SetIsMine(mine);
    unit->actor->SetIsLocal(mine);
    return unit;
  }
  // That takes so many seconds.
  static InteractiveSimpleBehaviour* Thing(const std::string& id, float seconds) {
    auto* thing = Place<InteractiveSimpleBehaviour>("Thing");
    thing->id = id;
    thing->object->Add<Samples::TimedWork>()->seconds = seconds;
    return thing;
  }
  engine::Client::Scope On(int32_t client) { return engine::Client::Scope(*clients[client]); }

  std::vector<std::vector<MatchUnit*>> units;  // by client
};

}  // namespace Morvik
