/*
 * Defines the two record classes of a small game and registers them by name with ENGINE_TYPE. The
 * container names its references in Describe, so that content can fill them, while the profile
 * makes its own record of events when it is constructed.
 */
#include "data/containers/ReferencesContainerBase.h"
#include "data/profile/ProfileBase.h"
#include "economy/offers/ReferenceActionADS.h"
#include "engine/objects/Type.h"
#include "world/events/DataGameEvent.h"
#include "world/events/ReferenceGameEvent.h"

namespace Morvik {

// The catalogue and the profile of tests/content/services/.
class ServicesContainer : public ReferencesContainerBase {
 public:
  Ref<ReferenceActionsADS> actions;
  Ref<ReferenceGameEvents> events;

  static void Describe(engine::Type& type) {
    type.Field("actions", &ServicesContainer::actions);
    type.Field("events", &ServicesContainer::events);
  }
};
ENGINE_TYPE(ServicesContainer)

class ServicesProfile : public ProfileBase {
 public:
  Ref<DataGameEvents> events = Own<DataGameEvents>("events");
};
ENGINE_TYPE(ServicesProfile)

}  // namespace Morvik
