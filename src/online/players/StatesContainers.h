#pragma once

#include <string>
#include <vector>

#include "engine/objects/Map.h"
#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"
#include "online/connector/PlayerNetworkState.h"

namespace engine {
class Rectangle;
class Type;
}  // namespace engine

namespace Morvik {

// Where a list shows the players of one network state.
struct StateContainer {
  std::string id;
  PlayerNetworkState state = PlayerNetworkState::Offline;
  Ref<engine::Rectangle> containerPlace;

  PlayerNetworkState State() const { return state; }
  engine::Rectangle* Container() const { return containerPlace; }

  static void Describe(engine::Type& type);
};

// The areas of a list of friends, by their network states. The rows get it in their parameters.
class StatesContainers : public engine::Object {
 public:
  std::vector<StateContainer> containers;  // of two for one state the later counts
  Ref<engine::Rectangle> defaultContainer;

  engine::Rectangle* DefaultContainer() const { return defaultContainer; }
  engine::Rectangle* GetContainer(PlayerNetworkState state);

  static void Describe(engine::Type& type);

 private:
  engine::Map<PlayerNetworkState, Link<engine::Rectangle>> byState_;
};

}  // namespace Morvik
