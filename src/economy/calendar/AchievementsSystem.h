/*
 * Offers the achievements interface as a static service under its own StaticType, and keeps no
 * progress or other state itself.
 */
#pragma once

#include "core/services/StaticBehaviour.h"
#include "economy/calendar/IAchievementsSystem.h"

namespace Morvik {

class AchievementsSystem : public StaticBehaviour, public virtual IAchievementsSystem {
 public:
  Morvik::StaticType StaticType() override { return StaticType::AchievementsSystem; }
  void SendProgress(const std::string& achievementId, double progress) override;
};

}  // namespace Morvik
