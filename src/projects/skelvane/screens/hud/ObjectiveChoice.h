#pragma once

#include "core/services/BehaviourBase.h"
#include "engine/ui/canvas/Pointer.h"

namespace Morvik {

class ItemQuestView;
class ObjectivePointer;
class SoundGetter;

// On the list of objectives. The one to which the arrow leads a survivor is on top and marked. With a tap on
// another one he chooses that way out.
class ObjectiveChoice : public BehaviourBase, public engine::HandlesClick {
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
  ItemQuestView* FollowedRow();

  Routine watch_;
};

}  // namespace Morvik
