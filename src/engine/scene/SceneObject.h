#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Object.h"
#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"

namespace engine {

class FieldCopier;

// One thing in a scene: a name, a place in the hierarchy, and the components that make it what it is.
class SceneObject final : public Object {
 public:
  std::string name;
  std::string tag;
  const int32_t id;  // unique among all objects of the client, for ever
  Transform* const transform;

  // An empty object, below a parent or at the top level. T is the kind of its transform.
  template <class T = Transform>
  static SceneObject* Create(std::string name, Transform* parent = nullptr) {
    SceneObject* object = CreateTemplate<T>(std::move(name));
    object->Enter(parent);
    return object;
  }
  // An object that belongs to no scene: its callbacks and those of all that is put below it don't run before
  // it enters one. Whoever makes it frees it.
  template <class T = Transform>
  static SceneObject* CreateTemplate(std::string name) {
    auto* object = new SceneObject(std::move(name), static_cast<T*>(operator new(sizeof(T))));
    Making making(object);
    object->Adopt(new (static_cast<void*>(object->transform)) T());
    return object;
  }
  // With a transform of a class known by name only.
  static SceneObject* CreateTemplate(std::string name, const engine::Type& transform);
  // Brings a template into the scene, below a parent or at the top level, with its local placement.
  // Everything in it is created and switched on inside the call.
  void Enter(Transform* parent = nullptr);
  // A template with the same name, components and fields and copies of all below it. What refers to something
  // in the original refers to its copy there. Records are copied with the fields that hold them, assets are
  // shared. Listeners that code has added, and routines, stay with the original.
  SceneObject* Copy() const;
  // For a copy that was made when the original still lacked references to other files.
  void Complete(const SceneObject& original, FieldCopier& copier);
  // Frees a template and all below it.
  static void FreeTemplate(SceneObject* object);
  ~SceneObject() override;

  // Its own flag; and whether it is switched on together with all above it. Callbacks run inside the call.
  bool IsActiveSelf() const { return activeSelf_; }
  bool IsActive() const { return active_; }
  void SetActive(bool active);

  int32_t Layer() const { return layer_; }
  void SetLayer(int32_t layer, bool withAllBelow = false);

  // Its components by class or interface, in the order of their addition.
  template <class T>
  T* Get() const {
    for (Component* component : components_) {
      if (T* found = component->destroyedItself_ ? nullptr : As<T>(component)) return found;
    }
    return nullptr;
  }
  template <class T>
  std::vector<T*> GetAll() const {
    std::vector<T*> found;
    Collect(found);
    return found;
  }
  // The object itself first, then all below it, depth first. Inactive objects only on request.
  template <class T>
  T* GetBelow(bool inactiveToo = false) const {
    if (!active_ && !inactiveToo) return nullptr;
    if (T* found = Get<T>()) return found;
    for (Transform* child : transform->Children()) {
      if (T* found = child->object->GetBelow<T>(inactiveToo)) return found;
    }
    return nullptr;
  }
  template <class T>
  std::vector<T*> GetAllBelow(bool inactiveToo = false) const {
    std::vector<T*> found;
    CollectBelow(found, inactiveToo);
    return found;
  }
  // On the nearest object above, itself included.
  template <class T>
  T* GetAbove() const {
    for (const Transform* place = transform; place; place = place->Parent()) {
      if (T* found = place->object->Get<T>()) return found;
    }
    return nullptr;
  }

  template <class T>
  T* Add() {
    Making making(this);
    auto* component = new T();
    Adopt(component);
    Begin(component);
    return component;
  }
  // Of a class known by name only; none if that is no class of components that can be made.
  Component* Add(const engine::Type& type);
  // With those that were destroyed in this frame.
  const std::vector<Component*>& Components() const { return components_; }
  // Calls the described method of this name, without parameters, on each of its components that has one,
  // switched on or not.
  void CallOnComponents(std::string_view method);

  // Lives on when another scene is loaded, with all below it. For objects at the top level.
  void KeepAcrossScenes() { kept_ = true; }

  // Whether it was destroyed and merely waits to be cleared away.
  bool IsDestroyed() const { return life_ != Life::Alive; }
  // Part of a template: its callbacks never run.
  bool IsTemplate() const { return stage_ == Stage::Template; }

  // The name.
  std::string ToString() override { return name; }

  static void Describe(engine::Type& type);

 private:
  friend class Component;
  friend class FieldCopier;
  friend class Scenes;
  friend class Transform;

  // One that is switched off stays Placed until its first activation.
  enum class Stage : uint8_t { Template, Placed, Created };

  // While it exists, new components belong to the object.
  struct Making {
    explicit Making(SceneObject* object);
    ~Making();
    SceneObject* previous;
  };

  SceneObject(std::string name, Transform* transform);
  void Adopt(Component* component);
  SceneObject* CopyParts() const;
  void CopyFields(FieldCopier& copier) const;
  void Forget() const;
  void Begin(Component* component);
  template <class T>
  void Collect(std::vector<T*>& found) const {
    for (Component* component : components_) {
      if (T* match = component->destroyedItself_ ? nullptr : As<T>(component)) found.push_back(match);
    }
  }
  template <class T>
  void CollectBelow(std::vector<T*>& found, bool inactiveToo) const {
    if (!active_ && !inactiveToo) return;
    Collect(found);
    for (Transform* child : transform->Children()) child->object->CollectBelow(found, inactiveToo);
  }

  std::vector<Component*> components_;
  mutable SceneObject* copy_ = nullptr;  // while a tree is copied
  int32_t layer_ = 0;
  Stage stage_ = Stage::Template;
  Life life_ = Life::Alive;       // Ended from the first destroy callback of its components on
  bool destroyedItself_ = false;  // then it is no longer among its parent's children; else it shares its life
  bool activeSelf_ = true;
  bool active_ = false;
  bool kept_ = false;
};

}  // namespace engine
