#pragma once

#include <vector>

#include "core/messages/Sender.h"
#include "core/values/Clamper.h"
#include "engine/objects/Map.h"
#include "engine/scene/SceneObject.h"
#include "units/bots/AIBehaviourName.h"
#include "units/bots/IAI.h"

namespace engine {
class NavigationAgent;
}  // namespace engine

namespace Morvik {

class AIBehaviour;
class AnimatorSystemBase;
class IActor;
class IColliderInfo;
class INavigation;
class ISettingsContainer;
class IUnitController;

// Base of the brains of all projects. It runs its actions one after the other and can use objects; to walk,
// follow and search is up to its subclasses.
class AI : public engine::Object, public Sender, public virtual IAI {
 public:
  // Makes a brain for the object of a unit, and starts it: unit->SetAI(AI::Create<AISkelvane>(object)).
  template <class Brain = AI>
  static Brain* Create(engine::SceneObject* object) {
    Brain* brain = New<Brain>(object);
    brain->Start();
    return brain;
  }
  explicit AI(engine::SceneObject* object) : object(object) {}

  // "[AI] Anna"; it can't be set.
  std::string Description() override;
  void SetDescription(const std::string&) override {}
  engine::SceneObject* GameObject() override { return object; }
  engine::Transform* Transform() const { return transform; }
  template <class T>
  T* GetComponent() const {
    return object->Get<T>();
  }
  template <class T>
  T* GetComponentInChildren() const {
    return object->GetBelow<T>();
  }

  bool Main() override { return main_; }
  void SetMain(bool main) override { main_ = main; }
  bool Enabled() override { return enabled_; }
  void SetEnabled(bool enabled) override { enabled_ = enabled; }
  int32_t Team() override { return 0; }
  int32_t Difficult() override { return difficult_; }
  virtual void SetDifficult(int32_t difficult) { difficult_ = difficult; }
  // Both raise an error: this brain knows no panic.
  float PanicDistance() override;
  void SetPanicDistance(float distance) override;

  void Awake() override {}
  // At its creation, and again when its unit starts.
  void Start() override;
  void Init() {}
  void OnDestroy() override {}
  void Update() override;

  void AddAction(AIBehaviourName name, AIActionBase* action, bool stopCurrent) override;
  void AppendAction(AIBehaviourName name, AIActionBase* action) override;
  void EndAction(AIActionBase* action) override;
  // Drops the running one, without ending it, and all that wait.
  void ClearActions();
  AIBehaviour* GetBehaviour(AIBehaviourName name) const;
  void SetCurrentBehavior(AIBehaviour* behaviour);
  AIBehaviour* CurrentBehaviour() const { return currentBehaviour_; }
  AIActionBase* CurrentAction() const { return currentAction_; }
  // The first one that waits.
  AIActionBase* PriorityAction() const;

  bool MoveToPoint(const engine::Vector3&, float) override { return false; }
  bool Follow(const engine::Vector3& target, float dist) override;
  bool Search(bool) override { return false; }
  // Over at once for an object that is more than 3 metres away, completed, unavailable or refused by the
  // unit.
  bool Use(IInteractive* target) override;

  // Tells Aiming [Ray, point].
  void AimintToPoint(const engine::Vector3& target);
  // That of its object, which gets one when it is first asked for.
  engine::NavigationAgent* Agent();

  // What the brains of projects keep.
  virtual std::vector<engine::Vector3>& Way() { return way; }
  virtual void SetWay(std::vector<engine::Vector3> corners) { way = std::move(corners); }
  virtual void SetSpeed(Clamper* stat) { speed = stat; }
  float SearchDistance() const { return searchDistance; }
  float AttackDistance() const { return attackDistance; }
  Link<IColliderInfo> ColliderInfo;
  Link<engine::Transform> MainTarget;
  int32_t AgressionCount = 0;
  std::vector<Ref<engine::Transform>> Spawns;

 protected:
  // After the actions of each thought.
  virtual void Check() {}
  void OnCompleteInteractive();

  const Link<engine::SceneObject> object;
  Link<engine::Transform> transform;
  Link<IUnitController> unit;
  Link<IActor> interactiveActor;
  Link<IInteractive> interactive;  // in use
  Link<engine::NavigationAgent> agent;
  Link<INavigation> navigation;
  Link<AnimatorSystemBase> animatorSystem;
  Link<ISettingsContainer> settingsContainer;
  Ref<Clamper> speed;
  Ref<Clamper> pathTimer = New<Clamper>(0.0f, 2.0f, 4.0f);
  std::vector<engine::Vector3> way = std::vector<engine::Vector3>(3);  // the first corners of its path
  int32_t currentWayPointIndex = 0;
  engine::Vector3 point;  // that it was last asked to follow
  float attackDistance = 10;
  float searchDistance = 20;
  bool findEnemy = false;

 private:
  // The one behaviour whose actions run.
  static constexpr AIBehaviourName status = AIBehaviourName::Calmness;

  void SetCurrentAction();
  // Made if need be; none, and an error, when the action is missing.
  AIBehaviour* BehaviourFor(AIBehaviourName name, AIActionBase* action);
  void ReleaseInteractive();

  bool main_ = false;
  bool enabled_ = true;
  int32_t difficult_ = 1;
  engine::Map<AIBehaviourName, Ref<AIBehaviour>> aiBehaviour_;
  Ref<AIBehaviour> currentBehaviour_;
  Ref<AIActionBase> handedOver_;  // it begins with the next thought, even if it is displaced until then
  Ref<AIActionBase> currentAction_;
};

}  // namespace Morvik
