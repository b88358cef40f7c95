/*
 * Keeps the sources of the output as those of the event, and hands them back unchanged while one
 * of them still loops.
 */
#include "media/sound/nodes/SoundNodePlay.h"

#include "core/debug/DebugTools.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

HeldSources SoundNodePlay::Play(const Params& parameters) {
  if (!output) {
    engine::Log::Error(engine::Text::Format("Output '{0}' is null! {1}", object->name, sources_.size()),
                       this);
    return {};
  }
  // What has ended goes first, so that a finished loop can't hold back a new start.
  std::erase_if(sources_, [](const HeldSource& source) { return !source.IsPlaying(); });
  for (const HeldSource& source : sources_) {
    if (!source->Loops()) continue;
    DebugTools::Warning(this, DebugSubject::DEV1, "Sources '{0}' is not null!", object->name);
    return sources_;
  }
  return sources_ = output->Play(parameters);
}

ENGINE_TYPE(SoundNodePlay)

}  // namespace Morvik
