/*
 * Registers the fields of the habits with the engine's type under their own names, so that code
 * which knows only the type can reach them by string. A field added to the struct needs its own
 * line here as well.
 */
#include "projects/skelvane/bots/BeginnerHabits.h"

#include "engine/objects/Type.h"

namespace Morvik {

void BeginnerHabits::Describe(engine::Type& type) {
  type.Field("noise", &BeginnerHabits::noise);
  type.Field("attention", &BeginnerHabits::attention);
  type.Field("firstAttention", &BeginnerHabits::firstAttention);
  type.Field("mercy", &BeginnerHabits::mercy);
  type.Field("shortestPause", &BeginnerHabits::shortestPause);
  type.Field("longestPause", &BeginnerHabits::longestPause);
  type.Field("distraction", &BeginnerHabits::distraction);
  type.Field("dawdling", &BeginnerHabits::dawdling);
  type.Field("patience", &BeginnerHabits::patience);
  type.Field("endurance", &BeginnerHabits::endurance);
  type.Field("suffering", &BeginnerHabits::suffering);
  type.Field("pace", &BeginnerHabits::pace);
}

}  // namespace Morvik
