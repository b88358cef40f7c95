/*
 * Hands an achievement's progress to the client's achievements service; the last argument is
 * empty, so nothing here follows the outcome.
 */
#include "economy/calendar/AchievementsSystem.h"

#include "engine/objects/Type.h"
#include "engine/outside/achievements/Achievements.h"

namespace Morvik {

void AchievementsSystem::SendProgress(const std::string& achievementId, double progress) {
  engine::Client::Current().Of<engine::Achievements>().Report(achievementId, progress, {});
}

ENGINE_TYPE(AchievementsSystem)

}  // namespace Morvik
