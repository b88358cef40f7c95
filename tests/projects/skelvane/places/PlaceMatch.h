#pragma once

#include <map>
#include <string>

#include "engine/scene/Scenes.h"
#include "tests/projects/skelvane/map/MapMatch.h"

namespace Morvik {

// A match on a real map, whose things a test uses by their ids.
class PlaceMatch : public MapMatch {
 public:
  static constexpr const char* mountain = "scenes.battle.mountain";
  static constexpr const char* hospital = "scenes.battle.hospital";

  using MapMatch::MapMatch;

  // For HuntMatchSetup::files: leaves out the figures, and the scenery that no machine needs. Both take long
  // to load.
  static std::map<std::string, std::string> WithoutScenery();

  // These answer for the current client.
  static InteractiveSimpleBehaviour* Thing(const std::string& id);
  template <class T>
  static T* The() {
    return engine::Client::Current().scenes.First<T>();
  }
  // Whether a sound of Sounds/Machinery is playing.
  static bool Hears(const std::string& sound);

  // Puts the player where a bot would stand, and lets him use the thing as its button does.
  void Begin(int32_t player, const std::string& id);
  // The same, but the work is done at once.
  void Finish(int32_t player, const std::string& id);
  // The player finishes as many things of the quest as it asks for.
  void Complete(int32_t player, const std::string& quest);
  // Pushes the player's unit along at a run, whatever is in its way.
  void Walk(int32_t player, const engine::Vector3& direction, double seconds);
  bool HasEscaped(int32_t player);
};

}  // namespace Morvik
