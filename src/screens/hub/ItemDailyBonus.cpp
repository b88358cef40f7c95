/*
 * Draws one day's cell in a row of daily presents and plays its look of being collected.
 * Initialize takes the reward and the zero-based day from the parameters, and Redraw then compares
 * that day with a stored counter to choose between the open and the closed look. OnItemClick
 * switches to the collected look directly, without reading the counter or paying anything.
 */
#include "screens/hub/ItemDailyBonus.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/profile/IProfileCommon.h"
#include "data/references/ReferenceType.h"
#include "data/values/DataLong.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void ItemDailyBonus::Initialize(const Params& parameters) {
  dataBonus_ = parameters.Get<ReferenceRewardUniversal>();
  dayNumber_ = parameters.Get<int32_t>();
  Redraw();
}

void ItemDailyBonus::Redraw() {
  // The counter is looked up once and kept; if there is none, the cell is drawn as if the counter
  // stood at 0.
  if (!dailyCurrent_) dailyCurrent_ = GetData<DataLong>(ReferenceType::Longs, dailyLongsId);
  if (!dataBonus_) return;
  const int64_t next = dailyCurrent_ ? dailyCurrent_->Value() : 0;
  ExtensionMethods::SafeSetText(
      dayCaption, ExtensionMethods::Translate("caption_day") + " " + engine::ToText(dayNumber_ + 1));
  ExtensionMethods::SafeSetText(bonusAmountText, engine::ToText(dataBonus_->GetAmount(Payer(), 1)));
  // The counter names the next day to collect, so lower days count as taken. With a counter of 2,
  // days 0 and 1 look collected and day 2 blinks, captioned as day 3.
  ShowCollected(next > dayNumber_);
  ExtensionMethods::SafeSetGOstate(blinckPlace, next % 7 == dayNumber_);
}

void ItemDailyBonus::ShowCollected(bool collected) {
  ExtensionMethods::SafeSetGOstate(opendChestIconPlace, collected);
  ExtensionMethods::SafeSetGOstate(selectedIconPlace, collected);
  ExtensionMethods::SafeSetGOstate(closedChestIconPlace, !collected);
  ExtensionMethods::SafeSetGOstate(costPlace, !collected);
}

void ItemDailyBonus::OnItemClick() {
  constexpr int32_t coinsSound = 15;
  // The look is set by hand, so it doesn't depend on whether the counter has moved on yet.
  ShowCollected(true);
  ExtensionMethods::SafeSetGOstate(blinckPlace, false);
  ExtensionsBase::Reaction(StaticType::UI, Message::SoundRequest, {coinsSound});
  if (coinsGetEffect) coinsGetEffect->Play();
}

void ItemDailyBonus::Describe(engine::Type& type) {
  type.Field("opendChestIconPlace", &ItemDailyBonus::opendChestIconPlace);
  type.Field("closedChestIconPlace", &ItemDailyBonus::closedChestIconPlace);
  type.Field("selectedIconPlace", &ItemDailyBonus::selectedIconPlace);
  type.Field("costPlace", &ItemDailyBonus::costPlace);
  type.Field("blinckPlace", &ItemDailyBonus::blinckPlace);
  type.Field("coinsGetEffect", &ItemDailyBonus::coinsGetEffect);
  type.Field("dayCaption", &ItemDailyBonus::dayCaption);
  type.Field("bonusAmountText", &ItemDailyBonus::bonusAmountText);
  type.Field("dailyLongsId", &ItemDailyBonus::dailyLongsId);
  type.Method("OnItemClick", &ItemDailyBonus::OnItemClick);
}
ENGINE_TYPE(ItemDailyBonus)

}  // namespace Morvik
