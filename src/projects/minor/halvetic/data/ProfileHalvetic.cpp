/*
 * Registers the duel's catalogue and profile, and announces the profile each time it has been
 * read.
 */
#include "projects/minor/halvetic/data/ProfileHalvetic.h"

#include "core/messages/Message.h"
#include "data/levels/ReferenceScene.h"
#include "economy/ranks/ReferenceRanks.h"
#include "engine/objects/Type.h"

namespace Morvik {

void ReferencesContainerHalvetic::Describe(engine::Type& type) {
  type.Field("ranks", &ReferencesContainerHalvetic::ranks);
  type.Field("scenes", &ReferencesContainerHalvetic::scenes);
  type.Field("weapons", &ReferencesContainerHalvetic::weapons);
}
ENGINE_TYPE(ReferencesContainerHalvetic)

void ProfileHalvetic::Deserealize(Dictionary* dictionary) {
  ProfileBase::Deserealize(dictionary);
  Watch(weapons);
  // This comes last because listeners such as WeaponHolder fetch the weapons on hearing it. They
  // must bear hearing it more than once.
  Event(Message::ProfileLoaded, {});
}
ENGINE_TYPE(ProfileHalvetic)

}  // namespace Morvik
