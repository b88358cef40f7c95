/*
 * Gives every animated component that is on one turn per frame, and offers derived classes the
 * means to skip unseen poses and to pass on the calls of a clip. The list of those that are on
 * belongs to the current Client: WhenEnabled and WhenDisabled keep it, AdvanceAll works through
 * it. A derived class that overrides either of the two must call the one here, or it gets no turns
 * or keeps a stale entry.
 */
#include "engine/animation/Animated.h"

#include <algorithm>

#include "engine/content/Resources.h"
#include "engine/drawing/Drawing.h"
#include "engine/graphics/renderers/SkinnedRenderer.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Callout.h"
#include "engine/scene/Client.h"
#include "engine/scene/Scratch.h"

namespace engine {

namespace {

// Those that are on, in the order of their objects' creation.
struct AllAnimated {
  std::vector<Animated*> on;
  bool hasNew = false;  // since their last turn
};

}  // namespace

void Animated::AdvanceAll() {
  const Clock& clock = Client::Current().clock;
  const int64_t frame = clock.Frame();
  AllAnimated& all = Client::Current().Of<AllAnimated>();
  // What is called may switch others on: they have their turn in the same frame.
  do {
    // Cleared before the list is copied, so that anything switched on during this round brings
    // about another.
    all.hasNew = false;
    Scratch<Animated*> turn;
    // A copy, because Advance may switch components on or off and so change the list under the
    // loop.
    turn.assign(all.on.begin(), all.on.end());
    for (Animated* animated : turn) {
      // The frame number keeps later rounds from advancing anyone twice, even one that was
      // switched off and on again in between.
      if (!animated->IsOn() || animated->IsDestroyed() || animated->lastFrame_ == frame) continue;
      animated->lastFrame_ = frame;
      animated->Advance(animated->inRealTime ? clock.RealDelta() : clock.Delta());
    }
  } while (all.hasNew);
}

bool Animated::ShowsPose(bool isNeeded) {
  if (animatesUnseen) return true;
  constexpr double rest = 0.1;
  Client& client = Client::Current();
  const double now = client.clock.NowExact(), since = now - posedAt_;
  // Without a window, a pose written at 2.00 s holds back one at 2.05 but not one at 2.12, unless
  // it is needed. A difference of 0 or less, as when the clock stands still, holds nothing back.
  if (!isNeeded && since > 0 && since < rest && !client.Of<Drawing>().HasWindow()) return false;
  posedAt_ = now;
  if (!look_ || !look_->IsOn()) look_ = FindLook();
  // With no skin to ask, the figure counts as visible.
  return !look_ || look_->IsVisible();
}

// What shows the poses. Footprints and the like hang on a figure too, and clothes take the place of others.
Renderer* Animated::FindLook() const {
  for (SkinnedRenderer* skin : object->GetAllBelow<SkinnedRenderer>()) {
    if (skin->IsOn() && skin->mesh) return skin;
  }
  return nullptr;
}

void Animated::Call(const AnimationClip::Call& call) {
  bool isHeard = false;
  // A copy, since the called methods may add or remove components. Every component with a fitting
  // method is called, not just the first.
  for (Component* component : std::vector(object->Components())) {
    const Method* method = component->ObjectType().FindMethod(call.method);
    if (!method || method->parameters.size() > 1 || component->IsDestroyed()) continue;
    Value argument;
    if (!method->parameters.empty()) {
      const detail::ValueKind* wanted = method->parameters[0].value;
      // A parameter that is no plain value counts as an object, which a clip can't supply, so the
      // method is passed over like one that takes a float.
      const ValueForm form = wanted ? wanted->form : ValueForm::Object;
      if (form != ValueForm::Int && form != ValueForm::Text) continue;
      argument = form == ValueForm::Int ? Value(call.number) : Value(call.text);
    }
    isHeard = true;
    Callout::To(component, [&] { method->call(component, *method, &argument); });
  }
  if (isHeard) return;
  Client::Current().Of<Resources>().Report(
      Text::Format("{0}: an animation can't call \"{1}\" on it", object->name, call.method));
}

void Animated::WhenEnabled() {
  AllAnimated& all = Client::Current().Of<AllAnimated>();
  const auto byAge = [](const Animated* a, const Animated* b) { return a->object->id < b->object->id; };
  // Keeps the list sorted by id. A newcomer goes behind those with the same id: 5 put into 3, 5, 9
  // lands just before the 9.
  all.on.insert(std::upper_bound(all.on.begin(), all.on.end(), this, byAge), this);
  all.hasNew = true;
}

void Animated::WhenDisabled() { std::erase(Client::Current().Of<AllAnimated>().on, this); }

void Animated::Describe(engine::Type& type) {
  type.Field("animatesUnseen", &Animated::animatesUnseen);
  type.Field("inRealTime", &Animated::inRealTime);
}
ENGINE_TYPE(Animated)

}  // namespace engine
