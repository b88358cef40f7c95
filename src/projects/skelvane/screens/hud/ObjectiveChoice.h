#pragma once

#include "core/services/BehaviourBase.h"
#include "engine/ui/canvas/Pointer.h"

namespace Morvik {

class ItemQuestView;
class ObjectivePointer;
class SoundGetter;
class SurvivorObjectives;

// On the list of objectives. The one to which the arrow leads a survivor is on top and marked. While it leads
// to an ally or to first aid instead, the list begins with that, and while he flees, nothing is marked. With
// a tap on another objective he chooses that way out.
class ObjectiveChoice : public BehaviourBase, public engine::HandlesClick {
 public:
  Ref<ObjectivePointer> arrow;
  Ref<SoundGetter> soundOnChoice;
  Ref<engine::SceneObject> rescue, firstAid;  // the rows for that

  void WhenClicked(const engine::Pointer& pointer) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;

 private:
  Routine Watch();
  void MarkFollowed();
  const SurvivorObjectives* Finder() const;
  ItemQuestView* FollowedRow();

  Routine watch_;
};

}  // namespace Morvik
