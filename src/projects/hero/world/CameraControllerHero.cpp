/*
 * Works out in each frame where the side camera stands and how much it sees. place_ and
 * currentSize_ hold the calm view, which either Follow or a Move routine changes; Aim then adds
 * the shaking and the room for the tower, and writes the result to the transform, the camera and
 * the backdrops. While isMoving_ is set, following and the hub's height are held back, so that
 * they don't pull against the routine. moves_ numbers the moves, by which an older routine notices
 * that it has been overtaken.
 */
#include "projects/hero/world/CameraControllerHero.h"

#include <algorithm>
#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/device/Screen.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/renderers/SpriteRenderer.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "projects/hero/player/IPlayerHero.h"

namespace Morvik {

using engine::Client;
using engine::Maths;
using engine::Vector2;
using engine::Vector3;

namespace {

// The same at any frame rate.
float PartOfWay(float speed, float seconds) { return 1 - std::exp(-speed * seconds); }

}  // namespace

void CameraControllerHero::WhenCreated() {
  StaticBehaviour::WhenCreated();
  place_ = transform->Position();
  currentSize_ = CalculatedOrtographicSize();
}

engine::Camera* CameraControllerHero::Camera() { return sceneCamera; }

// Half the height to show. With size 7 and leastHalfWidth 9, an aspect of 1.5 asks for 6 and gets
// 7, while an upright 0.5 gets 18.
float CameraControllerHero::CalculatedOrtographicSize() {
  return std::max(size, leastHalfWidth / Client::Current().Of<engine::Screen>().Aspect());
}

void CameraControllerHero::EachFrame() {
  const float seconds = Client::Current().clock.Delta();
  const Vector3 before = place_;
  if (!isMoving_) Follow(seconds);
  if (!isMoving_ && isInHub_) place_.y = HubHeight(currentSize_);
  // Measures what this method itself has moved, without the shaking. A frame of no length keeps
  // the last speed instead of dividing by zero.
  if (seconds > 0) speed_ = (place_ - before).XY() / seconds;

  constexpr float calming = 7;
  // The shaking halves about every tenth of a second, since exp(-7 * 0.1) is near 0.5.
  shake_ *= 1 - PartOfWay(calming, seconds);
  // Outside the hub the goal is 0, so the extra size fades away rather than jumps.
  const float room = isInHub_ ? RoomForTower() : 0;
  extraSize_ += (room - extraSize_) * PartOfWay(3, seconds);
  Aim();
  TellOrientation();
}

void CameraControllerHero::Aim() {
  const Vector3 jolt = Client::Current().random.InsideUnitSphere() * shake_;
  const float viewSize = currentSize_ + extraSize_;
  // Also with room for a tower the ground stays where it is.
  transform->SetPosition(place_ + Vector3{jolt.x, jolt.y + extraSize_ / 3, 0});
  if (sceneCamera) sceneCamera->orthographicSize = viewSize;
  FillWithSky(2 * viewSize);
}

// Puts the ground a third of the picture from below. With ground 0 and size 6 the middle is at 2
// and the view runs from -4 to 8, so 4 of its 12 metres lie under the ground. Aim raises the
// camera by the same third of the extra size.
float CameraControllerHero::HubHeight(float viewSize) const { return hubGround_ + viewSize / 3; }

float CameraControllerHero::RoomForTower() const {
  constexpr float high = 5;  // blocks
  const engine::Screen& screen = Client::Current().Of<engine::Screen>();
  const float room = blocksOfTower_ * sizeOfBlock;
  if (blocksOfTower_ < high || !screen.IsLying()) return room;
  // The wider view is turned into a height. At aspect 1.5 and size 7, 5 blocks ask for 0.5 and the
  // width for 11.5 / 1.5 - 7, about 0.67, which wins; 20 blocks ask for 2 and win themselves.
  return std::max(room, leastHalfWidthWithTower / screen.Aspect() - currentSize_);
}

// A little more than the view, for the shaking. The pictures keep their shape.
void CameraControllerHero::FillWithSky(float viewHeight) {
  constexpr float margin = 1.1f;
  const float height = viewHeight * margin;
  const float width = height * Client::Current().Of<engine::Screen>().Aspect();
  for (engine::SpriteRenderer* backdrop : backdrops) {
    if (!backdrop->sprite) continue;
    const engine::Rect& picture = backdrop->sprite->area;
    // The larger ratio covers the view both ways and lets the rest hang over; the smaller would
    // leave a strip bare.
    const float scale = std::max(width / picture.width, height / picture.height);
    backdrop->size = Vector2{picture.width, picture.height} * scale;
  }
}

void CameraControllerHero::Follow(float seconds) {
  auto* player = OptionalServices::PlayerData<IPlayerHero>();
  if (!player || !player->CameraCanMove() || player->IsDead()) return;
  // The hub ends as soon as the camera may follow a living hero, and its fixed height with it.
  isInHub_ = false;
  const Vector2 goal = player->TransformPlayer()->Position().XY() + runOffset;
  place_.x += (goal.x - place_.x) * PartOfWay(followSpeed, seconds);
  // Within quietHeight of the goal the height stays. With a goal of 4, a camera at 3 keeps still
  // and one at 2 heads for 2.5. With a goal of -3 the result would be at most -1.5, so
  // lowestHeight holds it at 1.
  const float height =
      std::max(std::clamp(place_.y, goal.y - quietHeight, goal.y + quietHeight), lowestHeight);
  place_.y += (height - place_.y) * PartOfWay(verticalFollowSpeed, seconds);
}

void CameraControllerHero::TellOrientation() {
  const engine::Screen& screen = Client::Current().Of<engine::Screen>();
  const bool isLandscape = screen.IsLying();
  // isLandscape_ starts as true, so a game that begins on an upright screen sends the message in
  // its first frame, and one on a lying screen doesn't.
  if (std::exchange(isLandscape_, isLandscape) == isLandscape) return;
  currentSize_ = CalculatedOrtographicSize();
  ExtensionsBase::Reaction(StaticType::UI, Message::ChangeOrientation, {isLandscape});
}

void CameraControllerHero::Shake(bool isDeath) { shake_ = isDeath ? 0.7f : 0.25f; }

void CameraControllerHero::OnPlayerDeath() {
  // A running Move sees the new number and ends where it is. It leaves isMoving_ alone then, so
  // that is cleared here.
  moves_++;
  isMoving_ = false;
}

// A negative size keeps the present one; the parameter hides the member of that name. With offset
// the move ends at runOffset from the position, as in a run. Without it, the position is the
// hero's middle in the hub: a y of 0.85 puts the ground at 0, and size 7 the camera at about 2.33.
// hubGround_ must be set before HubHeight reads it.
Routine CameraControllerHero::CameraMove(const Vector3& position, float duration, float size, bool offset) {
  const float endSize = size < 0 ? currentSize_ : size;
  isInHub_ = !offset;
  if (isInHub_) hubGround_ = position.y - heroFeet;
  const Vector2 end = offset ? position.XY() + runOffset : Vector2{position.x, HubHeight(endSize)};
  return Start(Move({end.x, end.y, place_.z}, duration, endSize));
}

// A later move takes over at once. The earlier one then ends, since somebody may wait for it.
Routine CameraControllerHero::Move(Vector3 end, float duration, float endSize) {
  const int32_t number = ++moves_;
  const Vector3 start = place_;
  const float startSize = currentSize_;
  isMoving_ = true;
  for (float time = 0; time < duration; time += Client::Current().clock.Delta()) {
    const float share = time / duration;
    // Starts and ends gently: a quarter of the time makes about 0.16 of the way, half the time
    // makes half.
    const float part = share * share * (3 - 2 * share);
    place_ = Maths::Lerp(start, end, part);
    currentSize_ = Maths::Lerp(startSize, endSize, part);
    co_await NextFrame();
    // Place and isMoving_ belong to the later move by now, so nothing more is written.
    if (number != moves_) co_return;
  }
  place_ = end;
  currentSize_ = endSize;
  isMoving_ = false;
  Aim();  // the world may have moved too, and is drawn before the next frame
}

void CameraControllerHero::ShowNewPattern(const Vector3& position, engine::SceneObject* pattern,
                                          bool isPattern) {
  // A request that comes during a showing is dropped, not queued. Without isPattern the camera
  // still goes there, but nothing is switched on.
  if (!ShowingContent()) Start(Show(position, isPattern ? pattern : nullptr), &showRoutine_);
}

Routine CameraControllerHero::Show(Vector3 place, Ref<engine::SceneObject> pattern) {
  constexpr float way = 0.6f;  // seconds
  // CameraMove adds runOffset again, so it is taken off here: from (5, 1) the start becomes (0,
  // 0), and the way back ends at (5, 1).
  const Vector3 start = place_ - Vector3::From(runOffset);
  Routine there = CameraMove(place, way, -1, true);
  co_await there;
  ExtensionMethods::SafeSetGOstate(pattern, true);
  co_await Seconds(1);
  Routine back = CameraMove(start, way, -1, true);
  co_await back;
}

void CameraControllerHero::IncreazeCameraSizeOnTowerBuilding(float level) { blocksOfTower_ = level; }

void CameraControllerHero::Describe(engine::Type& type) {
  type.Field("sceneCamera", &CameraControllerHero::sceneCamera);
  type.Field("backdrops", &CameraControllerHero::backdrops);
  type.Field("size", &CameraControllerHero::size);
  type.Field("leastHalfWidth", &CameraControllerHero::leastHalfWidth);
  type.Field("runOffset", &CameraControllerHero::runOffset);
  type.Field("heroFeet", &CameraControllerHero::heroFeet);
  type.Field("followSpeed", &CameraControllerHero::followSpeed);
  type.Field("verticalFollowSpeed", &CameraControllerHero::verticalFollowSpeed);
  type.Field("quietHeight", &CameraControllerHero::quietHeight);
  type.Field("lowestHeight", &CameraControllerHero::lowestHeight);
  type.Field("sizeOfBlock", &CameraControllerHero::sizeOfBlock);
  type.Field("leastHalfWidthWithTower", &CameraControllerHero::leastHalfWidthWithTower);
}
ENGINE_TYPE(CameraControllerHero)

}  // namespace Morvik
