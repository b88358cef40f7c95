#pragma once

#include "online/sync/SyncPUN2.h"

namespace Morvik {

class PlayerSkelvane;

// Makes a unit of the hunt from its spawn payload, on every client. A unit whose payload names no known
// character, or another player than its owner, is destroyed.
class SyncSkelvanePUN2 : public SyncPUN2 {
 public:
  // A new master gives the room's bots their brains.
  void CheckIsMe() override;

 protected:
  void WhenCreated() override;

 private:
  PlayerSkelvane* ReadPlayer();
  bool MayOwnerSpawn(PlayerSkelvane* player);
};

}  // namespace Morvik
