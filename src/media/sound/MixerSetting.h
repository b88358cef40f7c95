#pragma once

#include <string>
#include <vector>

#include "core/values/Clamper.h"
#include "data/options/OptionType.h"

namespace engine {
class MixerGroup;
}  // namespace engine

namespace Morvik {

// Lets a mixer parameter follow the option of the same name.
class MixerSetting : public engine::Object {
 public:
  std::string name;
  OptionType parameter = OptionType::None;
  std::vector<Ref<engine::MixerGroup>> mixers;
  Ref<Clamper> decibelsConstraint = New<Clamper>(-40.f, 0.f, 0.f);  // its `min` is the level for 0
  float fullValue = 1;  // of the option: it leaves the sounds as loud as they are

  void Set(float value);

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
