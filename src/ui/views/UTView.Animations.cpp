#include "ui/views/UTView.h"

#include <algorithm>

#include "media/tweens/ITweenAnimation.h"

namespace RUDevuz {

namespace {

bool Lists(const std::vector<UIAnimationEvent>& events, UIAnimationEvent event) {
  return std::ranges::find(events, event) != events.end();
}

}  // namespace

UTAnimation* UTView::GetSet(UIAnimationEvent event) {
  for (UTAnimation* set : sets) {
    if (!set || set->evnt != event) continue;
    if (!set->view) set->view = this;  // content doesn't say what is plain
    return set;
  }
  return nullptr;
}

void UTView::PlayAnimation(UIAnimationEvent event) {
  if (IsDestroyed()) return;  // what is switched off for its end asks for Actuate too
  if (GetSet(event)) {
    if (superposition == Superposition::Break) KillAnimations();
    if (superposition == Superposition::Merge) animationsQueue_.clear();
  }
  AddAnimationToQueue(event);
  if (superposition != Superposition::Stack || !IsAnimating()) LaunchAnimationFromQueue();
}

void UTView::AddAnimationToQueue(UIAnimationEvent event) {
  if (animDoubling || !Lists(animationsQueue_, event)) animationsQueue_.push_back(event);
}

void UTView::LaunchAnimationFromQueue() {
  if (animationsQueue_.empty()) return;
  const UIAnimationEvent event = animationsQueue_.front();
  animationsQueue_.erase(animationsQueue_.begin());
  UTAnimation* set = GetSet(event);
  if (!set) return AnimationCallBack(event);
  if (set->cyclic && !Lists(cyclicStarted_, event)) cyclicStarted_.push_back(event);
  Launch(set);
}

void UTView::Launch(UTAnimation* set) {
  // A set that is played again while it runs reports once, so it is listed once.
  if (!Lists(animatingNow_, set->evnt)) animatingNow_.push_back(set->evnt);
  set->Play(index);
}

void UTView::AnimationCallBack(UIAnimationEvent event) {
  std::erase(animatingNow_, event);
  OnAnimationCompleted(this, event);
  UTAnimation* set = GetSet(event);
  if (set && set->cyclic && Lists(cyclicStarted_, event)) {
    Launch(set);
    if (superposition != Superposition::Stack) return;
  }
  if ((event == UIAnimationEvent::Open || event == UIAnimationEvent::Enable) && state.Hovered()) {
    return PlayAnimation(UIAnimationEvent::MouseIn);
  }
  LaunchAnimationFromQueue();
}

void UTView::KillAnimations() {
  cyclicStarted_.clear();
  animationsQueue_.clear();
  animatingNow_.clear();
  for (UTAnimation* set : sets) {
    if (set) set->Stop();
  }
}

void UTView::CompleteAnimations() {
  cyclicStarted_.clear();
  Morvik::ITweenAnimation* tweens = TweenEngine();
  if (!tweens) return;
  // A copy: each one leaves the list as it ends, and its report may start others, which play as usual.
  for (int32_t id : std::vector(animationsID_)) tweens->Complete(id);
}

void UTView::DestroyAnimations() {
  ClearSets();
  for (size_t i = children_.size(); i-- > 0;) {
    if (UTView* child = children_[i]) child->DestroyAnimations();
  }
}

void UTView::ClearSets() {
  KillAnimations();
  for (UTAnimation* set : sets) {
    if (set) set->Clear();
  }
}

}  // namespace RUDevuz
