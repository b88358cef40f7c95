#pragma once

#include "online/backend/ServerLoader.h"

namespace Morvik {

// The merge game takes nothing from the backend before its own records have loaded.
class ServerLoaderMerge : public ServerLoader {
 public:
  bool Check(Dictionary*) override { return false; }
};

}  // namespace Morvik
