#pragma once

#include "units/bots/AIDispatcherBase.h"

namespace Morvik {

class DataWeapons;
class IConnector;

// Fills each new room with opponents, who bring weapons of the player's catalogue.
class AIDispatcherHalvetic : public AIDispatcherBase {
 public:
  int32_t maxBotsCount = 5;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 private:
  void FillRoom(IConnector* connector);
  // None when the connector knows no bots.
  engine::SceneObject* Spawn(IConnector* connector);
  static void GiveBrain(engine::SceneObject* bot);

  Link<DataWeapons> weapons_;
  bool hasRefused_ = false;  // the connector, and that is in the log
};

}  // namespace Morvik
