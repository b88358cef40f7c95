/*
 * Leaves it to the payer's record whether a price can be paid; a missing record is logged and
 * counts as not affordable.
 */
#include "economy/prices/ReferencePriceResource.h"

#include "core/debug/DebugTools.h"
#include "data/records/Data.h"

namespace Morvik {

bool ReferencePriceResource::CanAfford(IPayer* payer, int64_t count) {
  if (Morvik::Data* record = GetData(payer)) return record->CheckPay(this, payer, count);
  DebugTools::Error(DebugSubject::DEV1, "{0} data is null!", Id());
  return false;
}

ENGINE_TYPE(ReferencePriceResource)

}  // namespace Morvik
