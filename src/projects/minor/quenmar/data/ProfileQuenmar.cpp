/*
 * Creates the game's record in the constructor, so it exists before any data is read into the
 * profile.
 */
#include "projects/minor/quenmar/data/ProfileQuenmar.h"

#include "engine/objects/Type.h"
#include "projects/minor/quenmar/data/DataQuenmar.h"

namespace Morvik::FARM {

ProfileQuenmar::ProfileQuenmar() { quenmar = Own<DataQuenmar>("farm"); }

void ProfileQuenmar::Deserealize(Dictionary* dictionary) {
  ProfileBase::Deserealize(dictionary);
  // Comes after the base has read the dictionary.
  Loaded();
}
ENGINE_TYPE(ProfileQuenmar)

}  // namespace Morvik::FARM
