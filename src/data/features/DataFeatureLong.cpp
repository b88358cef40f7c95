/*
 * Opens a feature once its counter reaches the target, by checking at subscription and again at
 * each change of the counter.
 */
#include "data/features/DataFeatureLong.h"

#include "core/services/BehaviourBase.h"
#include "data/profile/IProfileCommon.h"
#include "data/values/DataLong.h"

namespace Morvik {

DataLong* DataFeatureLong::Counter() {
  ReferenceFeatureLong* reference = Reference();
  return reference ? reference->dataLong.GetData<DataLong>() : nullptr;
}

void DataFeatureLong::Subscribe() {
  if (DataLong* counter = Counter()) {
    // Removed first, so that subscribing twice doesn't leave two listeners.
    counter->OnChangedItem.Remove(this, &DataFeatureLong::Check);
    counter->OnChangedItem.Add(this, &DataFeatureLong::Check);
  }
  Check();
}

bool DataFeatureLong::Opened(IPayer*) {
  DataLong* counter = Counter();
  return counter && counter->Value() >= Reference()->target;
}

void DataFeatureLong::Check() {
  // Once shown, the feature neither changes nor notifies on further counting.
  if (Show()) return;
  if (Opened(BehaviourBase::Payer())) SetAvailable(true);
  Send();
}

}  // namespace Morvik
