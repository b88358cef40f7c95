/*
 * Shows the figures of the level just finished and leads back to the base page, at times with an
 * advert. By the time it is shown the current level is already the next one, and both the title
 * and the advert rule count on that. AfterShow finds the records that ShowADS later uses, so it
 * must have run before the next button is clicked.
 */
#include "projects/minor/plimsk/screens/WindowResultPlimsk.h"

#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "data/levels/DataLevels.h"
#include "data/profile/IProfileCommon.h"
#include "data/values/DataBool.h"
#include "data/values/DataLong.h"
#include "economy/resources/DataResource.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::PLIMSK {

void WindowResultPlimsk::Init() {
  Window::Init();
  UTExtensions::SafeSetPress(buttonNext, this, &WindowResultPlimsk::OnNextClick);
}

DataLevels* WindowResultPlimsk::Levels() { return GetDatas<DataLevels>(ReferenceType::Scenes); }

void WindowResultPlimsk::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  // Found by ids that are fields, so another counter or interval can be named without a change
  // here.
  dataResourceResultCloseCount_ =
      GetData<DataResource>(ReferenceType::Resources, dataResourceResultCloseCountId);
  dataLongAdsOnEndBattle_ = GetData<DataLong>(ReferenceType::Longs, dataLongAdsOnEndBattleId);
  // The next level's index is the number of the one that has ended.
  ExtensionMethods::SafeSetText(
      title1, ExtensionMethods::Translate("main_level") + " " + std::to_string(Levels()->Current()));
  auto* moves = GetData<DataLong>(ReferenceType::Longs, "longs.moves.session");
  ExtensionMethods::SafeSetText(valueMoves, std::to_string(moves->Value()));
  // Without a previous level the time text stays as it is.
  if (DataLevel* level = Levels()->PreviousLevel())
    ExtensionMethods::SafeSetText(valueTime, ExtensionMethods::ToTime(level->Duration()));
}

void WindowResultPlimsk::OnNextClick() {
  constexpr int64_t levelsWithoutAdverts = 5;
  auto* cheat = dataCheat.GetData<DataBool>();
  // After the fifth level Current() is 5, which is not above 5, so no advert comes. After the
  // sixth it is 6 and ShowADS runs. A cheat record that is missing counts as off.
  if (Levels()->Current() > levelsWithoutAdverts && !(cheat && cheat->Value())) ShowADS();
  BehaviourBase::UI()->Reaction(Message::RequestPage, {Page::Base});
}

// Clicks are counted before the test, so with an interval of 3 the adverts come at counts 3, 6 and
// 9. Clicks that never get here, on early levels or with the cheat on, don't count. The payment
// has no callback, so the page change doesn't depend on its result.
void WindowResultPlimsk::ShowADS() {
  dataResourceResultCloseCount_->Increment(1);
  const auto interval = static_cast<double>(dataLongAdsOnEndBattle_->Value());
  // With an interval of 0 this is no number, and no advert comes.
  if (std::fmod(dataResourceResultCloseCount_->Value(), interval) == 0) priceNext->Pay(Payer(), {}, 1);
}

void WindowResultPlimsk::Describe(engine::Type& type) {
  type.Field("title1", &WindowResultPlimsk::title1);
  type.Field("textTop", &WindowResultPlimsk::textTop);
  type.Field("valueTime", &WindowResultPlimsk::valueTime);
  type.Field("valueMoves", &WindowResultPlimsk::valueMoves);
  type.Field("buttonNext", &WindowResultPlimsk::buttonNext);
  type.Field("buttonDouble", &WindowResultPlimsk::buttonDouble);
  type.Field("priceNext", &WindowResultPlimsk::priceNext);
  type.Field("dataResourceResultCloseCountId", &WindowResultPlimsk::dataResourceResultCloseCountId);
  type.Field("dataLongAdsOnEndBattleId", &WindowResultPlimsk::dataLongAdsOnEndBattleId);
  type.Field("dataCheat", &WindowResultPlimsk::dataCheat);
}
ENGINE_TYPE(WindowResultPlimsk)

}  // namespace Morvik::UI::PLIMSK
