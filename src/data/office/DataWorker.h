#pragma once

#include "data/records/Data.h"

namespace Morvik {

// A worker of the office; there is nothing to keep of one yet.
class DataWorker : public Data {};

}  // namespace Morvik
