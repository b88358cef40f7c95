#include "projects/merge/data/progress/ReferenceQuestMerge.h"

#include "core/services/ExtensionsBase.h"
#include "economy/quests/DataQuest.h"
#include "engine/objects/Type.h"
#include "projects/merge/data/units/DataUnitMerge.h"

namespace Morvik {

void ReferenceQuestMerge::Init(IPayer* payer) {
  if (!dataUnits_) {
    dataUnits_ = ExtensionsBase::GetDatas<DataUnitsMerge>(ReferenceType::Units);
    if (dataUnits_) dataUnits_->OnMerge.Add(this, &ReferenceQuestMerge::OnMerge);
  }
  ReferenceQuest::Init(payer);
}

// Check alone would count the merges too often: it also runs when a grade has been collected.
void ReferenceQuestMerge::OnMerge() {
  if (DataQuest* progress = Progress()) progress->IncrementAmount(1);
  Check();
}
ENGINE_TYPE(ReferenceQuestMerge)

}  // namespace Morvik
