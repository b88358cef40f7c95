/*
 * Implements the connector interface without a network behind it. The refusing members pass their
 * names to Refuse, which throws, so a caller gets an error at the call and not an invented value
 * such as a count of 0.
 */
#pragma once

#include "core/services/StaticBehaviour.h"
#include "online/connector/IConnector.h"

namespace Morvik {

// A connector that connects nowhere. All but Connect and Disconnect raises an error, and it keeps the default
// key, so that nobody takes it for the connector.
class ConnectorFake : public StaticBehaviour, public virtual IConnector {
 public:
  // Returns quietly, so a caller can't tell from it that no connection was made.
  void Connect(const std::string&) override {}
  void Disconnect() override {}

  int64_t Team() { Refuse("Team"); }
  std::string AppID() override { Refuse("AppID"); }
  void SetAppID(const std::string&) override { Refuse("SetAppID"); }
  bool IsMaster() override { Refuse("IsMaster"); }
  bool Ready() override { Refuse("Ready"); }
  int32_t OnlineCount() override { Refuse("OnlineCount"); }
  int32_t InGameCount() override { Refuse("InGameCount"); }
  bool IsConnected() override { Refuse("IsConnected"); }
  int32_t RealPlayersCount() override { Refuse("RealPlayersCount"); }
  int32_t PlayersCount() override { Refuse("PlayersCount"); }
  int32_t MaxPlayersCount() override { Refuse("MaxPlayersCount"); }
  int32_t Loaded() override { Refuse("Loaded"); }
  void SetLoaded(int32_t) override { Refuse("SetLoaded"); }
  // Returns a reference, and throwing spares the class a map that would have to exist for it.
  engine::Map<std::string, Ref<IPlayer>>& Players() override { Refuse("Players"); }
  engine::Map<std::string, Ref<TeamSettings>>& Teams() override { Refuse("Teams"); }
  engine::SceneObject* DoInstantiate(const std::string&, bool, const Params&) override {
    // The error says "Instantiate", without the "Do" of the method's name.
    Refuse("Instantiate");
  }
  void CheckOnStart() override { Refuse("CheckOnStart"); }
  engine::SceneObject* SpawnWithTeam(bool, const std::string&) override { Refuse("SpawnWithTeam"); }
  void SendConnected(IPlayer*) override { Refuse("SendConnected"); }
  void SendNetEvent(NetEvent, const Params&) override { Refuse("SendNetEvent"); }
  void SendNetEventToOthers(NetEvent, const Params&) override { Refuse("SendNetEventToOthers"); }

 private:
  // The attribute lets members with a return type end without a return statement. It holds only as
  // long as Refuse throws on every path; returning from it would be undefined.
  [[noreturn]] static void Refuse(const std::string& member);
};

}  // namespace Morvik
