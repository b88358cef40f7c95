#pragma once

#include "projects/minor/wendrake/road/TargetPointResque.h"

namespace Morvik::PELLOCK {

// A slot, where one car at a time can stand.
class TargetPointResque : public WENDRAKE::TargetPointResque {};

}  // namespace Morvik::PELLOCK
