/*
 * Shows a stat either as a name with an amount or as one sentence. UpdateItem chooses: without
 * byDescription it fills both texts, with it the amount is cleared and the value goes into the
 * sentence. OwnSentence serves the stats for which the ability claims a text, CommonSentence the
 * others and a missing ability. Both read setting_, so it must be set before they run.
 */
#include "screens/pieces/ItemSettingView.h"

#include "core/helpers/DecimalMark.h"
#include "core/helpers/ExtensionMethods.h"
#include "data/references/ReferenceBase.h"
#include "data/stats/Setting.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "screens/pieces/IStatSentences.h"

namespace Morvik {

void ItemSettingView::Initialize(const Params& parameters) {
  UpdateItem(parameters.Get<Setting>(), parameters.Get<IStatSentences>(), parameters.Get<bool>());
}

void ItemSettingView::UpdateItem(Setting* setting, IStatSentences* ability, bool) {
  setting_ = setting;
  if (!setting) return;
  ExtensionMethods::SafeSetText(textAmount, byDescription ? "" : setting->value->ToString());
  if (!textName) return;
  if (!byDescription) {
    textName->SetText(ExtensionMethods::Translate(setting->Name()));
  } else if (ability && ability->HasOwnSentence(setting->settingName)) {
    textName->SetText(OwnSentence(ability));
  } else {
    textName->SetText(CommonSentence());
  }
}

std::string ItemSettingView::OwnSentence(IStatSentences* ability) {
  const Clamper& value = *setting_->value;
  const std::string amount = engine::ToText(value.current);
  std::vector<std::string> parts = {"description", As<ReferenceBase>(ability)->Id()};
  // A stage has a text for each amount, so the amount joins the parts of the key. It goes in as it
  // is; DecimalMark is applied to the shown amount alone.
  if (setting_->settingName == SettingName::Stage) parts.push_back(amount);
  return engine::Text::Format(ExtensionMethods::Translate(setting_->GetString(parts)),
                              DecimalMark::In(amount) + (value.min == 0 && value.max == 100 ? "%" : ""));
}

std::string ItemSettingView::CommonSentence() {
  const Clamper& value = *setting_->value;
  std::string amount = engine::ToText(value.current);
  if (setting_->settingName == SettingName::Damage) {
    amount = engine::Text::Format("{0}-{1}", value.min, value.max);
  } else if (value.max == 100 && value.min != 100) {
    // A range of 10 to 100 gets the sign here, but not in OwnSentence, which asks for a minimum of
    // 0. A fixed 100, with both ends equal, stays a plain number.
    amount += "%";
  }
  return engine::Text::Format(ExtensionMethods::Translate(setting_->GetString({"description"})),
                              DecimalMark::In(amount));
}

void ItemSettingView::Describe(engine::Type& type) {
  type.Field("textName", &ItemSettingView::textName);
  type.Field("textAmount", &ItemSettingView::textAmount);
  type.Field("byDescription", &ItemSettingView::byDescription);
}
ENGINE_TYPE(ItemSettingView)

}  // namespace Morvik
