#pragma once

#include <vector>

#include "engine/objects/Event.h"
#include "engine/objects/Ref.h"

namespace Morvik {

class IActor;

using OnInteractiveActorEvent = engine::Event<IActor*>;
// All who took part. An entry may be none.
using OnInteractiveActorsEvent = engine::Event<const std::vector<Ref<IActor>>&>;

}  // namespace Morvik
