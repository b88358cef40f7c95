/*
 * Describes the fields of an award to the engine's type system, which Awards uses for its list.
 */
#include "data/statistics/AwardParameter.h"

#include "engine/objects/Type.h"

namespace Morvik {

void AwardParameter::Describe(engine::Type& type) {
  type.Field("name", &AwardParameter::name);
  type.Field("parameterType", &AwardParameter::parameterType);
  type.Field("experience", &AwardParameter::experience);
  type.Field("credits", &AwardParameter::credits);
}

}  // namespace Morvik
