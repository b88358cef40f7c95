/*
 * Tells the game when the profile has been read, and ties saving to the levels.
 */
#include "projects/minor/pellock/data/ProfilePellock.h"

#include "core/messages/Message.h"

namespace Morvik::PELLOCK {

void ProfilePellock::Deserealize(Dictionary* dictionary) {
  ProfileBase::Deserealize(dictionary);
  Event(Message::ProfileLoaded, {});
}

void ProfilePellock::Loaded() {
  ProfileBase::Loaded();
  // Removed first, so that loading twice doesn't leave the handler in twice.
  levels->OnChangedCollection.Remove(this, &ProfilePellock::OnChangeLevels);
  levels->OnChangedCollection.Add(this, &ProfilePellock::OnChangeLevels);
}

ENGINE_TYPE(ProfilePellock)

}  // namespace Morvik::PELLOCK
