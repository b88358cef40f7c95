#include "media/tweens/nodes/TweenNodeCycle.h"

#include "engine/objects/Type.h"

namespace Morvik {

TweenNodeBase::Nodes TweenNodeCycle::Play(const Params& parameters) {
  if (!output) return {};
  output->OnComleteNode = {this, &TweenNodeCycle::OnOutputComplete};
  return output->Play(parameters);
}

void TweenNodeCycle::OnOutputComplete(TweenNodeBase*) {
  if (cycles-- != 1) Play({});
}

void TweenNodeCycle::Describe(engine::Type& type) { type.Field("cycles", &TweenNodeCycle::cycles); }
ENGINE_TYPE(TweenNodeCycle)

}  // namespace Morvik
