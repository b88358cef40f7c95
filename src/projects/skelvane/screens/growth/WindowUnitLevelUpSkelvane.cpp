/*
 * Announces a finished upgrade: it shows the character with his new level, reports the finish to
 * analytics, and closes after showTime seconds or through the extra close button. Both ways end in
 * Close, which first chooses the page to return to. The unit and that page come with the
 * parameters of AfterShow, and must be stored before UpdateData and Close use them.
 */
#include "projects/skelvane/screens/growth/WindowUnitLevelUpSkelvane.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/maths/Color.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "media/tweens/TweenExtensions.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/screens/frame/LevelText.h"
#include "projects/skelvane/screens/growth/WindowUnitGrowthBase.h"
#include "ui/pages/Page.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowUnitLevelUpSkelvane::WhenStarted() {
  WindowUnitGrowthBase::WhenStarted();
  UTExtensions::SafeSetComplete(additionalCloseButton, this, &WindowUnitLevelUpSkelvane::TweenCloseButton);
}

void WindowUnitLevelUpSkelvane::AfterShow(const Params& parameters) {
  WindowUnitGrowthBase::AfterShow(parameters);
  unit_ = parameters.Get<DataUnitSkelvane>();
  // WindowUnitUpgradingSkelvane puts Page::UnitInfo at this position when it requests the page.
  returnPage_ = parameters.Get<Page>(1);
  UpdateData();
  Close(showTime);
}

void WindowUnitLevelUpSkelvane::Close(float timeout, const Params& parameters) {
  if (!onScreen) return;
  // Has to precede the base call, which does the closing. Page::None leaves pageOnClose as it is.
  if (returnPage_ != Page::None) pageOnClose = returnPage_;
  WindowUnitGrowthBase::Close(timeout, parameters);
}

void WindowUnitLevelUpSkelvane::UpdateData() {
  if (!unit_) return;
  // The upgrade is over, so the current grade stands on both sides and the stats show no
  // difference.
  ShowCharacter(unit_->CurrentGrade(), unit_->CurrentGrade());
  ExtensionMethods::SafeSetText(
      levelText, ExtensionMethods::Translate(NameKey()) + ", " +
                     ExtensionMethods::Color(LevelText(lvlKey, unit_->Level + 1), lvlTextColor));
  ReportFinish(unit_, "finish_time");
}

// The window closes only when the button's scaling calls back; until then the view plays its own
// closing.
void WindowUnitLevelUpSkelvane::TweenCloseButton() {
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Close);
  TweenExtensions::TweenScale(additionalCloseButton->transform,
                              {this, &WindowUnitLevelUpSkelvane::OnClickCloseButton});
}

void WindowUnitLevelUpSkelvane::Describe(engine::Type& type) {
  type.Field("additionalCloseButton", &WindowUnitLevelUpSkelvane::additionalCloseButton);
  type.Field("levelText", &WindowUnitLevelUpSkelvane::levelText);
  type.Field("lvlKey", &WindowUnitLevelUpSkelvane::lvlKey);
  type.Field("lvlTextColor", &WindowUnitLevelUpSkelvane::lvlTextColor);
  type.Field("showTime", &WindowUnitLevelUpSkelvane::showTime);
}
ENGINE_TYPE(WindowUnitLevelUpSkelvane)

}  // namespace Morvik
