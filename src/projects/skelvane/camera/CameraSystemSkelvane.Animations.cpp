// The camera's short animations, and which of the rig's systems each of them occupies.

#include "projects/skelvane/camera/CameraSystemSkelvane.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/device/Screen.h"
#include "media/tweens/ITweenAnimation.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

using engine::Vector3;

namespace {

constexpr float returnTime = 0.6f, fieldOfViewTime = 7;  // seconds
// A stop eases to this fixed angle and not to the one the camera had before the start, so it has
// to agree with the camera's usual field of view.
constexpr float restFieldOfView = 45;

// A tween that was just started, to be set up in the same expression.
struct CameraTween {
  // Copies share the tween through its id, so the calls below can be chained and all set up the
  // same one. The conversion to int32_t lets the results fill a vector of ids.
  int32_t id;

  CameraTween Eased(Ease ease) const {
    BehaviourBase::TweenEngine()->SetEase(id, ease);
    return *this;
  }
  CameraTween After(float seconds) const {
    BehaviourBase::TweenEngine()->SetDelay(id, seconds);
    return *this;
  }
  // There and back count as one play each.
  CameraTween Swinging(int32_t plays) const {
    // An odd count ends at the target and an even one back at the start: 3 plays of 0.05 s end
    // turned after 0.15 s, 4 end at rest after 0.2 s.
    BehaviourBase::TweenEngine()->SetLoops(id, plays, LoopType::Yoyo);
    return *this;
  }
  operator int32_t() const { return id; }
};

CameraTween MoveSystem(engine::Transform* system, const Vector3& position, float seconds) {
  return {BehaviourBase::TweenEngine()->AnimLocalMove(system, position, seconds, false)};
}

CameraTween TurnSystem(engine::Transform* system, const Vector3& angles, float seconds) {
  return {BehaviourBase::TweenEngine()->AnimLocalRotate(system, angles, seconds, RotateMode::Fast)};
}

// Seconds after which the animation stops by itself; none for those that their senders stop.
std::optional<float> AutoStopTime(CameraAnimation anim, const Params& payload) {
  // The fixed times go with the tweens in StartTweens: SpeedUp swings 4 times 0.0745 s, about 0.3
  // s, and DoorRam 4 times 0.05 s, which is 0.2 s. A change on one side needs the same change on
  // the other.
  switch (anim) {
    case CameraAnimation::SpeedUp:
      return 0.3f;
    case CameraAnimation::DoorCutThrough:
      // By then the turn has made its 3 plays of 0.05 s and the move the first of its two, so it
      // is the return in StopAnimation that brings both back.
      return 0.15f;
    case CameraAnimation::DoorRam:
      return 0.2f;
    case CameraAnimation::HeadStrike:
      return payload.Get<float>(1);
    case CameraAnimation::FieldOfView:
      return payload.Get<float>();
    case CameraAnimation::ViewPort:
      return 0.5f;
    default:
      return std::nullopt;
  }
}

}  // namespace

// The systems

bool CameraSystemSkelvane::HasAnimationOfType(CameraAnimation type, int32_t& index) const {
  for (auto [system, animation] : systemsInUse_) {
    if (animation != type) continue;
    index = system;
    return true;
  }
  index = -1;
  return false;
}

engine::Transform* CameraSystemSkelvane::UseAvailableSystem(CameraAnimation animation) {
  for (int32_t i = 0; i < std::ssize(systems); i++) {
    if (systemsInUse_.contains(i)) continue;
    // The entry alone marks the system as taken. Whoever calls this needs a StopAnimation of the
    // same type later, or the system stays occupied until the rig is hidden.
    systemsInUse_.set(i, animation);
    return systems[i];
  }
  return nullptr;
}

Routine CameraSystemSkelvane::ClearSystem(CameraAnimation type, int32_t system, float delay) {
  // The wait is as long as the return tweens, so that no other animation gets the system while it
  // still moves back to rest.
  co_await Seconds(delay);
  DebugTools::Log(this, DebugSubject::DEV2,
                  ExtensionMethods::Color("Clear system {0} with {1} animation", "magenta"), system, type);
  // After two stops in a row, another animation may have the system by now.
  if (const CameraAnimation* user = systemsInUse_.find(system); user && *user == type)
    systemsInUse_.erase(system);
}

