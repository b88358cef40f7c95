/*
 * Looks at the number of players each frame, and writes the label only when that number has
 * changed.
 */
#include "projects/samples/meeting/MeetingStatus.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Label.h"
#include "online/connector/IConnector.h"

namespace Morvik::Samples {

void MeetingStatus::EachFrame() {
  const int32_t count = Connector()->RealPlayersCount();
  // shown_ begins at -1, which no count equals, so the first frame writes a text even for 0.
  if (std::exchange(shown_, count) == count) return;
  // 0 counts as still connecting, 1 as being alone; from 2 on the text for a number is used.
  const std::string text = ExtensionMethods::Translate(count == 0   ? "meeting_connecting"
                                                       : count == 1 ? "meeting_alone"
                                                                    : "meeting_count");
  object->Get<engine::Label>()->SetText(engine::Text::Format(text, count, Connector()->MaxPlayersCount()));
}

ENGINE_TYPE(MeetingStatus)

}  // namespace Morvik::Samples
