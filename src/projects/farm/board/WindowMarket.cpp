/*
 * Works as one of two windows, chosen by nextSeason. As the market, AfterShow counts the filled
 * plots and works out the seeds once, EachFrame then follows the timer, and a press on the button
 * closes the window, goes to the harvest or asks for an advert first. As the window of the next
 * season, it shows the seeds, and the press ends the season. The ToHarvest message sent by the
 * first decides which text the second shows.
 */
#include "projects/farm/board/WindowMarket.h"

#include <algorithm>
#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "data/requirements/RequirementTimeResource.h"
#include "economy/prices/ReferencePriceAds.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/farm/board/FarmPages.h"
#include "projects/farm/data/plots/DataSlotsFarm.h"
#include "projects/farm/data/season/DataFarm.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

namespace {

std::string Gain(double number) { return "+" + ExtensionMethods::ToFormatNumberFarm(number, 3); }

}  // namespace

void WindowMarket::WhenStarted() {
  WindowFarm::WhenStarted();
  if (!IsPlaying()) return;
  if (!nextSeason) FarmPages::Open(btnClose, Page::Base);
  UTExtensions::SafeSetPress(btnMarket, this, &WindowMarket::CheckToMarket);
}

RequirementTimeResource* WindowMarket::MarketOpens() { return Farm()->Reference()->timeMarketOpens; }

ReferencePriceAds* WindowMarket::MarketPrice() { return Farm()->Reference()->marketPrice; }

// Compares with the count taken by AfterShow, so a plot planted while the window is up counts only
// when it is shown again.
bool WindowMarket::IsOpen() { return opened_ >= Farm()->Reference()->marketOpensAt; }

// Nobody gives his plots away for nothing.
bool WindowMarket::IsInVain() const { return seeds_ < 1; }

void WindowMarket::AfterShow(const Params& parameters) {
  WindowFarm::AfterShow(parameters);
  // Only whole seeds count: 3.7 becomes 3, and 0.9 becomes 0, which makes the market in vain.
  seeds_ = std::floor(Farm()->CalculateSeeds());
  if (nextSeason) {
    text1->SetText(ExtensionMethods::Translate(wasAtHarvest_ ? "season_text" : "season_text_away"));
    return value4->SetText(Gain(seeds_));
  }

  imagesRectLocked->SetLocalScale(engine::Vector3::One());
  title->SetText(ExtensionMethods::Translate("market_title"));
  value4->SetText("");
  const auto plots = Farm()->Slots()->ItemsOf<DataSlotFarm>();
  opened_ =
      static_cast<int32_t>(std::ranges::count_if(plots, [](DataSlotFarm* plot) { return plot->IsFilled(); }));
  // ShowOpen leaves the button's text to EachFrame, which sets it only while the market is open,
  // so ShowLocked has to set its own.
  IsOpen() ? ShowOpen() : ShowLocked();
}

void WindowMarket::Reaction(Message message, const Params& parameters) {
  WindowFarm::Reaction(message, parameters);
  if (message == Message::ToHarvest) wasAtHarvest_ = true;
}

void WindowMarket::ShowLocked() {
  imagesRectLocked->object->SetActive(true);
  imagesRectUnlocked->object->SetActive(false);
  text1->SetText(ExtensionMethods::Translate("market_requirement"));
  text2->object->SetActive(true);
  text3->object->SetActive(false);
  value3->object->SetActive(false);
  buttonText->SetText(ExtensionMethods::Translate("market_button_understood"));
  ExtensionMethods::SafeSetGOstate(advertSign, false);
}

void WindowMarket::ShowOpen() {
  imagesRectLocked->object->SetActive(false);
  imagesRectUnlocked->object->SetActive(true);
  text1->SetText(ExtensionMethods::Translate(IsInVain() ? "market_in_vain" : "market_about"));
  value1->SetText(Gain(seeds_));
  // Each seed is shown as 2 percent, so 50 seeds read as 100.
  value2->SetText(Gain(seeds_ * 2) + "%");
  text2->object->SetActive(false);
  text3->object->SetActive(true);
  value3->object->SetActive(true);
}

void WindowMarket::EachFrame() {
  WindowFarm::EachFrame();
  if (nextSeason || !OnScreen() || !IsOpen()) return;
  const double left = MarketOpens()->Left();
  buttonText->SetText(ExtensionMethods::Translate(IsInVain()  ? "market_button_understood"
                                                  : left <= 0 ? "market_button_toMarket"
                                                              : "market_button_ad"));
  ExtensionMethods::SafeSetGOstate(advertSign, !IsInVain() && left > 0);
  // The time disappears below 1, but the advert is needed until 0: at 0.5 the button still takes
  // an advert while no time is shown.
  const bool isClosed = left >= 1;
  text3->object->SetActive(isClosed);
  value3->object->SetActive(isClosed);
  if (isClosed)
    value3->SetText(ExtensionMethods::GetTimeString(left, {.periodsCount = 3, .shortening = true}));
}

void WindowMarket::CheckToMarket() {
  if (nextSeason) return NextSeason();
  // Comes before the timer and the price, so that a locked market closes even when the time has
  // run out, and no advert is asked for a harvest without seeds.
  if (!IsOpen() || IsInVain()) return Close();
  if (MarketOpens()->Left() <= 0) return ToHarvest();
  // When the check fails, nothing is paid and the window stays open; otherwise the harvest waits
  // for OnAdsComplete.
  if (MarketPrice()->Check(Payer(), 1)) MarketPrice()->Pay(Payer(), {this, &WindowMarket::OnAdsComplete}, 1);
}

void WindowMarket::OnAdsComplete(bool complete) {
  // An advert that was not completed leads to the error page, and the farm is told nothing.
  if (!complete) return FarmPages::Request({Page::AdsError});
  Farm()->AdsComplete();
  ToHarvest();
}

void WindowMarket::ToHarvest() {
  if (Farm()->HarvestModeEnabled()) return;  // a second advert, say
  FarmPages::Request({Page::Harvest});
  ExtensionsBase::Reaction(StaticType::UI, Message::ToHarvest);
}

void WindowMarket::NextSeason() {
  // The farm goes first, because the message makes DataBonusesFarm reset its bonuses, and that
  // counts on the plots being empty.
  Farm()->NextSeason();
  ExtensionsBase::Reaction(StaticType::UI, Message::NextSeason);
  FarmPages::Request({Page::NextSeasonBonus});
}

void WindowMarket::Describe(engine::Type& type) {
  type.Field("btnClose", &WindowMarket::btnClose);
  type.Field("btnMarket", &WindowMarket::btnMarket);
  type.Field("text1", &WindowMarket::text1);
  type.Field("text2", &WindowMarket::text2);
  type.Field("text3", &WindowMarket::text3);
  type.Field("value1", &WindowMarket::value1);
  type.Field("value2", &WindowMarket::value2);
  type.Field("value3", &WindowMarket::value3);
  type.Field("value4", &WindowMarket::value4);
  type.Field("title", &WindowMarket::title);
  type.Field("buttonText", &WindowMarket::buttonText);
  type.Field("advertSign", &WindowMarket::advertSign);
  type.Field("imagesRectLocked", &WindowMarket::imagesRectLocked);
  type.Field("imagesRectUnlocked", &WindowMarket::imagesRectUnlocked);
  type.Field("nextSeason", &WindowMarket::nextSeason);
}
ENGINE_TYPE(WindowMarket)

}  // namespace Morvik
