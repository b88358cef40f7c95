/*
 * Carries out purchases that arrive as ItemShopBuy messages. Reaction chooses a method by the type
 * of the thing, and that method looks up the record by its id and calls its Buy with the payer. A
 * refused purchase is logged and ends there, while a successful one ends with a sound. The data
 * that all this needs is fetched by Init when the profile is loaded.
 */
#include "projects/merge/services/InGameShopDunmarrows.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/IEventsQueue.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "economy/bonuses/DataPermanentBonus.h"
#include "economy/timers/DataTimeWarp.h"
#include "engine/objects/Type.h"
#include "media/sound/ISounds.h"
#include "projects/merge/data/board/DataSlots.h"
#include "projects/merge/data/units/DataUnitMerge.h"
#include "projects/merge/data/units/ReferenceSettingsLevelHelper.h"
#include "ui/pages/Page.h"

namespace Morvik {

void InGameShopDunmarrows::WhenStarted() {
  // Both subscriptions end in the same Reaction, which tells the messages apart by their kind.
  ExtensionsBase::AddSubscriber(StaticType::ProfileCommon, this);
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
}

// Runs on each ProfileLoaded, so the links are fetched again when a profile is loaded again.
void InGameShopDunmarrows::Init() {
  helper_ = New<ReferenceSettingsLevelHelper>();
  dataUnits_ = ExtensionsBase::GetDatas<DataUnitsMerge>(ReferenceType::Units);
  dataSlots_ = ExtensionsBase::GetDatas<DataSlots>(ReferenceType::Slots);
  dataPermanentBonuses_ = ExtensionsBase::GetDatas<DataPermanentBonuses>(ReferenceType::PermatentBonuses);
  dataTimeWarps_ = ExtensionsBase::GetDatas<DataTimeWarps>(ReferenceType::TimeWarps);
}

void InGameShopDunmarrows::Reaction(Message message, const Params& parameters) {
  if (message == Message::ProfileLoaded) return Init();
  // Init fills dataUnits_, so a request that comes before the profile is ignored.
  if (message != Message::ItemShopBuy || !dataUnits_) return;
  const auto id = parameters.Get<std::string>();
  switch (parameters.Get<ReferenceType>()) {
    // A request without a type counts as one for a unit.
    case ReferenceType::None:
    case ReferenceType::Units:
      return BuyUnit(id, parameters.Get<bool>());
    case ReferenceType::PermatentBonuses:
      return BuyPermanentBonus(id);
    case ReferenceType::TimeWarps:
      return BuyTimeWarp(id);
    default:
      return;
  }
}

void InGameShopDunmarrows::BuyUnit(const std::string& id, bool fastBuy) {
  // The slot is looked for before Buy is called, so a full board ends the purchase before anything
  // is paid.
  DataSlot* slot = dataSlots_->GetFree();
  if (!slot) return DebugTools::Error(this, DebugSubject::DEV1, "Can't get free slot!");
  auto* unit = dataUnits_->GetItem<DataUnitMerge>(id);
  if (!unit || !unit->Buy(Payer(), slot, fastBuy))
    return DebugTools::Error(this, DebugSubject::DEV1, "Can't buy unit!");
  // A fast purchase gets neither the offer nor the message. Any other gets exactly one of them:
  // the message comes only if no upgrade was offered.
  if (!fastBuy && !OfferUpgrade(unit, slot)) Tell("ship_at_pier");  // which is behind the window
  PlaySound();
}

// Only for the best units that the player has reached; false for others.
bool InGameShopDunmarrows::OfferUpgrade(DataUnitMerge* unit, DataSlot* slot) {
  constexpr int64_t levelsBelowBest = 5;
  ReferenceUnit* kind = unit->Reference();
  // With a maxUnitLevel of 20, units from level 15 up pass and level 14 does not. The gold
  // requirement is checked only for those that pass.
  const bool levelCheck = kind->level >= helper_->CurrentSettings()->maxUnitLevel - levelsBelowBest &&
                          kind->requirementGoldPrice->Check(Payer());
  // This and the next check are made even if the first has failed, so that the log line below can
  // show the result of all three.
  const bool levelUpUnit = kind->LevelUpUnit();
  const bool levelUpPrice = kind->priceLevelUpAds->Check(Payer(), 1);
  DebugTools::Log(this, DebugSubject::DEV1, "levelCheck: {0}; levelUpUnit: {1}; levelUpPrice: {2}",
                  levelCheck, levelUpUnit, levelUpPrice);
  if (!levelCheck || !levelUpUnit || !levelUpPrice) return false;
  // The slot goes along because the offer concerns the unit that has just been bought into it.
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::UnitFreeUpgrade, Page::Shop, slot});
  return true;
}

void InGameShopDunmarrows::BuyPermanentBonus(const std::string& id) {
  auto* bonus = dataPermanentBonuses_->GetItem<DataPermanentBonus>(id);
  if (!bonus || !bonus->Buy(Payer()))
    return DebugTools::Error(this, DebugSubject::DEV1, "Can't buy dataPermanentBonus: {0}", id);
  // The queue is optional. Without it there is no congratulation, but the purchase stands, and the
  // message and the sound still follow.
  if (IEventsQueue* queue = OptionalServices::EventsQueue()) {
    // Read only after Buy has succeeded, so the page describes the bonus as the purchase left it.
    ReferenceBonusGrade* grade = bonus->CurrentGrade();
    auto* gain = New<ReferencePriceResource>(ReferenceType::PermatentBonuses, id, 0);
    gain->SetIcon(grade->Icon());
    gain->SetTextRight(ExtensionMethods::Translate(grade->Description()));
    // One that still waits is out of date.
    queue->RemoveFromQueue(Page::Congratulation);
    queue->AddToQueue(StaticType::UI, Message::RequestPage, false, {Page::Congratulation, gain});
  }
  // The shop marks what the player owns. The shipyard shows the next grade in its place, and the page comes
  // only when the player has left.
  if (bonus->Reference()->place == BonusPlace::Boosts) Tell("upgrade_bought");
  PlaySound();
}

// Opens no page and shows no message: apart from the sound, nothing is reported from here.
void InGameShopDunmarrows::BuyTimeWarp(const std::string& id) {
  auto* warp = dataTimeWarps_->GetItem<DataTimeWarp>(id);
  if (!warp || !warp->Buy(Payer()))
    return DebugTools::Error(this, DebugSubject::DEV1, "Can't buy dataTimeWarp: {0}", id);
  PlaySound();
}

void InGameShopDunmarrows::Tell(const std::string& key) {
  constexpr int32_t seconds = 2;
  ExtensionsBase::Reaction(StaticType::UI, Message::ShowWarning, {ExtensionMethods::Translate(key), seconds});
}

// All three kinds of purchase share this sound. Without a sound service it does nothing.
void InGameShopDunmarrows::PlaySound() {
  if (ISounds* sounds = OptionalServices::Sounds()) sounds->Play(soundUnitFastBuy, {});
}

void InGameShopDunmarrows::Describe(engine::Type& type) {
  type.Field("soundUnitFastBuy", &InGameShopDunmarrows::soundUnitFastBuy);
  type.Field("soundBuyGems", &InGameShopDunmarrows::soundBuyGems);
}
ENGINE_TYPE(InGameShopDunmarrows)

}  // namespace Morvik
