/*
 * Shows two percentages worked out once at each showing: the bonus of a single seed, and that
 * bonus times the number of seeds.
 */
#include "projects/farm/screens/season/WindowSeedsInfo.h"

#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "data/stats/SettingName.h"
#include "economy/bonuses/DataBonusSummary.h"
#include "economy/bonuses/ISummaryInfo.h"
#include "economy/resources/DataResource.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/farm/board/FarmPages.h"
#include "projects/farm/data/season/DataFarm.h"

namespace Morvik {

void WindowSeedsInfo::WhenStarted() {
  WindowFarm::WhenStarted();
  FarmPages::Open(btnClose, Page::Base);
}

void WindowSeedsInfo::AfterShow(const Params& parameters) {
  WindowFarm::AfterShow(parameters);
  // The cast cuts off the fraction, so 2.9 becomes 2. The total below uses the cut number as well,
  // which keeps both texts in step: 2% and 150 seeds give 300%.
  const auto bonus = static_cast<int64_t>(SummaryInfo()->GetSummary(SettingName::Weight)->Bonus());
  value1->SetText(std::to_string(bonus) + "%");
  const double all = std::nearbyint(Farm()->Seeds()->Value()) * static_cast<double>(bonus);
  value2->SetText(ExtensionMethods::ToFormatNumberFarm(all, 3) + "%");
}

void WindowSeedsInfo::Describe(engine::Type& type) {
  type.Field("btnClose", &WindowSeedsInfo::btnClose);
  type.Field("value1", &WindowSeedsInfo::value1);
  type.Field("value2", &WindowSeedsInfo::value2);
}
ENGINE_TYPE(WindowSeedsInfo)

}  // namespace Morvik
