/*
 * Describes a tutorial step and keeps the steps of a collection numbered by their place. Both Save
 * and Deserealize end in Number, which writes each step's order and rebuilds the map that
 * ItemsByLevel hands out.
 */
#include "economy/tutorials/ReferenceTutorialStep.h"

#include <algorithm>

namespace Morvik {

bool ReferenceTutorialStep::HasTag(std::string_view tag) const {
  // The whole tag must match, including upper and lower case.
  return std::ranges::find(tags, tag) != tags.end();
}

void ReferenceTutorialStep::Keys(RecordKeys& keys) {
  ReferenceBase::Keys(keys);
  // For editing tools, which offer the names of these two.
  keys.Write("enum_message", "Morvik.Message");
  keys.Write("enum_page", "Morvik.Page");
}

void ReferenceTutorialStep::Describe(engine::Type& type) {
  using Step = ReferenceTutorialStep;
  type.Stored("message", &Step::message);
  type.Stored("page", &Step::page);
  type.Stored("count", &Step::count);
  type.Field("forceChangeStep", &Step::forceChangeStep);
  type.Stored("stepToSave", &Step::stepToSave);
  type.Stored("timeScale", &Step::timeScale);
  type.Stored("item", &Step::item);
  type.Stored("scale", &Step::scale);
  type.Stored("getCase", &Step::getCase);
  type.Stored("findUnit", &Step::findUnit);
  type.Stored("findBox", &Step::findBox);
  type.Stored("merge", &Step::merge);
  type.Stored("character", &Step::character);
  type.Stored("putIntoWay", &Step::putIntoWay);
  type.Stored("showHand", &Step::showHand);
  type.Stored("quickTransition", &Step::quickTransition);
  type.Field("hiddenStep", &Step::hiddenStep);
  type.Field("tags", &Step::tags);
  type.Field("charPos", &Step::charPos);
  type.Field("charScale", &Step::charScale);
  type.Field("hintOffset", &Step::hintOffset);
  type.Field("speechPos", &Step::speechPos);
}

ENGINE_TYPE(ReferenceTutorialStep)

const engine::Map<int64_t, Ref<ReferenceTutorialStep>>& ReferenceTutorialSteps::ItemsByLevel() {
  // Catches steps added or removed directly in the list, which show as a difference in size.
  if (itemsByLevel_.size() != items.size()) Number();
  return itemsByLevel_;
}

void ReferenceTutorialSteps::Save(const References& list) {
  ReferenceCollectionOf::Save(list);
  // Numbered after the base class has taken the list, and whatever its size: a new list of equal
  // length would not be noticed by ItemsByLevel.
  Number();
}

void ReferenceTutorialSteps::Deserealize(Dictionary* dictionary) {
  ReferenceCollectionOf::Deserealize(dictionary);
  Number();
}

void ReferenceTutorialSteps::Number() {
  // Cleared first, or a list that has shrunk from five steps to three would keep entries 3 and 4.
  itemsByLevel_.clear();
  for (int64_t place = 0; place < std::ssize(items); place++) {
    // The place overrides any order that the step had: three steps get 0, 1 and 2, which is what
    // the tutorial record counts by.
    items[place]->order = place;
    itemsByLevel_.set(place, items[place]);
  }
}

ENGINE_TYPE(ReferenceTutorialSteps)

}  // namespace Morvik
