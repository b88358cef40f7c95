#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Event.h"
#include "engine/objects/Ref.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneLoad.h"
#include "engine/scene/SceneObject.h"

namespace engine {

// The components whose class has a certain callback and that are on and started, in their order.
class Ticks {
 public:
  void Add(Component* component);
  void Remove(Component* component);
  // Calls those that are in it now, and still are when their turn comes.
  template <class Callback>
  void Run(Callback callback);
  // Makes room where components have left. Before any of them is freed.
  void Tidy();

 private:
  struct Entry {
    uint64_t order;
    Component* component;  // none where one has left
  };

  std::vector<Entry> entries_;  // by order
  std::vector<Entry> added_;    // since the last run
  bool hasHoles_ = false;
};

// All scene objects of a client, and the callbacks of their components in the right order.
class Scenes {
 public:
  ~Scenes();

  // In the open scenes, in the order of the hierarchy.
  template <class T>
  T* First(bool inactiveToo = false) const {
    for (Transform* root : roots_) {
      if (T* found = root->object->GetBelow<T>(inactiveToo)) return found;
    }
    return nullptr;
  }
  template <class T>
  std::vector<T*> All(bool inactiveToo = false) const {
    std::vector<T*> found;
    for (Transform* root : roots_) {
      for (T* match : root->object->GetAllBelow<T>(inactiveToo)) found.push_back(match);
    }
    return found;
  }
  // Active objects by their exact name or tag.
  SceneObject* Find(std::string_view name) const;
  std::vector<SceneObject*> FindTagged(std::string_view tag) const;
  const std::vector<Transform*>& Roots() const { return roots_; }

  // Destroys a scene object with all below it, or a single component. References to them read none from now
  // on; they are cleared away, with their disable and destroy callbacks, at the next changeover. Harmless for
  // what is none or destroyed already.
  static void Destroy(Object* object);
  // The same with the callbacks inside the call.
  static void DestroyNow(Object* object);

  // Opens a scene in place of all open ones, at the beginning of the next frame. "Hangar" stands in the
  // folder Scenes, "Maps/Hangar" where it says. First the old scenes are cleared away, but for what lives
  // across scenes; then all new objects are created, then switched on.
  void Load(const std::string& nameOrPath);
  // The same with the work spread over several frames.
  SceneLoad* LoadAsync(const std::string& nameOrPath);
  // The last one that was opened, without its folder.
  const std::string& Name() const { return name_; }
  // A scene is open; its starts have not run.
  Event<> loaded;

  // Destroys all that doesn't live across scenes, and clears it away at once, as if it were one tree.
  void Close();

  // The parts of a frame that belong to the scenes.
  void RunLoads();
  void Changeover();  // clears away what is destroyed and runs waiting starts, until nothing is left
  void RunSteps();
  void RunFrames();
  void ClearAway();    // without any starts
  void FreeCleared();  // when the frame is over and nobody holds a plain pointer any more

  // The owner of a component that is being made.
  SceneObject* Making() const { return making_; }

  void Pause(bool paused);
  // Quit callbacks, then everything is cleared away, also what that brings forth.
  void Quit();

 private:
  friend class Component;
  friend class SceneObject;
  friend class Transform;

  SceneLoad* Request(const std::string& nameOrPath, bool isAsync);
  void Open(SceneLoad& load);
  void Enter(const std::vector<SceneObject*>& roots);
  void Enter(SceneObject* root, Transform* parent);
  void Unseal(SceneObject* object);  // it is no template any more
  // The tree stands in another place, or its own flag has changed.
  void Update(SceneObject* root);
  template <class Function>
  void ForEachChild(SceneObject* object, Function function);
  // Creates what is due in a tree.
  void Create(SceneObject* object);
  void Create(Component* component);
  // Brings all components of a tree in line with its activity.
  void Settle(SceneObject* object);
  void SettleComponents(SceneObject* object);
  void Settle(Component* component);
  void SetActivity(SceneObject* object);
  // Brings the lists for starts, frames and steps in line with the component's state.
  void Schedule(Component* component);
  void RunStarts();

  void SetLife(SceneObject* object, Life life);
  void SetLife(Component* component, Life life);
  void SetTreeLife(SceneObject* root, Life life);
  // After a move; true when that has saved it from its end.
  bool FollowParent(SceneObject* object);
  template <class Call>
  void TellAll(const Call& call);
  void DestroyRoots(bool keptToo);
  void Clear(Object* destroyed);
  void ClearTrees(std::span<SceneObject* const> roots);
  void End(Component* component);

  std::string name_;
  std::vector<Ref<SceneLoad>> loads_;
  std::vector<Transform*> roots_;
  SceneObject* making_ = nullptr;  // the owner of components under construction
  uint64_t created_ = 0;           // components so far
  int32_t lastId_ = 0;
  Ticks frames_, steps_;
  std::vector<Component*> toStart_;
  std::vector<Object*> destroyed_;  // themselves, in this frame; each is freed with all below it
  size_t cleared_ = 0;              // how many of these have had their turn
  std::vector<SceneObject*> walk_;  // a stack: the objects that the walks under way have yet to visit
};

}  // namespace engine
