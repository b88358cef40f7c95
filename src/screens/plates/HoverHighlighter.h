#pragma once

#include "engine/scene/Component.h"

namespace Morvik {

// Only marks its object.
class HoverHighlighter : public engine::Component {};

}  // namespace Morvik
