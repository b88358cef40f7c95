#include "media/sound/nodes/SoundNodePlay.h"

#include "core/debug/DebugTools.h"
#include "core/routines/ICoroutines.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

HeldSources SoundNodePlay::Play(const Params& parameters) {
  if (!output) {
    engine::Log::Error(engine::Text::Format("Output '{0}' is null! {1}", object->name, sources_.size()),
                       this);
    return {};
  }
  for (const HeldSource& source : sources_) {
    if (!source.IsPlaying() || !source->Loops()) continue;
    DebugTools::Warning(this, DebugSubject::DEV1, "Sources '{0}' is not null!", object->name);
    return sources_;
  }
  return Keep(output->Play(parameters));
}

HeldSources SoundNodePlay::Keep(HeldSources sources) {
  sources_ = sources;
  if (ICoroutines* runner = Coroutines()) {
    for (const HeldSource& source : sources) {
      if (source) runner->StartStaticCoroutine(source.Get(), Watch(source));
    }
  }
  return sources;
}

// There is no hurry: one whose sound has ended does nothing any more.
Routine SoundNodePlay::Watch(HeldSource source) {
  do {
    co_await Seconds(0.1f);
  } while (source.IsPlaying());
  std::erase_if(sources_, [&](const HeldSource& other) { return other.IsSame(source); });
}

ENGINE_TYPE(SoundNodePlay)

}  // namespace Morvik
