#include "projects/minor/ostrevin/Ostrevin.h"

#include <string>

#include "engine/objects/NotImplemented.h"
#include "engine/objects/Type.h"

namespace Morvik::OSTREVIN {

void GameControllerOstrevin::Refuse(const char* member) {
  throw engine::NotImplemented("GameControllerOstrevin::" + std::string(member));
}
ENGINE_TYPE(GameControllerOstrevin)
ENGINE_TYPE(ProfileOstrevin)
ENGINE_TYPE(ReferenceUnitOstrevin)
ENGINE_TYPE(ReferenceUnitsOstrevin)

}  // namespace Morvik::OSTREVIN

ENGINE_TYPE(ClassesDataOstrevin)
ENGINE_TYPE(CustomizationOstrevin)
