#include "engine/scene/Scenes.h"

#include <algorithm>

#include "engine/scene/Client.h"

namespace engine {

namespace {

constexpr int mostRounds = 1000;

template <class Function>
void ForEach(SceneObject* object, Function function) {
  function(object);
  for (Component* component : object->Components()) function(component);
  for (Transform* child : object->transform->Children()) ForEach(child->object, function);
}

// Walks a list that the calls may change. Each call is harmless when it is repeated, so the walk starts anew
// where the list has moved.
template <class Function>
void ForEachChild(SceneObject* object, Function function) {
  const std::vector<Transform*>& children = object->transform->Children();
  for (size_t i = 0; i < children.size();) {
    Transform* child = children[i];
    function(child->object);
    i = i < children.size() && children[i] == child ? i + 1 : 0;
  }
}

}  // namespace

void Ticks::Add(Component* component) { added_.push_back({component->order_, component}); }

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
  std::sort(added_.begin(), added_.end(), byOrder);
  auto middle = static_cast<ptrdiff_t>(entries_.size());
  entries_.insert(entries_.end(), added_.begin(), added_.end());
  std::inplace_merge(entries_.begin(), entries_.begin() + middle, entries_.end(), byOrder);
  added_.clear();
}

template <class Callback>
void Ticks::Run(Callback callback) {
  Tidy();
  // Nothing joins or moves while it runs: who comes waits in `added_`, who goes leaves a hole.
  for (size_t i = 0; i < entries_.size(); i++) {
    try {
      for (; i < entries_.size(); i++) {
        if (Component* component = entries_[i].component) callback(component);
      }
    } catch (...) {
      Log::Exception(std::current_exception(), entries_[i].component);
    }
  }
}

Scenes::~Scenes() { FreeCleared(); }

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
      self(self, place->Children());
    }
  };
  search(search, roots_);
  return found;
}

// Coming to life

void Scenes::Enter(SceneObject* root, Transform* parent) {
  if (!parent || !parent->object->template_) Unseal(root);
  root->transform->Attach(parent);
  root->transform->Touch();
  if (!root->template_) Update(root);
}

void Scenes::Unseal(SceneObject* object) {
  object->template_ = false;
  for (Transform* child : object->transform->children_) Unseal(child->object);
}

void Scenes::Update(SceneObject* root) {
  Transform* parent = root->transform->parent_;
  // What is moved out of a destroyed tree survives; what is moved into one ends with it.
  if (!root->dying_ && root->doomed_ != (parent && parent->object->doomed_)) Doom(root, !root->doomed_);
  SetActivity(root);
  if (root->activeSelf_ && !root->created_ && (!parent || parent->object->created_)) Create(root);
  Settle(root);
}

void Scenes::SetActivity(SceneObject* object) {
  Transform* parent = object->transform->parent_;
  bool active = object->activeSelf_ && !object->clearing_ && (!parent || parent->object->active_);
  if (object->active_ == active) return;
  object->active_ = active;
  for (Transform* child : object->transform->children_) SetActivity(child->object);
}

void Scenes::Create(SceneObject* object) {
  object->created_ = true;
  for (size_t i = 0; i < object->components_.size(); i++) Create(object->components_[i]);
  ForEachChild(object, [&](SceneObject* child) {
    if (child->activeSelf_ && !child->created_ && !child->doomed_) Create(child);
  });
}

void Scenes::Create(Component* component) {
  if (component->created_ || component->doomed_) return;
  component->created_ = true;
  Log::Guard(component, [&] { component->WhenCreated(); });
}

void Scenes::Settle(SceneObject* object) {
  for (size_t i = 0; i < object->components_.size(); i++) {
    Component* component = object->components_[i];
    Settle(component);
    if (!object->active_ && component->routines_) component->StopAllRoutines();
  }
  ForEachChild(object, [&](SceneObject* child) { Settle(child); });
}

void Scenes::Settle(Component* component) {
  bool on = component->object->active_ && component->enabled_ && component->created_;
  if (component->on_ == on || (on && component->doomed_)) return;
  component->on_ = on;
  if (on) {
    if (component->started_) {
      List(component);
    } else {
      toStart_.push_back(component);
    }
    Log::Guard(component, [&] { component->WhenEnabled(); });
  } else {
    Unlist(component);
    Log::Guard(component, [&] { component->WhenDisabled(); });
  }
}

void Scenes::List(Component* component) {
  int32_t callbacks = component->Callbacks();
  if (callbacks & Component::Frame) frames_.Add(component);
  if (callbacks & Component::Step) steps_.Add(component);
}

void Scenes::Unlist(Component* component) {
  if (!component->started_) return;
  int32_t callbacks = component->Callbacks();
  if (callbacks & Component::Frame) frames_.Remove(component);
  if (callbacks & Component::Step) steps_.Remove(component);
}

