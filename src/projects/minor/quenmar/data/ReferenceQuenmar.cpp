/*
 * Describes the catalogue of this game to the engine and refuses to create bonuses from a
 * dictionary.
 */
#include "projects/minor/quenmar/data/ReferenceQuenmar.h"

#include "economy/ranks/ReferenceRanks.h"
#include "engine/objects/NotImplemented.h"
#include "engine/objects/Type.h"

namespace Morvik {

// Throws whatever it is given, so no caller gets a null item back.
IReference* ReferenceQuenmar::CreateItem(engine::Dictionary*) {
  throw engine::NotImplemented("ReferenceQuenmar::CreateItem");
}
ENGINE_TYPE(ReferenceQuenmar)

void ReferencesContainerQuenmar::Describe(engine::Type& type) {
  type.Field("ranks", &ReferencesContainerQuenmar::ranks);
  type.Field("quenmar", &ReferencesContainerQuenmar::quenmar);
}
ENGINE_TYPE(ReferencesContainerQuenmar)

}  // namespace Morvik
