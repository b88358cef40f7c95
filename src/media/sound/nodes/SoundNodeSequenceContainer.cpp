/*
 * Steps through the children with index_ and goes back to the first after the last one or after a
 * long enough rest.
 */
#include "media/sound/nodes/SoundNodeSequenceContainer.h"

#include "engine/objects/Type.h"

namespace Morvik {

HeldSources SoundNodeSequenceContainer::Play(const Params& parameters) {
  if (!HasEvents()) return {};
  double now = engine::Client::Current().clock.NowExact();
  bool rested = timeToResetSequence > 0 && now - lastPlay_ > timeToResetSequence;
  // Three children play as 0, 1, 2, 0. Testing before the access also covers a list that has
  // become shorter.
  if (rested || index_ >= events.size()) index_ = 0;
  lastPlay_ = now;
  // An empty reference uses up its turn.
  SoundNodeBase* event = events[index_++];
  return event ? event->Play(parameters) : HeldSources();
}

void SoundNodeSequenceContainer::Describe(engine::Type& type) {
  type.Field("timeToResetSequence", &SoundNodeSequenceContainer::timeToResetSequence);
}
ENGINE_TYPE(SoundNodeSequenceContainer)

}  // namespace Morvik
