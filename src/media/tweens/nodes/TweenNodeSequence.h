#pragma once

#include "media/tweens/nodes/TweenNodeBase.h"

namespace Morvik {

class TweenNodePlay;

// Plays chains one after another. It goes on each time that any node of one completes.
class TweenNodeSequence : public TweenNodeBase {
 public:
  std::vector<Ref<TweenNodePlay>> output;

  Nodes Play(const Params& parameters) override;

  static void Describe(engine::Type& type);

 private:
  Nodes PlayNext();
  void Advance(TweenNodeBase*) { PlayNext(); }

  std::vector<Ref<TweenNodePlay>> playlist_;  // still to come
};

}  // namespace Morvik
