#pragma once

#include "engine/objects/Dictionary.h"
#include "engine/objects/Params.h"

namespace Morvik {

// Where a game may look at the data that the backend has of a player.
class ServerLoader : public engine::Object {
 public:
  virtual bool Check(Dictionary* /*profile*/) { return false; }
  virtual void LevelUp(const Params&) {}
};

class ServerLoaderSkelvane : public ServerLoader {};

}  // namespace Morvik
