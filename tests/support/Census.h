#pragma once

#include <cstddef>
#include <ostream>

namespace engine {

// What lives in the current client, to see that nothing grows:
//
//   const Census before = Census::Take();
//   ...
//   EXPECT_EQ(Census::Take(), before);
struct Census {
  size_t objects, records, routines, tweens, listeners, soundSources;

  // Between frames.
  static Census Take();

  bool operator==(const Census&) const = default;
};

std::ostream& operator<<(std::ostream& out, const Census& census);

}  // namespace engine
