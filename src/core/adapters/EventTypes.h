#pragma once

#include <string>

#include "engine/objects/Event.h"
#include "engine/objects/Params.h"
#include "engine/physics/Collision.h"

namespace Morvik {

class Clamper;

// The callback lists by which content wires components to each other. Authored callbacks run first.
using OnVoidEvent = engine::Event<>;
using OnBoolEvent = engine::Event<bool>;
using OnFloatEvent = engine::Event<float>;
using OnClamperEvent = engine::Event<Clamper*>;
using OnStringFloatEvent = engine::Event<const std::string&, float>;
using OnParamEvent = engine::Event<const Params&>;
using OnCollisionProcessEvent = engine::Event<const engine::Collision&>;
using OnCollisionProcess2DEvent = OnCollisionProcessEvent;  // the engine tells flat contacts in the same way

}  // namespace Morvik
