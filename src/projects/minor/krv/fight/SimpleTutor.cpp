/*
 * Registers the text key and the icon path of a hint as fields of its type.
 */
#include "projects/minor/krv/fight/SimpleTutor.h"

#include "engine/objects/Type.h"

namespace Morvik::KRV {

void SimpleTutor::Describe(engine::Type& type) {
  type.Field("text", &SimpleTutor::text);
  type.Field("icon", &SimpleTutor::icon);
}
ENGINE_TYPE(SimpleTutor)

}  // namespace Morvik::KRV
