/*
 * Links the toolkit to the running client: rays into the scene, the UI and loader services, and
 * the time of the last click. Camera and services are asked for on each call rather than kept, and
 * a missing one leads to an empty result.
 */
#include "core/toolkit/UTToolBox.h"

#include "core/services/BehaviourBase.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Texture.h"
#include "engine/physics/Physics.h"
#include "ui/pages/IUI.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik {

namespace {

// Kept per client and shared by the two click methods; until a click is stored, the time reads 0.
struct LastClick {
  float time = 0;
};

}  // namespace

engine::RayHit UTToolBox::RayCastHit(const engine::Vector2& input, bool ignore) {
  const engine::Camera* camera = engine::Camera::Main();
  if (!camera) return {};
  const int32_t layers = ignore ? engine::Layers::Usual() : engine::Layers::all;
  return engine::Physics::CastRay(camera->ScreenToRay(input), engine::Physics::endless, layers)
      .value_or(engine::RayHit());
}

// A miss is false even when `go` is null, since the collider is checked first.
bool UTToolBox::RayCastHit(const engine::Vector2& input, engine::SceneObject* go) {
  const engine::RayHit hit = RayCastHit(input);
  return hit.collider && hit.collider->object == go;
}

UTResolutionParams* UTToolBox::ResolutionParameters() {
  IUI* ui = BehaviourBase::UI();
  return ui ? ui->ResolutionParameters() : nullptr;
}

void UTToolBox::StoreClickTime() {
  engine::Client::Current().Of<LastClick>().time = engine::Client::Current().clock.RealNow();
}

float UTToolBox::LastClickTime() { return engine::Client::Current().Of<LastClick>().time; }

IResourcesLoader* UTToolBox::ResourcesLoader() { return BehaviourBase::ResourcesLoader(); }

engine::Sprite* UTToolBox::LoadSprite(const std::string& name) {
  IResourcesLoader* loader = ResourcesLoader();
  return loader ? loader->Load<engine::Sprite>("UI/Icons/Elements/" + name) : nullptr;
}

}  // namespace Morvik
