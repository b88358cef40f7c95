#pragma once

#include "core/services/BehaviourBase.h"
#include "engine/ui/canvas/Pointer.h"

namespace Morvik {

class ObjectivePointer;
class SoundGetter;

// A list that marks what the arrow follows, and in which the player chooses something else with a tap.
class ArrowChoice : public BehaviourBase, public engine::HandlesClick {
 public:
  Ref<ObjectivePointer> arrow;
  Ref<SoundGetter> soundOnChoice;

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  virtual void MarkFollowed() = 0;

 private:
  Routine Watch();

  Routine watch_;
};

}  // namespace Morvik
