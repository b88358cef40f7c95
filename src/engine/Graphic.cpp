/*
 * Works out how opaque a graphic is and lists the fields of graphics, groups and outlines for the
 * type system.
 */
#include "engine/Graphic.h"

#include "engine/Group.h"
#include "engine/Outline.h"
#include "engine/SceneObject.h"
#include "engine/Type.h"

namespace engine {

// Multiplies the alphas of groups that are on, from its own object up to the root: 0.8 under two
// groups of 0.5 gives 0.2.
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

void Group::Describe(engine::Type& type) {
  type.Field("alpha", &Group::alpha);
  type.Field("blocksPointer", &Group::blocksPointer);
}
ENGINE_TYPE(Group)

void Outline::Describe(engine::Type& type) {
  type.Field("color", &Outline::color);
  type.Field("width", &Outline::width);
}
ENGINE_TYPE(Outline)

}  // namespace engine
