/*
 * Gives the type that describes the box its two fields, by name.
 */
#include "screens/hud/TeamScore.h"

#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void TeamScore::Describe(engine::Type& type) {
  type.Field("team", &TeamScore::team);
  type.Field("text", &TeamScore::text);
}

}  // namespace Morvik
