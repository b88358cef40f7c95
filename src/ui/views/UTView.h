#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <utility>
#include <vector>

#include "core/services/BehaviourBase.h"
#include "engine/objects/Event.h"
#include "engine/objects/Map.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Pointer.h"
#include "ui/views/Superposition.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTAnimation.h"
#include "ui/views/UTViewState.h"
#include "ui/views/UTWidget.h"
#include "ui/views/ViewEventArgs.h"

namespace RUDevuz {

// A piece of the UI that knows the images and texts below it by name, its widgets, and plays an authored set
// of animations for each event that code tells it of. When a set has ended it reports the event.
class UTView : public Morvik::BehaviourBase, public engine::HandlesPointerDown {
 public:
  using AnimationCompletedEvent = engine::Event<UTView*, UIAnimationEvent>;
  using StateEvent = engine::Event<ViewEventArgs*>;
  using PointerDownEvent = engine::Event<UTView*>;

  int32_t index = 0;  // its place in a list, which multiplies the `indexBasedDelay` of its items
  UTViewState state{"", false, true, false};
  Superposition superposition = Superposition::Stack;
  bool animDoubling = false;           // an event may wait in the queue more than once
  std::vector<Ref<UTAnimation>> sets;  // one for each event that it animates
  // Carried for others to read.
  std::vector<ViewEvent> events;
  std::vector<UIAnimationEvent> animationEvents;

  AnimationCompletedEvent OnAnimationCompleted;
  StateEvent OnState;
  PointerDownEvent OnPointerDownHandler;
  engine::Event<UTView*, ViewEvent> OnViewEvent;  // presses, clicks and releases

  // Animations. An event without a set is reported as soon as it has its turn.
  void PlayAnimation(UIAnimationEvent event);
  UTAnimation* GetSet(UIAnimationEvent event);
  bool IsAnimating() const { return !animatingNow_.empty(); }
  // What runs stops where it is and what waits is dropped; none of it is reported.
  void KillAnimations();
  // What runs jumps to its end and is reported.
  void CompleteAnimations();
  // Running cycles are the last.
  void StopCyclicAnimations() { cyclicStarted_.clear(); }
  // Empties its sets and those of its children for good.
  void DestroyAnimations();
  const std::vector<UIAnimationEvent>& CyclicStarted() const { return cyclicStarted_; }
  const std::vector<UIAnimationEvent>& AnimationsQueue() const { return animationsQueue_; }
  void AddAnimationToQueue(UIAnimationEvent event);
  void LaunchAnimationFromQueue();
  // Reports an event and goes on with the queue.
  void AnimationCallBack(UIAnimationEvent event);

  // Widgets: those that are authored, else all images and texts below it that no other view is nearer to.
  std::vector<Ref<UTWidget>>& Widgets();
  void SetWidgets(std::vector<Ref<UTWidget>> widgets);
  // By name, as they were at the first lookup or the last FillWidgetsDict.
  engine::Map<std::string, Ref<UTWidget>>& WidgetsDict();
  void SetWidgetsDict(engine::Map<std::string, Ref<UTWidget>> widgets) { widgetsDict_ = std::move(widgets); }
  void FillWidgetsDict();
  UTWidget* GetWidget(const std::string& name);
  bool TryGetWidget(const std::string& name, UTWidget*& widget);
  bool GetAnyWidget(UTWidget*& widget);
  // A text and a fill are only noted, as by UTWidget::SetText; the rest is shown at once.
  void SetWidget(const std::string& name, const std::string& text);
  void SetWidget(const std::string& name, float fill);
  void SetWidget(const std::string& name, WidgetAnimation animation, float time, int32_t speed);
  void SetWidget(const std::string& name, const engine::Color& color, bool withAlpha);
  void SetWidget(const std::string& name, const engine::Vector2& size);
  void SetWidget(const std::string& name, engine::Sprite* sprite, bool nativeSize = false);
  void SetWidget(const std::string& name, engine::Texture* texture, bool nativeSize = false);
  void SetWidget(const std::string& name, std::span<const uint8_t> bytes, bool nativeSize = false);
  void SetImage(const std::string& name, const std::string& spriteName, bool nativeSize = false);
  // An empty name means the first one.
  void EnableWidget(const std::string& name, bool enable);

  // "(V-3: Window)": unique, and fixed once it has been asked for.
  const std::string& ID();
  std::string ToString() override { return ID(); }
  const std::string& FullName() const { return fullName_; }
  void SetFullName(const std::string& name);
  std::string Description() const { return fullName_; }
  // Of its object.
  const std::string& Name() const;
  void SetName(const std::string& name);
  engine::Rectangle* Rect() const;

  UTView* Parent() const { return parent_; }
  void SetParent(UTView* parent) { parent_ = parent; }
  std::vector<Ref<UTView>>& Children() { return children_; }
  // Moves it below the rectangle, or its own, and gives it back. The child's Parent stays as it is.
  UTView* AddChild(UTView* child, engine::Rectangle* parentRect = nullptr);
  void UnregisterChild(UTView* child);
  // Leaves its parent and loses its animations; the object stays.
  void Destroy();

  bool IsPerformed(ViewEvent event) const;
  void WhenPressed(const engine::Pointer& pointer) override;
  // For others to forward.
  void OnPointerClick() { OnViewEvent(this, ViewEvent::Click); }
  void OnPointerUp() { OnViewEvent(this, ViewEvent::MouseUp); }

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenDestroyed() override { ClearSets(); }

 private:
  friend class UTAnimation;

  UTWidget* LookUp(const std::string& name);
  void Launch(UTAnimation* set);
  void ClearSets();
  void Check(engine::Faults& faults);

  std::string id_;
  std::string fullName_;
  Ref<UTView> parent_;
  std::vector<Ref<UTView>> children_;
  std::vector<Ref<UTWidget>> widgets_;
  bool hasWidgets_ = false;  // they were authored, set or collected
  std::optional<engine::Map<std::string, Ref<UTWidget>>> widgetsDict_;

  std::vector<UIAnimationEvent> animationsQueue_;
  std::vector<UIAnimationEvent> animatingNow_;   // launched and not yet reported
  std::vector<UIAnimationEvent> cyclicStarted_;  // to be played again when they end
  std::vector<int32_t> animationsID_;            // the running sequences of all sets
};

}  // namespace RUDevuz

namespace Morvik {

// Nearly every window names these.
using RUDevuz::UIAnimationEvent;
using RUDevuz::UTAnimation;
using RUDevuz::UTView;
using RUDevuz::UTWidget;

}  // namespace Morvik
