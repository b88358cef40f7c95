/*
 * Picks the current scene by its number, and goes round again once the number has passed the end
 * of the list.
 */
#include "projects/minor/pellock/data/DataScenePellock.h"

namespace Morvik::PELLOCK {

DataScenePellock* DataScenesPellock::CurrentLevel() {
  const int64_t count = std::ssize(Items());
  auto* references = As<ReferenceScenesPellock>(Reference());
  int64_t number = Current;
  if (number >= count && references) {
    const int64_t start = references->StartCycle();
    const int64_t length = count - 1 - start;
    // With 10 scenes and a start of 3 the length is 6, so number 10 gives 3 + 4 = 7.
    number = length > 0 ? start + number % length : number % std::max<int64_t>(count, 1);
  }
  return number >= 0 && number < count ? As<DataScenePellock>(Items()[number].Get()) : nullptr;
}

}  // namespace Morvik::PELLOCK
