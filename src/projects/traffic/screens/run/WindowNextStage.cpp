/*
 * When it is shown, lets the base window go first and then puts the portrait of the driven car
 * into its picture. Without car data or a driven DataUnitTraffic the picture stays as it is.
 */
#include "projects/traffic/screens/run/WindowNextStage.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"

namespace Morvik {

void WindowNextStage::AfterShow(const Params& parameters) {
  PassingWindow::AfterShow(parameters);
  auto* cars = GetDatas<DataUnitsTraffic>(ReferenceType::Units);
  if (auto* driven = cars ? As<DataUnitTraffic>(cars->Driven()) : nullptr)
    ExtensionMethods::SafeSetSprite(car, driven->Portrait());
}

void WindowNextStage::Describe(engine::Type& type) { type.Field("car", &WindowNextStage::car); }
ENGINE_TYPE(WindowNextStage)

}  // namespace Morvik
