#include "engine/ui/canvas/Graphic.h"

#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Group.h"

namespace engine {

float Graphic::VisibleAlpha() const {
  float alpha = color.a;
  for (const Transform* place = transform; place; place = place->Parent()) {
    Group* group = place->object->Get<Group>();
    if (group && group->IsOn()) alpha *= group->alpha;
  }
  return alpha;
}

void Graphic::Describe(engine::Type& type) {
  type.Field("color", &Graphic::color);
  type.Field("catchesPointer", &Graphic::catchesPointer);
}
ENGINE_TYPE(Graphic)

}  // namespace engine
