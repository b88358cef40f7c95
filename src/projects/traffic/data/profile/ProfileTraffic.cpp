/*
 * Creates the taxi game's saved collections under their keys, announces the profile once the base
 * has read it, and saves it whenever levels or units report a change.
 */
#include "projects/traffic/data/profile/ProfileTraffic.h"

#include "core/messages/Message.h"
#include "data/levels/DataLevels.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"

namespace Morvik {

ProfileTraffic::ProfileTraffic() {
  levels = Own<DataLevels>("levels");
  units = Own<DataUnitsTraffic>("units");
  lootboxes = Own<DataLootBoxesUniversal>("lootboxes");
}

void ProfileTraffic::Deserealize(Dictionary* dictionary) {
  ProfileBase::Deserealize(dictionary);
  Event(Message::ProfileLoaded, {});
}

void ProfileTraffic::Loaded() {
  ProfileBase::Loaded();
  // Subscribed after the base has finished its own Loaded; lootboxes gets no handler here, so its
  // changes don't trigger this save.
  levels->OnChangedCollection.Add(this, &ProfileTraffic::SaveAfterChange);
  units->OnChangedCollection.Add(this, &ProfileTraffic::SaveAfterChange);
}

void ProfileTraffic::SaveAfterChange() { SaveImmediate(); }
ENGINE_TYPE(ProfileTraffic)

}  // namespace Morvik
