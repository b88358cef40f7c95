/*
 * Works out how opaque a graphic appears below its groups, and whether a point of the screen
 * touches it.
 */
#include "engine/ui/canvas/Graphic.h"

#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/layout/Rectangle.h"

namespace engine {

// A colour alpha of 0.8 below two groups of 0.5 gives 0.2. Groups that are switched off don't
// count.
float Graphic::VisibleAlpha() const {
  float alpha = color.a;
  for (const Transform* place = transform; place; place = place->Parent()) {
    Group* group = place->object->Get<Group>();
    if (group && group->IsOn()) alpha *= group->alpha;
  }
  return alpha;
}

bool Graphic::Reaches(const Vector2& screen) const {
  if (reach == 0) return rectangle->Contains(screen);
  const Rect area = rectangle->Area();
  // In the rectangle's own coordinates: a reach of 10 turns a 40 by 40 area into 60 by 60 round
  // the same centre.
  const Rect grown = {area.x - reach, area.y - reach, area.width + 2 * reach, area.height + 2 * reach};
  // What is scaled to nothing has no coordinates of its own.
  const Matrix& world = rectangle->World();
  return world.right.Length() * world.up.Length() > 0 && grown.Contains(rectangle->FromScreen(screen));
}

void Graphic::Describe(engine::Type& type) {
  type.Field("color", &Graphic::color);
  type.Field("catchesPointer", &Graphic::catchesPointer);
  type.Field("reach", &Graphic::reach);
}
ENGINE_TYPE(Graphic)

}  // namespace engine
