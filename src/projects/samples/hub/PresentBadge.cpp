/*
 * Compares the day of the last present with today, four times a second while it runs.
 */
#include "projects/samples/hub/PresentBadge.h"

#include "data/references/ReferenceType.h"
#include "data/values/DataLong.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "screens/hub/WindowsDailyBonus.h"

namespace Morvik::Samples {

void PresentBadge::WhenEnabled() { Start(Watch()); }

// Midnight changes no record, so it looks again and again.
Routine PresentBadge::Watch() {
  while (true) {
    auto* day = lastDay.GetData<DataLong>();
    // A present collected today gives 0 and hides the badge, yesterday's gives 1 and shows it.
    // Without a record it is hidden.
    badge->SetActive(day && WindowsDailyBonus::DaysSince(day->Value()) > 0);
    co_await Seconds(0.25f);
  }
}

void PresentBadge::Describe(engine::Type& type) {
  type.Field("badge", &PresentBadge::badge);
  type.Field("lastDay", &PresentBadge::lastDay);
}
ENGINE_TYPE(PresentBadge)

}  // namespace Morvik::Samples
