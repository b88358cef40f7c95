#pragma once

#include <gmock/gmock.h>

#include <map>
#include <string>
#include <vector>

#include "combat/health/IHPSystemDispatcher.h"
#include "combat/interaction/IInteractiveDispatcher.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "core/helpers/ExtensionMethods.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "online/connector/NetEvent.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/health/SimpleHPSystem.h"
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimer.h"
#include "projects/skelvane/units/UnitControllerSkelvane.h"
#include "tests/projects/skelvane/HuntMatch.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/ServiceRecorders.h"

namespace Morvik {

// A match in which a test puts things on the map and lets the players use them. All work at speed 1 and
// begin without abilities, whichever characters they are.
class MapMatch : public HuntMatch {
 public:
  explicit MapMatch(HuntMatchSetup setup = {});

  // Puts a copy of the template on every client, under a name by which Get finds it, and lets it start.
  void Place(const std::string& name, const std::string& json);
  // A component on or below the object of that name, or at a path below it, on the current client.
  template <class T>
  T* Get(const std::string& name, const std::string& path = "") {
    return Part(name, path)->GetBelow<T>(true);
  }
  engine::SceneObject* Part(const std::string& name, const std::string& path = "");
  InteractiveSimpleProcessorTimer* Timer(const std::string& name, const std::string& path = "") {
    return Get<InteractiveSimpleProcessorTimer>(name, path);
  }
  SimpleHPSystem* HitPoints(int32_t player) { return As<SimpleHPSystem>(Unit(player)->DamageProcessor()); }

  // Gives the player's unit an ability or item on all clients, with these stats.
  void Give(int32_t player, const std::string& id, const std::map<SettingName, float>& stats = {});
  // The player starts to use the object of that id from where he stands, or taps if he uses it already.
  void Use(int32_t player, const std::string& id);
  void Stop(int32_t player);
  // Sends an event as if that client's game had.
  void Send(int32_t client, NetEvent event, const Params& payload);
  // The seconds that pass until the condition holds.
  double TimeUntil(const std::function<bool()>& holds, double most = 60);

  // From now on the current client's daily tasks, or its analytics, are only written down.
  static TaskRecorder* RecordTasks();
  static AnalyticsRecorder* RecordAnalytics();

 private:
  std::map<std::pair<engine::Client*, std::string>, Link<engine::SceneObject>> placed_;
};

}  // namespace Morvik
