#pragma once

#include "media/tweens/nodes/TweenNodeSimple.h"

namespace Morvik {

// The head of a chain of nodes. Its `OnComleteNode` is called for each of them that completes.
class TweenNodePlay : public TweenNodeSimple {
 public:
  engine::Event<> endCompleteCallback;  // when the last of them has completed

  Nodes Play(const Params& parameters) override;

  static void Describe(engine::Type& type);

 private:
  void OnStartedComplete(TweenNodeBase* node);

  Nodes started_;  // by the last play, and not complete yet
};

}  // namespace Morvik
