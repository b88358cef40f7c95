#pragma once

#include <string>

#include "core/services/IStatic.h"

namespace Morvik {

// Tells the device's game services how far the player is with an achievement.
class IAchievementsSystem : public virtual IStatic {
 public:
  // In per cent. A report that fails is lost.
  virtual void SendProgress(const std::string& achievementId, double progress) = 0;
};

}  // namespace Morvik
