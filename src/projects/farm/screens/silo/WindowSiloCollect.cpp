/*
 * Pays out what the silo has gathered, once or twice over. Both buttons end in Pay, which
 * announces the payout and then collects it: Collect goes there directly, Double only by way of
 * AdsResult. AfterShow has to run before them, since it shows the sum and keeps the rectangle that
 * Pay sends along.
 */
#include "projects/farm/screens/silo/WindowSiloCollect.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "economy/prices/ReferencePriceAds.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/farm/board/FarmPages.h"
#include "projects/farm/data/season/DataFarm.h"
#include "projects/farm/data/silos/DataSilos.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowSiloCollect::WhenStarted() {
  Window::WhenStarted();
  if (!IsPlaying()) return;
  FarmPages::Open(btnClose, Page::Base);
  UTExtensions::SafeSetPress(btnCollect, this, &WindowSiloCollect::Collect);
  UTExtensions::SafeSetPress(btnDouble, this, &WindowSiloCollect::Double);
}

DataFarm* WindowSiloCollect::Farm() {
  if (!farm_) farm_ = GetDatas<DataFarm>(ReferenceType::Farm);
  return farm_;
}

void WindowSiloCollect::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  val->SetText(ExtensionMethods::ToFormatNumberFarm(Farm()->Silos()->IdleProfit(), 3));
  // A showing without a button among its parameters leaves the rectangle of an earlier one in
  // place.
  if (auto* button = parameters.Get<engine::Button>()) siloObject_ = As<engine::Rectangle>(button->transform);
}

void WindowSiloCollect::Pay(double times) {
  // Goes out before the profit is collected.
  ExtensionsBase::Reaction(StaticType::UI, Message::SiloCollect, {siloObject_.Get()});
  Farm()->Silos()->Collect(times);
}

void WindowSiloCollect::Collect() {
  Pay(1);
  FarmPages::Request({Page::Base});
}

void WindowSiloCollect::Double() {
  ReferencePriceAds* advert = Farm()->Reference()->siloDoublePrice;
  // When the advert can't be had, only the error page is requested. Nothing is collected, and this
  // page is not exchanged for the base one.
  if (!advert->Check(Payer(), 1)) return FarmPages::Request({Page::AdsError});
  // First, since an advert may be over at once, and a failed one opens a page of its own.
  FarmPages::Request({Page::Base});
  advert->Pay(Payer(), {this, &WindowSiloCollect::AdsResult}, 1);
}

void WindowSiloCollect::AdsResult(bool result) {
  // A failed advert collects nothing, not even the single sum. After a good one no page is
  // requested here, because Double has already asked for the base page.
  if (!result) return FarmPages::Request({Page::AdsError});
  Farm()->AdsComplete();
  Pay(2);
}

void WindowSiloCollect::Describe(engine::Type& type) {
  type.Field("btnClose", &WindowSiloCollect::btnClose);
  type.Field("btnCollect", &WindowSiloCollect::btnCollect);
  type.Field("btnDouble", &WindowSiloCollect::btnDouble);
  type.Field("val", &WindowSiloCollect::val);
}
ENGINE_TYPE(WindowSiloCollect)

}  // namespace Morvik
