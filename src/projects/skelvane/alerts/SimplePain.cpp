/*
 * Restricts the common alert to pain: Check requires an injury, and Alert drops the noise, logging
 * the reason, when Blocker finds one.
 */
#include "projects/skelvane/alerts/SimplePain.h"

#include "core/debug/DebugTools.h"
#include "data/stats/SettingName.h"
#include "engine/objects/Type.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

bool SimplePain::Check() {
  Clamper* hitPoints = UnitSetting(SettingName::HP);
  // Full hit points mean there is nothing to groan about, and a unit without that stat is treated
  // the same way.
  if (!hitPoints || hitPoints->Peaked() || UnitSetting(SettingName::Life)->Minimum()) return false;
  return SimpleAlert::Check();
}

// Panic makes no exception here, unlike in SimpleFear.
const char* SimplePain::Blocker() {
  if (!unit) return nullptr;
  if (unit->IsInsensitive()) return "PAIN Blocked: IsInsensitive";
  if (unit->IsSedated()) return "PAIN Blocked: sedated";
  if (unit->IsSilentNatural()) return "PAIN Blocked: IsSilentNatural";
  if (unit->IsSilentForced()) return "PAIN Blocked: IsSilentForced (not sedated)";
  return nullptr;
}

void SimplePain::Alert(float delay, float shownFor) {
  if (const char* reason = Blocker()) return DebugTools::Log(this, DebugSubject::DEV2, reason);
  SimpleAlert::Alert(delay, shownFor);
}

ENGINE_TYPE(SimplePain)

}  // namespace Morvik
