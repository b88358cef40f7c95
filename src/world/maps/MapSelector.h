#pragma once

namespace Morvik {

// Tells an editing tool that a field holds the name of a map. The client doesn't read it.
struct MapSelector {};

}  // namespace Morvik
