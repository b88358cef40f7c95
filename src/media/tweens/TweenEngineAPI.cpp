/*
 * Maps the numbers of the interface to tweens of the engine's library. Each creating method passes
 * the library's new tween to Enter, which lists it in tweens_ under the next number; later calls
 * turn the number back into a tween. Find answers null for a number that is unknown or whose tween
 * has ended, so most setters then do nothing, while Require throws for a number never given out.
 * Tweens moved by GoTo are also held in halted_ until they are completed, restarted or swept out
 * by ForgetEnded.
 */
#include "media/tweens/TweenEngineAPI.h"

#include <stdexcept>

#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "media/tweens/TweenParameter.h"

namespace Morvik {

namespace {

// Asked of the current client at every call, so no reference to a library is kept between calls.
engine::Tweens& Library() { return engine::Client::Current().Of<engine::Tweens>(); }

}  // namespace

// Mode, cycles and callbackOnFinish are left unnamed and unused: the tween goes one way, once.
void TweenEngineAPI::Tween(engine::Transform* transform, const engine::Event<>& callback,
                           TweenParameter parameter, const engine::Vector3& start,
                           const engine::Vector3& target, float time, float delay, TweenMode, int32_t, bool) {
  if (!transform) return;
  int32_t id;
  if (parameter == TweenParameter::Position) {
    // The library is given only an end, so the start value is put in place first. This happens at
    // once, even when a delay follows.
    transform->SetLocalPosition(start);
    id = AnimLocalMove(transform, target, time, false);
  } else if (parameter == TweenParameter::Scale) {
    transform->SetLocalScale(start);
    id = AnimScale(transform, target, time);
  } else {
    // Other parameters create no tween, and the callback isn't called.
    return;
  }
  // Goes through SetDelay, so the -1 that means no delay in TweenBase becomes 0.
  SetDelay(id, delay);
  OnComplete(id, callback);
}

// The overloads differ only in the value's type, which is named to the library explicitly. Getter
// and setter arrive by value and are moved on, which spares another copy of what they captured.
int32_t TweenEngineAPI::To(engine::Object* owner, std::function<double()> getter,
                           std::function<void(double)> setter, double end, float duration) {
  return Enter(Library().To<double>(owner, std::move(getter), std::move(setter), end, duration));
}

int32_t TweenEngineAPI::To(engine::Object* owner, std::function<float()> getter,
                           std::function<void(float)> setter, float end, float duration) {
  return Enter(Library().To<float>(owner, std::move(getter), std::move(setter), end, duration));
}

int32_t TweenEngineAPI::To(engine::Object* owner, std::function<std::string()> getter,
                           std::function<void(const std::string&)> setter, const std::string& end,
                           float duration) {
  return Enter(Library().To<std::string>(owner, std::move(getter), std::move(setter), end, duration));
}

int32_t TweenEngineAPI::To(engine::Object* owner, std::function<engine::Vector2()> getter,
                           std::function<void(const engine::Vector2&)> setter, const engine::Vector2& end,
                           float duration) {
  return Enter(Library().To<engine::Vector2>(owner, std::move(getter), std::move(setter), end, duration));
}

int32_t TweenEngineAPI::To(engine::Object* owner, std::function<engine::Vector3()> getter,
                           std::function<void(const engine::Vector3&)> setter, const engine::Vector3& end,
                           float duration) {
  return Enter(Library().To<engine::Vector3>(owner, std::move(getter), std::move(setter), end, duration));
}

int32_t TweenEngineAPI::To(engine::Object* owner, std::function<engine::Vector4()> getter,
                           std::function<void(const engine::Vector4&)> setter, const engine::Vector4& end,
                           float duration) {
  return Enter(Library().To<engine::Vector4>(owner, std::move(getter), std::move(setter), end, duration));
}

int32_t TweenEngineAPI::To(engine::Object* owner, std::function<engine::Quaternion()> getter,
                           std::function<void(const engine::Quaternion&)> setter, const engine::Vector3& end,
                           float duration) {
  // Doesn't use the generic To, because the animated value is a quaternion while the end is a
  // vector of Euler angles.
  return Enter(Library().TurnTo(owner, std::move(getter), std::move(setter), end, duration));
}

int32_t TweenEngineAPI::To(engine::Object* owner, std::function<engine::Rect()> getter,
                           std::function<void(const engine::Rect&)> setter, const engine::Rect& end,
                           float duration) {
  return Enter(Library().To<engine::Rect>(owner, std::move(getter), std::move(setter), end, duration));
}

int32_t TweenEngineAPI::To(engine::Object* owner, std::function<engine::Padding()> getter,
                           std::function<void(const engine::Padding&)> setter, const engine::Padding& end,
                           float duration) {
  return Enter(Library().To<engine::Padding>(owner, std::move(getter), std::move(setter), end, duration));
}

int32_t TweenEngineAPI::To(engine::Object* owner, std::function<int32_t()> getter,
                           std::function<void(int32_t)> setter, int32_t end, float duration) {
  return Enter(Library().To<int32_t>(owner, std::move(getter), std::move(setter), end, duration));
}

int32_t TweenEngineAPI::To(engine::Object* owner, std::function<engine::Color()> getter,
                           std::function<void(const engine::Color&)> setter, const engine::Color& end,
                           float duration) {
  return Enter(Library().To<engine::Color>(owner, std::move(getter), std::move(setter), end, duration));
}

int32_t TweenEngineAPI::To(engine::Object* owner, std::function<uint32_t()> getter,
                           std::function<void(uint32_t)> setter, uint32_t end, float duration) {
  return Enter(Library().To<uint32_t>(owner, std::move(getter), std::move(setter), end, duration));
}

int32_t TweenEngineAPI::AnimLocalMove(engine::Transform* transform, const engine::Vector3& end,
                                      float duration, bool snapping) {
  return Enter(Library().MoveTo(transform, end, duration, engine::TweenAxis::All, snapping));
}

int32_t TweenEngineAPI::AnimLocalMoveX(engine::Transform* transform, float end, float duration,
                                       bool snapping) {
  // The axis picks the component that moves; the zeros only fill the vector and aren't targets for
  // Y and Z.
  return Enter(Library().MoveTo(transform, {end, 0, 0}, duration, engine::TweenAxis::X, snapping));
}

int32_t TweenEngineAPI::AnimLocalMoveY(engine::Transform* transform, float end, float duration,
                                       bool snapping) {
  return Enter(Library().MoveTo(transform, {0, end, 0}, duration, engine::TweenAxis::Y, snapping));
}

int32_t TweenEngineAPI::AnimLocalMoveZ(engine::Transform* transform, float end, float duration,
                                       bool snapping) {
  return Enter(Library().MoveTo(transform, {0, 0, end}, duration, engine::TweenAxis::Z, snapping));
}

int32_t TweenEngineAPI::AnimScale(engine::Transform* transform, const engine::Vector3& end, float duration) {
  return Enter(Library().ScaleTo(transform, end, duration));
}

int32_t TweenEngineAPI::AnimScaleX(engine::Transform* transform, float end, float duration) {
  // As with the moves, the zeros are fillers: the axis keeps them from shrinking the other two
  // components.
  return Enter(Library().ScaleTo(transform, {end, 0, 0}, duration, engine::TweenAxis::X));
}

int32_t TweenEngineAPI::AnimScaleY(engine::Transform* transform, float end, float duration) {
  return Enter(Library().ScaleTo(transform, {0, end, 0}, duration, engine::TweenAxis::Y));
}

int32_t TweenEngineAPI::AnimScaleZ(engine::Transform* transform, float end, float duration) {
  return Enter(Library().ScaleTo(transform, {0, 0, end}, duration, engine::TweenAxis::Z));
}

int32_t TweenEngineAPI::AnimRotate(engine::Transform* transform, const engine::Vector3& end, float duration,
                                   RotateMode mode) {
  return Enter(Library().RotateTo(transform, end, duration, mode));
}

int32_t TweenEngineAPI::AnimLocalRotate(engine::Transform* transform, const engine::Vector3& end,
                                        float duration, RotateMode mode) {
  return Enter(Library().RotateLocallyTo(transform, end, duration, mode));
}

// A sequence is entered like a tween and takes its number from the same count, so the setters work
// on it too.
int32_t TweenEngineAPI::CreateSequence() { return Enter(Library().CreateSequence()); }

// Differs from CreateSequenceComplex only in the member function given to Combine: Append puts
// each part after the one before, Join puts it beside.
int32_t TweenEngineAPI::CreateSequence(const std::vector<int32_t>& tweens, int32_t loops) {
  return Combine(tweens, loops, &engine::Sequence::Append);
}

int32_t TweenEngineAPI::CreateSequenceComplex(const std::vector<int32_t>& tweens, int32_t loops) {
  return Combine(tweens, loops, &engine::Sequence::Join);
}

int32_t TweenEngineAPI::Combine(const std::vector<int32_t>& tweens, int32_t loops,
                                void (engine::Sequence::*add)(engine::Tween*)) {
  engine::Sequence* sequence = Library().CreateSequence();
  // Entered before the parts are looked up, so the sequence's number is higher than that of any
  // part made earlier.
  int32_t id = Enter(sequence);
  // A number never given out throws here and ends the call. One whose tween has ended is no error
  // to Require and yields a null pointer.
  for (int32_t part : tweens) (sequence->*add)(Require(part));
  sequence->loops = loops;
  return id;
}

void TweenEngineAPI::AppendInterval(int32_t sequence, float time) {
  // The number of a tween that is no sequence is passed over, but one never given out throws.
  if (auto* found = As<engine::Sequence>(Require(sequence))) found->AppendInterval(time);
}

void TweenEngineAPI::Append(int32_t sequence, int32_t id) {
  auto* found = As<engine::Sequence>(Require(sequence));
  // Looked up before `found` is tested, so a wrong tween number throws even if the first number
  // isn't a sequence.
  engine::Tween* tween = Require(id);
  if (found) found->Append(tween);
}

float TweenEngineAPI::GetDuration(int32_t id) {
  engine::Tween* tween = Find(id);
  // An ended tween also gives 0, so the result doesn't tell it from one without length.
  return tween ? tween->Duration() : 0;
}

float TweenEngineAPI::GetTimeScale(int32_t id) {
  engine::Tween* tween = Find(id);
  return tween ? tween->timeScale : 0;
}

void TweenEngineAPI::SetRelative(int32_t id, bool relative) {
  if (engine::Tween* tween = Find(id)) tween->relative = relative;
}

void TweenEngineAPI::SetTarget(int32_t id, engine::Object* target) {
  if (engine::Tween* tween = Find(id)) tween->SetTarget(target);
}

void TweenEngineAPI::SetEase(int32_t id, Ease ease) {
  if (engine::Tween* tween = Find(id)) tween->ease = ease;
}

void TweenEngineAPI::SetDelay(int32_t id, float delay) {
  // Negative delays count as none: -1 becomes 0, and 0.5 stays 0.5.
  if (engine::Tween* tween = Find(id)) tween->delay = std::max(delay, 0.f);
}

void TweenEngineAPI::OnComplete(int32_t id, const engine::Event<>& callback) {
  // Replaces the callback set before; a tween has only one for its completion.
  if (engine::Tween* tween = Find(id)) tween->completed = callback;
}

void TweenEngineAPI::OnStart(int32_t id, const engine::Event<>& callback) {
  if (engine::Tween* tween = Find(id)) tween->started = callback;
}

void TweenEngineAPI::SetTimeScale(int32_t id, float scale) {
  if (engine::Tween* tween = Find(id)) tween->timeScale = scale;
}

void TweenEngineAPI::Kill(int32_t id) {
  if (engine::Tween* tween = Find(id)) tween->Kill();
}

void TweenEngineAPI::SetLoops(int32_t id, int32_t loops, LoopType type) {
  engine::Tween* tween = Find(id);
  // Both settings belong together, so an ended tween gets neither.
  if (!tween) return;
  tween->loops = loops;
  tween->loopType = type;
}

void TweenEngineAPI::Complete(int32_t id) {
  engine::Tween* tween = Find(id);
  // Released before the tween completes: if its callback calls GoTo on the same number, the entry
  // made there survives.
  halted_.erase(id);
  if (tween) tween->Complete();
}

// Acts on the library as a whole, not just on the tweens listed here.
void TweenEngineAPI::GlobalTimeScale(float scale) { Library().SetTimeScale(scale); }

void TweenEngineAPI::GoTo(int32_t id, float position) {
  engine::Tween* tween = Find(id);
  if (!tween) return;
  // Keeps the tween listed as halted while it stands at the given time. A second GoTo on the
  // number just overwrites the entry.
  halted_[id] = tween;
  tween->GoTo(position);
}

void TweenEngineAPI::Restart(int32_t id) {
  engine::Tween* tween = Find(id);
  // Taken off the halted list first, as in Complete, since the tween is to play again.
  halted_.erase(id);
  if (tween) tween->Restart();
}

int32_t TweenEngineAPI::LiveCount() {
  // Ended tweens stay in the table until a sweep, so one is made before counting.
  ForgetEnded();
  return static_cast<int32_t>(tweens_.size());
}

// Numbers only rise and aren't reused after a sweep, so an old number can't reach a newer tween.
// Sweeping happens only when the table has reached its limit, which keeps most calls cheap.
int32_t TweenEngineAPI::Enter(engine::Tween* tween) {
  if (tweens_.size() >= mostEntries_) ForgetEnded();
  tweens_[++count_] = tween;
  return count_;
}

void TweenEngineAPI::ForgetEnded() {
  std::erase_if(halted_, [](const auto& entry) { return !entry.second->CanPlay(); });
  std::erase_if(tweens_, [](const auto& entry) { return !entry.second; });
  // The next sweep waits until the table has doubled, with 64 as the least: 100 entries left give
  // a limit of 200, and 10 left give 64. The cost of a sweep is thus spread over many new tweens.
  mostEntries_ = std::max<size_t>(64, tweens_.size() * 2);
}

engine::Tween* TweenEngineAPI::Find(int32_t id) {
  auto entry = tweens_.find(id);
  // The entry can outlast its tween, so a number that is found may still give null.
  return entry != tweens_.end() ? entry->second.Get() : nullptr;
}

engine::Tween* TweenEngineAPI::Require(int32_t id) {
  // With count_ at 5, the numbers 0 and 6 throw, while 3 passes and gives null if its tween has
  // ended. This separates a caller's mistake from a tween that is simply over.
  if (id < 1 || id > count_) throw std::out_of_range("There is no tween " + std::to_string(id));
  return Find(id);
}

ENGINE_TYPE(TweenEngineAPI)

}  // namespace Morvik
