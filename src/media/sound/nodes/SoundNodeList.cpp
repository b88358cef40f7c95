/*
 * Passes questions and updates on to each child that is there, and leaves the playing to
 * subclasses.
 */
#include "media/sound/nodes/SoundNodeList.h"

#include "engine/objects/Type.h"

namespace Morvik {

// A number comes up twice where two children share a sound.
std::vector<int32_t> SoundNodeList::GetIds() {
  std::vector<int32_t> ids;
  for (SoundNodeBase* event : events) {
    if (event) std::ranges::copy(event->GetIds(), std::back_inserter(ids));
  }
  return ids;
}

void SoundNodeList::UpdateParameter(const Params& parameters) {
  for (SoundNodeBase* event : events) {
    if (event) event->UpdateParameter(parameters);
  }
}

// Looks at the length alone: a list of empty references still counts, so callers must test what
// they take from it.
bool SoundNodeList::HasEvents() {
  if (events.empty()) Complain("{0} events is null!");
  return !events.empty();
}

void SoundNodeList::Describe(engine::Type& type) { type.Field("events", &SoundNodeList::events); }
ENGINE_TYPE(SoundNodeList)

}  // namespace Morvik
