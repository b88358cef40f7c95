/*
 * Shows the summed bonus of one stat and follows its changes. The summary is looked up once at the
 * start, and its OnChanged calls Show from then on.
 */
#include "screens/hud/PanelBuff.h"

#include "core/helpers/DecimalMark.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "economy/bonuses/DataBonusSummary.h"
#include "economy/bonuses/ISummaryInfo.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void PanelBuff::WhenStarted() {
  if (auto* info = OptionalServices::SummaryInfo()) summary_ = info->GetSummary(settingName);
  if (!summary_) return;
  summary_->OnChanged.Add(this, &PanelBuff::Show);
  // OnChanged tells of later changes, so the first value is shown by hand.
  Show();
}

void PanelBuff::WhenDestroyed() {
  // The summary must not call a panel that is gone.
  if (summary_) summary_->OnChanged.Remove(this, &PanelBuff::Show);
}

void PanelBuff::Show() {
  ExtensionMethods::SafeSetText(
      value, "x" + DecimalMark::In(engine::ToText(ExtensionMethods::Round(summary_->Bonus(), 2))));
}

void PanelBuff::Describe(engine::Type& type) {
  type.Field("value", &PanelBuff::value);
  type.Field("settingName", &PanelBuff::settingName);
}
ENGINE_TYPE(PanelBuff)

}  // namespace Morvik
