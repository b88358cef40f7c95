/*
 * Finds the player's other records on demand and signs up for messages. Each getter looks its
 * record up while its link is empty and then returns the kept one, so a failed lookup is tried
 * again at the next call.
 */
#include "projects/minor/quenmar/data/DataQuenmar.h"

#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "economy/ranks/IRankSystem.h"
#include "economy/resources/DataResources.h"
#include "economy/tutorials/DataTutorials.h"

namespace Morvik::FARM {

DataTutorials* DataQuenmar::Tutorials() {
  if (!tutorials_) tutorials_ = ExtensionsBase::GetDatas<DataTutorials>(Morvik::ReferenceType::Tutorials);
  return tutorials_;
}

DataTutorial* DataQuenmar::Tutorial() {
  // Tutorials() comes first because it fills the link that the rest reads. The check for an empty
  // list must precede front(), which is undefined without items.
  if (!tutorial_ && Tutorials() && !tutorials_->Items().empty())
    tutorial_ = As<DataTutorial>(tutorials_->Items().front().Get());
  return tutorial_;
}

DataResources* DataQuenmar::Resources() {
  if (!resources_) resources_ = ExtensionsBase::GetDatas<DataResources>(Morvik::ReferenceType::Resources);
  return resources_;
}

DataResource* DataQuenmar::Gold() {
  // Resources() fills resources_ before it is used. Without it the result is null.
  if (!gold_ && Resources()) gold_ = resources_->GetItem<DataResource>("resources.gold");
  return gold_;
}

IRankSystem* DataQuenmar::Rank() {
  if (!rank_) rank_ = OptionalServices::RankSystem();
  return rank_;
}

void DataQuenmar::Init() {
  DataCollectionOf::Init();
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  ExtensionsBase::AddSubscriber(StaticType::DailyBonus, this);
}

void DataQuenmar::Extract(engine::Dictionary* fullData) {
  DataCollectionOf::Extract(fullData);
  // The rank system is joined only here, after the base has extracted the data.
  ExtensionsBase::AddSubscriber(StaticType::RankSystem, this);
}

}  // namespace Morvik::FARM
