/*
 * Turns the items of an animation into tweens on a view and its widgets. CreateSequences works in
 * two passes: CalculateValues finds the targets and chains the start and end values, then
 * AppendItem builds the tweens. Items with the same target name and Type share a sequence and play
 * one after another, while different pairs play side by side. sequences_ maps each pair to its
 * sequence, and view->animationsID_ collects the ids of the new ones. An item without a usable
 * target is logged and skipped.
 */
#include "ui/views/UTAnimation.h"

#include <algorithm>

#include "core/toolkit/UTDebug.h"
#include "core/toolkit/UTToolBox.h"
#include "engine/objects/Text.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Graphic.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/layout/Rectangle.h"
#include "media/tweens/ITweenAnimation.h"
#include "ui/views/UTTweenable.h"
#include "ui/views/UTView.h"

namespace RUDevuz {

using Morvik::DebugType;
using Morvik::UTDebug;
using Morvik::UTToolBox;

using engine::Vector2;
using engine::Vector3;
using engine::Vector4;

// Targets

ITweenable* UTAnimation::CalcTarget(const Item& item) const {
  // The whole view is animated through its own rectangle, and any other name is looked up among
  // the widgets. A null result tells the caller to skip the item.
  if (item.target == UTToolBox::WholeViewAnimationTarget)
    return view->Rect() ? New<UTTweenable>(view->Rect()) : nullptr;
  UTWidget* widget;
  return view->TryGetWidget(item.target, widget) && widget->Rect() ? New<UTTweenable>(widget->Widget())
                                                                   : nullptr;
}

// An empty text means that nothing stands in the way. CalculateValues asks before it reads a
// value, since colour and alpha are read from a Graphic that such a target may lack.
std::string UTAnimation::ObstacleOnWholeView(Type type, bool hasGroup) {
  if (type == Type::Color || type == Type::Size) return engine::ToText(type) + " needs a widget";
  return type == Type::Alpha && !hasGroup ? "Alpha of the whole view needs a Group" : "";
}

// Values

Vector4 UTAnimation::GetCurrentValue(ITweenable* target, Type type) {
  switch (type) {
    case Type::Alpha:
      // A Group goes before the Graphic here, in CreateTween and in CreateInstaTween alike. A
      // different order in one of them would read one alpha and change another.
      return Item::ParseV4(target->Group() ? target->Group()->alpha : target->Graphic()->color.a);
    case Type::Scale:
      return Item::ParseV4(target->Rect()->LocalScale());
    case Type::Move:
      return Item::ParseV4(target->Rect()->AnchoredPosition3D());
    case Type::Spin:
      return Item::ParseV4(target->Rect()->EulerAngles());
    case Type::Color:
      return Item::ParseV4(target->Graphic()->color);
    case Type::Size:
      return Item::ParseV4(Vector3::From(target->Rect()->SizeDelta()));
  }
  return {};
}

// Foresees where an item ends, so that the next one in its chain can start there. For a Move to x
// = 50 from x = 100, a relative item gives 150 and an absolute one 50.
Vector4 UTAnimation::CalculateResValue(const Item& item, ITweenable* target) {
  const Vector4& value = item.newValue;
  const Vector4 base = item.relative ? item.startValue : Vector4{};
  switch (item.type) {
    case Type::Alpha:
      return Item::ParseV4(value.x);
    case Type::Scale:
      return {value.x + base.x, value.y + base.y, 1, 0};
    case Type::Move:
      return Vector4{value.x, value.y, item.useDepth ? value.z : target->Rect()->AnchoredPosition3D().z, 0} +
             base;
    case Type::Spin:
      return Vector4{value.x, value.y, value.z, 0} + base;
    case Type::Color:
    case Type::Size:
      break;
  }
  return value;
}

Vector4 UTAnimation::CalcRandowValue(const Item& item) {
  const Vector4& to = item.newValue;
  // A relative item draws an offset, so its range begins at zero; the tween adds the start later.
  // An absolute Move from x = 100 to 300 draws 100 + GetRandomF(200).
  const Vector4 from = item.relative ? Vector4{} : item.startValue;
  const auto between = [](float a, float b, bool bothSigns = false) {
    return a + UTToolBox::GetRandomF(b - a, bothSigns);
  };
  const bool bothSigns = item.relative && item.rNegative;
  Vector4 drawn = to;
  switch (item.type) {
    case Type::Alpha:
      drawn.x = between(from.x, to.x);
      break;
    case Type::Scale:
    case Type::Move:
      drawn = {between(from.x, to.x, bothSigns), between(from.y, to.y, bothSigns), 0, 0};
      break;
    case Type::Spin:
      drawn = {between(0, to.x), between(0, to.y), between(0, to.z), 0};
      break;
    case Type::Color:
      // For colours, useDepth decides whether the fourth component, alpha, is drawn as well.
      drawn = {between(from.x, to.x), between(from.y, to.y), between(from.z, to.z),
               item.useDepth ? between(from.w, to.w) : from.w};
      break;
    case Type::Size:
      break;
  }
  // Negates all components together, so {30, 40} becomes {-30, -40}. The bothSigns flag above is
  // passed for x and y separately.
  return item.rNegative && UTToolBox::GetRandom(2) == 0 ? -drawn : drawn;
}

// Packs the four numbers into the kind of value that the Type needs. CreateTween and
// CreateInstaTween take it out with Get, so the three must agree for each Type.
Value UTAnimation::ValueToObject(const Vector4& value, const Item& item, ITweenable* target) {
  switch (item.type) {
    case Type::Alpha:
      return value.x;
    case Type::Scale:
      return Item::ParseScale(value);
    case Type::Move:
      if (item.useDepth) return Item::ParseVector(value);
      // Without useDepth a tween leaves z alone. At z = 5 a relative tween gets an offset of 0,
      // and an absolute one gets 5 as its goal.
      return Vector3{value.x, value.y, item.relative ? 0 : target->Rect()->AnchoredPosition3D().z};
    case Type::Spin:
      return Item::ParseSpin(value);
    case Type::Color:
      return Item::ParseColor(value);
    case Type::Size:
      return Item::ParseSize(value);
  }
  return {};
}

std::vector<ITweenable*> UTAnimation::CalculateValues(int32_t index) {
  // Has the same indices as the items, with null for each line that is skipped.
  std::vector<ITweenable*> targets(items.size());
  // Nothing has moved yet while the values are computed, so a later item can't read its start from
  // the target. Two relative Moves by x = 50 on a widget at x = 100 run from 100 to 150 and from
  // 150 to 200; without this map both would start at 100.
  engine::Map<std::string, engine::Map<Type, Vector4>> reached;  // by the items so far, along each chain
  for (int32_t line = 0; line < Count(); line++) {
    Item& item = *items[line];
    item.IBDIndex = index;
    ITweenable* target = CalcTarget(item);
    if (!target) {
      UTDebug::Error(DebugType::Animation, view.Get(), "Animation item error at {0}; {1}; Line №{2}",
                     view->FullName(), evnt, line);
      continue;
    }
    const std::string obstacle = target->IsGraphic() ? "" : ObstacleOnWholeView(item.type, target->Group());
    if (!obstacle.empty()) {
      engine::Log::Error(engine::Text::Format("{0}, {1}: {2}", view->Name(), evnt, obstacle), view);
    } else {
      engine::Map<Type, Vector4>& values = reached[target->Name()];
      const Vector4* last = values.find(item.type);
      item.startValue = last ? *last : GetCurrentValue(target, item.type);
      // Needs startValue from the line above, which is the base of relative items.
      values[item.type] = item.resValue = CalculateResValue(item, target);
      targets[line] = target;
    }
  }
  return targets;
}

// Tweens

void UTAnimation::CreateSequences(int32_t index) {
  // All starts are computed before the first item is appended, because an instant item changes its
  // target at once and would spoil later readings.
  const std::vector<ITweenable*> targets = CalculateValues(index);
  for (size_t i = 0; i < targets.size(); i++) {
    if (targets[i]) AppendItem(*items[i], targets[i]);
  }
}

void UTAnimation::AppendItem(const Item& item, ITweenable* target) {
  const float duration = item.time + (item.rndTime != 0 ? UTToolBox::GetRandomF(item.rndTime) : 0);
  const Value end = ValueToObject(item.random ? CalcRandowValue(item) : item.newValue, item, target);

  const std::string name = target->Name();
  Morvik::ITweenAnimation* tweens = UTView::TweenEngine();
  if (!sequences_.contains(name) || !sequences_[name].contains(item.type)) {
    // Only the first item of a chain can be applied at once, and only if nothing delays it. A
    // later one without duration has to wait for its turn in the sequence.
    if (duration == 0 && item.delay == 0 && item.indexBasedDelay == 0 && delay == 0) {
      return CreateInstaTween(target, end, item.type);
    }
    const int32_t id = sequences_[name][item.type] = tweens->CreateSequence();
    tweens->SetTarget(id, target->Rect());
    // The delay of the animation is added once, when the sequence is created, and so doesn't come
    // back between its items.
    tweens->AppendInterval(id, delay);
    view->animationsID_.push_back(id);
  }
  const int32_t sequence = sequences_[name][item.type];

  // Staggers views by their index: a delay of 0.2 and an indexBasedDelay of 0.1 make index 3 wait
  // 0.5 seconds.
  const float wait = item.delay + item.indexBasedDelay * static_cast<float>(item.IBDIndex);
  if (wait > 0) tweens->AppendInterval(sequence, wait);
  // The loops share the duration and alternate in direction. Three loops in 1.5 seconds give legs
  // of 0.5: to the end, back to the start and to the end again. Zero loops count as one.
  const int32_t legs = std::max(item.loops, 1);
  // An item without duration still gets a very short tween, to keep its place in the sequence.
  const float legTime = (duration != 0 ? duration : 0.001f) / static_cast<float>(legs);
  for (int32_t leg = 0; leg < legs; leg++) {
    const bool back = leg % 2 == 1;
    const int32_t tween =
        CreateTween(target, back ? ValueToObject(item.startValue, item, target) : end, item.type, legTime);
    // The way back aims at startValue, which is a full value and not an offset, so it can't be
    // relative.
    tweens->SetRelative(tween, item.relative && !back);
    tweens->SetEase(tween, item.ease);
    tweens->Append(sequence, tween);
  }
}

// A tween ends with the component whose value it changes, so it may hold that by a plain pointer.
int32_t UTAnimation::CreateTween(ITweenable* target, const Value& value, Type type, float duration) {
  Morvik::ITweenAnimation* tweens = UTView::TweenEngine();
  engine::Rectangle* rect = target->Rect();
  engine::Graphic* graphic = target->Graphic();
  switch (type) {
    case Type::Alpha: {
      engine::Group* group = target->Group();
      // The owner has to be the component that the alpha pointer leads into, or the tween could
      // outlast that number.
      engine::Component* owner = group ? static_cast<engine::Component*>(group) : graphic;
      float* alpha = group ? &group->alpha : &graphic->color.a;
      return tweens->To(
          owner, [=] { return *alpha; }, [=](float now) { *alpha = now; }, value.Get<float>(), duration);
    }
    case Type::Scale:
      return tweens->To(
          rect, [=] { return rect->LocalScale(); },
          [=](const Vector3& now) {
            // Holds z at 1 whatever the tween computes, as CalculateResValue does for the end.
            rect->SetLocalScale({now.x, now.y, 1});
          },
          value.Get<Vector3>(), duration);
    case Type::Move:
      return tweens->To(
          rect, [=] { return rect->AnchoredPosition3D(); },
          [=](const Vector3& now) { rect->SetAnchoredPosition3D(now); }, value.Get<Vector3>(), duration);
    case Type::Spin:
      return tweens->AnimLocalRotate(rect, value.Get<Vector3>(), duration, Morvik::RotateMode::Fast);
    case Type::Color:
      return tweens->To(
          graphic, [=] { return graphic->color; }, [=](const engine::Color& now) { graphic->color = now; },
          value.Get<engine::Color>(), duration);
    case Type::Size:
      return tweens->To(
          rect, [=] { return rect->SizeDelta(); }, [=](const Vector2& now) { rect->SetSizeDelta(now); },
          value.Get<Vector2>(), duration);
  }
  return -1;
}

// Writes the value straight into the component and creates no tween, so the target has changed
// when this returns and there is no id to stop.
void UTAnimation::CreateInstaTween(ITweenable* target, const Value& value, Type type) {
  switch (type) {
    case Type::Alpha:
      (target->Group() ? target->Group()->alpha : target->Graphic()->color.a) = value.Get<float>();
      break;
    case Type::Scale:
      target->Rect()->SetLocalScale(value.Get<Vector3>());
      break;
    case Type::Move:
      target->Rect()->SetAnchoredPosition3D(value.Get<Vector3>());
      break;
    case Type::Spin:
      target->Rect()->SetLocalEulerAngles(value.Get<Vector3>());
      break;
    case Type::Color:
      target->Graphic()->color = value.Get<engine::Color>();
      break;
    case Type::Size:
      target->Rect()->SetSizeDelta(value.Get<Vector2>());
      break;
  }
}

}  // namespace RUDevuz
