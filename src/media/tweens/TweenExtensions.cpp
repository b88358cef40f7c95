/*
 * Passes simple scale and position tweens on to the container service, and adds bookkeeping for
 * button presses. A press notes its click, shares one Presses record with other presses on the
 * same transform, and wraps the callback so that its end goes through Answer. Answer decides
 * whether the click still counts. The state is kept per client, and the order of answered clicks
 * in it is what lets one click cancel another.
 */
#include "media/tweens/TweenExtensions.h"

#include "core/services/StaticContainer.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/ClickFilter.h"
#include "engine/ui/widgets/Button.h"
#include "media/tweens/ITweenAnimation.h"

namespace Morvik {

namespace {

// The presses that overlap on one transform. Their callbacks keep it alive.
class Presses : public engine::Object {
 public:
  Link<engine::Transform> transform;
  // Read when no press is running on the transform. A second press that starts halfway would
  // otherwise take, say, 0.97 for the size to return to, and the button would shrink with each
  // quick click.
  engine::Vector3 restingScale;
  int32_t cyclesLeft = 0;
};

// A click that waits for the end of its press.
struct Click {
  Link<engine::Transform> place;
  int64_t frame = -1;
  int64_t before = 0;  // the clicks that had been answered by then

  // `before` is left out on purpose. On a slow frame the first listener is answered at once and
  // raises the count, so the second listener of the same click gets a higher `before`, yet must
  // still compare equal.
  bool operator==(const Click& other) const { return place == other.place && frame == other.frame; }
};

struct TweenHelperState {
  Link<ITweenAnimation> container;
  std::vector<Link<Presses>> presses;
  Click lastAnswered;
  int64_t answered = 0;
};

TweenHelperState& HelperState() { return engine::Client::Current().Of<TweenHelperState>(); }

ITweenAnimation* Container() {
  Link<ITweenAnimation>& container = HelperState().container;
  // Looked up again whenever the Link is empty, so a container that appears later is found. The
  // result can still be null.
  if (!container) container = As<ITweenAnimation>(StaticContainer::Get(StaticType::TweenContainer));
  return container;
}

Presses* PressesOn(engine::Transform* transform) {
  auto& all = HelperState().presses;
  // Finished records go first, so that a new press measures the resting scale afresh instead of
  // reusing an old one.
  std::erase_if(all, [](const Link<Presses>& presses) { return !presses || presses->cyclesLeft <= 0; });
  for (Presses* presses : all) {
    if (presses->transform == transform) return presses;
  }
  auto* presses = New<Presses>();
  presses->transform = transform;
  presses->restingScale = transform->LocalScale();
  all.push_back(presses);
  return presses;
}

// On a button whose window closes, or that isn't shown any more.
bool IsGone(const Click& click) {
  const engine::Transform* place = click.place;
  return place && place->object->Get<engine::Button>() &&
         (!place->object->IsActive() || !engine::ClickFilter::PassAt(place));
}

// A click does nothing when its window has been closed during the press, or when another click that overlaps
// with it, on whichever button, has led away from there. What else listens to the same click may still answer
// it.
void Answer(const Click& click, const engine::Event<>& callback) {
  TweenHelperState& state = HelperState();
  // A further listener of the click answered last skips both checks, since the first callback may
  // itself have closed the window.
  if (!(click == state.lastAnswered)) {
    if (engine::ClickFilter::AnyClosedSince(click.frame, click.place)) return;
    // Two overlapping clicks may both start with `before` 5. Answering the first makes `answered`
    // 6, so the second is now dropped if its button is gone.
    if (state.answered > click.before && IsGone(click)) return;
    // Recorded before the callback runs, so that whatever the callback sets off already sees this
    // click as answered.
    state.lastAnswered = click;
    state.answered++;
  }
  callback();
}

engine::Vector3 ScaleOf(engine::Transform* transform) {
  return transform ? transform->LocalScale() : engine::Vector3::One();
}

}  // namespace

void TweenExtensions::Tween(engine::Transform* transform, const engine::Event<>& callback,
                            TweenParameter parameter, const engine::Vector3& start,
                            const engine::Vector3& target, float time, float delay, TweenMode mode,
                            int32_t cycles, bool callbackOnFinish) {
  ITweenAnimation* container = Container();
  // One call stands in for the whole tween, whatever the delay and cycles.
  if (!container) return callback();
  container->Tween(transform, callback, parameter, start, target, time, delay, mode, cycles,
                   callbackOnFinish);
}

void TweenExtensions::TweenScale(engine::Transform* transform, const engine::Event<>& callback,
                                 TweenMode mode, int32_t cycles) {
  constexpr float size = 0.95f, time = 0.04f;
  if (!transform || mode != TweenMode::PingPong)
    return TweenScale(transform, callback, size, time, mode, cycles, false);
  const engine::Clock& clock = engine::Client::Current().clock;
  const Click click{transform, clock.Frame(), HelperState().answered};
  // A press takes six frames, however long they are. On a slow device the answer would come after a second.
  constexpr float slowFrame = 0.05f;
  // Applies above 0.05 s a frame, that is below 20 frames a second, and only to a single cycle.
  if (cycles == 1 && clock.RealDelta() > slowFrame) return Answer(click, callback);
  Presses* presses = PressesOn(transform);
  // Three cycles add 3, and each release takes one off. A negative count adds 1 that is never
  // taken off, so the record of an endless press stays until StopAllTweens.
  presses->cyclesLeft += std::max(cycles, 1);
  engine::Event<> released(presses, [presses, callback, cycles, click] {
    // Counted down before Answer, so a press started from the callback finds the record up to
    // date.
    if (cycles >= 0) presses->cyclesLeft--;
    Answer(click, callback);
  });
  TweenScale(transform, released, presses->restingScale, engine::Vector3::One() * size, time, mode, cycles);
}

void TweenExtensions::TweenScale(engine::Transform* transform, const engine::Event<>& callback, float size,
                                 float time, TweenMode mode, int32_t cycles, bool callbackOnFinish) {
  Tween(transform, callback, TweenParameter::Scale, ScaleOf(transform), engine::Vector3::One() * size, time,
        0, mode, cycles, callbackOnFinish);
}

void TweenExtensions::TweenScale(engine::Transform* transform, const engine::Event<>& callback,
                                 const engine::Vector3& start, const engine::Vector3& target, float time,
                                 TweenMode mode, int32_t cycles) {
  Tween(transform, callback, TweenParameter::Scale, start, target, time, 0, mode, cycles, false);
}

void TweenExtensions::TweenPosition(engine::Transform* transform, const engine::Event<>& callback,
                                    const engine::Vector3& start, const engine::Vector3& target, float time,
                                    TweenMode mode, int32_t cycles, float delay) {
  Tween(transform, callback, TweenParameter::Position, start, target, time, delay, mode, cycles, false);
}

void TweenExtensions::TweenPosition(engine::Transform* transform, const engine::Event<>& callback,
                                    const engine::Vector3& target, float time, TweenMode mode) {
  engine::Vector3 start = transform ? transform->LocalPosition() : engine::Vector3();
  TweenPosition(transform, callback, start, target, time, mode, 1, 0);
}

void TweenExtensions::StopAllTweens(engine::Transform* transform) {
  if (ITweenAnimation* container = Container()) container->Stop(transform);
  // Stopped tweens don't call back, so their cycles would never be counted down and the old
  // resting scale would stay in use.
  std::erase_if(HelperState().presses,
                [&](const Link<Presses>& presses) { return !presses || presses->transform == transform; });
}

}  // namespace Morvik
