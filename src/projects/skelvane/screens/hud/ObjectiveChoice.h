#pragma once

#include <vector>

#include "projects/skelvane/screens/hud/ArrowChoice.h"

namespace Morvik {

class ItemQuestView;
class SurvivorObjectives;

// On the list of objectives. It shows only the next step of each way out, which keeps its place, or a tap
// would hit another one. The one to which the arrow leads a survivor is marked. While it leads to an ally or
// to first aid instead, the list begins with that, and while he flees, nothing is marked. With a tap on
// another objective he chooses that way out.
class ObjectiveChoice : public ArrowChoice {
 public:
  Ref<engine::SceneObject> rescue, firstAid;  // the rows for that

  void WhenClicked(const engine::Pointer& pointer) override;

  static void Describe(engine::Type& type);

 protected:
  void MarkFollowed() override;

 private:
  const SurvivorObjectives* Finder() const;
  void FindRows();
  bool HasChanged(const ItemQuestView* followed);
  ItemQuestView* FollowedRow() const;
  void JoinSteps();
  void FoldOtherSteps(const ItemQuestView* followed) const;

  std::vector<ItemQuestView*> rows_;  // as the last look has found them
  size_t state_ = 0;                  // and which of them are done and folded
};

}  // namespace Morvik
