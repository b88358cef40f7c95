/*
 * Compares the current place in each leaderboard with the saved one, queues a page for a climb,
 * and then saves the current place for the next comparison.
 */
#include "online/leaderboards/Climbs.h"

#include "core/messages/IEventsQueue.h"
#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "online/leaderboards/DataMember.h"
#include "online/leaderboards/DataTop.h"
#include "ui/pages/Page.h"

namespace Morvik {

void Climbs::Announce(DataTops* tops) {
  IEventsQueue* queue = BehaviourBase::EventsQueue();
  for (DataTop* top : tops->ItemsOf<DataTop>()) {
    // Without rows the place is unknown, and saving it would replace the remembered one with -1.
    if (top->Members()->Items().empty()) continue;
    const int64_t place = top->Place();
    // Places count from 0, so smaller is higher: from 5 to 2 is a climb of 3. A LastPlace of 0 or
    // below never passes.
    if (queue && place >= 0 && place < top->LastPlace)
      queue->AddToQueue(StaticType::UI, Message::RequestPage, true, 0,
                        {Page::NewTop, top, top->LastPlace - place});
    top->SaveLastPlace();
  }
}

}  // namespace Morvik
