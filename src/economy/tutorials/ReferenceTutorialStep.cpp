#include "economy/tutorials/ReferenceTutorialStep.h"

#include <algorithm>

namespace Morvik {

bool ReferenceTutorialStep::HasTag(std::string_view tag) const {
  return std::ranges::find(tags, tag) != tags.end();
}

void ReferenceTutorialStep::Keys(RecordKeys& keys) {
  ReferenceBase::Keys(keys);
  keys("item", item);
  keys("message", message);
  keys("page", page);
  keys("count", count);
  keys("timeScale", timeScale);
  keys("scale", scale);
  keys("getCase", getCase);
  keys("findUnit", findUnit);
  keys("findBox", findBox);
  keys("stepToSave", stepToSave);
  keys("merge", merge);
  keys("character", character);
  keys("putIntoWay", putIntoWay);
  keys("showHand", showHand);
  keys("quickTransition", quickTransition);
  // For editing tools, which offer the names of these two.
  keys.Write("enum_message", "Morvik.Message");
  keys.Write("enum_page", "Morvik.Page");
}

void ReferenceTutorialStep::Describe(engine::Type& type) {
  using Step = ReferenceTutorialStep;
  type.Field("message", &Step::message);
  type.Field("page", &Step::page);
  type.Field("count", &Step::count);
  type.Field("forceChangeStep", &Step::forceChangeStep);
  type.Field("stepToSave", &Step::stepToSave);
  type.Field("timeScale", &Step::timeScale);
  type.Field("item", &Step::item);
  type.Field("scale", &Step::scale);
  type.Field("getCase", &Step::getCase);
  type.Field("findUnit", &Step::findUnit);
  type.Field("findBox", &Step::findBox);
  type.Field("merge", &Step::merge);
  type.Field("character", &Step::character);
  type.Field("putIntoWay", &Step::putIntoWay);
  type.Field("showHand", &Step::showHand);
  type.Field("quickTransition", &Step::quickTransition);
  type.Field("hiddenStep", &Step::hiddenStep);
  type.Field("tags", &Step::tags);
  type.Field("charPos", &Step::charPos);
  type.Field("charScale", &Step::charScale);
  type.Field("hintOffset", &Step::hintOffset);
  type.Field("speechPos", &Step::speechPos);
}

ENGINE_TYPE(ReferenceTutorialStep)

const engine::Map<int64_t, Ref<ReferenceTutorialStep>>& ReferenceTutorialSteps::ItemsByLevel() {
  if (itemsByLevel_.size() != items.size()) Number();
  return itemsByLevel_;
}

void ReferenceTutorialSteps::Save(const References& list) {
  ReferenceCollectionOf::Save(list);
  Number();
}

void ReferenceTutorialSteps::Deserealize(Dictionary* dictionary) {
  ReferenceCollectionOf::Deserealize(dictionary);
  Number();
}

void ReferenceTutorialSteps::Number() {
  itemsByLevel_.clear();
  for (int64_t place = 0; place < std::ssize(items); place++) {
    items[place]->order = place;
    itemsByLevel_.set(place, items[place]);
  }
}

ENGINE_TYPE(ReferenceTutorialSteps)

}  // namespace Morvik
