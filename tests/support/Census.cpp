/*
 * Counts what the current client holds at one moment and prints the counts by name.
 */
#include "tests/support/Census.h"

#include "engine/scene/Client.h"
#include "engine/sound/SoundSource.h"
#include "engine/tweens/Tweens.h"

namespace engine {

Census Census::Take() {
  Client& client = Client::Current();
  // Must come before the count of records below, which then leaves out whatever the sweep removes.
  client.records.Sweep();
  return {.objects = client.scenes.All<Transform>(true).size(),
          .records = client.records.Count(),
          .routines = client.routines.Count(),
          .tweens = client.Of<Tweens>().Count(),
          .listeners = client.lists.CountAll(),
          .soundSources = client.scenes.All<SoundSource>(true).size()};
}

// GoogleTest prints a failed comparison with this, which shows the kind that grew.
std::ostream& operator<<(std::ostream& out, const Census& census) {
  return out << census.objects << " objects, " << census.records << " records, " << census.routines
             << " routines, " << census.tweens << " tweens, " << census.listeners << " listeners, "
             << census.soundSources << " sound sources";
}

}  // namespace engine
