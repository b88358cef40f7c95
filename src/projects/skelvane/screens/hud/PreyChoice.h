#pragma once

#include "core/services/BehaviourBase.h"
#include "engine/ui/canvas/Pointer.h"

namespace Morvik {

class ObjectivePointer;
class SoundGetter;

// On the list of the survivors' portraits. It marks the one to whom the arrow leads a new hunter, and with a
// tap on another he chooses that one.
class PreyChoice : public BehaviourBase, public engine::HandlesClick {
 public:
  Ref<ObjectivePointer> arrow;
  Ref<SoundGetter> soundOnChoice;

  void WhenClicked(const engine::Pointer& pointer) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;

 private:
  Routine Watch();
  void MarkFollowed();

  Routine watch_;
};

}  // namespace Morvik
