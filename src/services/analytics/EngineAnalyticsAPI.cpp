/*
 * Sends each event straight away under "engine". The name is added only to an existing dictionary;
 * null data stays null.
 */
#include "services/analytics/EngineAnalyticsAPI.h"

#include "engine/objects/Type.h"
#include "engine/outside/analytics/AnalyticsJournal.h"

namespace Morvik {

void EngineAnalyticsAPI::SendEvent(const std::string& eventName, engine::Dictionary* data) {
  if (data) data->Set("eventName", eventName);
  engine::Client::Current().Of<engine::AnalyticsJournal>().Send("engine", eventName, data);
}

ENGINE_TYPE(EngineAnalyticsAPI)

}  // namespace Morvik
