/*
 * On enabling it fetches the feature, shows or hides the object by whether it is open, and listens
 * for changes as long as the feature hasn't been announced. The first time `OnChanged` finds it
 * open, it stops listening and announces it by a queued page, a notification or both. `Show` on
 * the record tells whether that has already happened.
 */
#include "ui/displays/FeatureChecker.h"

#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/IEventsQueue.h"
#include "core/messages/Message.h"
#include "core/services/StaticType.h"
#include "data/features/DataFeature.h"
#include "data/profile/IProfileCommon.h"
#include "data/references/ReferenceType.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "screens/messages/IGameInformer.h"
#include "ui/pages/Page.h"

namespace Morvik {

void FeatureChecker::WhenEnabled() {
  if (!IsPlaying()) return;
  dataFeature = GetData<DataFeature>(ReferenceType::Features, dataId);
  if (!dataFeature) return;
  if (!dataFeature->Show()) {
    // Removing first also keeps a second enabling from adding the same listener twice.
    dataFeature->OnChangedItem.Remove(this, &FeatureChecker::OnChanged);
    dataFeature->Subscribe();  // tells its listeners, and the call below must be the only one
    dataFeature->OnChangedItem.Add(this, &FeatureChecker::OnChanged);
  }
  OnChanged();
}

void FeatureChecker::OnChanged() {
  if (!dataFeature) return;
  const bool opened = dataFeature->Opened(Payer());
  ExtensionMethods::SafeSetGOstate(gameObjectActivate, opened);
  if (!opened || !(showWindow || showNotification) || dataFeature->Show()) return;

  // Comes before the announcement, so that `SetShow` below can't lead back into this method.
  dataFeature->OnChangedItem.Remove(this, &FeatureChecker::OnChanged);
  const std::string icon = dataFeature->Reference()->Icon(), name = dataFeature->Reference()->Name();
  // The record stays unmarked until the page is shown, so without this flag switching the object
  // off and on would queue the page again.
  if (showWindow && !std::exchange(isQueued_, true))
    EventsQueue()->AddToQueue(StaticType::UI, Message::RequestPage, false, 0,
                              {Page::CongratulationFeature, dataFeature.Get(), icon, name});
  if (showNotification) {
    GameInformer()->Create("base", 1, {icon, name});
    // No page is needed to mark the feature here; the notification alone counts as the
    // announcement.
    dataFeature->SetShow();
  }
}

void FeatureChecker::Describe(engine::Type& type) {
  type.Field("dataId", &FeatureChecker::dataId);
  type.Field("gameObjectActivate", &FeatureChecker::gameObjectActivate);
  type.Field("showWindow", &FeatureChecker::showWindow);
  type.Field("showNotification", &FeatureChecker::showNotification);
}
ENGINE_TYPE(FeatureChecker)

}  // namespace Morvik
