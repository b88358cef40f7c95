#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/objects/Map.h"
#include "engine/objects/Ref.h"

namespace engine {

// Named volumes in decibels: 0 leaves a sound as it is, -80 silences it. Code sets them, groups follow them.
class Mixer : public Asset {
 public:
  void Set(std::string_view parameter, float decibels) { parameters_[parameter] = decibels; }
  // 0 for one that was never set.
  float Get(std::string_view parameter) const;

 private:
  Map<std::string, float> parameters_;
};

// What sources play through, so that a kind of sounds has its volume in one place.
class MixerGroup : public Asset {
 public:
  Ref<Mixer> mixer;
  std::vector<std::string> parameters;  // of the mixer; they add up

  float Decibels() const;

  static void Describe(engine::Type& type);
};

}  // namespace engine
