/*
 * Enters LoadExample in its type's description, where it can be found by name.
 */
#include "core/utilities/LoadExamples.h"

#include "engine/objects/Type.h"

namespace Morvik {

void LoadExamples::Describe(engine::Type& type) { type.Method("LoadExample", &LoadExamples::LoadExample); }

ENGINE_TYPE(LoadExamples)

}  // namespace Morvik