void CameraSystemSkelvane::Reset(float) {
  for (auto [type, ids] : tweens_) {
    // Killed first, or running tweens would move the systems away from rest again.
    for (int32_t id : ids) TweenEngine()->Kill(id);
  }
  tweens_.clear();
  for (engine::Transform* system : systems) {
    system->SetLocalPosition({});
    system->SetLocalRotation(engine::Quaternion::Identity());
  }
}

// Starting

void CameraSystemSkelvane::StartAnimation(CameraAnimation anim, const Params& payload) {
  int32_t index = -1;
  // Checked before a system is claimed, because UseAvailableSystem would give the same type
  // another one.
  if (HasAnimationOfType(anim, index))
    return DebugTools::Error(this, DebugSubject::DEV2, "Animation of type {0} is already playing", anim);
  engine::Transform* system = UseAvailableSystem(anim);
  if (!system) return engine::Log::Error("No available camera systems!", this);
  HasAnimationOfType(anim, index);
  DebugTools::Log(this, DebugSubject::DEV2,
                  ExtensionMethods::Color("Starting {0} animation at system {1}", "magenta"), anim, index);
  // The ids are stored before the stop below, since a time of 0 from the payload stops at once and
  // looks for them here.
  tweens_.set(anim, StartTweens(anim, system, payload));
  if (const std::optional<float> time = AutoStopTime(anim, payload)) StopAnimation(anim, *time);
}

std::vector<int32_t> CameraSystemSkelvane::StartTweens(CameraAnimation anim, engine::Transform* system,
                                                       const Params& payload) {
  const auto eitherWay = &ExtensionMethods::GetNegative_50x50<float>;
  switch (anim) {
    case CameraAnimation::Sprint:
      return {TurnSystem(system, {-15, 0, 0}, 0.6f), MoveSystem(system, {0, -1.5f, 1.5f}, 0.6f)};
    case CameraAnimation::Heli:
      return {TurnSystem(system, {0, 100, 0}, 3.7f).After(0.5f).Eased(Ease::InQuad)};
    case CameraAnimation::SpeedUp:
      return {TurnSystem(system, {0, 0, 2}, 0.0745f).Swinging(4)};
    case CameraAnimation::Concentration: {
      const float height = engine::Client::Current().Of<engine::Screen>().Size().y;
      // A y within the screen gives -0.5 to 0.5. With a height of 1080, a y of 810 gives 0.25 and
      // moves the system to -1.25, while the middle gives -1.5.
      const float aboveMiddle = (payload.Get<engine::Vector2>().y - height / 2) / height;
      return {MoveSystem(system, {0, aboveMiddle - 1.5f, 1.5f}, 0.6f)};
    }
    case CameraAnimation::DoorCutThrough:
      return {MoveSystem(system, {0, -0.5f, 0.5f}, 0.15f).Swinging(2),
              TurnSystem(system, {0, 0, eitherWay(4)}, 0.05f).Eased(Ease::Linear).Swinging(3)};
    case CameraAnimation::DoorRam:
      return {TurnSystem(system, {0, 0, eitherWay(6)}, 0.05f).Swinging(4)};
    case CameraAnimation::WindowEscape:
      return StartWindowEscape(system);
    // The payload holds the angle, which is reached within 0.2 s, and then the seconds that the
    // turn back takes.
    case CameraAnimation::HeadStrike:
      return {MoveSystem(system, {0, eitherWay(0.1f), 0}, 0.05f).Swinging(6),
              TurnSystem(system, {0, payload.Get<float>(), 0}, 0.2f).Eased(Ease::OutQuart),
              TurnSystem(system, {}, payload.Get<float>(1)).After(0.2f).Eased(Ease::InOutSine)};
    case CameraAnimation::FieldOfView:
      return {CameraTween{TweenFieldOfView(90, fieldOfViewTime)}.Eased(Ease::InSine),
              MoveSystem(system, {0, -3.8f, 1.5f}, fieldOfViewTime).Eased(Ease::Linear),
              TurnSystem(system, {14, 0, 0}, fieldOfViewTime).Eased(Ease::Linear)};
    case CameraAnimation::ViewPort:
      return ShakeViewport();
    case CameraAnimation::DeltaplanEscape:
      return {MoveSystem(system, {0, -7, 12}, 7).Eased(Ease::InSine),
              TurnSystem(system, {-10, 0, 0}, 7).Eased(Ease::InSine)};
    default:
      // The system stays claimed although nothing moves on it, until the type is stopped.
      return {};
  }
}

