/*
 * Registers the types for the start of this game and announces when the profile has been read.
 */
#include "projects/minor/tarrowin/Tarrowin.h"

#include "core/messages/Message.h"
#include "data/levels/ReferenceScene.h"
#include "economy/ranks/ReferenceRanks.h"
#include "engine/objects/Type.h"

namespace Morvik {

void ProfileTarrowin::Deserealize(Dictionary* dictionary) {
  ProfileBase::Deserealize(dictionary);
  // Sent only after the base has read the dictionary, so that receivers find the loaded values.
  Event(Message::ProfileLoaded, {});
}
ENGINE_TYPE(ProfileTarrowin)

void ReferencesContainerTarrowin::Describe(engine::Type& type) {
  type.Field("scenes", &ReferencesContainerTarrowin::scenes);
  type.Field("ranks", &ReferencesContainerTarrowin::ranks);
}
ENGINE_TYPE(ReferencesContainerTarrowin)

namespace TARROWIN {

ENGINE_TYPE(WindowLoadingScreen)

}  // namespace TARROWIN

}  // namespace Morvik
