/*
 * Creates the launch game's four saved collections, announces the profile once the base has read
 * it, and from Loaded on saves it at each change reported by one of them.
 */
#include "projects/traffic/data/profile/ProfileVelkarro.h"

#include "core/messages/Message.h"
#include "economy/offers/DataAction.h"
#include "economy/tutorials/DataTutorials.h"
#include "projects/traffic/data/launch/DataChallengeVelkarro.h"
#include "projects/traffic/data/launch/DataUnitVelkarro.h"

namespace Morvik {

ProfileVelkarro::ProfileVelkarro() {
  levels = Own<DataChallengesVelkarro>("levels");
  units = Own<DataUnitsVelkarro>("units");
  actions = Own<DataActions>("actions");
  tutorials = Own<DataTutorials>("tutorials");
}

void ProfileVelkarro::Deserealize(Dictionary* dictionary) {
  ProfileBase::Deserealize(dictionary);
  Event(Message::ProfileLoaded, {});
}

void ProfileVelkarro::Loaded() {
  ProfileBase::Loaded();
  // The list names the base type since the four members have different ones; a collection added to
  // the profile must join it to be saved on change.
  for (DataCollection* collection : std::initializer_list<DataCollection*>{levels, units, actions, tutorials})
    collection->OnChangedCollection.Add(this, &ProfileVelkarro::SaveAfterChange);
}

void ProfileVelkarro::SaveAfterChange() { SaveImmediate(); }
ENGINE_TYPE(ProfileVelkarro)

}  // namespace Morvik
