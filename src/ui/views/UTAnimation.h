#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/objects/Map.h"
#include "engine/objects/Value.h"
#include "engine/scene/Routine.h"
#include "media/tweens/Ease.h"
#include "ui/views/UIAnimationEvent.h"

namespace RUDevuz {

class ITweenable;
class UTView;

// What a view plays for one event. Items of one target and type play one after another, all others side by
// side.
class UTAnimation : public engine::Object {
 public:
  // What an item changes, and which of its four numbers count: Alpha x; Scale and Size x, y; Move x, y and,
  // with `useDepth`, z; Spin x, y, z in degrees; Color all, as red, green, blue and alpha.
  ENGINE_MEMBER_ENUM(Type, int32_t, Alpha = 0, Scale = 1, Move = 2, Spin = 3, Color = 4, Size = 5)
  static constexpr int32_t AnimationTypeLength = 6;

  // One step. Times are in seconds; one without any is applied at once.
  class Item : public engine::Object {
   public:
    UTAnimation::Type type = Type::Alpha;
    std::string target = "Entire";  // the name of a widget, or the whole view
    engine::Vector4 newValue;
    float time = 0;
    Morvik::Ease ease = Morvik::Ease::Linear;
    float delay = 0;
    int32_t loops = 1;          // legs within its time: to the new value, back, and so on
    bool relative = false;      // the new value counts from where it starts
    bool random = false;        // the end is drawn anew at each play, between there and the new value
    bool rNegative = false;     // and may lie in the other direction
    float rndTime = 0;          // at most so much longer
    float indexBasedDelay = 0;  // for each place of the view's `index`
    float defaultTime = 0;      // the authored time, once SetTime has scaled it
    bool useDepth = false;      // Move has a z; a random Color draws its alpha too
    bool enabled = true;        // carried for others to read

    // Of the last play.
    int32_t IBDIndex = 0;
    engine::Vector4 startValue;
    engine::Vector4 resValue;

    Item() = default;
    Item(UTAnimation::Type type, std::string target, const engine::Vector4& newValue, Morvik::Ease ease,
         float time, float delay = 0, int32_t loops = 1, bool relative = false, bool random = false,
         bool rNegative = false, float rndTime = 0, float indexBasedDelay = 0);

    // For another target, or with an empty name for the same.
    Item* Clone(const std::string& newTarget = "") const;
    // A target that is empty or names the view itself becomes the whole view.
    bool CheckErrors(UTView* view);
    std::string ToString() override;

    static engine::Vector4 ParseV4(float value) { return {value, 0, 0, 0}; }
    static engine::Vector4 ParseV4(const engine::Vector3& value) { return {value.x, value.y, value.z, 0}; }
    static engine::Vector4 ParseV4(const engine::Color& value) {
      return {value.r, value.g, value.b, value.a};
    }
    static engine::Vector3 ParseVector(const engine::Vector4& value) { return {value.x, value.y, value.z}; }
    static engine::Vector3 ParseScale(const engine::Vector4& value) { return {value.x, value.y, 1}; }
    static engine::Vector3 ParseSpin(const engine::Vector4& value) { return ParseVector(value); }
    static engine::Vector2 ParseSize(const engine::Vector4& value) { return {value.x, value.y}; }
    static engine::Color ParseColor(const engine::Vector4& value) {
      return {value.x, value.y, value.z, value.w};
    }

    static void Describe(engine::Type& type);
  };

  UIAnimationEvent evnt = UIAnimationEvent::Open;
  std::vector<Ref<Item>> items;
  bool enabled = true;     // a disabled set plays nothing, and is reported when the frame ends
  bool cyclic = false;     // plays again and again
  float delay = 0;         // before all its items
  bool isPlaying = false;  // it has tweens that run
  Link<UTView> view;       // to which it reports
  // Carried for others to read.
  bool disableOnComplete = false;
  bool killOnComplete = false;
  bool puppet = false;
  float childrenAnimationInterval = 0;

  UTAnimation() = default;
  UTAnimation(UTView* view, UIAnimationEvent event);

  int32_t Count() const { return static_cast<int32_t>(items.size()); }
  // Both raise an error outside the list.
  Item* AnimationItem(int32_t n) const { return items.at(n); }
  void SetAnimationItem(int32_t n, Item* item) { items.at(n) = item; }
  UTAnimation* Add(Item* item);
  std::vector<Ref<Item>>& Remove(Item* item);
  // Stops it and drops its items.
  void Clear();
  void ClearSequences();

  // For all items. As a coefficient, the time multiplies the authored one.
  void SetTime(float time, bool coefficient = false);
  void SetDelay(float seconds);
  void SetIBDDelay(float seconds);
  void SetEase(Morvik::Ease ease);
  void SetLoops(int32_t loops);
  void SetGlobalDelay(float seconds) { delay = seconds; }
  // For one item, to aim it before it plays. Only SetValueForItem minds an item that isn't there.
  void SetTimeForItem(int32_t n, float time);
  void SetValueForItem(int32_t n, const engine::Vector4& value) { AnimationItem(n)->newValue = value; }
  void SetValueForFirst(Type type, const engine::Vector4& value);

  // For another view; items whose targets that lacks move the whole of it. An old set gives `cyclic` and
  // `delay`.
  UTAnimation* Clone(UTView* target, const UTAnimation* old = nullptr) const;
  // Takes the other's settings and shares its items.
  void Set(const UTAnimation* other);
  // Of its longest chain, by the times and delays of the items alone.
  float TotalTime() const;

  // For the view. A set that runs begins anew, and reports only once.
  void Play(int32_t index);
  // Without a report.
  void Stop();
  // A sequence has ended, or with -1 the frame; the longest one reports for the set.
  void CallBack(int32_t id, bool longest);

  // Why an item of the type can't move a whole view; empty when it can.
  static std::string ObstacleOnWholeView(Type type, bool hasGroup);

  static void Describe(engine::Type& type);

 private:
  Routine ReportAtFrameEnd();

  // None when the view lacks the widget.
  ITweenable* CalcTarget(const Item& item) const;
  static engine::Vector4 GetCurrentValue(ITweenable* target, Type type);
  static engine::Vector4 CalculateResValue(const Item& item, ITweenable* target);
  static engine::Vector4 CalcRandowValue(const Item& item);
  static Value ValueToObject(const engine::Vector4& value, const Item& item, ITweenable* target);
  static int32_t CreateTween(ITweenable* target, const Value& value, Type type, float duration);
  static void CreateInstaTween(ITweenable* target, const Value& value, Type type);
  // Gives the target of each item, or none for one that can't play.
  std::vector<ITweenable*> CalculateValues(int32_t index);
  void CreateSequences(int32_t index);
  void AppendItem(const Item& item, ITweenable* target);

  // The sequences of the last play, by the name of the target and the type, in the order in which they came.
  engine::Map<std::string, engine::Map<Type, int32_t>> sequences_;
  Routine report_;  // of a play without tweens
};

}  // namespace RUDevuz
