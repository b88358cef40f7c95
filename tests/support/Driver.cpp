/*
 * Turns paths into scene objects, and actions on them into touches and keys of the client's Input,
 * each followed by a frame in which it takes effect. Click, Hold and the drags are built from
 * Press, MoveBy and Release, so they share the check that the object can be touched. A finger has
 * to be pressed before it is moved or released, since Place throws for one that isn't down.
 */
#include "tests/support/Driver.h"

#include "engine/device/Input.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Graphic.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/Pointers.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"

namespace engine {

namespace {

// Searches depth first for the path's first name and leaves the rest to that object's Find. For
// "Shop/Buy", a Shop without a Buy doesn't end the search: it goes on below it and then beside it.
// With activeOnly, just the first object has to be active.
Transform* FindBelow(const std::vector<Transform*>& places, std::string_view path, bool activeOnly) {
  const size_t end = std::min(path.find('/'), path.size());
  const std::string_view name = path.substr(0, end);
  for (Transform* place : places) {
    if (activeOnly && !place->object->IsActive()) continue;
    if (place->object->name == name) {
      Transform* found = end == path.size() ? place : place->Find(path.substr(end + 1));
      if (found) return found;
    }
    if (Transform* found = FindBelow(place->Children(), path, activeOnly)) return found;
  }
  return nullptr;
}

}  // namespace

SceneObject* Driver::Find(std::string_view path) const {
  const std::vector<Transform*>& roots = client_.scenes.Roots();
  Transform* found = FindBelow(roots, path, true);
  if (!found) found = FindBelow(roots, path, false);
  if (!found) {
    throw std::runtime_error("There is no " + std::string(path) +
                             (roots.empty() ? ", nor anything else: a scene opens in the next frame" : ""));
  }
  return found->object;
}

std::string Driver::Text(std::string_view path) const { return Get<TextGraphic>(path)->Text(); }
engine::Color Driver::Color(std::string_view path) const { return Get<Graphic>(path)->color; }
float Driver::Fill(std::string_view path) const { return Get<Image>(path)->FillAmount(); }
float Driver::Alpha(std::string_view path) const { return Get<Graphic>(path)->VisibleAlpha(); }

Vector2 Driver::Position(std::string_view path) const {
  auto corners = Get<Rectangle>(path)->WorldCorners();
  // Corners 0 and 2 lie opposite each other, so their midpoint is the centre even of a rotated
  // rectangle.
  return (corners[0].XY() + corners[2].XY()) / 2;
}

void Driver::Press(std::string_view path, int32_t finger) {
  // Hit is given no client, so this one has to be the current one.
  Client::Scope scope(client_);
  SceneObject* object = Find(path);
  Vector2 place = Position(path);
  SceneObject* hit = Pointers::Hit(place);
  // A part of the object may catch the touch for it, such as a caption on a button.
  if (!hit || !hit->transform->IsBelow(object->transform)) {
    throw std::runtime_error(std::string(path) + " can't be touched: " +
                             (hit ? hit->name + " is there" : "nothing there catches pointers"));
  }
  client_.Of<Input>().BeginTouch(finger, place);
  Frame();
}

Vector2 Driver::Place(int32_t finger) const {
  for (const Touch& touch : client_.Of<Input>().Touches()) {
    if (touch.finger == finger) return touch.position;
  }
  throw std::runtime_error("That finger isn't on the screen");
}

void Driver::MoveTo(std::string_view path, int32_t finger) { MoveBy(Position(path) - Place(finger), finger); }

void Driver::MoveBy(const Vector2& pixels, int32_t finger) {
  client_.Of<Input>().MoveTouch(finger, Place(finger) + pixels);
  Frame();
}

void Driver::Release(int32_t finger) {
  client_.Of<Input>().EndTouch(finger, Place(finger));
  Frame();
}

void Driver::Click(std::string_view path) {
  Press(path);
  Release();
}

void Driver::Hold(std::string_view path, double seconds) {
  Press(path);
  Wait(seconds);
  Release();
}

void Driver::Glide(std::string_view from, const Vector2& to) {
  constexpr int steps = 5;
  Press(from);
  // Measured after the press, from where the finger is: 100 pixels become five moves of 20.
  Vector2 step = (to - Place(0)) / steps;
  for (int i = 0; i < steps; i++) MoveBy(step);
  Release();
}

void Driver::Drag(std::string_view from, std::string_view to) { Glide(from, Position(to)); }
void Driver::Drag(std::string_view from, const Vector2& pixels) { Glide(from, Position(from) + pixels); }

void Driver::Press(Key key) {
  client_.Of<Input>().Press(key);
  // Without this frame the key would be down and up again before the client could see it.
  Frame();
  client_.Of<Input>().Release(key);
  Frame();
}

void Driver::Type(std::string text) {
  client_.Of<Input>().Type(std::move(text));
  Frame();
}

void Driver::Wait(double seconds) {
  // The tolerance absorbs rounding: 0.1 seconds in frames of 0.02 take five frames, not a sixth
  // because the sum fell just short.
  for (double end = client_.clock.RealNowExact() + seconds - 1e-6; client_.clock.RealNowExact() < end;)
    Frame();
}

}  // namespace engine
