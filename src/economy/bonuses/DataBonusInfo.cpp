/*
 * Finds the record named by type and id, reads its bonus and passes its changes on. After Init, a
 * change runs from the record's OnChangedItem through Tell to OnChanged.
 */
#include "economy/bonuses/DataBonusInfo.h"

#include "core/services/ExtensionsBase.h"
#include "data/records/Data.h"
#include "engine/objects/Type.h"

namespace Morvik {

Data* DataBonusInfo::Record() {
  // Looked up on first need and then kept. While there is none, each call tries again.
  if (!record_) record_ = ExtensionsBase::GetData<Data>(type, id);
  return record_;
}

void DataBonusInfo::Init() {
  Data* record = Record();
  if (!record) return;
  // Removing first keeps a repeated Init from telling listeners twice about one change.
  record->OnChangedItem.RemoveAll(this);
  record->OnChangedItem.Add(this, &DataBonusInfo::Tell);
}

float DataBonusInfo::GetBonus(SettingName name) {
  Data* record = Record();
  return record ? record->GetBonus(name) : 0;
}

void DataBonusInfo::Describe(engine::Type& type) {
  type.Field("id", &DataBonusInfo::id);
  type.Field("type", &DataBonusInfo::type);
}

ENGINE_TYPE(DataBonusInfo)

}  // namespace Morvik
