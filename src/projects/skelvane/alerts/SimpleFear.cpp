#include "projects/skelvane/alerts/SimpleFear.h"

#include "combat/interaction/IActor.h"
#include "combat/interaction/IInteractive.h"
#include "core/debug/DebugSubject.h"
#include "core/debug/DebugTools.h"
#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "economy/tutorials/RunningTutorial.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

namespace {

constexpr float calm = 15;  // seconds from the player's start, in which he still gets his bearings

}  // namespace

// He reads what has frightened him.
std::string SimpleFear::MyText() {
  if (!unit) return SimpleAlert::MyText();
  if (unit->IsPanicking()) return "alert.fear.text.panic";
  if (IsAfterWail()) return "alert.fear.text.wail";
  IInteractive* thing = unit->Actor() ? unit->Actor()->CurrentInteractive() : nullptr;
  return thing && thing->Scary() ? "alert.fear.text.cage" : SimpleAlert::MyText();
}

void SimpleFear::WhenStarted() {
  SimpleAlert::WhenStarted();
  calmUntil_ = engine::Client::Current().clock.Now() + calm;
}

bool SimpleFear::IsCalm() const {
  return unit && !unit->AI() && engine::Client::Current().clock.Now() < calmUntil_;
}

bool SimpleFear::Check() {
  const Clamper* life = UnitSetting(SettingName::Life);
  return !(life && life->Minimum()) && SimpleAlert::Check() && !IsCalm();
}

void SimpleFear::HearWail(float delay) {
  constexpr float untilHeard = 1;  // seconds, since the master tells of each scream
  if (IsCalm()) return;
  wailUntil_ = engine::Client::Current().clock.Now() + delay + untilHeard;
  Alert(delay, 0);
}

bool SimpleFear::IsAfterWail() const { return engine::Client::Current().clock.Now() < wailUntil_; }

const char* SimpleFear::Blocker() {
  if (!unit) return nullptr;
  // In the lesson there is nobody to be afraid of.
  if (IsTutorialRunning()) return "FEAR Blocked: the tutorial runs";
  const bool panics = unit->IsPanicking();
  if (unit->IsSilentNatural() && !panics) return "FEAR Blocked: IsSilentNatural";
  if (unit->IsSedated() && !panics) return "FEAR Blocked: sedated";
  if (unit->IsSilentForced()) return "FEAR Blocked: IsSilentForced (not sedated)";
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
