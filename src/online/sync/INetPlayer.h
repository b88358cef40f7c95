#pragma once

#include <cstdint>
#include <string>

#include "core/messages/ISender.h"
#include "engine/maths/Vector3.h"

namespace engine {
class Transform;
}

namespace Morvik {

class ISync;
enum class StatisticParameter : int32_t;

// Tells the parts of a unit whose it is, with a network or without one.
class INetPlayer : public virtual ISender {
 public:
  // It is the unit of this client's player; this client runs it.
  virtual bool IsMine() = 0;
  virtual bool IsLocal() = 0;
  virtual int32_t PlayerID() = 0;
  virtual int32_t TeamID() = 0;
  virtual void SetTeamID(int32_t team) = 0;
  virtual int32_t WeaponId() = 0;
  virtual std::string NickName() = 0;
  // Where it aims.
  virtual engine::Vector3 LookPoint() = 0;
  virtual engine::Transform* Transform() = 0;
  // May be none.
  virtual ISync* Sync() = 0;
  // Adds to one of the player's statistics.
  virtual void SetStats(StatisticParameter parameter, float delta) = 0;
};

}  // namespace Morvik
