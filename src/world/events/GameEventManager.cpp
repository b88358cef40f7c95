/*
 * Init leaves the current event alone while it runs or its pause lasts; otherwise it draws another
 * by weight, makes it current and starts it. The collection of records is fetched at first use and
 * then kept in a link.
 */
#include "world/events/GameEventManager.h"

#include "core/services/ExtensionsBase.h"
#include "engine/scene/Client.h"
#include "world/events/DataGameEvent.h"

namespace Morvik {

DataGameEvents* GameEventManager::DataEvents() {
  if (!dataEvents_) dataEvents_ = ExtensionsBase::GetDatas<DataGameEvents>(ReferenceType::GameEvents);
  return dataEvents_;
}

DataGameEvent* GameEventManager::Current() { return DataEvents() ? dataEvents_->Current() : nullptr; }

void GameEventManager::SetCurrent(DataGameEvent* event) {
  if (DataEvents()) dataEvents_->SetCurrent(event);
}

void GameEventManager::Init() {
  ReferenceGameEvents* references = DataEvents() ? dataEvents_->Reference() : nullptr;
  if (!references) return;
  if (DataGameEvent* current = Current()) {
    const double left = current->TimeLeft();
    // With a delay of 86400, an event that ended 3600 seconds ago has -3600 left and stays. One
    // that hasn't begun counts from 0, so its time left is far below that and a draw follows.
    if (left >= 0 || -left <= references->delay) return;
  }
  DataGameEvent* drawn = NewEvent();
  SetCurrent(drawn);
  // Starting has to follow the draw, which sets the start of each event back to 0.
  if (drawn) drawn->Start();
}

// Reads dataEvents_ directly, so DataEvents() must have filled it before, as Init does.
DataGameEvent* GameEventManager::NewEvent() {
  const std::vector<Ref<DataGameEvent>> events = dataEvents_->ItemsOf<DataGameEvent>();
  if (events.empty()) return nullptr;
  const auto weightOf = [](DataGameEvent* event) {
    return event->Reference() ? event->Reference()->weight : 0;
  };
  double sum = 0;
  for (DataGameEvent* event : events) {
    event->Reset(nullptr);
    sum += weightOf(event);
  }

  double rest = sum * engine::Client::Current().random.Float(0, 1);
  for (DataGameEvent* event : events) {
    // With weights of 100 and 300 and a random 0.5, rest goes from 200 to 100 and then to -200,
    // which picks the second.
    if ((rest -= weightOf(event)) <= 0) return event;
  }
  engine::Log::Error("Result is null");
  return events.front();
}

}  // namespace Morvik
