/*
 * Works through a copy of the list of chains, where the completion of one starts the next and an
 * empty list ends the node.
 */
#include "media/tweens/nodes/TweenNodeSequence.h"

#include "engine/objects/Type.h"
#include "media/tweens/nodes/TweenNodePlay.h"

namespace Morvik {

TweenNodeBase::Nodes TweenNodeSequence::Play(const Params&) {
  playlist_ = output;
  return PlayNext();
}

TweenNodeBase::Nodes TweenNodeSequence::PlayNext() {
  std::erase(playlist_, nullptr);
  if (playlist_.empty()) {
    End();
    return {};
  }
  TweenNodePlay* next = playlist_.front();
  playlist_.erase(playlist_.begin());
  // Removing first leaves a single subscription when a chain is listed twice or played again.
  next->OnComleteNode.Remove(this, &TweenNodeSequence::Advance);
  next->OnComleteNode.Add(this, &TweenNodeSequence::Advance);
  return next->Play({});
}

void TweenNodeSequence::Describe(engine::Type& type) { type.Field("output", &TweenNodeSequence::output); }
ENGINE_TYPE(TweenNodeSequence)

}  // namespace Morvik
