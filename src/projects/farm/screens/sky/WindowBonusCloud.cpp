/*
 * Shows the rain bonus in one of three states and sells more of it. CurrentSky works the state out
 * from the time left, and sky_ remembers the state for which the texts were last drawn.
 * UpdateCloudBonus redraws them on showing, when the bonus changes, and when EachFrame finds that
 * the state has moved on. In between, EachFrame renews just the countdown and the button. A
 * purchase runs from Action to OnAdsComplete.
 */
#include "projects/farm/screens/sky/WindowBonusCloud.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/values/Clamper.h"
#include "data/profile/IProfileCommon.h"
#include "data/stats/SettingName.h"
#include "economy/bonuses/DataTimeBonus.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/farm/board/FarmPages.h"
#include "projects/farm/data/season/DataFarm.h"
#include "projects/farm/screens/FarmTexts.h"
#include "projects/farm/screens/sky/Weather.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowBonusCloud::WhenStarted() {
  WindowFarm::WhenStarted();
  if (!IsPlaying()) return;
  FarmPages::Open(btnClose, Page::Base);
  UTExtensions::SafeSetPress(btnAction, this, &WindowBonusCloud::Action);
  bonus_ = GetData<DataTimeBonus>(ReferenceType::TimeBonuses, "timeBonuses.rain");
  bonus_->OnChangedItem.Add(this, &WindowBonusCloud::UpdateCloudBonus);
}

void WindowBonusCloud::AfterShow(const Params& parameters) {
  WindowFarm::AfterShow(parameters);
  UpdateCloudBonus();
}

WindowBonusCloud::Sky WindowBonusCloud::CurrentSky() {
  // The order of the tests matters, since no time left would pass the second one too. With a
  // Reduction of 60, 0 seconds are Dry, 60 are Expiring and 61 are Rainy.
  const float left = bonus_->Left()->current;
  if (left <= 0) return Sky::Dry;
  if (left <= Weather::Stat(bonus_, SettingName::Reduction)->current) return Sky::Expiring;
  return Sky::Rainy;
}

void WindowBonusCloud::UpdateCloudBonus() {
  sky_ = CurrentSky();
  const Clamper* duration = Weather::Stat(bonus_, SettingName::Duration);
  const std::string once = ExtensionMethods::ToTime(static_cast<double>(duration->current));
  const std::string most = ExtensionMethods::ToTime(static_cast<double>(duration->max));
  switch (sky_) {
    case Sky::Dry:
      ShowTexts("");
      // In the dry state this field holds the length of the rain on offer. In the other two
      // EachFrame writes the countdown into it.
      period->SetText(FarmTexts::Duration(static_cast<double>(duration->current), 1) + "!");
      break;
    case Sky::Rainy:
      ShowTexts("_active");
      // ShowTexts has just put the translated pattern into the description, and here it is read
      // back and filled in. ShowTexts has to come first each time, or the pattern would be gone
      // already.
      description->SetText(engine::Text::Format(description->Text(), once));
      break;
    case Sky::Expiring:
      ShowTexts("_expiring");
      description->SetText(engine::Text::Format(description->Text(), once, most));
  }
}

// The state is the ending of all three translation keys: "_active" leads to
// "bonusCloud_title_active" and its two companions.
void WindowBonusCloud::ShowTexts(const std::string& state) {
  title->SetText(ExtensionMethods::Translate("bonusCloud_title" + state));
  buttonText->SetText(ExtensionMethods::Translate("bonusCloud_button" + state));
  description->SetText(ExtensionMethods::Translate("bonusCloud_text" + state));
}

void WindowBonusCloud::EachFrame() {
  WindowFarm::EachFrame();
  // Asked again each frame, so the button comes back by itself once the bonus is no longer full.
  UTExtensions::SafeSetInteractable(btnAction, !bonus_->IsFull());
  // Leaves the offered length in place while it is dry. The way from dry to rain comes through
  // OnChangedItem, not through here.
  if (sky_ == Sky::Dry) return;
  if (CurrentSky() != sky_) UpdateCloudBonus();
  const float left = bonus_->Left()->current;
  // When the rain has just ended, UpdateCloudBonus has already written the dry text into this
  // field, and a countdown of zero must not cover it.
  if (left > 0)
    period->SetText(ExtensionMethods::GetTimeString(static_cast<double>(left), {.shortening = true}));
}

void WindowBonusCloud::Action() { bonus_->Buy(Payer(), true, {this, &WindowBonusCloud::OnAdsComplete}); }

void WindowBonusCloud::OnAdsComplete(bool complete) {
  // A failed advert leads to the error page and is not counted as rain.
  if (!complete) return FarmPages::Request({Page::AdsError});
  Weather::Count("resources.rainActivated");
  FarmPages::Request({Page::Base});
  Farm()->AdsComplete();
}

void WindowBonusCloud::Describe(engine::Type& type) {
  type.Field("btnClose", &WindowBonusCloud::btnClose);
  type.Field("btnAction", &WindowBonusCloud::btnAction);
  type.Field("period", &WindowBonusCloud::period);
  type.Field("description", &WindowBonusCloud::description);
  type.Field("title", &WindowBonusCloud::title);
  type.Field("buttonText", &WindowBonusCloud::buttonText);
}
ENGINE_TYPE(WindowBonusCloud)

}  // namespace Morvik