void Scenes::RunStarts() {
  std::vector<Component*> waiting = std::exchange(toStart_, {});
  std::sort(waiting.begin(), waiting.end(),
            [](const Component* a, const Component* b) { return a->order_ < b->order_; });
  for (Component* component : waiting) {
    if (component->started_ || !component->on_ || component->doomed_) continue;
    component->started_ = true;
    List(component);
    Log::Guard(component, [&] { component->WhenStarted(); });
  }
}

void Scenes::Changeover() {
  for (int round = 0; round < mostRounds; round++) {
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

// Coming to an end

void Scenes::Destroy(Object* target) {
  Scenes& scenes = Client::Current().scenes;
  if (auto* object = As<SceneObject>(target)) {
    if (object->dying_ || object->template_) return;
    object->transform->Detach();
    object->dying_ = true;
    scenes.Doom(object, true);
    scenes.dying_.push_back(object);
  } else if (auto* component = As<Component>(target)) {
    if (component->doomed_ || component->object->template_) return;
    if (component == component->transform) {
      return Log::Error("A scene object can't be without its transform: destroy the object", component);
    }
    scenes.Doom(component, true);
    scenes.dying_.push_back(component);
  }
}

void Scenes::Doom(SceneObject* object, bool doomed) {
  object->doomed_ = doomed;
  detail::TetherOf(object)->alive = !doomed;
  for (Component* component : object->components_) Doom(component, doomed);
  for (Transform* child : object->transform->children_) Doom(child->object, doomed);
}

void Scenes::Doom(Component* component, bool doomed) {
  component->doomed_ = doomed;
  detail::TetherOf(component)->alive = !doomed;
  if (!component->on_ || !component->started_) return;
  Unlist(component);
  if (!doomed) List(component);
}

void Scenes::ClearAway() {
  // A callback that closes the scene comes back here: nothing may be cleared twice, and nothing left out.
  while (!dying_.empty()) {
    for (size_t i = 0; i < dying_.size(); i++) {
      Object* target = std::exchange(dying_[i], nullptr);
      if (auto* object = As<SceneObject>(target)) {
        Clear(object);
      } else if (target) {
        Clear(static_cast<Component*>(target));
      }
    }
    std::erase(dying_, nullptr);
  }
}

void Scenes::Clear(SceneObject* object) {
  if (detail::TetherOf(object)->cleared) return;  // with an object that it had been moved into
  // Its own callbacks still find their references set.
  ForEach(object, [](Object* part) { detail::TetherOf(part)->alive = true; });
  object->clearing_ = true;
  SetActivity(object);
  Settle(object);
  CallDestroy(object);
  ForEach(object, [](Object* part) {
    detail::Tether* tether = detail::TetherOf(part);
    tether->alive = false;
    tether->cleared = true;
  });
  cleared_.push_back(object);
}

void Scenes::CallDestroy(SceneObject* object) {
  for (size_t i = 0; i < object->components_.size(); i++) CallDestroy(object->components_[i]);
  ForEachChild(object, [&](SceneObject* child) { CallDestroy(child); });
}

void Scenes::CallDestroy(Component* component) {
  if (!component->created_) return;
  component->created_ = false;
  Log::Guard(component, [&] { component->WhenDestroyed(); });
}

void Scenes::Clear(Component* component) {
  detail::Tether* tether = detail::TetherOf(component);
  if (tether->cleared) return;  // with its object
  tether->alive = true;
  component->enabled_ = false;
  Settle(component);
  component->StopAllRoutines();
  CallDestroy(component);
  tether->alive = false;
  component->StopAllRoutines();  // that its last callback has started
  tether->cleared = true;
  std::erase(component->object->components_, component);
  clearedComponents_.push_back(component);
}

void Scenes::FreeCleared() {
  frames_.Tidy();
  steps_.Tidy();
  std::erase_if(toStart_, [](const Component* component) { return !component->on_; });
  // Destructors may end records, but touch no scene objects.
  for (Component* component : std::exchange(clearedComponents_, {})) delete component;
  for (SceneObject* object : std::exchange(cleared_, {})) delete object;
}

void Scenes::Close() {
  for (Transform* root : std::vector<Transform*>(roots_)) {
    if (!root->object->kept_) Destroy(root->object);
  }
  ClearAway();
}

void Scenes::Pause(bool paused) {
  for (Component* component : All<Component>()) {
    if (component->on_) Log::Guard(component, [&] { component->WhenPaused(paused); });
  }
}

void Scenes::Quit() {
  loads_.clear();
  for (Component* component : All<Component>()) {
    if (component->on_) Log::Guard(component, [&] { component->WhenQuitting(); });
  }
  // What was destroyed but not yet cleared away is no root any more.
  for (int round = 0; round < mostRounds && !(roots_.empty() && dying_.empty()); round++) {
    for (Transform* root : std::vector<Transform*>(roots_)) Destroy(root->object);
    ClearAway();
  }
}

}  // namespace engine
