/*
 * Finds the counter and the look of a gift by their ids when they are first asked for, and keeps
 * links to them.
 */
#include "projects/crowd/map/DataUnitGift.h"

#include "core/services/ExtensionsBase.h"
#include "data/values/DataLong.h"
#include "engine/objects/Type.h"
#include "projects/crowd/data/objects/DataUnitCrowd.h"

namespace Morvik {

DataLong* DataUnitGift::DataLong() {
  // A search that found nothing is repeated at the next call. Once the link is set, a change of
  // the id has no effect.
  if (!dataLong_) dataLong_ = ExtensionsBase::GetData<Morvik::DataLong>(ReferenceType::Longs, dataLongId);
  return dataLong_;
}

DataUnitCrowd* DataUnitGift::DataUnit() {
  if (!dataUnit_) dataUnit_ = ExtensionsBase::GetData<DataUnitCrowd>(ReferenceType::Units, dataUnitId);
  return dataUnit_;
}

void DataUnitGift::Describe(engine::Type& type) {
  type.Field("dataLongId", &DataUnitGift::dataLongId);
  type.Field("dataUnitId", &DataUnitGift::dataUnitId);
}
ENGINE_TYPE(DataUnitGift)

}  // namespace Morvik
