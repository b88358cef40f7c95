// The stats of the unit, from its grade and from what abilities add.
#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "projects/skelvane/units/UnitControllerSkelvane.h"
#include "units/animation/AnimatorSystemBase.h"

namespace Morvik {

namespace {

// Without the new zero that a set makes for a stat that it lacks: these are read in every frame.
float StatIn(Settings* settings, SettingName name) {
  return settings->Contains(name) ? settings->Get(name)->current : 0;
}

}  // namespace

// The sum is capped at 1, so a grade's stat can sink to 0 but not change its sign. There is no
// lower cap: a sum of -0.1 makes the factor 1.1 and raises the stat.
float UnitControllerSkelvane::GradeSettingsPenaltyPercent() {
  return std::min(1.0f, gradeSettingsPenaltyAbilityPercent + gradeSettingsPenaltyFatiguePercent);
}

// The penalty weakens the grade's part and leaves the abilities' part whole: 80 from the grade at
// a penalty of 0.25, with 10 from abilities, gives 80 * 0.75 + 10 = 70.
float UnitControllerSkelvane::GetSettingValue(SettingName name) {
  return StatIn(gradeSettings, name) * (1 - GradeSettingsPenaltyPercent()) + StatIn(abilitiesSettings, name);
}

void UnitControllerSkelvane::ChangeAbilityPenaltyPercent(float delta) {
  gradeSettingsPenaltyAbilityPercent += delta;
  DebugTools::Log(this, DebugSubject::DEV2, "ChangeAbilityPenaltyPercent {0}",
                  gradeSettingsPenaltyAbilityPercent);
  OnPenaltyChanged()(GradeSettingsPenaltyPercent());
}

void UnitControllerSkelvane::ChangeFatiguePenaltyPercent(float delta) {
  gradeSettingsPenaltyFatiguePercent += delta;
  DebugTools::Log(this, DebugSubject::DEV2, "ChangeFatiguePenaltyPercent {0}",
                  gradeSettingsPenaltyFatiguePercent);
  OnPenaltyChanged()(GradeSettingsPenaltyPercent());
}

// A peaked delta is an amount, another one a share of the grade's stat. A removal does the same
// sum with the sign reversed, so current gets back to where it was as long as the grade's stat has
// not changed in between.
void UnitControllerSkelvane::ChangeAbilitySettings(SettingName name, Settings* settingsDelta, bool addition) {
  const Clamper* delta = settingsDelta->Get(name);
  const bool absolute = delta->Peaked();
  if (!abilitiesSettings->Contains(name)) {
    if (!addition) return;
    abilitiesSettings->Set(name, New<Clamper>(delta->min, 0.0f, absolute ? 0 : delta->max));
  }
  Clamper* stat = abilitiesSettings->Get(name);
  const float sign = addition ? 1 : -1;
  if (absolute) {
    stat->current += sign * delta->current;
    stat->max += sign * delta->max;
  } else if (delta->max != 0) {
    // A grade's stat of 200 and a delta of 15 out of 100 add 200 * 15 / 100 = 30. The penalty
    // plays no part here, and a maximum of 0 is kept out above because it is the divisor.
    stat->current += sign * StatIn(gradeSettings, name) * delta->current / delta->max;
    stat->max = std::max(stat->max, stat->current);
  }
}

// Does for the whole set what GetSettingValue does for one stat. It scales a clone, so that
// gradeSettings keeps its values for the next rebuild.
void UnitControllerSkelvane::RebuildResultSettings() {
  updateResultSettings = false;
  resultSettings = gradeSettings->Clone();
  *resultSettings *= 1 - GradeSettingsPenaltyPercent();
  *resultSettings += *abilitiesSettings;
}

void UnitControllerSkelvane::RecomputeUseMultiplier() {
  // With a base of 0.01, a Mastery of 50 gives 50 * 0.01 + 1 = 1.5, and a Mastery of 0 gives 1.
  useMultiplier->current = GetSettingValue(SettingName::Mastery) * useBaseMultiplier_->current + 1;
}

// Computed anew at each call, so that a changed Mastery or penalty counts. The animator learns the
// value here, not in UpdateUseMultiplier.
Clamper* UnitControllerSkelvane::UseMultiplier() {
  RecomputeUseMultiplier();
  if (animatorSystem) animatorSystem->SetUseMultiplier(useMultiplier->current);
  return useMultiplier;
}

void UnitControllerSkelvane::UpdateUseMultiplier(float baseMultiplier) {
  useBaseMultiplier_->current = baseMultiplier;
  RecomputeUseMultiplier();
}

float UnitControllerSkelvane::SpeedCoeffParameters() { return speed.SpeedCoeffParameters(); }

float UnitControllerSkelvane::AnimationSpeed() {
  return speed.run ? 1 : UnitAnimatorController::AnimationSpeed();
}

}  // namespace Morvik
