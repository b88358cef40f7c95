/*
 * Shows a mark for a feature until its page has been visited. WhenStarted decides on the mark from
 * the stored state, and Reaction waits for a SetPage message with this page, then withdraws the
 * announcement, records the visit and hides the mark.
 */
#include "projects/merge/hud/FeatureVisit.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/IEventsQueue.h"
#include "data/features/DataFeature.h"
#include "data/profile/IProfileCommon.h"
#include "engine/objects/Type.h"

namespace Morvik {

void FeatureVisit::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  const auto* feature = GetData<DataFeature>(ReferenceType::Features, dataId);
  ExtensionMethods::SafeSetGOstate(mark, feature && !feature->Show());
}

void FeatureVisit::Reaction(Message message, const Params& parameters) {
  if (message != Message::SetPage || parameters.Get<Page>() != page) return;
  auto* feature = GetData<DataFeature>(ReferenceType::Features, dataId);
  // A feature neither shown before nor opened for this payer keeps its mark and its announcement.
  if (!feature || !(feature->Show() || feature->Opened(Payer()))) return;
  // Also runs for a feature already shown, so that a leftover announcement goes too.
  EventsQueue()->RemoveFromQueue(Page::CongratulationFeature, feature->Reference()->Name());
  if (!feature->Show()) feature->SetShow();
  ExtensionMethods::SafeSetGOstate(mark, false);
}

void FeatureVisit::Describe(engine::Type& type) {
  type.Field("dataId", &FeatureVisit::dataId);
  type.Field("page", &FeatureVisit::page);
  type.Field("mark", &FeatureVisit::mark);
}
ENGINE_TYPE(FeatureVisit)

}  // namespace Morvik
