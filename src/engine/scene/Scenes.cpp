/*
 * Brings components to life, calls them in each frame and step, and clears away what is destroyed.
 * A change of place or flag goes through Update, which settles life, activity, creation and
 * switching on, in this order, since each reads what the one before has set. Schedule then puts a
 * component on the list for starts, or once it has started, into the Ticks for its callbacks.
 * Callbacks may change the scene at nearly every point, so states are set before the call and
 * lists are walked by index or as copies.
 */
#include "engine/scene/Scenes.h"

#include <algorithm>
#include <set>

#include "engine/objects/Prefetch.h"
#include "engine/scene/Callout.h"
#include "engine/scene/Client.h"

namespace engine {

namespace {

// The bound for the loops in which callbacks can bring forth new work: ClearAway, Changeover and
// Quit.
constexpr int mostRounds = 1000;

// On while a clearing that would never end is broken off.
struct CreationStop {
  bool isOn = false;
};

}  // namespace

// Waits for the next Tidy, so that `entries_` doesn't grow during a run.
void Ticks::Add(Component* component) { added_.push_back({component->order_, component}); }

// Searches by order, which works because `entries_` stays sorted even with holes in it. It leaves
// a hole instead of erasing, so the index of a run under way stays right. Who isn't there may
// still be waiting in `added_`.
void Ticks::Remove(Component* component) {
  auto place = std::lower_bound(entries_.begin(), entries_.end(), component->order_,
                                [](const Entry& entry, uint64_t order) { return entry.order < order; });
  for (; place != entries_.end() && place->order == component->order_; ++place) {
    if (place->component != component) continue;
    place->component = nullptr;
    hasHoles_ = true;
    return;
  }
  std::erase_if(added_, [&](const Entry& entry) { return entry.component == component; });
}

void Ticks::Tidy() {
  if (hasHoles_) std::erase_if(entries_, [](const Entry& entry) { return !entry.component; });
  hasHoles_ = false;
  if (added_.empty()) return;
  auto byOrder = [](const Entry& a, const Entry& b) { return a.order < b.order; };
  // Only the newcomers are sorted, then merged in: 1, 4, 9 with 6 and 2 added gives 1, 2, 4, 6, 9.
  std::sort(added_.begin(), added_.end(), byOrder);
  auto middle = static_cast<ptrdiff_t>(entries_.size());
  entries_.insert(entries_.end(), added_.begin(), added_.end());
  std::inplace_merge(entries_.begin(), entries_.begin() + middle, entries_.end(), byOrder);
  added_.clear();
}

template <class Callback>
void Ticks::Run(Callback callback) {
  constexpr size_t ahead = 2;
  Tidy();
  // Nothing joins or moves while it runs: who comes waits in `added_`, who goes leaves a hole.
  for (size_t i = 0; i < entries_.size(); i++) {
    // The try stands around the inner loop, so it isn't entered anew for each component. When the
    // callback at 3 throws, that is logged and the outer loop goes on at 4.
    try {
      for (; i < entries_.size(); i++) {
        // Looks ahead in two stages: at 10 it fetches component 14, and the transform of component
        // 12, whose own memory was asked for at 8.
        if (i + 2 * ahead < entries_.size()) Prefetch(entries_[i + 2 * ahead].component);
        if (const Component* later = i + ahead < entries_.size() ? entries_[i + ahead].component : nullptr)
          Prefetch(later->transform);
        if (Component* component = entries_[i].component) callback(component);
      }
    } catch (...) {
      Log::Exception(std::current_exception(), entries_[i].component);
    }
  }
}

// Frees only what has been cleared, so Quit has to come before this for all that still stands in
// the scenes.
Scenes::~Scenes() { FreeCleared(); }

// Depth first, a parent before its children. An inactive object is passed over with all below it,
// as nothing below it can be active.
SceneObject* Scenes::Find(std::string_view name) const {
  SceneObject* found = nullptr;
  auto search = [&](auto& self, const std::vector<Transform*>& places) -> void {
    for (Transform* place : places) {
      if (found) return;
      if (!place->object->IsActive()) continue;
      if (place->object->name == name) {
        found = place->object;
      } else {
        self(self, place->Children());
      }
    }
  };
  search(search, roots_);
  return found;
}

std::vector<SceneObject*> Scenes::FindTagged(std::string_view tag) const {
  std::vector<SceneObject*> found;
  auto search = [&](auto& self, const std::vector<Transform*>& places) -> void {
    for (Transform* place : places) {
      if (!place->object->IsActive()) continue;
      if (place->object->tag == tag) found.push_back(place->object);
      // Goes on below a match too, so tagged objects inside one another are all found.
      self(self, place->Children());
    }
  };
  search(search, roots_);
  return found;
}

// Coming to life

// Callbacks may move the children about: each of those that it has now has its turn, wherever it is by then.
template <class Function>
void Scenes::ForEachChild(SceneObject* object, Function function) {
  // Uses the top of the shared stack and gives it back at the end. Walks inside the function do
  // the same above it, so they may move the memory, but not these entries.
  const size_t first = walk_.size();
  for (Transform* child : object->transform->children_) walk_.push_back(child->object);
  for (size_t i = first, end = walk_.size(); i < end; i++) function(walk_[i]);
  walk_.resize(first);
}

void Scenes::Enter(SceneObject* root, Transform* parent) {
  // What goes into a template stays sealed; anything else becomes a part of the scene.
  if (!parent || !parent->object->IsTemplate()) Unseal(root);
  root->transform->Attach(parent);
  root->transform->Touch();
  if (!root->IsTemplate()) Update(root);
}

void Scenes::Unseal(SceneObject* object) {
  object->stage_ = SceneObject::Stage::Placed;
  for (Transform* child : object->transform->children_) Unseal(child->object);
}

void Scenes::Update(SceneObject* root) {
  const bool isSaved = FollowParent(root);
  SetActivity(root);
  // A tree that is created already needs no second walk, unless it was saved: Create passes over
  // what is destroyed, so parts of it may have been left out.
  if (isSaved || root->stage_ != SceneObject::Stage::Created) Create(root);
  Settle(root);
}

void Scenes::SetActivity(SceneObject* object) {
  Transform* parent = object->transform->parent_;
  bool active = object->activeSelf_ && object->life_ < Life::Clearing && (!parent || parent->object->active_);
  // What is below depends on this only through `active_`, so when that stays the same, the walk
  // can end here.
  if (object->active_ == active) return;
  object->active_ = active;
  for (Transform* child : object->transform->children_) SetActivity(child->object);
}

void Scenes::Create(SceneObject* object) {
  constexpr auto created = SceneObject::Stage::Created;
  if (object->IsDestroyed()) return;
  const Transform* parent = object->transform->parent_;
  // Needs a parent that is created, so an object below an inactive one waits until that is
  // switched on. Once reached, the stage stays, also when the object is switched off later.
  if (object->activeSelf_ && (!parent || parent->object->stage_ == created)) object->stage_ = created;
  if (object->stage_ == created) {
    for (size_t i = 0; i < object->components_.size(); i++) Create(object->components_[i]);
  }
  ForEachChild(object, [&](SceneObject* child) { Create(child); });
}

void Scenes::Create(Component* component) {
  if (component->stage_ != Component::Stage::New || component->IsDestroyed()) return;
  if (Client::Current().Of<CreationStop>().isOn) return;
  // Set before the callback, so that a walk started inside it doesn't create the component twice.
  component->stage_ = Component::Stage::Created;
  Callout::To(component, [&] { component->WhenCreated(); });
}

void Scenes::Settle(SceneObject* object) {
  SettleComponents(object);
  ForEachChild(object, [&](SceneObject* child) { Settle(child); });
}

void Scenes::SettleComponents(SceneObject* object) {
  for (size_t i = 0; i < object->components_.size(); i++) {
    Component* component = object->components_[i];
    Settle(component);
    // Routines end when the object turns inactive; a component that is merely disabled keeps them
    // here.
    if (!object->active_ && component->routines_) component->StopAllRoutines();
  }
}

void Scenes::Settle(Component* component) {
  const bool on = component->object->active_ && component->enabled_ &&
                  component->stage_ != Component::Stage::New && component->life_ < Life::Clearing;
  // A destroyed component is no longer switched on, but one that is on must still get its disable
  // callback when its clearing begins.
  if (component->on_ == on || (on && component->IsDestroyed())) return;
  // State and lists are brought up to date first: a callback that leads back here finds nothing
  // left to do, or a true change.
  component->on_ = on;
  Schedule(component);
  if (on) {
    Callout::To(component, [&] { component->WhenEnabled(); });
  } else {
    Callout::EndTo(component, [&] { component->WhenDisabled(); });
  }
}

void Scenes::Schedule(Component* component) {
  const bool runs = component->on_ && !component->IsDestroyed();
  if (component->stage_ != Component::Stage::Started) {
    // One that goes off and on again before its start is in the list twice. RunStarts takes the
    // first and skips the second, which is Started by then.
    if (runs) toStart_.push_back(component);
    return;
  }
  // `listed_` remembers whether the component is in the Ticks, so it is neither added twice nor
  // removed without having been added.
  if (std::exchange(component->listed_, runs) == runs) return;
  const int32_t callbacks = component->Callbacks();
  if (callbacks & Component::Frame) runs ? frames_.Add(component) : frames_.Remove(component);
  if (callbacks & Component::Step) runs ? steps_.Add(component) : steps_.Remove(component);
}

void Scenes::RunStarts() {
  // Whoever is switched on by these starts goes into the emptied list and has its turn in the next
  // round of Changeover.
  std::vector<Component*> waiting = std::exchange(toStart_, {});
  const auto byOrder = [](const Component* a, const Component* b) { return a->order_ < b->order_; };
  // They mostly come in their order.
  if (!std::is_sorted(waiting.begin(), waiting.end(), byOrder))
    std::sort(waiting.begin(), waiting.end(), byOrder);
  for (Component* component : waiting) {
    if (component->stage_ == Component::Stage::Started || !component->on_ || component->IsDestroyed())
      continue;
    // Schedule adds to the Ticks only what is Started, so the stage comes first. WhenStarted comes
    // last: if it destroys the component, that takes it out again.
    component->stage_ = Component::Stage::Started;
    Schedule(component);
    Callout::To(component, [&] { component->WhenStarted(); });
  }
}

void Scenes::ClearAway() {
  // A callback that closes the scene comes back here, and goes on where this has come to.
  int round = 0;
  for (; cleared_ < destroyed_.size(); round++) {
    // The rest can't wait: it may hang on what is freed with this frame. But who isn't created has no last
    // callbacks, and so no heirs.
    if (round == mostRounds) {
      Log::Error("Destroyed objects keep creating others: those from here on get no callbacks");
      Client::Current().Of<CreationStop>().isOn = true;
    }
    // Counted before Clear runs, so a ClearAway from inside a callback goes on with the next one.
    // If the second of three destroys two more, this round ends at 3 and the next at 5.
    for (const size_t end = destroyed_.size(); cleared_ < end;) Clear(destroyed_[cleared_++]);
  }
  // Only the call that switched the stop on has gone past the bound, so only that one switches it
  // off.
  if (round > mostRounds) Client::Current().Of<CreationStop>().isOn = false;
}

void Scenes::Changeover() {
  for (int round = 0; round < mostRounds; round++) {
    // Before the starts, so that last callbacks come first and what they create can start in the
    // same round.
    ClearAway();
    if (toStart_.empty()) return;
    RunStarts();
  }
  Log::Error("Objects keep creating or destroying each other: the rest waits for the next frame");
}

void Scenes::RunSteps() {
  steps_.Run([](Component* component) { component->EachStep(); });
}

void Scenes::RunFrames() {
  frames_.Run([](Component* component) { component->EachFrame(); });
}

template <class Call>
void Scenes::TellAll(const Call& call) {
  for (Component* component : All<Component>()) {
    // Asked when its turn comes, since an earlier callback may have switched the component off
    // after the list was made.
    if (component->on_) Callout::To(component, [&] { call(component); });
  }
}

void Scenes::Pause(bool paused) {
  TellAll([&](Component* component) { component->WhenPaused(paused); });
  // A second pass: all have heard of the pause before the first one saves.
  if (paused) TellAll([](Component* component) { component->WhenSaving(); });
}

void Scenes::Quit() {
  // Once more for what has come up meanwhile, such as the result of a match that ended with it.
  std::set<const Component*> told;
  for (int round = 0; round < 2; round++) {
    TellAll([&](Component* component) {
      // In the second round only those that weren't told in the first get the call.
      if (told.insert(component).second) component->WhenQuitting();
    });
  }
  TellAll([](Component* component) { component->WhenSaving(); });
  ClearAway();
  // Destroy callbacks may create new roots, so this repeats until none is left or the bound is
  // reached.
  for (int round = 0; round < mostRounds && !roots_.empty(); round++) DestroyRoots(true);
  loads_.clear();
}

}  // namespace engine
