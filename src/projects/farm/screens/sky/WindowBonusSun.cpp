/*
 * Offers the sun bonus and sets off its effects once it is paid for. AfterShow fills in the length
 * and decides whether the button can be pressed, Action begins the purchase, and OnAdsComplete
 * receives its outcome. On success that method doubles the income of the plots, which WindowSun
 * halves again when the sun sets.
 */
#include "projects/farm/screens/sky/WindowBonusSun.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "economy/bonuses/DataTimeBonus.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/farm/board/FarmPages.h"
#include "projects/farm/data/plots/DataSlotsFarm.h"
#include "projects/farm/data/season/DataFarm.h"
#include "projects/farm/screens/sky/Weather.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowBonusSun::WhenStarted() {
  WindowFarm::WhenStarted();
  FarmPages::Open(btnClose, Page::Base);
  UTExtensions::SafeSetPress(btnAction, this, &WindowBonusSun::Action);
}

void WindowBonusSun::AfterShow(const Params& parameters) {
  WindowFarm::AfterShow(parameters);
  const float seconds = Weather::Stat(Farm()->BonusSun(), SettingName::Duration)->current;
  period->SetText(engine::Text::Format(ExtensionMethods::Translate("bonusSun_period"),
                                       ExtensionMethods::GetDigitTimeString(static_cast<double>(seconds))));
  // It shines on nothing before the first plot is planted, and nobody can plant while it shines.
  const std::vector<Ref<DataSlotFarm>> plots = Farm()->Slots()->ItemsOf<DataSlotFarm>();
  // Without any plots any_of gives false as well, so the button is off. This is decided at each
  // showing and not renewed while the window stays open.
  UTExtensions::SafeSetInteractable(
      btnAction, std::ranges::any_of(plots, [](DataSlotFarm* plot) { return plot->IsFilled(); }));
}

void WindowBonusSun::Action() {
  Farm()->BonusSun()->Buy(Payer(), true, {this, &WindowBonusSun::OnAdsComplete});
}

void WindowBonusSun::OnAdsComplete(bool complete) {
  // Nothing is counted or doubled after a failed advert.
  if (!complete) return FarmPages::Request({Page::AdsError});
  Weather::Count("resources.sunActivated");
  // Must match the 0.5 in WindowSun::Set: an income of 10 becomes 20 here and 10 again there.
  // Changing one factor alone would leave the income altered after each sun.
  Farm()->Slots()->MultiplyCurrentIncomeTemporarily(2);
  FarmPages::Request({Page::Sun});
  Farm()->AdsComplete();
}

void WindowBonusSun::Describe(engine::Type& type) {
  type.Field("btnClose", &WindowBonusSun::btnClose);
  type.Field("btnAction", &WindowBonusSun::btnAction);
  type.Field("period", &WindowBonusSun::period);
}
ENGINE_TYPE(WindowBonusSun)

}  // namespace Morvik
