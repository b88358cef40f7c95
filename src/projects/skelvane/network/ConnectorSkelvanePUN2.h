#pragma once

#include "online/connector/ConnectorPUN2.h"
#include "online/connector/PUN2Extensions.h"

namespace Morvik {

class DataSceneBase;
class DataSceneSkelvane;
class IUnitController;
enum class MiniGameType : int32_t;

// The room of a hunt. It registers humans and bots, closes the room when it is full, has everybody load the
// map, and hands the match's events to the units and objects that they name.
class ConnectorSkelvanePUN2 : public ConnectorPUN2 {
 public:
  // The room, in ConnectorSkelvanePUN2.cpp.

  void Reaction(Message message, const Params& parameters) override;
  void Connect(const std::string& roomName) override;
  void Disconnect() override;
  void SendConnected(IPlayer* player) override;
  // The local player's record in the room; none outside one.
  IPlayer* Me();
  // The id of the player whom this client of the room has registered; empty for one that was refused.
  std::string PlayerIdOf(engine::Participant* participant) const;

  // The default of T outside a room, and for a missing property or one of another type.
  template <class T>
  T GetRoomProperty(std::string_view key) {
    return CurrentRoom() ? PUN2Extensions::GetValue<T>(CurrentRoom()->properties, key) : T();
  }
  void SetRoomProperty(const std::string& key, const Value& value);

 protected:
  void OnConnected() override;
  void OnJoinedRoom() override;
  void OnPlayerEnteredRoom(engine::Participant* newPlayer) override;
  void OnPlayerLeftRoom(engine::Participant* otherPlayer) override;
  void OnMasterClientSwitched(engine::Participant* newMaster) override;
  void ShowWarning(const std::string& title, const std::string& text, const std::string& detail,
                   bool isDisconnect) override;

  // The events, in ConnectorSkelvanePUN2.Events.cpp. Each handler returns false for an event that it drops
  // and has not logged: the sender may not raise it, or its values make no sense.
  void ProcessOnEvent(NetEvent netEvent, const Params& parameters) override;

 private:
  void SendConnected(engine::Participant* newPlayer);
  void SendConnectedReceive(IPlayer* player);
  void ForgetBot(const std::string& id);
  int64_t FreePlacesOf(IPlayer* player);
  bool IsSurplus(IPlayer* player);
  Routine FindAnotherRoom();
  Routine WarnAndGoBack(std::string title, std::string text, std::string detail, bool isDisconnect);
  bool IsOnTheWay();  // to a match
  void AnnounceBots();
  bool IsFull() { return PlayersCount() >= MaxPlayersCount(); }
  void UpdateRoom();
  Routine LoadLevel();
  void OnLevelLoaded(DataSceneBase* scene);
  void ReportBotsLoaded();
  void CountLoaded();
  Routine LimitLoading();
  // Tells all that the others go on without those who haven't loaded the map.
  void LeaveAbsentBehind();
  void OnLeftBehind(const std::string& id);
  void SpawnMissingBots();
  void ResetLoading();

  // None for what is no map of a battle.
  static DataSceneSkelvane* BattleMap(const std::string& id);
  bool Dispatch(NetEvent netEvent, const Params& data);
  bool ReceivePlayerConnected(const Params& data);
  bool ReceiveLoadLevelRequest(const Params& data);
  bool ReceivePlayerLoaded(const Params& data);
  bool ReceivePlayersLoaded();
  bool ReceiveMapSync(const Params& data);
  bool IsMachineSync(const Params& data);
  bool ReceiveDestroyObject(const Params& data);
  bool ReceiveAttack(const Params& data);
  bool ReceiveHit(const Params& data);
  bool ReceiveRespawn(const Params& data);
  bool ReceiveUnitEvent(NetEvent netEvent, const Params& data);
  bool ReceiveAbility(const Params& data);
  bool ReceiveQuestObject(IUnitController* unit, const Params& data);
  bool ReceiveSpawnEffect(const Params& data);
  bool ReceiveEffectRemoval(const Params& data);
  bool ReceiveSpawnObject(const Params& data);
  bool ReceiveInteraction(const Params& data);
  bool ReceiveAlert(const Params& data);
  bool ReceiveMoveToCage(const Params& data);
  bool ReceiveCageCounter(const Params& data);
  bool MiniGameProcess(MiniGameType type, const Params& data);
  bool ReceiveTap(const Params& data);
  bool ReceiveCageGame(MiniGameType type, const Params& data);
  // The component on the view's object or below it; none when either is missing.
  template <class T>
  T* Below(int32_t viewId);
  // The same, but only if the sender of the event hosts that view.
  template <class T>
  T* SendersOwn(int32_t viewId);
  bool SenderHostsUnitOf(int32_t team);

  Link<IPlayer> me_;
  engine::Map<std::string, int32_t> owners_;  // the number of each human's client, while it is in the room
  engine::Map<std::string, int32_t> effectOwners_;  // the view that has left each cloud, puddle or trap
  Routine loadLevelCoroutine_, loading_, moving_;
  bool loadLevelRequestSent_ = false;  // by this client or another
  bool isMapRequested_ = false;        // that request has arrived
  bool isMapLoaded_ = false;           // on this client
  bool isMapSetUp_ = false;            // the master's random set-up has arrived
};

}  // namespace Morvik
