/*
 * Leaves events with the journal under "analytics" until SendBuffer flushes them, which also
 * happens both when the game pauses and when it resumes.
 */
#include "services/analytics/AppMetricaAPI.h"

#include "engine/objects/Type.h"
#include "engine/outside/analytics/AnalyticsJournal.h"

namespace Morvik {

void AppMetricaAPI::SendEvent(const std::string& eventName, engine::Dictionary* data) {
  engine::Client::Current().Of<engine::AnalyticsJournal>().Hold("analytics", eventName, data);
}

void AppMetricaAPI::SendBuffer() { engine::Client::Current().Of<engine::AnalyticsJournal>().Flush(); }

ENGINE_TYPE(AppMetricaAPI)

}  // namespace Morvik
