/*
 * Adds the amount to a resource of the payer, looked up by its type and then by its id. Where
 * either lookup fails, it logs an error and grants nothing.
 */
#include "economy/rewards/ReferenceRewardResource.h"

#include "core/debug/DebugTools.h"
#include "data/profile/IPayer.h"
#include "economy/resources/DataResources.h"

namespace Morvik {

void ReferenceRewardResource::Do(IPayer* payer, const engine::Event<bool>&, int64_t) {
  // Having no id is no error: it ends silently, while a null payer is logged below.
  if (ResourceId().empty()) return;
  auto* resources = payer ? payer->GetDatas<DataResources>(ResourceType()) : nullptr;
  if (!resources) return DebugTools::Error(DebugSubject::DEV1, "Data Resources is NULL: {0}", ResourceType());
  if (auto* record = resources->GetItem<DataResource>(ResourceId())) {
    record->Increment(GetAmount(payer, 1));
  } else {
    DebugTools::Error(DebugSubject::DEV1, "Data Resources is NULL: {0}=>{1}", ResourceType(), ResourceId());
  }
}

ENGINE_TYPE(ReferenceRewardResource)

}  // namespace Morvik
