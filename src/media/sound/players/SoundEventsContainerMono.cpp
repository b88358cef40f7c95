/*
 * Plays, stops and looks up sounds by name on a private copy of a container. These calls go
 * through Copy(), which makes the copy at its first use and gives null without a container; they
 * then do nothing and return an empty result.
 */
#include "media/sound/players/SoundEventsContainerMono.h"

#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "media/sound/nodes/SoundNodeBase.h"

namespace Morvik {

HeldSources SoundEventsContainerMono::Play(const std::string& id, const Params& parameters) {
  if (!Copy()) return {};
  if (!engine::Text::Contains(id, ",")) return copy_->Play(id, parameters);
  // "voice,coming" becomes {"voice", "coming"}. The path needs a variable of its own, because the
  // overload takes it by non-const reference.
  std::vector<std::string> path = engine::Text::Split(id, ',');
  return copy_->Play(path, parameters);
}

void SoundEventsContainerMono::Play(const std::string& id) { Play(id, {transform, transform->Position()}); }

HeldSources SoundEventsContainerMono::Play(const Params& parameters) {
  return Copy() ? copy_->Play(parameters) : HeldSources();
}

void SoundEventsContainerMono::Stop(const std::string& id) {
  if (Copy()) copy_->Stop(id, {});
}

SoundNodeBase* SoundEventsContainerMono::GetNode(const std::string& id, const Params& parameters) {
  return Copy() ? copy_->GetNode(id, parameters) : nullptr;
}

void SoundEventsContainerMono::WhenDestroyed() {
  // Looks at copy_ directly, as Copy() could make a new one just to discard it.
  if (copy_) copy_->Discard({});
}

SoundNodeBase* SoundEventsContainerMono::Copy() {
  if (!copy_ && container) copy_ = container->MakeOwn(setParent ? transform : nullptr);
  return copy_;
}

void SoundEventsContainerMono::Describe(engine::Type& type) {
  type.Field("container", &SoundEventsContainerMono::container);
  type.Field("setParent", &SoundEventsContainerMono::setParent);
  // PlayEvent has only one form, whereas the address of the overloaded Play would be ambiguous.
  type.Method("Play", &SoundEventsContainerMono::PlayEvent);
  type.Method("Stop", &SoundEventsContainerMono::Stop);
}
ENGINE_TYPE(SoundEventsContainerMono)

}  // namespace Morvik
