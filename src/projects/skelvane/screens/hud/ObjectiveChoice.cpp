#include "projects/skelvane/screens/hud/ObjectiveChoice.h"

#include <algorithm>
#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "combat/quests/IQuest.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "media/sound/SoundGetter.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/match/MatchNews.h"
#include "projects/skelvane/screens/hud/ItemQuestView.h"
#include "projects/skelvane/screens/markers/ObjectivePointer.h"
#include "projects/skelvane/screens/markers/SurvivorObjectives.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

namespace {

// The step to which the arrow leads, or else what is to be done next, or what was done last.
const ItemQuestView* StepToShow(const EscapePlan::WayOut& way, const std::vector<ItemQuestView*>& rows,
                                const ItemQuestView* followed) {
  const ItemQuestView* shown = nullptr;
  for (const std::string& id : way) {
    const auto row = std::ranges::find(rows, id, [](ItemQuestView* each) { return each->Objective()->ID(); });
    if (row == rows.end()) continue;
    if (*row == followed) return followed;
    if (!shown || shown->IsComplete()) shown = *row;
  }
  return shown;
}

}  // namespace

void ObjectiveChoice::MarkFollowed() {
  const auto* finder = Finder();
  const bool isToRescue = finder && finder->IsToRescue(), isToHeal = finder && finder->IsToHeal();
  const bool isFleeing = finder && finder->IsFleeing();  // then a marked one would contradict the arrow
  ExtensionMethods::SafeSetGOstate(rescue, isToRescue && !isFleeing);
  ExtensionMethods::SafeSetGOstate(firstAid, isToHeal && !isFleeing);
  FindRows();
  ItemQuestView* next = FollowedRow();
  if (HasChanged(next)) {
    JoinSteps();
    FoldOtherSteps(next);
  }
  if (isToRescue || isToHeal) next = nullptr;
  for (ItemQuestView* row : rows_) row->SetFollowed(row == next && !isFleeing);
}

void ObjectiveChoice::FindRows() {
  rows_.clear();
  for (engine::Transform* child : transform->Children()) {
    auto* row = child->object->Get<ItemQuestView>();
    if (row && row->Objective()) rows_.push_back(row);
  }
}

// Most looks find all rows as they were, and needn't allocate the names of their objectives.
bool ObjectiveChoice::HasChanged(const ItemQuestView* followed) {
  constexpr size_t prime = 31;
  const std::hash<const void*> hash;
  size_t state = hash(followed);
  for (ItemQuestView* row : rows_) {
    for (const size_t part : {hash(row->Objective()), size_t{row->IsComplete()}, size_t{row->IsFolded()}})
      state = state * prime + part;
  }
  return std::exchange(state_, state) != state;
}

// New rows are the last ones. Their place may be further up, but no other way out changes its own.
void ObjectiveChoice::JoinSteps() {
  const auto* finder = arrow ? arrow->object->Get<SurvivorObjectives>() : nullptr;
  if (!finder) return;
  for (auto row = rows_.begin(); row != rows_.end(); ++row) {
    const EscapePlan::WayOut& way = finder->Plan().WayOf((*row)->Objective()->ID());
    const auto isOfSameWay = [&](ItemQuestView* each) {
      return std::ranges::count(way, each->Objective()->ID()) > 0;
    };
    const auto before = std::find_if(std::reverse_iterator(row), rows_.rend(), isOfSameWay);
    if (before == rows_.rend() || before.base() == row) continue;
    ItemQuestView* moved = *row;
    moved->transform->SetSiblingIndex((*before)->transform->SiblingIndex() + 1);
    std::rotate(before.base(), row, row + 1);
    // It is due to open after all others, and would leave a gap until then.
    UTExtensions::SafeAnimate(moved->viewPanel, UIAnimationEvent::Open);
  }
}

void ObjectiveChoice::FoldOtherSteps(const ItemQuestView* followed) const {
  const auto* finder = arrow ? arrow->object->Get<SurvivorObjectives>() : nullptr;
  if (!finder) return;
  for (ItemQuestView* row : rows_) {
    const EscapePlan::WayOut& way = finder->Plan().WayOf(row->Objective()->ID());
    row->SetFolded(!way.empty() && row != StepToShow(way, rows_, followed));
  }
}

// None for a hunter.
const SurvivorObjectives* ObjectiveChoice::Finder() const {
  return arrow && arrow->LeadsSurvivor() ? arrow->object->Get<SurvivorObjectives>() : nullptr;
}

// Some steps have no row of their own, or it is ticked although the elevator hasn't come yet, but that of
// another objective of the same way out says what they are.
ItemQuestView* ObjectiveChoice::FollowedRow() const {
  const auto* finder = Finder();
  if (!finder) return nullptr;
  const EscapePlan::WayOut& way = finder->Plan().WayOf(finder->Followed());
  ItemQuestView* followed = nullptr;
  for (ItemQuestView* row : rows_) {
    if (row->IsComplete()) continue;
    const std::string id = row->Objective()->ID();
    if (id == finder->Followed()) return row;
    if (!followed && std::ranges::count(way, id) > 0) followed = row;
  }
  return followed;
}

void ObjectiveChoice::WhenClicked(const engine::Pointer& pointer) {
  auto* row = pointer.hit ? pointer.hit->GetAbove<ItemQuestView>() : nullptr;
  if (!arrow || !arrow->LeadsSurvivor() || !row || !row->Objective() || row->IsComplete()) return;
  // The map with the sign has closed, and this is the second click of a double one.
  if (arrow->HasJustChosen()) return;
  UTExtensions::SafeAnimate(row->viewPanel, UIAnimationEvent::Click);
  ExtensionMethods::SafePlay(soundOnChoice);
  if (!arrow->Follow(row->Objective()->ID())) return MatchNews::GoodFor(HuntTeams::hunter, "match_way_idle");
  MarkFollowed();
}

void ObjectiveChoice::Describe(engine::Type& type) {
  type.Field("rescue", &ObjectiveChoice::rescue);
  type.Field("firstAid", &ObjectiveChoice::firstAid);
}
ENGINE_TYPE(ObjectiveChoice)

}  // namespace Morvik
