#pragma once

#include "core/services/StaticBehaviour.h"
#include "core/services/StaticType.h"
#include "online/friends/IFriendsManager.h"

namespace Morvik {

// Holds the key of the friends among the services. Their state is the local player's.
class FriendsManager : public StaticBehaviour, public virtual IFriendsManager {
 public:
  Morvik::StaticType StaticType() override { return StaticType::FriendsManager; }
};

}  // namespace Morvik
