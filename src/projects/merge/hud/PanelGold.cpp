/*
 * Shows the player's gold and the earnings per second. Changes of the summaries, the slots and the
 * gold call the update methods, and a routine refreshes the earnings each second besides. Both
 * updates pass through IsDue with a timestamp of their own, so a burst of changes costs one new
 * text per step. A change of gold runs a scale tween first if there is a transform for it.
 */
#include "projects/merge/hud/PanelGold.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "economy/bonuses/DataBonusSummary.h"
#include "economy/bonuses/ISummaryInfo.h"
#include "economy/resources/DataResource.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "media/tweens/TweenExtensions.h"
#include "projects/merge/data/board/DataSlots.h"
#include "projects/merge/track/PanelTrack.h"

namespace Morvik {

void PanelGold::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  if (ISummaryInfo* info = OptionalServices::SummaryInfo()) {
    for (SettingName name : settingNames) {
      DataBonusSummary* summary = info->GetSummary(name);
      if (!summary) continue;
      summary->OnChanged.Add(this, &PanelGold::UpdateEarnings);
      summaries_.emplace_back(summary);
    }
  }
  dataSlots_ = GetDatas<DataSlots>(ReferenceType::Slots);
  if (dataSlots_) {
    // Subscribed before the first update, and needed by the routine too; without slots no earnings
    // are shown.
    dataSlots_->OnChangedCollection.Add(this, &PanelGold::UpdateEarnings);
    UpdateEarnings();
    Start(FollowBoosts());
  }
  dataGold_ = GetData<DataResource>(ReferenceType::Resources, "resources.gold");
  if (dataGold_) {
    dataGold_->OnChangedItem.Add(this, &PanelGold::OnUpdate);
    UpdateGold();
  }
}

// Nobody tells when one is over.
Routine PanelGold::FollowBoosts() {
  while (true) {
    co_await Seconds(1);
    UpdateEarnings();
  }
}

void PanelGold::WhenDestroyed() {
  for (DataBonusSummary* summary : summaries_) {
    if (summary) summary->OnChanged.RemoveAll(this);
  }
  if (dataSlots_) dataSlots_->OnChangedCollection.RemoveAll(this);
  if (dataGold_) dataGold_->OnChangedItem.RemoveAll(this);
}

void PanelGold::Reaction(Message message, const Params&) {
  if (message != Message::TranslateAll) return;
  // A negative time makes IsDue agree at once, so the label changes language without waiting out
  // the step.
  lastTimeUpdateEarning_ = -1;
  UpdateEarnings();
}

bool PanelGold::IsDue(double& last) const {
  const double now = engine::Client::Current().clock.NowExact();
  // With a step of 0.5 and a last time of 10, a call at 10.3 is refused and leaves last alone,
  // while one at 10.5 passes and becomes the new last. Refused calls are not made up for here.
  if (last >= 0 && now - last < step) return false;
  last = now;
  return true;
}

void PanelGold::UpdateEarnings() {
  if (!dataSlots_ || !IsDue(lastTimeUpdateEarning_)) return;
  // Earnings of 200 and a K of 1.5 show as 300; without a track the factor is 1.
  const double earning = dataSlots_->EarningInSecond() * (panelTrack ? panelTrack->K() : 1);
  ExtensionMethods::SafeSetText(
      delta, ExtensionMethods::ToFormatNumber(earning) + "/" + ExtensionMethods::Translate("label_sec"));
}

void PanelGold::UpdateGold() {
  if (!dataGold_ || !IsDue(lastTimeUpdateGold_)) return;
  ExtensionMethods::SafeSetText(value, ExtensionMethods::ToFormatNumber(dataGold_->Value()));
}

void PanelGold::OnUpdate() {
  if (!valueTransform) return UpdateGold();
  // UpdateGold is handed over as the tween's callback, so the number is written by the tween's
  // report and not right here.
  TweenExtensions::TweenScale(valueTransform, {this, &PanelGold::UpdateGold}, 1.14f, 0.08f,
                              TweenMode::PingPong, 1, true);
}

void PanelGold::Describe(engine::Type& type) {
  type.Field("value", &PanelGold::value);
  type.Field("delta", &PanelGold::delta);
  type.Field("valueTransform", &PanelGold::valueTransform);
  type.Field("panelTrack", &PanelGold::panelTrack);
  type.Field("settingNames", &PanelGold::settingNames);
  type.Field("step", &PanelGold::step);
}
ENGINE_TYPE(PanelGold)

}  // namespace Morvik
