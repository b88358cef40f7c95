/*
 * Registers the fields of a page rule by name, so that the engine's type description knows them.
 */
#include "world/flow/PageRelationship.h"

#include "engine/objects/Type.h"

namespace Morvik {

void PageRelationship::Describe(engine::Type& type) {
  type.Field("currentPage", &PageRelationship::currentPage);
  type.Field("previousPage", &PageRelationship::previousPage);
  type.Field("isBattleRelation", &PageRelationship::isBattleRelation);
}

}  // namespace Morvik
