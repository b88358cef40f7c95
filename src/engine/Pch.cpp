#include "engine/Pch.h"  // The library needs one source file.
