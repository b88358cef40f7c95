/*
 * Supplies what nodes have in common: sources_ is the memory of the last play, which IsPlaying
 * asks and Stop empties, and whole events can be copied and thrown away. Nodes that leave sources_
 * empty therefore never count as playing, and the plain Stop does nothing for them.
 */
#include "media/sound/nodes/SoundNodeBase.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"

namespace Morvik {

bool SoundNodeBase::IsPlaying() { return std::ranges::any_of(sources_, &HeldSource::IsPlaying); }

void SoundNodeBase::Stop(const Params&) {
  for (engine::SoundSource* source : sources_) {
    if (source) source->Stop();
  }
  sources_.clear();
}

SoundNodeBase* SoundNodeBase::MakeOwn(engine::Transform* parent) {
  SoundNodeBase* own = engine::Instantiate(this, parent);
  if (parent) own->transform->SetLocalPosition({});
  return own;
}

SoundNodeBase* SoundNodeBase::MakeLiveCopy(const std::string& prefix, const Params& parameters) {
  SoundNodeBase* copy = engine::Instantiate(this, parameters.Get<engine::Transform>());
  // With the prefix "(SoundContainer)" an event "Steps" becomes "(SoundContainer)Steps".
  copy->object->name = prefix + object->name;
  return copy;
}

void SoundNodeBase::Discard(const Params& parameters) {
  // Comes first so that the node still gets the caller's parameters; the stop on destruction has
  // none.
  Stop(parameters);
  engine::Scenes::Destroy(object);
}

void SoundNodeBase::Complain(std::string_view pattern) {
  engine::Log::Error(engine::Text::Format(pattern, object->name), this);
}

void SoundNodeBase::ComplainInColor(const std::string& text) {
  engine::Log::Error(ExtensionMethods::Color(text, "magenta"), this);
}

ENGINE_TYPE(SoundNodeBase)

}  // namespace Morvik
