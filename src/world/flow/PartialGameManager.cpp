/*
 * Builds and throws the error for a refused call, from type and member name.
 */
#include "world/flow/PartialGameManager.h"

#include "engine/objects/NotImplemented.h"
#include "engine/objects/Type.h"

namespace Morvik {

void PartialGameManager::Refuse(const char* member) {
  throw engine::NotImplemented(ObjectType().Name() + "::" + member);
}

}  // namespace Morvik
