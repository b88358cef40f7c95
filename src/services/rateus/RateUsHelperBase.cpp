/*
 * Offers the rating page by putting a request for it in the events queue. Init first looks up the
 * saved record and then tests everything that could forbid the offer.
 */
#include "services/rateus/RateUsHelperBase.h"

#include "core/messages/IEventsQueue.h"
#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "data/requirements/RequirementTimeResource.h"
#include "data/values/DataBool.h"
#include "engine/objects/Type.h"
#include "ui/pages/Page.h"

namespace Morvik {

DataBool* RateUsHelperBase::DataRateUs() {
  return ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, rateUsKey);
}

void RateUsHelperBase::Init(IPayer* payer, Dictionary* dictionary) {
  DataBool* hasRated = DataRateUs();
  IEventsQueue* queue = BehaviourBase::EventsQueue();
  // The record must exist and be false: a missing one stops the offer just as a rating does.
  if (!hasRated || hasRated->Value() || !queue || !refRateUsTime->Check(payer)) return;
  constexpr int32_t priority = 9;
  queue->AddToQueue(StaticType::UI, Message::RequestPage, true, priority, {Page::RateUs, dictionary});
  // Reached only once the page is queued, so a refused attempt leaves the waiting time untouched.
  refRateUsTime->Update(payer);
}

void RateUsHelperBase::Describe(engine::Type& type) {
  type.Field("rateUsKey", &RateUsHelperBase::rateUsKey);
  type.Field("refRateUsTime", &RateUsHelperBase::refRateUsTime);
}
ENGINE_TYPE(RateUsHelperBase)

}  // namespace Morvik
