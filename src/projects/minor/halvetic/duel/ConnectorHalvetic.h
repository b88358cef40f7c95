#pragma once

#include <vector>

#include "online/connector/ConnectorFake.h"

namespace Morvik {

// The room of a duel on this device alone. Each new one is announced with CreateRoom.
class ConnectorHalvetic : public ConnectorFake {
 public:
  std::vector<Ref<engine::SceneObject>> opponents;  // templates, taken in turn
  std::vector<Ref<engine::Transform>> places;       // where they stand, taken in turn too

  Morvik::StaticType StaticType() override { return StaticType::Connector; }
  void Connect(const std::string& roomName) override;
  // All who are in the room leave.
  void Disconnect() override;
  // None when there is no template or no place. The weapon is the id of a record of the player.
  engine::SceneObject* SpawnWithTeam(bool ai, const std::string& weaponId) override;

  static void Describe(engine::Type& type);

 private:
  std::vector<Ref<engine::SceneObject>> units_;
};

}  // namespace Morvik
