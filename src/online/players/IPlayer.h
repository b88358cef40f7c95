#pragma once

#include <cstdint>
#include <string>

#include "core/messages/IDestroyObject.h"
#include "core/messages/INamedObject.h"
#include "core/messages/IUpdateObject.h"
#include "engine/objects/Map.h"
#include "online/players/IPlayerBase.h"

namespace engine {
class Dictionary;
}

namespace Morvik {

class IInvite;
class IPlayersGroup;
class IResult;
enum class PlayerNetworkState : int32_t;
enum class PlayerState : int32_t;

// A participant of a match, a friend or a member of a squad. Several records may stand for one person: only
// the id ties them.
class IPlayer : public virtual IPlayerBase,
                public virtual INamedObject,
                public virtual IDestroyObject,
                public virtual IUpdateObject {
 public:
  // A bot.
  virtual bool AI() = 0;
  virtual void SetAI(bool ai) = 0;
  // His client is in the room.
  virtual bool Connected() = 0;
  virtual bool Ready() = 0;
  virtual std::string Id() = 0;
  virtual void SetId(const std::string& id) = 0;
  virtual IResult* Result() = 0;
  virtual void SetResult(IResult* result) = 0;
  // His squad; may be none.
  virtual IPlayersGroup* Group() = 0;
  // Both by the other player's id.
  virtual engine::Map<std::string, Ref<IInvite>>& Invites() = 0;
  virtual engine::Map<std::string, Ref<IPlayer>>& Friends() = 0;
  virtual void SetFriends(const engine::Map<std::string, Ref<IPlayer>>& friends) = 0;
  virtual PlayerNetworkState NetworkState() = 0;
  virtual PlayerState State() = 0;
  // He can still act; he can walk; he is out of the match.
  virtual bool IsFree() = 0;
  virtual bool IsWalking() = 0;
  virtual bool IsComplete() = 0;
  // The id, the icon and the level of his character.
  virtual std::string RefId() = 0;
  virtual void SetRefId(const std::string& id) = 0;
  virtual std::string Icon() = 0;
  virtual int64_t Level() = 0;
  virtual void SetLevel(int64_t level) = 0;
  virtual int64_t AccountLevel() = 0;
  virtual void SetAccountLevel(int64_t level) = 0;
  // He has loaded the map.
  virtual bool Loaded() = 0;
  virtual int32_t Team() = 0;
  virtual engine::Event<PlayerState>& OnUpdateState() = 0;
  virtual engine::Event<PlayerNetworkState>& OnUpdateNetworkState() = 0;
  // His info should be sent to his friends again.
  virtual engine::Event<>& OnSendInfoRequest() = 0;
  // Views of him should be drawn anew.
  virtual engine::Event<float>& OnUpdateUI() = 0;
  // Shown while a match loads, 0 to 1.
  virtual float Progress() = 0;
  // He leads his squad, or has none.
  virtual bool Master() = 0;
  // An invite to him is pending.
  virtual bool Invited() = 0;
  virtual void SetInvited(bool invited) = 0;

  // Raises OnUpdateState.
  virtual void SetState(PlayerState state) = 0;
  // Raises OnUpdateNetworkState, then OnSendInfoRequest.
  virtual void SetNetworkState(PlayerNetworkState state) = 0;
  // Raises OnUpdate.
  virtual void SetLoaded(bool loaded) = 0;
  // These raise OnUpdateUI, then OnSendInfoRequest: the first two only on a change.
  virtual void SetReady(bool ready) = 0;
  virtual void SetConnected(bool connected) = 0;
  virtual void SetMaster(bool master) = 0;

  // What the other clients of a room learn of him. It holds "id".
  virtual engine::Dictionary* Serialize() = 0;
  // The places of a team that his squad leaves free, and all of them.
  virtual int64_t GetFreeSpaceCount(int32_t team) = 0;
  virtual int64_t GetSpaceCount(int32_t team) = 0;
  // What his friends learn of him through the backend.
  virtual engine::Dictionary* GetInfo() = 0;
  virtual void SetInfo(engine::Dictionary* info) = 0;
};

}  // namespace Morvik
