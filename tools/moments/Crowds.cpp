/*
 * Plays crowd matches without a person until one yields a picture. ShowFight starts a new client
 * for each seed, and Fight clicks its way into the match, gathers people and then chases a weaker
 * crowd, steering with held keys. A picture is taken only on success, so failed attempts leave
 * nothing in it.
 */
#include "Hold.h"
#include "Moments.h"
#include "engine/content/Layers.h"
#include "engine/graphics/Camera.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "tests/projects/crowd/CrowdMatch.h"
#include "tests/support/RandomPlayer.h"

namespace Morvik {

namespace {

// By the keys that lead there on the screen.
void WalkTo(const engine::Vector3& from, const engine::Vector3& to) {
  // Splits the way into a part along the camera's right and a part ahead of it. With right at (1,
  // 0, 0) and a way of (0.6, 0, 0.8), x is 0.6 and y is 0.8, so D and W are held together. All
  // four keys are set on each call, which releases those of the last direction.
  const engine::Vector3 right = engine::Camera::Main()->transform->Right();
  const engine::Vector3 way = (to - from).Normalized();
  const float x = way.x * right.x + way.z * right.z, y = way.z * right.x - way.x * right.z;
  Hold(engine::Key::D, x > 0.4f);
  Hold(engine::Key::A, x < -0.4f);
  Hold(engine::Key::W, y > 0.4f);
  Hold(engine::Key::S, y < -0.4f);
}

// The nearest crowd that is large, but can be beaten.
PlayerCrowd* FindPrey(PlayerCrowd* mine) {
  PlayerCrowd* prey = nullptr;
  const auto way = [&](PlayerCrowd* crowd) {
    return crowd->transform->Position().DistanceTo(mine->transform->Position());
  };
  for (PlayerCrowd* crowd : CrowdMatch::Game()->GetPlayers()) {
    // This also skips the own crowd, whose power isn't below itself. With a power of 30, prey has
    // from 20 up to just under 30.
    if (crowd->IsDead() || crowd->Power() < 20 || crowd->Power() >= mine->Power()) continue;
    if (!prey || way(crowd) < way(prey)) prey = crowd;
  }
  return prey;
}

// The nearest passer-by, or the place itself.
engine::Vector3 FindPerson(const engine::Vector3& place) {
  constexpr float sight = 60;
  const auto way = [&](engine::Collider* one) { return one->transform->Position().DistanceTo(place); };
  const auto people = engine::Physics::OverlapSphere(place, sight, engine::Layers::Mask({"Neutral"}));
  const auto nearest = std::ranges::min_element(people, {}, way);
  return nearest == people.end() ? place : (*nearest)->transform->Position();
}

// Gathers people, and then attacks. False if the match goes another way.
bool Fight(TestClient& client, const std::vector<std::string>& buttons, Picture& picture) {
  RandomPlayer hands(client, 1);
  hands.Until(
      "into the match", [] { return BehaviourBase::UI()->CurrentPage() == Page::GameMode; },
      [&] {
        // Stops at the first button that takes the click, so those earlier in the list go first.
        std::ranges::any_of(buttons, [&](const std::string& button) { return hands.ClickOn(button); });
      });
  Hold(engine::Key::W, true);
  client.Run(4);
  for (double time = 0; time < 80; time += client.driver.frameTime) {
    PlayerCrowd* mine = CrowdMatch::Mine();
    // Asked anew in each frame, since the own crowd can die on the way; the next seed then gets
    // its turn.
    if (!mine || mine->IsDead()) return false;
    const engine::Vector3 from = mine->transform->Position();
    // Below a power of 30, or with no fitting prey, the crowd goes on gathering.
    PlayerCrowd* prey = mine->Power() >= 30 ? FindPrey(mine) : nullptr;
    if (!prey) {
      WalkTo(from, FindPerson(from));
    } else {
      const engine::Vector3 to = prey->transform->Position();
      WalkTo(from, to);
      if (from.DistanceTo(to) < 7) {
        client.Run(0.2);
        picture.Take(client);
        return true;
      }
    }
    client.driver.Frame();
  }
  return false;
}

// No match is like another, since their size also depends on the machine.
void ShowFight(const char* project, const std::vector<std::string>& buttons, Picture& picture) {
  const engine::ExpectedError told("", engine::ExpectedError::anyNumber);  // a match tells much as errors
  for (uint64_t seed = 1; seed <= 30; seed++) {
    TestClient client({.project = project, .seed = seed});
    if (Fight(client, buttons, picture)) return;
  }
  throw std::runtime_error("No two large crowds have met");
}

}  // namespace

void ShowCrowd(Picture& picture) {
  ShowFight("crowd",
            {"Daily(Clone)/Window/Take", "Reward(Clone)/Window/Ok", "Feature(Clone)/Window/Ok",
             "Base(Clone)/Start"},
            picture);
}

void ShowCorvandel(Picture& picture) { ShowFight("corvandel", {"Main(Clone)/Start"}, picture); }

}  // namespace Morvik
