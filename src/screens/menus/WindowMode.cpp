/*
 * Rebuilds a list of battle maps each time the window is shown, with one ItemMap row under
 * mapsRoot for each map that the scenes manager returns.
 */
#include "screens/menus/WindowMode.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "data/levels/IMapEntity.h"
#include "data/levels/MapType.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "world/levels/Scenes.h"

namespace Morvik {

void WindowMode::Show(bool show, const Params& parameters) {
  Window::Show(show, parameters);
  if (!show) return;
  std::vector<Ref<IMapEntity>> maps;
  // Without a scenes manager maps stays empty: the old rows still go, and none come.
  if (auto* scenes = OptionalServices::ScenesManager<Scenes>()) maps = scenes->GetMapsByType(MapType::Battle);
  engine::Log::Warning(engine::Text::Format("{0} maps: {1}", object->name, maps.size()), this);
  // Otherwise a second showing would put three maps below the same three.
  ListItem::DestroyAll(items_);
  for (IMapEntity* map : maps)
    items_.push_back(ExtensionMethods::Create(UIItemType::ItemMap, mapsRoot, {map}));
}

void WindowMode::Describe(engine::Type& type) { type.Field("mapsRoot", &WindowMode::mapsRoot); }
ENGINE_TYPE(WindowMode)

}  // namespace Morvik
