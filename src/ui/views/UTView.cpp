/*
 * Gives a view its identity, its place among parent and children, and access by name to the images
 * and texts below it. Creation collects the widgets and copies the ID into the state. The
 * SetWidget overloads look names up in a dictionary that is built from the widget list on first
 * use and then kept, so a widget added or renamed later is found only after FillWidgetsDict. Check
 * compares the authored animation sets with the widgets and stores nothing in the view.
 */
#include "ui/views/UTView.h"

#include <algorithm>
#include <set>

#include "core/debug/DebugTools.h"
#include "core/toolkit/UTDebug.h"
#include "core/toolkit/UTToolBox.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Graphic.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/layout/Rectangle.h"

namespace RUDevuz {

using Morvik::DebugType;
using Morvik::UTDebug;
using Morvik::UTToolBox;

namespace {

struct ViewNumbers {
  int64_t IntID = 0;
};

// The counter belongs to the current client, so all views of one client draw their numbers from
// it. The reference lets ID advance it in place.
int64_t& NextViewNumber() { return engine::Client::Current().Of<ViewNumbers>().IntID; }

}  // namespace

void UTView::WhenCreated() {
  Widgets();
  state.id = ID();
}

// Names and family

const std::string& UTView::ID() {
  // The name goes in as it is at the first call; a later SetName leaves the ID alone. With the
  // counter at 3, an object named Window gets "(V-3: Window)" and the counter moves to 4.
  if (id_.empty()) id_ = engine::Text::Format("(V-{0}: {1})", NextViewNumber()++, object->name);
  return id_;
}

void UTView::SetFullName(const std::string& name) {
  // Reads the counter without advancing it, so only ID uses numbers up.
  fullName_ = engine::Text::Format("(V-{0}: {1})", NextViewNumber(), name);
}

const std::string& UTView::Name() const { return object->name; }

void UTView::SetName(const std::string& name) {
  object->name = name;
  // Takes the parent's full name as it is now. Renaming a parent later doesn't reach the full
  // names of its children.
  SetFullName((parent_ ? parent_->fullName_ : "") + "/" + name);
}

engine::Rectangle* UTView::Rect() const { return As<engine::Rectangle>(transform); }

UTView* UTView::AddChild(UTView* child, engine::Rectangle* parentRect) {
  // Taken before the push, so the first child is logged as 0.
  const auto place = static_cast<int32_t>(children_.size());
  children_.push_back(child);
  child->transform->SetParent(parentRect ? parentRect : transform);
  // Asking for the child's ID here fixes its number and name, if nothing did so before.
  UTDebug::Log(DebugType::Registration, this, "child №{0} registered: {1}", place, child->ID());
  return child;
}

void UTView::UnregisterChild(UTView* child) {
  // Removes the first match only; a view that isn't in the list is ignored.
  const auto place = std::find(children_.begin(), children_.end(), child);
  if (place != children_.end()) children_.erase(place);
}

void UTView::Destroy() {
  UTDebug::Log(DebugType::ViewState, this, "Destroy(); children: {0} ",
               static_cast<int32_t>(children_.size()));
  // Marked before the rest, so that the state already says so while the view leaves its parent and
  // its animations go.
  state.SetDying(true);
  if (parent_) parent_->UnregisterChild(this);
  DestroyAnimations();
}

bool UTView::IsPerformed(ViewEvent event) const {
  // The state keeps entries for opening, selecting, enabling and their opposites. An event without
  // an entry, such as Click, gives null here and counts as not performed.
  const bool* performed = state.states.find(event);
  return performed && *performed;
}

void UTView::WhenPressed(const engine::Pointer&) {
  OnViewEvent(this, ViewEvent::MouseDown);
  OnPointerDownHandler(this);
}

// Widgets

std::vector<Ref<UTWidget>>& UTView::Widgets() {
  // Code may turn to a view that was never active, and so not yet created.
  if (!std::exchange(hasWidgets_, true) && widgets_.empty()) UTToolBox::GetFreeWidgets(transform, widgets_);
  // The flag is raised even if the search finds nothing, so a view without images and texts is
  // searched once and not on each call. A list that was authored is not empty and is left as it
  // is.
  return widgets_;
}

void UTView::SetWidgets(std::vector<Ref<UTWidget>> widgets) {
  widgets_ = std::move(widgets);
  // Keeps an empty list empty: without the flag, Widgets would fill it by a search. A dictionary
  // that is already built still holds the former widgets.
  hasWidgets_ = true;
}

engine::Map<std::string, Ref<UTWidget>>& UTView::WidgetsDict() {
  if (!widgetsDict_) FillWidgetsDict();
  return *widgetsDict_;
}

void UTView::FillWidgetsDict() {
  // Starts from an empty map, which drops names that are no longer in use. The name is the key, so
  // widgets of the same name share one entry.
  widgetsDict_.emplace();
  for (UTWidget* widget : Widgets()) widgetsDict_->set(widget->Name(), widget);
}

UTWidget* UTView::LookUp(const std::string& name) {
  const Ref<UTWidget>* widget = WidgetsDict().find(name);
  // An entry whose widget has no graphic counts as missing, so callers may use Widget() on the
  // result without a check.
  return widget && (*widget)->Widget() ? widget->Get() : nullptr;
}

UTWidget* UTView::GetWidget(const std::string& name) {
  UTWidget* widget = LookUp(name);
  if (!widget) UTDebug::Warning(DebugType::Widget, this, "Can't find widget with name {0}", name);
  return widget;
}

bool UTView::TryGetWidget(const std::string& name, UTWidget*& widget) {
  widget = LookUp(name);
  // A miss is only a note for developers here, while GetWidget warns; the SetWidget overloads
  // therefore pass over unknown names quietly.
  if (!widget)
    Morvik::DebugTools::Log(this, Morvik::DebugSubject::DEV2, "Can't find widget with name {0}", name);
  return widget;
}

bool UTView::GetAnyWidget(UTWidget*& widget) {
  // Takes the first entry in the map's order and, unlike LookUp, doesn't ask whether it has a
  // graphic.
  widget = WidgetsDict().empty() ? nullptr : (*WidgetsDict().begin()).second.Get();
  return widget;
}

void UTView::SetWidget(const std::string& name, const std::string& text) {
  if (UTWidget * widget; TryGetWidget(name, widget)) widget->SetText(text);
}

void UTView::SetWidget(const std::string& name, float fill) {
  UTWidget* widget;
  if (!TryGetWidget(name, widget)) return;
  // An image notes the number as its coming fill, a text as its coming text.
  if (widget->IsImage()) {
    widget->SetFill(fill);
  } else {
    widget->SetText(engine::Text::Format("{0}", fill));
  }
}

void UTView::SetWidget(const std::string& name, WidgetAnimation animation, float time, int32_t speed) {
  UTWidget* widget;
  if (!TryGetWidget(name, widget)) return;
  widget->Anim = animation;
  widget->SetSpeed(speed);
  // With both speed and time at 0, UTWidget::Time later answers with its default of 0.5 seconds.
  widget->SetTime(time);
}

void UTView::SetWidget(const std::string& name, const engine::Color& color, bool withAlpha) {
  if (UTWidget * widget; TryGetWidget(name, widget)) widget->SetColor(color, withAlpha);
}

void UTView::SetWidget(const std::string& name, const engine::Vector2& size) {
  if (UTWidget * widget; TryGetWidget(name, widget)) widget->SetSize(size);
}

void UTView::SetWidget(const std::string& name, engine::Sprite* sprite, bool nativeSize) {
  if (UTWidget * widget; TryGetWidget(name, widget)) widget->SetImage(sprite, nativeSize);
}

void UTView::SetWidget(const std::string& name, engine::Texture* texture, bool nativeSize) {
  if (UTWidget * widget; TryGetWidget(name, widget)) widget->SetImage(texture, nativeSize);
}

void UTView::SetWidget(const std::string& name, std::span<const uint8_t> bytes, bool nativeSize) {
  if (UTWidget * widget; TryGetWidget(name, widget)) widget->SetImage(bytes, nativeSize);
}

void UTView::SetImage(const std::string& name, const std::string& spriteName, bool nativeSize) {
  if (UTWidget * widget; TryGetWidget(name, widget)) widget->SetImage(spriteName, nativeSize);
}

void UTView::EnableWidget(const std::string& name, bool enable) {
  for (UTWidget* widget : Widgets()) {
    // Goes through the list and not the dictionary, so present names count. Widgets without a
    // graphic are passed over, also where the name is empty.
    if (!widget->Widget() || (!name.empty() && widget->Name() != name)) continue;
    // Leaves after the first match; others of the same name keep their state.
    return widget->Widget()->object->SetActive(enable);
  }
}

void UTView::Check(engine::Faults& faults) {
  // Looked for anew: a template must not keep what it finds, or those that build on it would lack their own.
  std::vector<Ref<UTWidget>> widgets = widgets_;
  if (widgets.empty()) UTToolBox::GetFreeWidgets(transform, widgets);

  std::set<UIAnimationEvent> animated;
  for (const UTAnimation* set : sets) {
    const std::string event = engine::ToText(set->evnt);
    // insert reports false for an event that is already in the set. The items of the second set
    // are still checked below.
    if (!animated.insert(set->evnt).second) faults.push_back("There are two sets for " + event);
    for (const UTAnimation::Item* item : set->items) {
      const auto isTarget = [&](UTWidget* widget) { return widget->Name() == item->target; };
      const auto count = std::ranges::count_if(widgets, isTarget);
      std::string fault;
      // This target stands for the view itself, so no widget needs to bear the name. An empty
      // answer means that nothing stands in the way.
      if (item->target == UTToolBox::WholeViewAnimationTarget) {
        // Whether an item can play on the whole view is judged by its type and by the group on the
        // view's object.
        fault = UTAnimation::ObstacleOnWholeView(item->type, object->Get<engine::Group>());
      } else if (count != 1) {
        fault =
            engine::Text::Format("{0} widgets are named \"{1}\"", static_cast<int32_t>(count), item->target);
      }
      if (!fault.empty()) faults.push_back(event + ": " + fault);
    }
  }
}

void UTView::Describe(engine::Type& type) {
  // Check is private, so it has to be registered from inside the class.
  type.Rule<&UTView::Check>();
  type.Field("index", &UTView::index);
  type.Field("superposition", &UTView::superposition);
  type.Field("animDoubling", &UTView::animDoubling);
  type.Field("sets", &UTView::sets);
  type.Field("events", &UTView::events);
  type.Field("animationEvents", &UTView::animationEvents);
  type.Field("fullName", &UTView::fullName_);
  type.Field("parent", &UTView::parent_);
  type.Field("widgets", &UTView::widgets_);
  type.Field("OnAnimationCompleted", &UTView::OnAnimationCompleted);
  type.Field("OnState", &UTView::OnState);
  type.Field("OnPointerDownHandler", &UTView::OnPointerDownHandler);
  type.Method("PlayAnimation", &UTView::PlayAnimation);
  type.Method("OnPointerClick", &UTView::OnPointerClick);
  type.Method("OnPointerUp", &UTView::OnPointerUp);
}
ENGINE_TYPE(UTView)

}  // namespace RUDevuz
