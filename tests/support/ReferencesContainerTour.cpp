/*
 * Registers the container and names its two fields, scenes and priorities, for the engine's types.
 */
#include "tests/support/ReferencesContainerTour.h"

namespace Morvik::Samples {

void ReferencesContainerTour::Describe(engine::Type& type) {
  type.Field("scenes", &ReferencesContainerTour::scenes);
  type.Field("priorities", &ReferencesContainerTour::priorities);
}
ENGINE_TYPE(ReferencesContainerTour)

}  // namespace Morvik::Samples
