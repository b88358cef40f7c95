#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/maths/Curve.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Ref.h"

namespace engine {

// How fields of an object, and of those below it, change over time, and what is called meanwhile. Times are
// in seconds.
class AnimationClip : public Asset {
 public:
  // One field. Turns are animated as three angles in degrees.
  struct Track {
    std::string object;  // path below the animated object; none: that object itself
    std::string field;   // of its transform, "position", or of a component, "Group.alpha"
    Curve value;         // for each number of the field that has no curve of its own
    Curve x, y, z, w;    // for the first, second... number; one without a curve stays as it is

    static void Describe(engine::Type& type);
  };
  // Calls a method of the components on the animated object, with nothing, the number or the text: as it
  // takes it.
  struct Call {
    float time = 0;
    std::string method;
    int32_t number = 0;
    std::string text;

    static void Describe(engine::Type& type);
  };

  bool loop = false;
  // Seconds between two rounds while nobody touches the game: without a graphics card, pictures of what moves
  // all the time take much of the processor's time.
  float pause = 0;
  float length = 0;         // longer than its last key or call, if it is to go on behind that
  Ref<AnimationClip> like;  // whose own tracks it plays too, before its own
  std::vector<Track> tracks;
  std::vector<Call> calls;
  // How it would carry its object along, each second: metres along that one's axes, and degrees about y.
  Vector3 travel;
  float turn = 0;

  float Length() const;
  std::vector<const Track*> AllTracks() const;

  static void Describe(engine::Type& type);
};

}  // namespace engine
