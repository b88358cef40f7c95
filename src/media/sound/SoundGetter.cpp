/*
 * Finds what plays a named sound and passes play, stop and parameter calls on to it. A container
 * loaded by its path comes first; the graph in `soundEvent` is copied only when no container is
 * found, and while that copy exists it takes the calls, without the sound's name. Both are kept in
 * links after the first use, so later calls reach the same object.
 */
#include "media/sound/SoundGetter.h"

#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "media/sound/nodes/SoundNodeBase.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik {

SoundGetter::SoundGetter(SoundNodeBase* soundEvent) : soundEvent(soundEvent) {}

// With a container named, only the sound's name counts: a `soundEvent` beside it doesn't make up
// for an empty one.
bool SoundGetter::IsEmpty() const { return NamesContainer() ? soundId.empty() : !soundEvent; }

HeldSources SoundGetter::Play(engine::SceneObject* owner, const Params& parameters) {
  if (debug)
    engine::Log::Warning(engine::Text::Format("Play sound '{0}' from container '{1}'", soundId, FullPath()));
  // GetContainer rather than RequireContainer, since a missing container is no error while there
  // is a graph to play.
  if (soundEvent && !playing_ && !GetContainer(owner))
    playing_ = soundEvent->MakeLiveCopy("(SoundGetter)", parameters);
  if (playing_) return playing_->Play(parameters);
  SoundNodeBase* container = RequireContainer(owner);
  return container ? container->Play(soundId, parameters) : HeldSources();
}

void SoundGetter::Stop(engine::SceneObject* owner) {
  if (debug)
    engine::Log::Warning(engine::Text::Format("Stop sound '{0}' from container '{1}'", soundId, FullPath()));
  if (playing_) {
    playing_->Discard({});
  } else if (SoundNodeBase* container = RequireContainer(owner)) {
    container->Stop(soundId, {});
  }
}

void SoundGetter::UpdateParameter(engine::SceneObject* owner, const Params& parameters) {
  if (playing_) {
    playing_->UpdateParameter(parameters);
  } else if (SoundNodeBase* container = RequireContainer(owner)) {
    container->UpdateParameter(soundId, parameters);
  }
}

SoundNodeBase* SoundGetter::GetContainer(engine::SceneObject* owner) {
  if (container_ || !NamesContainer()) return container_;
  IResourcesLoader* loader = BehaviourBase::ResourcesLoader();
  container_ = loader ? loader->Load<SoundNodeBase>(FullPath()) : nullptr;
  // The owner counts only in the call that loads the container. Once container_ is set, a later
  // owner gets the same one.
  if (container_ && owner) container_ = container_->MakeOwn(owner->transform);
  return container_;
}

SoundNodeBase* SoundGetter::RequireContainer(engine::SceneObject* owner) {
  SoundNodeBase* container = GetContainer(owner);
  if (!container) engine::Log::Error(engine::Text::Format("Container is null, {0}", FullPath()));
  return container;
}

void SoundGetter::Describe(engine::Type& type) {
  type.Field("containerPath", &SoundGetter::containerPath);
  type.Field("soundId", &SoundGetter::soundId);
  type.Field("pathToContainers", &SoundGetter::pathToContainers);
  type.Field("soundEvent", &SoundGetter::soundEvent);
  type.Field("debug", &SoundGetter::debug);
}
ENGINE_TYPE(SoundGetter)

}  // namespace Morvik
