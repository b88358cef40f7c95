/*
 * Plays a test client by chance, with all choices drawn from one seeded generator, so an extra
 * roll anywhere changes everything after it. Fumble draws an action for each step, the actions
 * feed simulated input, and Wait runs the frames in which the game responds. A click goes ahead
 * only if Reach finds that the pointer would really hit the object. Taps, holds, clicks and
 * looking away go into a short diary, which tells how a failure came about.
 */
#include "tests/support/RandomPlayer.h"

#include "core/services/OptionalServices.h"
#include "engine/device/Input.h"
#include "engine/objects/Text.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Canvases.h"
#include "engine/ui/canvas/Graphic.h"
#include "engine/ui/canvas/Pointers.h"
#include "engine/ui/layout/Rectangle.h"
#include "tests/support/TestClient.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {

using engine::Key;
using engine::SceneObject;

RandomPlayer::RandomPlayer(TestClient& client, uint64_t seed)
    : dice(seed), client_(client), input_(client.Of<engine::Input>()) {}

void RandomPlayer::Fumble(int32_t steps) {
  for (int32_t i = 0; i < steps; i++) {
    // Of 40 numbers, 0 looks away, 1 to 4 tap Escape, 5 to 10 make a move, 11 to 36 click and 37
    // to 39 press a key. Without moves, 5 to 10 click too, and a click that finds nothing becomes
    // a key.
    const int32_t choice = Roll(40);
    if (choice == 0) {
      LookAway();
    } else if (choice < 5) {
      Tap(Key::Escape);
    } else if (choice < 11 && !moves.empty()) {
      moves[Roll(moves.size())]();
    } else if (choice > 36 || !ClickAnywhere()) {
      PressAnyKey();
    }
    Wait(Any({0.0, 0.0, 0.1, 0.4}));
  }
}

bool RandomPlayer::ClickAnywhere() {
  std::vector<Link<SceneObject>> targets;
  for (const engine::VisibleGraphic& visible : client_.Of<engine::Canvases>().Visible()) {
    if (visible.graphic && visible.graphic->catchesPointer) targets.emplace_back(visible.graphic->object);
  }
  // A target may be covered or forbidden, so he draws again, up to 20 times; the same one can come
  // up twice.
  for (int32_t tries = 0; tries < 20 && !targets.empty(); tries++) {
    // One click in eight drags, sideways only.
    const engine::Vector2 drag{Roll(8) ? 0.0f : dice.Float(-200, 200), 0};
    const Link<SceneObject>& target = targets[Roll(targets.size())];
    if (!Click(target, drag)) continue;
    if (Roll(6) == 0) Click(target);
    return true;
  }
  return false;
}

void RandomPlayer::PressAnyKey() {
  const Key key = keys[Roll(keys.size())];
  // A key that is already down gets a tap, which releases it; a free one is held one time in
  // three.
  if (input_.IsHeld(key) || Roll(3)) return Tap(key);
  Note("holds " + engine::ToText(key));
  input_.Press(key);
  input_.TurnWheel({0, Any({-1.0f, 0.0f, 1.0f})});
  Wait(client_.driver.frameTime);
}

void RandomPlayer::LookAway() {
  Note("turns to another program");
  // Otherwise a key held by PressAnyKey would stay down through the pause.
  input_.ReleaseAll();
  client_.Pause(true);
  client_.Pause(false);
}

void RandomPlayer::Tap(Key key) {
  Note("taps " + engine::ToText(key));
  input_.Press(key);
  input_.Release(key);
  Wait(2 * client_.driver.frameTime);
}

bool RandomPlayer::Click(SceneObject* object, const engine::Vector2& drag) {
  const std::optional<engine::Vector2> place = Reach(object);
  // The filter sees the object that is really hit, which may be a child of the one asked for.
  if (!place || !mayClick(engine::Pointers::Hit(*place))) return false;
  Note("clicks " + object->transform->Parent()->object->name + "/" + object->name);
  // The button may still be held from PressAnyKey, and a click needs a fresh press.
  input_.Release(Key::Primary);
  input_.MoveMouse(*place);
  input_.Press(Key::Primary);
  Wait(client_.driver.frameTime);
  // The frame before this lets the game see the press at the starting point, so that the movement
  // counts as a drag.
  input_.MoveMouse(*place + drag);
  input_.Release(Key::Primary);
  Wait(client_.driver.frameTime);
  return true;
}

bool RandomPlayer::ClickOn(const std::string& path) {
  if (!Click(Shown(path))) return false;
  Wait(Any({0.0, 0.3, 0.6}));
  return true;
}

void RandomPlayer::Wait(double seconds) {
  // Rounds up to whole frames: with frames of 0.02, a wait of 0.03 runs two, and a wait of 0 none.
  for (double time = 0; time < seconds; time += client_.driver.frameTime) {
    client_.driver.Frame();
    afterFrame();
  }
}

void RandomPlayer::Until(const std::string& goal, const std::function<bool()>& isReached,
                         const std::function<void()>& step, double patience) {
  const double end = client_.clock.RealNowExact() + patience;
  while (!isReached()) {
    // Checked after the goal, so a goal reached by the last step still counts even if the time is
    // up.
    if (client_.clock.RealNowExact() > end) {
      client_.Picture("stuck");
      throw std::runtime_error("The player finds no way " + goal + "; see build/pictures/stuck.png");
    }
    step();
    Wait(client_.driver.frameTime);
  }
}

SceneObject* RandomPlayer::Shown(const std::string& path) {
  // "Shop/Buy" gives "Shop", sought in the scenes, and "Buy", sought below it; without a slash the
  // whole path is the first name.
  const size_t end = std::min(path.find('/'), path.size());
  SceneObject* first = client_.scenes.Find(path.substr(0, end));
  if (!first) return nullptr;
  engine::Transform* place =
      end == path.size() ? first->transform : first->transform->Find(path.substr(end + 1));
  return place && place->object->IsActive() ? place->object : nullptr;
}

std::optional<engine::Vector2> RandomPlayer::Reach(SceneObject* object) {
  if (!object || input_.cursorMode == engine::CursorMode::Locked) return {};
  const auto corners = As<engine::Rectangle>(object->transform)->WorldCorners();
  // Corners 0 and 2 are opposite, so their mean is the middle even of a turned rectangle.
  const engine::Vector2 middle = (corners[0].XY() + corners[2].XY()) / 2;
  SceneObject* hit = engine::Pointers::Hit(middle);
  return hit && hit->transform->IsBelow(object->transform) ? std::optional(middle) : std::nullopt;
}

void RandomPlayer::Note(const std::string& step) {
  constexpr size_t mostLines = 40;
  if (diary_.size() == mostLines) diary_.pop_front();
  IUI* ui = OptionalServices::UI();
  diary_.push_back(engine::Text::Format("{0:f2} {1}, {2}: {3}", client_.clock.RealNow(),
                                        client_.scenes.Name(), ui ? ui->CurrentPage() : Page::None, step));
}

std::string RandomPlayer::LastSteps() const {
  return engine::Text::Join(std::vector(diary_.begin(), diary_.end()), "\n");
}

}  // namespace Morvik
