/*
 * Names the four fields of a fill option to the type description; the class only holds values.
 */
#include "projects/traffic/screens/pieces/FillOption.h"

#include "engine/objects/Type.h"

namespace Morvik {

void FillOption::Describe(engine::Type& type) {
  type.Field("paramName", &FillOption::paramName);
  type.Field("value", &FillOption::value);
  type.Field("percentFill", &FillOption::percentFill);
  type.Field("colorFill", &FillOption::colorFill);
}
ENGINE_TYPE(FillOption)

}  // namespace Morvik
