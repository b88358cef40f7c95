/*
 * Shows one car of the list and redraws it whenever its record reports a change. Initialize takes
 * the record from the parameters and UpdateData binds it; UpdateState then draws whatever is
 * bound.
 */
#include "projects/minor/pellock/screens/ItemUnitInfoPellock.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/minor/pellock/data/DataUnitPellock.h"

namespace Morvik::UI::PELLOCK {

using Morvik::PELLOCK::DataUnitPellock;
using Morvik::PELLOCK::ReferenceUnitPellock;

void ItemUnitInfoPellock::Initialize(const Params& parameters) {
  UTItem::Initialize(parameters);
  UpdateData(parameters.Get<DataUnitPellock>());
}

void ItemUnitInfoPellock::UpdateData(DataUnitPellock* record) {
  // Must come before the assignment, since it finds the old record in dataUnit_ to unsubscribe
  // from it.
  UpdateSubscription(record);
  dataUnit_ = record;
  if (record) ExtensionMethods::SafeSetText(textLevelUnit, std::to_string(record->Reference()->Level()));
  UpdateState();
}

void ItemUnitInfoPellock::UpdateSubscription(DataUnitPellock* record) {
  // The same record again keeps its one subscription instead of adding a second.
  if (record == dataUnit_) return;
  if (dataUnit_) dataUnit_->OnChangedItem.Remove(this, &ItemUnitInfoPellock::UpdateState);
  if (record) record->OnChangedItem.Add(this, &ItemUnitInfoPellock::UpdateState);
}

void ItemUnitInfoPellock::UpdateState() {
  // After a null record the item keeps its last look.
  if (!dataUnit_) return;
  ReferenceUnitPellock* car = dataUnit_->Reference();
  const bool isMine = dataUnit_->Available();
  ExtensionMethods::SafeSetSprite(imageUnitIcon, isMine ? car->GetIcon() : car->GetIcon({"locked"}));
  // The three conditions exclude each other: a car that isn't his shows the second place if CanBuy
  // is true, else the third.
  ExtensionMethods::SafeSetGOstate(rectUnlockedPlace, isMine);
  ExtensionMethods::SafeSetGOstate(rectADSPlace, !isMine && car->CanBuy());
  ExtensionMethods::SafeSetGOstate(rectLockedPlace, !isMine && !car->CanBuy());
  if (isMine) ExtensionMethods::SafeSetText(textUnlockedCount, dataUnit_->AmountString());
}

void ItemUnitInfoPellock::Describe(engine::Type& type) {
  type.Field("imageUnitIcon", &ItemUnitInfoPellock::imageUnitIcon);
  type.Field("textLevelUnit", &ItemUnitInfoPellock::textLevelUnit);
  type.Field("rectUnlockedPlace", &ItemUnitInfoPellock::rectUnlockedPlace);
  type.Field("textUnlockedCount", &ItemUnitInfoPellock::textUnlockedCount);
  type.Field("rectLockedPlace", &ItemUnitInfoPellock::rectLockedPlace);
  type.Field("rectADSPlace", &ItemUnitInfoPellock::rectADSPlace);
}
ENGINE_TYPE(ItemUnitInfoPellock)

}  // namespace Morvik::UI::PELLOCK
