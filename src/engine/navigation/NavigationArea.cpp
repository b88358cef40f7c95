/*
 * Any change of the area's name, or of the component being on, makes Navigation take the scenery
 * anew at the next question.
 */
#include "engine/navigation/NavigationArea.h"

#include "engine/navigation/Navigation.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace engine {

void NavigationArea::SetArea(std::string area) {
  area_ = std::move(area);
  WhenFieldsChanged();
}

void NavigationArea::WhenFieldsChanged() { Client::Current().Of<Navigation>().SceneryChanged(); }

void NavigationArea::Describe(engine::Type& type) { type.Field("area", &NavigationArea::area_); }
ENGINE_TYPE(NavigationArea)

}  // namespace engine
