#include "projects/skelvane/screens/markers/WayTrail.h"

#include <algorithm>
#include <cmath>
#include <cstddef>

#include "core/services/OptionalServices.h"
#include "engine/graphics/Camera.h"
#include "engine/navigation/NavigationPath.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/layout/Rectangle.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

void WayTrail::Show(const engine::NavigationPath* way) {
  constexpr float fading = 2;  // metres at both ends
  IMainCamera* eye = OptionalServices::MainCamera();
  const engine::Camera* camera = eye ? eye->Camera() : nullptr;
  const bool isShown = camera && way && !way->corners.empty();
  const float end = isShown ? std::min(length, way->Length()) : 0;
  const float scale = object->GetAbove<engine::Canvas>()->Root()->ScaleFactor();

  const auto count = static_cast<size_t>(std::ceil(length / gap));
  while (dots_.size() < count) dots_.emplace_back(engine::Instantiate(dot, transform));
  float metres = std::fmod(engine::Client::Current().clock.Now() * speed, gap);
  for (engine::Image* each : dots_) {
    each->object->SetActive(metres < end);
    if (metres < end) {
      const engine::Vector2 place = camera->WorldToScreen(way->PlaceAfter(metres)).XY() / scale;
      As<engine::Rectangle>(each->transform)->SetAnchoredPosition(place);
      each->color = color;
      each->color.a *= std::min({1.0f, metres / fading, (end - metres) / fading});
    }
    metres += gap;
  }
}

void WayTrail::Describe(engine::Type& type) {
  type.Field("dot", &WayTrail::dot);
  type.Field("length", &WayTrail::length);
  type.Field("gap", &WayTrail::gap);
  type.Field("speed", &WayTrail::speed);
  type.Field("color", &WayTrail::color);
}
ENGINE_TYPE(WayTrail)

}  // namespace Morvik