// The camera swings to the window on one system, and follows the rope down on a second.
std::vector<int32_t> CameraSystemSkelvane::StartWindowEscape(engine::Transform* system) {
  std::vector<int32_t> ids{MoveSystem(system, {-0.7f, 1.33f, 0}, 2).Eased(Ease::OutSine),
                           TurnSystem(system, {-30, -40, 0}, 2).Eased(Ease::OutSine)};
  // The first system is claimed already, so this finds another one. Both carry the same type, so
  // that one StopAnimation returns them together. Without a second one only the swing plays.
  if (engine::Transform* second = UseAvailableSystem(CameraAnimation::WindowEscape)) {
    ids.push_back(MoveSystem(second, {-3.24f, -2.6f, 4.88f}, 5).Eased(Ease::InOutSine));
  } else {
    engine::Log::Error("No available camera systems!", this);
  }
  return ids;
}

// Three jolts that die away, all to the same side. They are stronger while the player moves.
std::vector<int32_t> CameraSystemSkelvane::ShakeViewport() {
  struct Jolt {
    float sideways, vertical, seconds, delay;
  };
  // Each jolt begins as the one before it ends: the first goes out and back in 2 * 0.1 = 0.2 s,
  // and the second lasts from 0.2 to 0.2 + 2 * 0.08 = 0.36 s.
  constexpr Jolt jolts[] = {
      {0.02f, 0.01f, 0.1f, 0}, {0.012f, 0.007f, 0.08f, 0.2f}, {0.006f, 0.004f, 0.06f, 0.36f}};
  const float side = ExtensionMethods::GetNegative_50x50(1.0f);
  const float extra = current_ && current_->GetAxis() != Vector3::Zero() ? 0.01f : 0;
  std::vector<int32_t> ids;
  for (const Jolt& jolt : jolts) {
    const engine::Rect shifted{side * (extra + ExtensionMethods::GetRndF(jolt.sideways) + jolt.sideways / 2),
                               ExtensionMethods::GetRndF(jolt.vertical, true), 1, 1};
    const CameraTween shake{TweenEngine()->To(
        this, [this] { return camera->viewport; },
        [this](const engine::Rect& rect) { camera->viewport = rect; }, shifted, jolt.seconds)};
    ids.push_back(shake.After(jolt.delay).Swinging(2).Eased(Ease::InOutSine));
  }
  return ids;
}

int32_t CameraSystemSkelvane::TweenFieldOfView(float degrees, float seconds) {
  return TweenEngine()->To(
      this, [this] { return camera->fieldOfView; }, [this](float value) { camera->fieldOfView = value; },
      degrees, seconds);
}

// Stopping

void CameraSystemSkelvane::StopAnimation(CameraAnimation type, float delay) {
  if (delay > 0) {
    Start(StopLater(type, delay));
    return;
  }
  const bool isFieldOfView = type == CameraAnimation::FieldOfView;
  const float seconds = isFieldOfView ? fieldOfViewTime : returnTime;
  if (isFieldOfView) CameraTween{TweenFieldOfView(restFieldOfView, seconds)}.Eased(Ease::OutSine);
  // WindowEscape may hold two systems, so the loop goes through the whole map. The entries stay
  // for now; ClearSystem removes them after the return.
  for (auto [index, animation] : systemsInUse_) {
    if (animation != type) continue;
    MoveSystem(systems[index], {}, seconds).Eased(Ease::Linear);
    TurnSystem(systems[index], {}, seconds).Eased(Ease::Linear);
    Start(ClearSystem(type, index, seconds));
  }
  // Tweens that last longer than the animation would go on writing to the same systems and pull
  // against the return. The ids of the return itself aren't in this list, so it plays on.
  for (int32_t id : tweens_[type]) TweenEngine()->Kill(id);
  tweens_.erase(type);
  // The last jolt isn't quite over by then, and would leave the picture shifted for good.
  if (type == CameraAnimation::ViewPort) camera->viewport = {0, 0, 1, 1};
}

Routine CameraSystemSkelvane::StopLater(CameraAnimation type, float delay) {
  co_await Seconds(delay);
  StopAnimation(type, 0);
}

}  // namespace Morvik
