/*
 * Holds the animation items a view plays for one event, lets callers edit, copy and retime them,
 * and runs them as tween sequences. Play stops the previous run, has CreateSequences fill
 * `sequences_` with one id for each target and type, and starts those; their ends come back
 * through CallBack, which tells the view once, when the longest is done. A play that yields no
 * sequence reports through a coroutine instead. An id that has ended leaves the view's
 * `animationsID_` at once but stays in `sequences_` until ClearSequences.
 */
#include "ui/views/UTAnimation.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "core/routines/ICoroutines.h"
#include "core/services/OptionalServices.h"
#include "core/toolkit/UTToolBox.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "media/tweens/ITweenAnimation.h"
#include "ui/views/UTView.h"

namespace RUDevuz {

using Morvik::UTToolBox;

// Items

UTAnimation::Item::Item(UTAnimation::Type type, std::string target, const engine::Vector4& newValue,
                        Morvik::Ease ease, float time, float delay, int32_t loops, bool relative, bool random,
                        bool rNegative, float rndTime, float indexBasedDelay)
    : type(type),
      target(std::move(target)),
      newValue(newValue),
      time(time),
      ease(ease),
      delay(delay),
      loops(loops),
      relative(relative),
      random(random),
      rNegative(rNegative),
      rndTime(rndTime),
      indexBasedDelay(indexBasedDelay),
      defaultTime(time) {}

UTAnimation::Item* UTAnimation::Item::Clone(const std::string& newTarget) const {
  // Takes every field along, `defaultTime` included, so a copy of a scaled item still scales from
  // the authored time.
  Item* copy = New<Item>(*this);
  if (!newTarget.empty()) copy->target = newTarget;
  return copy;
}

bool UTAnimation::Item::CheckErrors(UTView* view) {
  if (target.empty() || target == view->Name()) target = UTToolBox::WholeViewAnimationTarget;
  return true;
}

std::string UTAnimation::Item::ToString() {
  return engine::Text::Format("TYPE={0} TARGET={1} V={2} T={3} D={4} L={5}", type, target, newValue, time,
                              delay, loops);
}

void UTAnimation::Item::Describe(engine::Type& type) {
  // In this order, so that the usual item is one short list: ["Scale", "Entire", [1, 1], 0.2, "OutBack"].
  type.Field("type", &Item::type);
  type.Field("target", &Item::target);
  type.Field("newValue", &Item::newValue);
  type.Field("time", &Item::time);
  type.Field("ease", &Item::ease);
  type.Field("delay", &Item::delay);
  type.Field("loops", &Item::loops);
  type.Field("relative", &Item::relative);
  type.Field("random", &Item::random);
  type.Field("rNegative", &Item::rNegative);
  type.Field("rndTime", &Item::rndTime);
  type.Field("indexBasedDelay", &Item::indexBasedDelay);
  type.Field("defaultTime", &Item::defaultTime);
  type.Field("useDepth", &Item::useDepth);
  type.Field("enabled", &Item::enabled);
}
ENGINE_TYPE(UTAnimation::Item)

// Changing a set

UTAnimation::UTAnimation(UTView* view, UIAnimationEvent event) : evnt(event), view(view) {}

UTAnimation* UTAnimation::Add(Item* item) {
  if (item) items.push_back(item);
  return this;
}

std::vector<Ref<UTAnimation::Item>>& UTAnimation::Remove(Item* item) {
  const auto place = std::find(items.begin(), items.end(), item);
  if (place != items.end()) items.erase(place);
  return items;
}

void UTAnimation::Clear() {
  ClearSequences();
  items.clear();
  enabled = true;
}

void UTAnimation::SetTime(float time, bool coefficient) {
  for (Item* item : items) {
    // Scaling starts from the saved time, not from the last result: 0.4 s scaled by 0.5 gives 0.2,
    // and then by 2 gives 0.8.
    if (coefficient && item->defaultTime == 0) item->defaultTime = item->time;
    item->time = coefficient ? item->defaultTime * time : time;
  }
}

void UTAnimation::SetDelay(float seconds) {
  for (Item* item : items) item->delay = seconds;
}

void UTAnimation::SetIBDDelay(float seconds) {
  for (Item* item : items) item->indexBasedDelay = seconds;
}

void UTAnimation::SetEase(Morvik::Ease ease) {
  for (Item* item : items) item->ease = ease;
}

void UTAnimation::SetLoops(int32_t loops) {
  for (Item* item : items) item->loops = loops;
}

void UTAnimation::SetTimeForItem(int32_t n, float time) {
  if (n >= 0 && n < Count()) items[n]->time = time;
}

void UTAnimation::SetValueForFirst(Type type, const engine::Vector4& value) {
  const auto first = std::ranges::find_if(items, [&](Item* item) { return item->type == type; });
  if (first != items.end()) (*first)->newValue = value;
}

UTAnimation* UTAnimation::Clone(UTView* target, const UTAnimation* old) const {
  // Settings not named here, `enabled` among them, start at their defaults.
  auto* copy = New<UTAnimation>(target, evnt);
  copy->cyclic = (old ? old : this)->cyclic;
  copy->delay = (old ? old : this)->delay;
  for (const Item* item : items) {
    const bool isThere = UTToolBox::FindDeepChild(target->transform, item->target);
    copy->Add(item->Clone(isThere ? item->target : std::string(UTToolBox::WholeViewAnimationTarget)));
  }
  return copy;
}

void UTAnimation::Set(const UTAnimation* other) {
  cyclic = other->cyclic;
  childrenAnimationInterval = other->childrenAnimationInterval;
  view = other->view;
  // The list is copied but its items are shared, so SetTime on one set retimes the other as well,
  // while Add and Remove stay separate.
  items = other->items;
  enabled = other->enabled;
  delay = other->delay;
}

float UTAnimation::TotalTime() const {
  engine::Map<std::string, engine::Map<Type, float>> chains;
  float longest = 0;
  for (const Item* item : items) {
    // Sums within one target and type, then takes the greatest sum: Scale items of 0.1 + 0.2 and 0
    // + 0.3 on one widget make 0.6, and a Move of 0.5 beside them changes nothing.
    longest =
        std::max(longest, chains[item->target][item->type] += std::abs(item->delay) + std::abs(item->time));
  }
  return longest;
}

// Playing

void UTAnimation::Play(int32_t index) {
  Stop();
  Morvik::ITweenAnimation* tweens = UTView::TweenEngine();
  if (enabled && tweens) CreateSequences(index);
  // The report waits for the end of the frame because the view may launch a cyclic set again from
  // within it: reported at once, a set with nothing to play would call itself without end.
  // `report_` keeps the routine so that Stop can cancel it.
  if (sequences_.empty()) {
    if (auto* coroutines = UTView::Coroutines())
      coroutines->StartStaticCoroutine(this, ReportAtFrameEnd(), &report_);
    return;
  }

  isPlaying = true;
  std::vector<int32_t> ids;
  for (auto [target, byType] : sequences_) {
    for (auto [type, id] : byType) ids.push_back(id);
  }
  int32_t longest = -1;  // the last among equals
  for (float duration = -1; int32_t id : ids) {
    // Only a shorter one is passed over, so of 0.5, 0.8 and 0.8 the third wins; starting from -1
    // lets a length of 0 count.
    if (tweens->GetDuration(id) < duration) continue;
    duration = tweens->GetDuration(id);
    longest = id;
  }
  for (int32_t id : ids) {
    // The handler goes on before Restart, so that the end of a very short sequence isn't missed.
    tweens->OnComplete(id, {this, [this, id, longest] { CallBack(id, id == longest); }});
    tweens->GoTo(id, 0);
    tweens->Restart(id);
  }
}

Routine UTAnimation::ReportAtFrameEnd() {
  co_await FrameEnd();
  report_ = nullptr;  // the report may play this set again, which stops what stands there
  CallBack(-1, true);
}

void UTAnimation::CallBack(int32_t id, bool longest) {
  if (!view) return;
  std::erase(view->animationsID_, id);
  if (!longest) return;
  // Cleared before the view hears of it: its report may launch this set again, and clearing
  // afterwards would mark the new run as stopped.
  isPlaying = false;
  view->AnimationCallBack(evnt);
}

void UTAnimation::Stop() {
  ClearSequences();
  std::exchange(report_, nullptr).Stop();
  isPlaying = false;
}

void UTAnimation::ClearSequences() {
  if (sequences_.empty()) return;
  // When the client ends, the service may be gone before the view.
  const bool hasService = Morvik::OptionalServices::TweenEngine();
  Morvik::ITweenAnimation* tweens = hasService ? UTView::TweenEngine() : nullptr;
  for (auto [target, byType] : sequences_) {
    for (auto [type, id] : byType) {
      if (tweens) tweens->Kill(id);
      // A killed id must not stay listed, since UTView::CompleteAnimations completes whatever it
      // finds there.
      if (view) std::erase(view->animationsID_, id);
    }
  }
  sequences_.clear();
}

// `view` isn't among the fields; UTView::GetSet fills it in when it is empty.
void UTAnimation::Describe(engine::Type& type) {
  type.Field("evnt", &UTAnimation::evnt);
  type.Field("items", &UTAnimation::items);
  type.Field("enabled", &UTAnimation::enabled);
  type.Field("cyclic", &UTAnimation::cyclic);
  type.Field("delay", &UTAnimation::delay);
  type.Field("disableOnComplete", &UTAnimation::disableOnComplete);
  type.Field("killOnComplete", &UTAnimation::killOnComplete);
  type.Field("puppet", &UTAnimation::puppet);
  type.Field("childrenAnimationInterval", &UTAnimation::childrenAnimationInterval);
}
ENGINE_TYPE(UTAnimation)

}  // namespace RUDevuz
