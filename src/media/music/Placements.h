#pragma once

#include <string>
#include <vector>

#include "engine/objects/Log.h"
#include "engine/objects/Text.h"

namespace Morvik {

// The last of the settings for a placement; none, with an error, when there is none.
template <class Setting>
Setting* FindPlacement(const std::vector<Ref<Setting>>& settings, const std::string& placement) {
  for (auto setting = settings.rbegin(); setting != settings.rend(); ++setting) {
    if (*setting && (*setting)->placement == placement) return *setting;
  }
  engine::Log::Error(engine::Text::Format("placement '{0}' was not found", placement));
  return nullptr;
}

}  // namespace Morvik
