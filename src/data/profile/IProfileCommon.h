#pragma once

#include <string>

#include "core/services/IStatic.h"
#include "data/profile/IPayer.h"
#include "engine/objects/Map.h"

namespace engine {
class Dictionary;
}

namespace Morvik {

// Owns all records of the player.
class IProfileCommon : public virtual IStatic, public virtual IPayer {
 public:
  // Whether changes are written regularly. Matches switch it off while they last; what has changed before is
  // written at that moment.
  virtual bool AllowSave() = 0;
  virtual void SetAllowSave(bool allow) = 0;
  // The player's data counts as loaded only when the backend has answered.
  virtual bool ServerLoginRequired() = 0;
  // Merges the copy that the backend keeps: collections by key.
  virtual void Deserealize(engine::Dictionary* dictionary) = 0;
  virtual engine::Dictionary* Serialize() = 0;
  // All of Serialize as one text, and as one text for each key that the backend stores.
  virtual std::string GetJSON() = 0;
  virtual engine::Map<std::string, std::string> GetJSONValues() = 0;
  // Amounts by which the backend checks the player.
  virtual engine::Dictionary* ControlData() = 0;
  // Seconds since the player's first start.
  virtual double LifeTime() = 0;
};

}  // namespace Morvik
