/*
 * Counts down the time left of one bonus in a label. A change of the bonus calls Update, which
 * starts the CountDown routine while time is left, or stops it and puts the translated label back.
 */
#include "screens/hub/UIBonusTimer.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/routines/ICoroutines.h"
#include "core/values/Clamper.h"
#include "data/references/ReferenceType.h"
#include "economy/bonuses/DataTimeBonus.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void UIBonusTimer::WhenStarted() {
  // This must come before Update, which overwrites the text that serves as the translation key.
  if (textTimer) label_ = textTimer->Text();
  dataTimeBonus_ = GetData<DataTimeBonus>(ReferenceType::TimeBonuses, bonusId);
  if (!dataTimeBonus_) return DebugTools::Log(this, DebugSubject::PROG, "summary is null");
  dataTimeBonus_->OnChangedItem.Add(this, &UIBonusTimer::Update);
  Update();
}

// Reads the bonus without a check, so callers must have made sure that it exists.
double UIBonusTimer::Left() { return std::max<double>(dataTimeBonus_->Left()->current, 0); }

void UIBonusTimer::Update() {
  if (Left() <= 0) {
    timerRoutine_.Stop();
    ExtensionMethods::SafeSetGOstate(running, false);
    ExtensionMethods::SafeSetText(textTimer, ExtensionMethods::Translate(label_));
  } else if (!timerRoutine_.IsRunning()) {
    // Starting only when none is running keeps repeated changes from stacking up countdowns.
    Coroutines()->StartStaticCoroutine(this, CountDown(), &timerRoutine_);
  }
}

Routine UIBonusTimer::CountDown() {
  // Reaching zero doesn't end this loop; Update stops it on a change of the bonus.
  while (dataTimeBonus_) {
    ExtensionMethods::SafeSetGOstate(running, Left() > 0);
    ExtensionMethods::SafeSetText(textTimer, ExtensionMethods::ToTime(Left()));
    co_await Seconds(1);
  }
}

void UIBonusTimer::Describe(engine::Type& type) {
  type.Field("bonusId", &UIBonusTimer::bonusId);
  type.Field("textTimer", &UIBonusTimer::textTimer);
  type.Field("running", &UIBonusTimer::running);
}
ENGINE_TYPE(UIBonusTimer)

}  // namespace Morvik
