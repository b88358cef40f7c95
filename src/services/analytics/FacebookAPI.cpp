/*
 * Asks for the social service on creation and on each resume, and sends "activate" each time it is
 * found or becomes initialised. SendEvent checks the service itself, so it can be called at any
 * time.
 */
#include "services/analytics/FacebookAPI.h"

#include "engine/objects/Type.h"
#include "engine/outside/analytics/AnalyticsJournal.h"

namespace Morvik {

void FacebookAPI::WhenCreated() {
  AnalyticsBase::WhenCreated();
  Init();
}

void FacebookAPI::WhenPaused(bool paused) {
  if (!paused) Init();
}

void FacebookAPI::Init() {
  auto& journal = engine::Client::Current().Of<engine::AnalyticsJournal>();
  if (journal.IsSocialInitialised()) return Activate();
  // The flag keeps a resume from asking again while the first request is under way; Activate
  // clears it.
  if (!std::exchange(tryToInit_, true)) journal.InitialiseSocial({this, &FacebookAPI::Activate});
}

void FacebookAPI::Activate() {
  tryToInit_ = false;
  SendEvent("activate", nullptr);
}

void FacebookAPI::SendEvent(const std::string& eventName, engine::Dictionary* data) {
  auto& journal = engine::Client::Current().Of<engine::AnalyticsJournal>();
  if (journal.IsSocialInitialised()) journal.Send("social", eventName, data);
}

ENGINE_TYPE(FacebookAPI)

}  // namespace Morvik
