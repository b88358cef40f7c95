/*
 * Registers the collection of tasks and its container, and gives the container's own fields the
 * names they are set by.
 */
#include "projects/samples/levels/ReferencesContainerTour.h"

namespace Morvik::Samples {

ENGINE_TYPE(ReferenceTasksTour)

void ReferencesContainerTour::Describe(engine::Type& type) {
  type.Field("scenes", &ReferencesContainerTour::scenes);
  type.Field("priorities", &ReferencesContainerTour::priorities);
  type.Field("tasks", &ReferencesContainerTour::tasks);
}
ENGINE_TYPE(ReferencesContainerTour)

}  // namespace Morvik::Samples
