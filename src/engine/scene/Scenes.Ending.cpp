// How scene objects and components come to their end: see Life.

#include "engine/scene/Scenes.h"

#include <algorithm>

#include "engine/scene/Callout.h"
#include "engine/scene/Client.h"

namespace engine {

namespace {

// Lists a parent before what is below it, so ClearTrees gives callbacks from the top of a tree
// downwards.
void CollectTree(SceneObject* object, std::vector<SceneObject*>& all) {
  all.push_back(object);
  for (Transform* child : object->transform->Children()) CollectTree(child->object, all);
}

}  // namespace

// The life stands both in the object and in its tether; a change that goes round this would let
// the two differ.
void Scenes::SetLife(SceneObject* object, Life life) {
  object->life_ = detail::TetherOf(object)->life = life;
}

// Schedule follows because the tick lists depend on the life as well: a component that is doomed
// has to leave them at once.
void Scenes::SetLife(Component* component, Life life) {
  component->life_ = detail::TetherOf(component)->life = life;
  Schedule(component);
}

void Scenes::SetTreeLife(SceneObject* root, Life life) {
  SetLife(root, life);
  for (Component* component : root->components_) {
    // A component that was destroyed by itself goes its own way: when its tree is saved, it must
    // not come back to life with it.
    if (!component->destroyedItself_) SetLife(component, life);
  }
  for (Transform* child : root->transform->children_) SetTreeLife(child->object, life);
}

// A tree takes over the life of its new parent while that is Alive or Doomed. Moved from a doomed
// parent to the top, it turns Alive again and the result is true, so Update creates what was
// skipped meanwhile. Moved below a doomed one, it is doomed too and the result is false.
bool Scenes::FollowParent(SceneObject* object) {
  if (object->destroyedItself_) return false;
  const Transform* parent = object->transform->parent_;
  const Life above = parent ? parent->object->life_ : Life::Alive;
  if (above < Life::Clearing) {
    if (object->life_ == above) return false;
    SetTreeLife(object, above);
    return above == Life::Alive;
  }
  // Who is cleared away with a tree was settled when that began: a latecomer has a turn of its own.
  if (object->life_ < Life::Clearing) Destroy(object);
  return false;
}

void Scenes::Destroy(Object* target) {
  Scenes& scenes = Client::Current().scenes;
  if (auto* object = As<SceneObject>(target)) {
    if (object->destroyedItself_ || object->IsTemplate()) return;
    // Out of its parent's list, it is no longer reached by walks from above, and stands in
    // `destroyed_` as a tree of its own.
    object->transform->Detach();
    object->destroyedItself_ = true;
    // One that is already going down with its parent keeps its life. If it is Clearing, the walk
    // under way still ends it, and Clear later passes it over.
    if (object->life_ == Life::Alive) scenes.SetTreeLife(object, Life::Doomed);
    scenes.destroyed_.push_back(object);
  } else if (auto* component = As<Component>(target)) {
    if (component->destroyedItself_ || component->object->IsTemplate()) return;
    if (component == component->transform) {
      return Log::Error("A scene object can't be without its transform: destroy the object", component);
    }
    if (component->life_ > Life::Clearing) return;
    component->destroyedItself_ = true;
    scenes.SetLife(component, Life::Doomed);
    scenes.destroyed_.push_back(component);
  }
}

void Scenes::DestroyNow(Object* target) {
  Destroy(target);
  // The target stays in `destroyed_`. ClearAway comes to it later, finds it no longer Doomed and
  // only counts it, which is what lets FreeCleared free it.
  Client::Current().scenes.Clear(target);
}

void Scenes::Close() {
  ClearAway();
  DestroyRoots(false);
}

void Scenes::DestroyRoots(bool keptToo) {
  // A copy, since Destroy takes each root out of `roots_`.
  std::vector<SceneObject*> roots;
  for (Transform* root : roots_) {
    if (keptToo || !root->object->kept_) roots.push_back(root->object);
  }
  for (SceneObject* root : roots) Destroy(root);
  // All roots in one call: every one of them is switched off before the first destroy callback
  // runs. ClearAway alone would finish one tree before it began the next.
  ClearTrees(roots);
  ClearAway();
}

void Scenes::Clear(Object* destroyed) {
  if (auto* object = As<SceneObject>(destroyed)) {
    if (object->life_ == Life::Doomed) ClearTrees({&object, 1});
  } else if (auto* component = As<Component>(destroyed)) {
    if (!component->destroyedItself_ || component->life_ != Life::Doomed) return;
    End(component);
    SetLife(component, Life::Gone);
    component->StopAllRoutines();  // that its last callback has started
  }
}

// Goes through the trees three times: all are switched off, then all get their destroy callbacks,
// then all are Gone. For a parent P with a child C that means disable P, disable C, destroy P,
// destroy C. A destroy callback so finds the rest of its tree switched off but not yet Gone.
void Scenes::ClearTrees(std::span<SceneObject* const> roots) {
  // Callbacks can't add to these, but they can take some out: those are no longer Clearing.
  const size_t first = walk_.size();
  for (SceneObject* root : roots) {
    SetTreeLife(root, Life::Clearing);
    // With the life at Clearing this turns the whole tree inactive, which is what makes
    // SettleComponents switch its components off.
    SetActivity(root);
    CollectTree(root, walk_);
  }
  // The end is fixed here and objects are reached by index, because a callback can start another
  // walk that grows `walk_` and moves its memory.
  const auto forEach = [&, end = walk_.size()](Life life, const auto& function) {
    for (size_t i = first; i < end; i++) {
      if (walk_[i]->life_ == life) function(walk_[i]);
    }
  };
  forEach(Life::Clearing, [&](SceneObject* object) { SettleComponents(object); });
  forEach(Life::Clearing, [&](SceneObject* object) {
    // Moved below one whose turn is still to come: that may yet be saved, but not with this below it.
    if (const Transform* parent = object->transform->parent_; parent && parent->object->life_ < Life::Ended) {
      Destroy(object);
    }
    SetLife(object, Life::Ended);
    // The size is read anew each time, as a callback may add components.
    for (size_t i = 0; i < object->components_.size(); i++) End(object->components_[i]);
  });
  forEach(Life::Ended, [&](SceneObject* object) {
    SetLife(object, Life::Gone);
    for (Component* component : object->components_) {
      if (component->life_ == Life::Ended) SetLife(component, Life::Gone);
    }
  });
  walk_.resize(first);
}

void Scenes::End(Component* component) {
  if (component->life_ > Life::Clearing) return;
  // One that was destroyed by itself comes here as Doomed, and Settle switches off only from
  // Clearing on.
  if (component->life_ == Life::Doomed) SetLife(component, Life::Clearing);
  Settle(component);
  if (component->routines_) component->StopAllRoutines();
  if (component->life_ > Life::Clearing) return;  // its disable callback has ended the whole object
  // Set before the callback, so that another End or Destroy from inside it returns early.
  SetLife(component, Life::Ending);
  // Who never had WhenCreated gets no WhenDestroyed either.
  if (component->stage_ != Component::Stage::New) Callout::To(component, [&] { component->WhenDestroyed(); });
  SetLife(component, Life::Ended);
}

void Scenes::FreeCleared() {
  frames_.Tidy();
  steps_.Tidy();
  // This list holds plain pointers, so those that are switched off must leave it before they are
  // freed.
  std::erase_if(toStart_, [](const Component* component) { return !component->on_; });
  // Only those that have had their turn are freed. With five destroyed and three cleared, three
  // go, and the other two move to the front with the count back at 0.
  const auto end = destroyed_.begin() + static_cast<ptrdiff_t>(std::exchange(cleared_, 0));
  std::vector<Object*> cleared(destroyed_.begin(), end);
  destroyed_.erase(destroyed_.begin(), end);
  // Single components first, while their objects are there. Destructors touch no scene objects.
  for (Object*& target : cleared) {
    auto* component = As<Component>(target);
    if (!component) continue;
    std::erase(component->object->components_, component);
    delete std::exchange(target, nullptr);
  }
  for (Object* object : cleared) delete object;
}

}  // namespace engine
