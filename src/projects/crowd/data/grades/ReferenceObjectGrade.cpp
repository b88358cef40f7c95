/*
 * Looks up grades by index and, after reading, works out their settings from their place in the
 * list. The word "barracks" in an id decides both whether a Duration is filled in and whether the
 * content rule expects one.
 */
#include "projects/crowd/data/grades/ReferenceObjectGrade.h"

#include <algorithm>

#include "engine/content/ContentRule.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "projects/crowd/data/grades/ReferenceCorvanObject.h"

namespace Morvik {

namespace {

// They send people to their owner.
bool IsBarracks(ReferenceObjectGrade& object) { return engine::Text::Contains(object.Id(), "barracks"); }

const engine::ContentRule<ReferenceObjectGrade> barracksRule([](ReferenceObjectGrade& object,
                                                                engine::Faults& faults) {
  // Stops at the first grade that breaks the rule, so an object reports one fault at most.
  for (ReferenceGrade* grade : object.grades->items) {
    if (grade->settings->Contains(SettingName::Duration) == IsBarracks(object)) continue;
    return faults.push_back(
        "The grades of barracks need a Duration, and only those of an object with \"barracks\" in its id "
        "keep it");
  }
});

}  // namespace

ReferenceGrade* ReferenceObjectGrade::GetGrade(int64_t grade) {
  const auto& steps = grades->items;
  if (steps.empty()) return nullptr;
  // With 3 grades, -1 gives the first and 7 the last. The empty list has to be gone by now,
  // because clamp needs an upper limit that isn't below the lower one.
  return steps[std::clamp<int64_t>(grade, 0, std::ssize(steps) - 1)];
}

void ReferenceObjectGrade::Keys(RecordKeys& keys) {
  ReferenceIcon::Keys(keys);
  if (!keys.IsReading()) return;

  // The stats of stored grades follow from their place. Barracks send people more and more often.
  constexpr float slowest = 15;
  // In seconds per grade: the first gets 15, the second 14.9, the eleventh 14. A list has to stay
  // shorter than 151 grades for the time to remain above zero.
  constexpr float faster = 0.1f;
  for (size_t i = 0; i < grades->items.size(); i++) {
    Ref<Settings>& settings = grades->items[i]->settings;
    // Each grade gets an object of its own, which replaces whatever settings it had before.
    settings = New<Settings>();
    const float seconds = slowest - faster * static_cast<float>(i);
    if (IsBarracks(*this)) settings->Set(SettingName::Duration, New<Clamper>(seconds));
  }
}

void ReferenceObjectGrade::Describe(engine::Type& type) {
  type.Stored("grades", &ReferenceObjectGrade::grades);
}
ENGINE_TYPE(ReferenceObjectGrade)
ENGINE_TYPE(ReferenceObjectsGrade)
ENGINE_TYPE(ReferenceCorvanObject)
ENGINE_TYPE(ReferenceCorvanObjects)

}  // namespace Morvik
