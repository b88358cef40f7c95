#pragma once

#include <cstdint>
#include <string>

#include "engine/content/Asset.h"
#include "engine/objects/Map.h"

namespace engine {

// What the service of remote settings answers. Where there is none, the asset "RemoteSettings" stands in:
//
//   {"class": "RemoteValues", "values": {"longs.ads.freq": 3}}
class RemoteValues : public Asset {
 public:
  Map<std::string, int32_t> values;

  static void Describe(engine::Type& type);
};

}  // namespace engine
