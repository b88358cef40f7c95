/*
 * Gives the player, interactive and connector interfaces bodies that end in one shared throw, so
 * that a call a test did not plan stops it with an exception instead of going on with an invented
 * value. A double derives from one of the bases and replaces single members, as TestPlayer does
 * with BlankPlayer; the rest keep throwing. The bases hold no state, so a double brings its own
 * fields for what it returns. The one member with an answer is the connector's StaticType.
 */
#pragma once

#include <stdexcept>

#include "combat/interaction/IInteractive.h"
#include "core/services/StaticBehaviour.h"
#include "online/connector/IConnector.h"
#include "online/players/IPlayer.h"

// Bases for the doubles of large interfaces. Every member raises an error, so a test overrides just those
// that it expects to be called.
namespace Morvik {

// The attribute lets members that return a value, a pointer or a reference consist of this call
// alone, with no return statement. It has to keep throwing: if it came back, the behaviour would
// be undefined. The error is a std::logic_error, so a handler for std::runtime_error, which Driver
// throws, doesn't catch it.
[[noreturn]] inline void Unasked() { throw std::logic_error("The test didn't expect this call"); }

// The interface is a virtual base, so a double that also inherits IPlayer virtually by another way
// still has a single IPlayer within it. A member that IPlayer gains as a pure virtual needs a line
// here too, or doubles such as TestPlayer become abstract and no longer compile.
class BlankPlayer : public engine::Object, public virtual IPlayer {
 public:
  // Getters and setters are independent of each other: a double that replaces only the setter
  // still throws when the value is read.
  bool AI() override { Unasked(); }
  void SetAI(bool) override { Unasked(); }
  bool Connected() override { Unasked(); }
  bool Ready() override { Unasked(); }
  std::string Id() override { Unasked(); }
  void SetId(const std::string&) override { Unasked(); }
  IResult* Result() override { Unasked(); }
  void SetResult(IResult*) override { Unasked(); }
  IPlayersGroup* Group() override { Unasked(); }
  // A reference can't be null, so a double that replaces this must own a map that outlives the
  // call. TestPlayer returns its field invites_.
  engine::Map<std::string, Ref<IInvite>>& Invites() override { Unasked(); }
  engine::Map<std::string, Ref<IPlayer>>& Friends() override { Unasked(); }
  // TestPlayer replaces Friends but not this one, so its friends are changed through the map that
  // Friends returns, while setting a whole map throws.
  void SetFriends(const engine::Map<std::string, Ref<IPlayer>>&) override { Unasked(); }
  PlayerNetworkState NetworkState() override { Unasked(); }
  PlayerState State() override { Unasked(); }
  bool IsFree() override { Unasked(); }
  bool IsWalking() override { Unasked(); }
  bool IsComplete() override { Unasked(); }
  std::string RefId() override { Unasked(); }
  void SetRefId(const std::string&) override { Unasked(); }
  std::string Icon() override { Unasked(); }
  int64_t Level() override { Unasked(); }
  void SetLevel(int64_t) override { Unasked(); }
  int64_t AccountLevel() override { Unasked(); }
  void SetAccountLevel(int64_t) override { Unasked(); }
  bool Loaded() override { Unasked(); }
  int32_t Team() override { Unasked(); }
  // The throw comes when the event is asked for, so even subscribing fails, whether or not the
  // event would ever be sent. A double for code that subscribes needs an event of its own to
  // return.
  engine::Event<PlayerState>& OnUpdateState() override { Unasked(); }
  engine::Event<PlayerNetworkState>& OnUpdateNetworkState() override { Unasked(); }
  engine::Event<>& OnSendInfoRequest() override { Unasked(); }
  engine::Event<float>& OnUpdateUI() override { Unasked(); }
  float Progress() override { Unasked(); }
  bool Master() override { Unasked(); }
  bool Invited() override { Unasked(); }
  void SetInvited(bool) override { Unasked(); }
  void SetState(PlayerState) override { Unasked(); }
  void SetNetworkState(PlayerNetworkState) override { Unasked(); }
  void SetLoaded(bool) override { Unasked(); }
  void SetReady(bool) override { Unasked(); }
  void SetConnected(bool) override { Unasked(); }
  void SetMaster(bool) override { Unasked(); }
  engine::Dictionary* Serialize() override { Unasked(); }
  // TestPlayer answers with the places of its squad less one for himself and less the players in
  // it: 4 - 1 - 2 = 1 with two players there.
  int64_t GetFreeSpaceCount(int32_t) override { Unasked(); }
  int64_t GetSpaceCount(int32_t) override { Unasked(); }
  engine::Dictionary* GetInfo() override { Unasked(); }
  void SetInfo(engine::Dictionary*) override { Unasked(); }
  bool IsMine() override { Unasked(); }
  void SetIsMine(bool) override { Unasked(); }
  int32_t Position() override { Unasked(); }
  ReferenceRewardStats* Reward() override { Unasked(); }
  ReferenceRewardPlace* RewardPlace() override { Unasked(); }
  int32_t Power() override { Unasked(); }
  bool IsDead() override { Unasked(); }
  // The return type is qualified because the member's name hides the type Color inside the class.
  engine::Color Color() override { Unasked(); }
  std::string Name() override { Unasked(); }
  void SetName(const std::string&) override { Unasked(); }
  engine::Event<>& OnDestroyObject() override { Unasked(); }
  engine::Event<float>& OnUpdate() override { Unasked(); }
};

// Being a component as well, a double of this can take the place of a real interactive in a scene.
// Code that merely looks it over may already call several of these getters, and each one that it
// calls has to be replaced.
class BlankInteractive : public engine::Component, public virtual IInteractive {
 public:
  std::string Name() override { Unasked(); }
  std::string Id() override { Unasked(); }
  void SetId(const std::string&) override { Unasked(); }
  bool IgnoreRaycast() override { Unasked(); }
  engine::Transform* Transform() override { Unasked(); }
  int32_t Team() override { Unasked(); }
  engine::Event<>& OnComplete() override { Unasked(); }
  engine::Event<float>& OnUpdate() override { Unasked(); }
  engine::Event<float>& OnChanceChange() override { Unasked(); }
  int32_t Counter() override { Unasked(); }
  void SetCounter(int32_t) override { Unasked(); }
  int32_t ActorsCount() override { Unasked(); }
  int32_t AnimationType() override { Unasked(); }
  bool Completed() override { Unasked(); }
  bool IsSingleUse() override { Unasked(); }
  bool Hasten() override { Unasked(); }
  bool Repair() override { Unasked(); }
  bool Heavy() override { Unasked(); }
  bool Electronic() override { Unasked(); }
  bool Scary() override { Unasked(); }
  bool Loud() override { Unasked(); }
  bool Static() override { Unasked(); }
  bool PickUp() override { Unasked(); }
  bool HasCounter() override { Unasked(); }
  bool ShowOnMap() override { Unasked(); }
  void SetShowOnMap(bool) override { Unasked(); }
  bool ManagedByWindow() override { Unasked(); }
  bool UseOnPickup() override { Unasked(); }
  void SetUseOnPickup(bool) override { Unasked(); }
  SpawnType Type() override { Unasked(); }
  engine::Transform* Point() override { Unasked(); }
  SoundEventsContainerMono* SoundEventsContainer() override { Unasked(); }
  std::string TutorialObjectId() override { Unasked(); }
  void SetTutorialObjectId(const std::string&) override { Unasked(); }
  // The two overloads are separate: replacing one leaves the other throwing. A double that
  // declares only one also hides the other from calls made through its own type, though not from
  // calls through IInteractive.
  bool GetAvailable() override { Unasked(); }
  bool GetAvailable(IActor*) override { Unasked(); }
  void SetVisible(bool) override { Unasked(); }
  void SetInteractable(bool) override { Unasked(); }
  void RepeatInteract(IActor*) override { Unasked(); }
  // The Receive variants don't fall back on the plain ones, so a double whose interaction can
  // start both ways replaces both.
  void StartInteract(IActor*, Clamper*) override { Unasked(); }
  void StartInteractReceive(IActor*, Clamper*) override { Unasked(); }
  void StopInteract(IActor*) override { Unasked(); }
  void StopInteractReceive(IActor*) override { Unasked(); }
  void CompleteNet() override { Unasked(); }
  void ForceTime(float) override { Unasked(); }
  void SpeedDown(float) override { Unasked(); }
  void SpeedUp(float) override { Unasked(); }
  void Insta(bool) override { Unasked(); }
  void ForceState(InteractiveState*) override { Unasked(); }
  bool IsBeingUsed(IActor*) override { Unasked(); }
};

// A double replaces the queries and the sending members that its test reaches. Nothing here keeps
// a connection, so IsConnected, Ready and the counts agree with each other only as far as the
// double makes them.
class BlankConnector : public StaticBehaviour, public virtual IConnector {
 public:
  // This has an answer because it is the same for every connector double. The return type needs
  // its namespace, since the function hides the enum's name, but before the :: in the body only
  // types and namespaces are looked up, so the short name works there.
  Morvik::StaticType StaticType() override { return StaticType::Connector; }
  std::string AppID() override { Unasked(); }
  void SetAppID(const std::string&) override { Unasked(); }
  bool IsMaster() override { Unasked(); }
  bool Ready() override { Unasked(); }
  int32_t OnlineCount() override { Unasked(); }
  int32_t InGameCount() override { Unasked(); }
  bool IsConnected() override { Unasked(); }
  int32_t RealPlayersCount() override { Unasked(); }
  int32_t PlayersCount() override { Unasked(); }
  int32_t MaxPlayersCount() override { Unasked(); }
  int32_t Loaded() override { Unasked(); }
  void SetLoaded(int32_t) override { Unasked(); }
  engine::Map<std::string, Ref<IPlayer>>& Players() override { Unasked(); }
  engine::Map<std::string, Ref<TeamSettings>>& Teams() override { Unasked(); }
  engine::SceneObject* DoInstantiate(const std::string&, bool, const Params&) override { Unasked(); }
  void CheckOnStart() override { Unasked(); }
  void Connect(const std::string&) override { Unasked(); }
  void Disconnect() override { Unasked(); }
  engine::SceneObject* SpawnWithTeam(bool, const std::string&) override { Unasked(); }
  void SendConnected(IPlayer*) override { Unasked(); }
  // Sending to everyone and sending to the others are separate members, so a double that records
  // events must replace both to see them all.
  void SendNetEvent(NetEvent, const Params&) override { Unasked(); }
  void SendNetEventToOthers(NetEvent, const Params&) override { Unasked(); }
};

}  // namespace Morvik
