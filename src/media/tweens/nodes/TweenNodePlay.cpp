/*
 * Plays a chain and tracks the started nodes until none is left, passing each completion upwards.
 */
#include "media/tweens/nodes/TweenNodePlay.h"

#include "engine/objects/Type.h"

namespace Morvik {

TweenNodeBase::Nodes TweenNodePlay::Play(const Params& parameters) {
  Nodes started = TweenNodeSimple::Play(parameters);
  started_ = started;
  // Left in, this node would listen to its own `OnComleteNode`, which OnStartedComplete calls,
  // without end.
  std::erase(started_, this);
  for (TweenNodeBase* node : started_) {
    if (!node) continue;
    // Removed first, so a replay doesn't add a second listener.
    node->OnComleteNode.Remove(this, &TweenNodePlay::OnStartedComplete);
    node->OnComleteNode.Add(this, &TweenNodePlay::OnStartedComplete);
  }
  return started;
}

void TweenNodePlay::OnStartedComplete(TweenNodeBase* node) {
  if (std::erase(started_, node) > 0 && started_.empty()) endCompleteCallback();
  OnComleteNode(node);
}

void TweenNodePlay::Describe(engine::Type& type) {
  type.Field("endCompleteCallback", &TweenNodePlay::endCompleteCallback);
}
ENGINE_TYPE(TweenNodePlay)

}  // namespace Morvik
