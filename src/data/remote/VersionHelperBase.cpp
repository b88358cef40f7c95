/*
 * Compares the application's version with the one kept in the player's text record, and queues the
 * update page when they differ. The version is written after the page is queued, so a call that
 * finds no queue leaves it as it was and the next one tries again.
 */
#include "data/remote/VersionHelperBase.h"

#include "core/messages/IEventsQueue.h"
#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "data/values/DataString.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/device/Device.h"
#include "engine/objects/Type.h"
#include "ui/pages/Page.h"

namespace Morvik {

void VersionHelperBase::Init() {
  const std::string& version = engine::Client::Current().Of<engine::Device>().version;
  auto* shown = versionInfo.GetData<DataString>();
  if (!shown || shown->Value() == version) return;
  // A new player's empty text takes the present version here, so this version isn't announced
  // after the tutorial. One who has "1.0" when "1.1" runs keeps "1.0", and gets the page once the
  // tutorial is completed. Without a tutorial record the page isn't held back.
  if (auto* progress = tutorial.GetData<DataTutorial>(); progress && !progress->IsCompleted()) {
    // To a new player everything is new.
    if (shown->Value().empty()) shown->Set(version);
    return;
  }
  IEventsQueue* queue = BehaviourBase::EventsQueue();
  if (!queue) return;
  constexpr int32_t priority = 10;
  queue->AddToQueue(StaticType::UI, Message::RequestPage, true, priority,
                    {Page::UpdateInfo, newVersionCaption, newVersionText});
  shown->Set(version);
}

void VersionHelperBase::Describe(engine::Type& type) {
  type.Field("versionInfo", &VersionHelperBase::versionInfo);
  type.Field("tutorial", &VersionHelperBase::tutorial);
  type.Field("newVersionCaption", &VersionHelperBase::newVersionCaption);
  type.Field("newVersionText", &VersionHelperBase::newVersionText);
}

}  // namespace Morvik
