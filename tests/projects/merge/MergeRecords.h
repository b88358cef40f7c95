#pragma once

#include "core/services/ExtensionsBase.h"
#include "data/files/JsonHelper.h"
#include "economy/resources/DataResource.h"
#include "projects/merge/data/board/DataSlots.h"
#include "projects/merge/data/profile/ProfileDunmarrows.h"
#include "projects/merge/data/units/DataUnitMerge.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/ServiceRecorders.h"
#include "tests/support/TestClient.h"

namespace Morvik {

using engine::ExpectedError;

// The merge game without its screens: the records of tests/content/merge/, loaded, and its summaries. Adverts
// are recorded, and the calendar stands still until Wait moves it.
class MergeRecords : public TestClient {
 public:
  static constexpr double firstStart = 1'700'000'000;

  explicit MergeRecords(TestSetup setup = {}, double now = firstStart);

  // One frame, so many seconds later by the calendar; then game time, in which the calendar stands still.
  void Wait(double seconds);
  void Play(double seconds);

  ProfileDunmarrows* Profile() { return As<ProfileDunmarrows>(BehaviourBase::Profile()); }
  DataSlots* Board() { return Profile()->slots; }
  DataSlot* Slot(int32_t place) { return As<DataSlot>(Board()->Items().at(place).Get()); }
  DataUnitMerge* Unit(int64_t level) { return Profile()->units->OfLevel(level); }
  // Puts an open unit of this level into the slot, and perhaps onto the track.
  void Place(int32_t place, int64_t level, UnitState state = UnitState::Normal);
  double Amount(const std::string& resource);
  double Gold() { return Amount("resources.gold"); }
  // Each slot as "level state", an empty one as "-".
  std::vector<std::string> Look();

  AdsRecorder* const ads = As<AdsRecorder>(BehaviourBase::AdsManager());

 private:
  double now_;
};

}  // namespace Morvik
