#pragma once

#include "units/models/ModelLoader.h"

namespace Morvik {

// Loads the character's model into a unit of the hunt.
class UnitModelLoaderSkelvane : public UnitModelLoader {};

}  // namespace Morvik
