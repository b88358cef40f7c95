/*
 * Builds the list of kinds once, at the start: one ItemCube under root for each record, all in the
 * same ToggleGroup.
 */
#include "projects/minor/craft/screens/PanelCubes.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/widgets/ToggleGroup.h"
#include "projects/minor/craft/data/DataCube.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

void PanelCubes::WhenStarted() {
  auto* cubes = GetDatas<DataCubes>(ReferenceType::Cubes);
  if (!cubes) return;
  int32_t index = 0;
  for (Data* cube : cubes->Items()) {
    // ItemCube picks these out by type; the number it shows counts from 0.
    ExtensionMethods::Create(UIItemType::ItemCube, root, {cube, toggleGroup, index++});
  }
}

void PanelCubes::Describe(engine::Type& type) {
  type.Field("root", &PanelCubes::root);
  type.Field("toggleGroup", &PanelCubes::toggleGroup);
}
ENGINE_TYPE(PanelCubes)

}  // namespace Morvik
