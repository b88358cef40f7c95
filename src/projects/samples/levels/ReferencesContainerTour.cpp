#include "projects/samples/levels/ReferencesContainerTour.h"

namespace Morvik::Samples {

void ReferencesContainerTour::Describe(engine::Type& type) {
  type.Field("scenes", &ReferencesContainerTour::scenes);
}
ENGINE_TYPE(ReferencesContainerTour)

}  // namespace Morvik::Samples
