/*
 * Builds the marks anew each frame from the fighters' woundTime, keeping no state of its own.
 * Fighters take marks in the order of the match's list, and when the marks run out the rest go
 * unshown.
 */
#include "projects/samples/arena/hud/AttackMarks.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "projects/samples/arena/fighters/Fighter.h"
#include "projects/samples/arena/match/MatchArena.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik::Samples {

using engine::Vector3;

void AttackMarks::EachFrame() {
  // All are hidden first, so each early return below leaves none on the screen.
  for (engine::Image* mark : marks) ExtensionMethods::SafeSetAlpha(mark, 0);
  MatchArena* match = MatchArena::Current();
  if (!match || !match->Player() || !match->Player()->IsAlive() || !MainCamera()) return;
  const engine::Transform* eye = MainCamera()->Transform();
  const float now = engine::Client::Current().clock.Now();
  auto mark = marks.begin();
  for (Fighter* fighter : match->Fighters()) {
    if (mark == marks.end()) return;
    // An empty place in the list gets the full fadeTime as its age, and the next line skips it
    // before it is used.
    const float age = fighter ? now - fighter->woundTime : fadeTime;
    if (age >= fadeTime) continue;
    const Vector3 way = (fighter->transform->Position() - eye->Position()).Scaled({1, 0, 1});
    const Vector3 ahead = eye->Forward().Scaled({1, 0, 1});
    // Somebody to the right is at 90 degrees; the mark turns by -90, which is clockwise on the
    // screen.
    const float angle = engine::Maths::SignedAngle(ahead, way, Vector3::Up());
    (*mark)->transform->SetLocalEulerAngles({0, 0, -angle});
    // With a fadeTime of 2, a wound 0.5 seconds old shows at 0.75. The mark is used up only here,
    // so skipped fighters leave no gaps.
    ExtensionMethods::SafeSetAlpha(*mark++, 1 - age / fadeTime);
  }
}

void AttackMarks::Describe(engine::Type& type) {
  type.Field("marks", &AttackMarks::marks);
  type.Field("fadeTime", &AttackMarks::fadeTime);
}
ENGINE_TYPE(AttackMarks)

}  // namespace Morvik::Samples
