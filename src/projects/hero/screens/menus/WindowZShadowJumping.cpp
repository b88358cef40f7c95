/*
 * Lets two groups of clouds drift apart across the page. At its start the window goes above its
 * siblings and runs one routine, which scatters the clouds, draws a speed for each and then moves
 * them frame by frame. That routine has no end of its own, so hiding the window is what stops it.
 */
#include "projects/hero/screens/menus/WindowZShadowJumping.h"

#include "engine/objects/Type.h"
#include "projects/hero/player/StepClock.h"

namespace Morvik {

void WindowZShadowJumping::WhenStarted() {
  Window::WhenStarted();
  transform->SetSiblingIndex(INT32_MAX);
  cloudMover_.Stop();
  Start(MoveCloud(), &cloudMover_);
}

void WindowZShadowJumping::AfterHide(const Params& parameters) {
  Window::AfterHide(parameters);
  cloudMover_.Stop();
}

Routine WindowZShadowJumping::MoveCloud() {
  if (minCloudSpeed > maxCloudSpeed) std::swap(minCloudSpeed, maxCloudSpeed);
  // The left group comes first, so one index finds a cloud's speed and, compared with the size of
  // cloudsToLeft, its direction.
  std::vector<Ref<engine::Rectangle>> clouds = cloudsToLeft;
  clouds.insert(clouds.end(), cloudsToRight.begin(), cloudsToRight.end());
  constexpr float width = 400, step = 0.01f;
  engine::Random& random = engine::Client::Current().random;
  spritesSpeed_.clear();
  for (engine::Rectangle* cloud : clouds) {
    const engine::Vector3 place = cloud->LocalPosition();
    cloud->SetLocalPosition({random.Float(-width, width), place.y, place.z});
    spritesSpeed_.push_back(random.Float(minCloudSpeed, maxCloudSpeed));
  }
  for (StepClock clock(step);;) {
    co_await NextFrame();
    const auto due = static_cast<float>(clock.Due());
    for (size_t i = 0; i < clouds.size(); i++) {
      // Speeds count per step, not per second: at speed 100 with 3 steps due, a cloud moves 300
      // units in this frame.
      const float way = spritesSpeed_[i] * due;
      clouds[i]->SetLocalPosition(clouds[i]->LocalPosition() +
                                  engine::Vector3(i < cloudsToLeft.size() ? -way : way, 0, 0));
    }
  }
}

void WindowZShadowJumping::Describe(engine::Type& type) {
  type.Field("minCloudSpeed", &WindowZShadowJumping::minCloudSpeed);
  type.Field("maxCloudSpeed", &WindowZShadowJumping::maxCloudSpeed);
  type.Field("cloudsToLeft", &WindowZShadowJumping::cloudsToLeft);
  type.Field("cloudsToRight", &WindowZShadowJumping::cloudsToRight);
}
ENGINE_TYPE(WindowZShadowJumping)

}  // namespace Morvik
