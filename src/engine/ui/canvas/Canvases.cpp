/*
 * Flattens the hierarchies below the root canvases into one list of graphics and effects, from
 * back to front. Visible sorts the roots, lets one Walk gather them into layers, sorts the layers
 * and joins them. The walk hands alpha, blocking and clip down by value, so a branch can't change
 * what its siblings get. The layers and the joined list are members that each call fills anew.
 */
#include "engine/ui/canvas/Canvases.h"

#include <algorithm>
#include <utility>

#include "engine/device/Screen.h"
#include "engine/graphics/renderers/Renderer.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/Graphic.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/RichLabel.h"
#include "engine/ui/layout/Rectangle.h"

namespace engine {

namespace {

// The smallest upright area of the screen that holds the whole rectangle.
Rect ScreenArea(const Rectangle& rectangle) {
  // A turned rectangle gets the box around it: a square of 100 pixels turned by 45 degrees gives
  // an area of about 141 by 141.
  auto corners = rectangle.WorldCorners();
  Vector2 min = corners[0].XY(), max = min;
  for (const Vector3& corner : corners) {
    min = {std::min(min.x, corner.x), std::min(min.y, corner.y)};
    max = {std::max(max.x, corner.x), std::max(max.y, corner.y)};
  }
  return {min.x, min.y, max.x - min.x, max.y - min.y};
}

// Whether one stands before the other in the hierarchy.
bool IsBefore(const Transform* a, const Transform* b) {
  // Sibling indices from the root down compare like words in a dictionary: {0, 2} stands before
  // {0, 2, 1}, so a parent comes before its child, and both stand before {1}.
  auto path = [](const Transform* place) {
    std::vector<int32_t> indices;
    for (; place; place = place->Parent()) indices.push_back(place->SiblingIndex());
    std::reverse(indices.begin(), indices.end());
    return indices;
  };
  return path(a) < path(b);
}

}  // namespace

// Gathers what is seen below one canvas after another.
class Canvases::Walk {
 public:
  explicit Walk(std::vector<Layer>& layers) : layers_(layers) {}
  size_t Count() const { return count_; }  // of the layers that are in use

  void Enter(Canvas* root) {
    const Vector2 screen = Client::Current().Of<Screen>().Size();
    Visit(root->rectangle, AddLayer(root), {nullptr, nullptr, 1, true, {0, 0, screen.x, screen.y}});
  }

 private:
  size_t AddLayer(Canvas* canvas) {
    // Layers of earlier calls are used again, so those from count_ on may hold old graphics and
    // must not be read. Callers get an index because growing the vector can move its layers.
    if (count_ == layers_.size()) layers_.emplace_back();
    layers_[count_].canvas = canvas;
    layers_[count_].graphics.clear();
    return count_++;
  }

  void Visit(Rectangle* rectangle, size_t layer, VisibleGraphic outer) {
    const Canvas* own = rectangle->object->Get<Canvas>();
    if (own && !own->IsOn()) return;
    for (Element* element : rectangle->Elements()) {
      if (auto* group = As<Group>(element)) {
        outer.alpha *= group->alpha;
        outer.isBlocking = outer.isBlocking && group->blocksPointer;
      } else if (auto* canvas = As<Canvas>(element)) {
        // The root has its layer from Enter already; the comparison keeps it from getting a second
        // one.
        if (canvas->overrideSorting && canvas != layers_[layer].canvas) layer = AddLayer(canvas);
      }
    }
    AddAll(rectangle->object, layer, outer);
    // Comes after AddAll, so a clipping rectangle cuts what is below it but not the graphics on
    // its own object.
    if (rectangle->IsClipping()) outer.clip = outer.clip.Overlap(ScreenArea(*rectangle));
    for (Transform* child : rectangle->Children()) {
      if (!child->object->IsActiveSelf()) continue;
      if (auto* inner = As<Rectangle>(child)) {
        Visit(inner, layer, outer);
      } else {
        VisitEffects(child, layer, outer);
      }
    }
  }

  void AddAll(const SceneObject* object, size_t layer, VisibleGraphic outer) {
    for (Component* component : object->Components()) {
      // At least one of the two pointers is null in each entry. A graphic without a rectangle
      // stays out, so hit tests can go straight to its rectangle.
      outer.graphic = As<Graphic>(component);
      outer.effect = outer.graphic ? nullptr : As<Renderer>(component);
      if (outer.effect ? outer.effect->IsOn()
                       : outer.graphic && outer.graphic->IsOn() && outer.graphic->rectangle) {
        layers_[layer].graphics.push_back(outer);
      }
    }
  }

  // Below a plain transform there are only effects.
  void VisitEffects(const Transform* place, size_t layer, const VisibleGraphic& outer) {
    AddAll(place->object, layer, outer);
    for (const Transform* child : place->Children()) {
      if (child->object->IsActiveSelf()) VisitEffects(child, layer, outer);
    }
  }

  std::vector<Layer>& layers_;
  size_t count_ = 0;
};

const std::vector<VisibleGraphic>& Canvases::Visible() {
  std::vector<Canvas*> roots;
  for (Canvas* canvas : canvases_) {
    if (canvas->rectangle && canvas->IsRoot()) roots.push_back(canvas);
  }
  std::sort(roots.begin(), roots.end(),
            [](Canvas* a, Canvas* b) { return IsBefore(a->transform, b->transform); });
  Walk walk(layers_);
  for (Canvas* root : roots) walk.Enter(root);

  std::vector<const Layer*> order;
  for (size_t i = 0; i < walk.Count(); i++) order.push_back(&layers_[i]);
  // The layer decides before the order, so (0, 5) is drawn before (1, 0). The sort must be stable:
  // equal canvases keep the order in which the walk met them.
  std::stable_sort(order.begin(), order.end(), [](const Layer* a, const Layer* b) {
    return std::pair(a->canvas->sortingLayer, a->canvas->sortingOrder) <
           std::pair(b->canvas->sortingLayer, b->canvas->sortingOrder);
  });
  visible_.clear();
  for (const Layer* layer : order) {
    visible_.insert(visible_.end(), layer->graphics.begin(), layer->graphics.end());
  }
  return visible_;
}

std::vector<RichLabel*> Canvases::WorldLabels() const {
  std::vector<RichLabel*> labels;
  for (RichLabel* label : richLabels_) {
    if (!label->object->GetAbove<Canvas>()) labels.push_back(label);
  }
  return labels;
}

void Canvases::Fit() {
  const Vector2 screen = Client::Current().Of<Screen>().Size();
  if (std::exchange(screen_, screen) == screen) return;
  for (Canvas* canvas : canvases_) canvas->Fit();
}

}  // namespace engine
