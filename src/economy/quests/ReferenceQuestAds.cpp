/*
 * Turns the change in a resource since the last check into quest progress, so a check that finds
 * no change adds nothing.
 */
#include "economy/quests/ReferenceQuestAds.h"

#include "core/services/ExtensionsBase.h"
#include "economy/quests/DataQuest.h"

namespace Morvik {

void ReferenceQuestAds::Init(IPayer* payer) {
  dataResource_ = ExtensionsBase::GetData<Morvik::Data>(ReferenceType::Resources, resourceId);
  Watch(dataResource_);
  Check();
  ReferenceQuest::Init(payer);
}

void ReferenceQuestAds::Check() {
  DataQuest* progress = Progress();
  if (!progress || !dataResource_) return;
  const double gain = dataResource_->AmountValue() - progress->LastAmount;
  // Set before Reach, so a check run from within it finds no new gain. With 5 remembered, 7 held
  // and progress at 3, Reach gets 5.
  progress->SetLastAmount(dataResource_->AmountValue());
  Reach(progress->amount + gain);
  ReferenceQuest::Check();
}

void ReferenceQuestAds::Describe(engine::Type& type) {
  type.Field("resourceId", &ReferenceQuestAds::resourceId);
}

ENGINE_TYPE(ReferenceQuestAds)

}  // namespace Morvik
