/*
 * Restricts the common alert to fear. Check keeps a dying unit from drawing at all, while Alert
 * asks Blocker, so that calls which bypass the draw are silenced as well.
 */
#include "projects/skelvane/alerts/SimpleFear.h"

#include "core/debug/DebugSubject.h"
#include "core/debug/DebugTools.h"
#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "economy/tutorials/RunningTutorial.h"
#include "engine/objects/Type.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

bool SimpleFear::Check() {
  const Clamper* life = UnitSetting(SettingName::Life);
  // A unit without the stat Life counts as alive.
  return !(life && life->Minimum()) && SimpleAlert::Check();
}

const char* SimpleFear::Blocker() {
  if (!unit) return nullptr;
  // In the lesson there is nobody to be afraid of.
  if (IsTutorialRunning()) return "FEAR Blocked: the tutorial runs";
  // Panic breaks through natural silence and plain sedation, but not through forced silence.
  const bool panics = unit->IsPanicking();
  if (unit->IsSilentNatural() && !panics) return "FEAR Blocked: IsSilentNatural";
  if (unit->IsSedated() && !panics) return "FEAR Blocked: sedated";
  if (unit->IsSilentForced()) return "FEAR Blocked: IsSilentForced (not sedated)";
  // Past this line the unit is both sedated and panicking. Only a sedative whose Stage is above 0
  // still silences it; a missing entry lets the cry out.
  if (!unit->IsSedated()) return nullptr;
  const Ref<Settings>* sedative = unit->AbilitiesSettings().find("items.sedative");
  return sedative && *sedative && (*sedative)->Get(SettingName::Stage)->current > 0
             ? "PANIC FEAR Blocked: sedated"
             : nullptr;
}

void SimpleFear::Alert(float delay, float shownFor) {
  if (const char* reason = Blocker()) return DebugTools::Log(this, DebugSubject::DEV2, reason);
  SimpleAlert::Alert(delay, shownFor);
}

ENGINE_TYPE(SimpleFear)

}  // namespace Morvik
