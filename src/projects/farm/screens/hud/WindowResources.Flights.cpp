/*
 * Animates what the player earns as pictures that fly across the board. Coins and stars are moved
 * under the parent of their counter and fly to {0, 0} there, where Arrive destroys them and makes
 * the counter pulse. Silo coins first leap inside the silo and change parent between their two
 * tweens, and a routine clears up after them. Seeds fly from the remembered cart to the seeds
 * button and vanish there without a pulse or sound.
 */
#include "projects/farm/screens/hud/WindowResources.h"
#include "core/helpers/ExtensionMethods.h"
#include "economy/ranks/IRank.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/widgets/Button.h"
#include "media/tweens/ITweenAnimation.h"
#include "projects/farm/board/Flight.h"

namespace Morvik {

namespace {

constexpr int32_t starCount = 5;
constexpr int32_t siloCoinCount = 20;
constexpr engine::Vector2 middle{0.5f, 0.5f};

// Up to `most`, to either side.
float Around(int32_t most) { return static_cast<float>(ExtensionMethods::GetRnd(most + 1, true)); }

float Between(int32_t least, int32_t most) {
  return static_cast<float>(ExtensionMethods::GetRandom(least, most + 1));
}

// Anchored to the middle of its parent, where it is.
void AnchorToMiddle(engine::Rectangle* picture) {
  // The position is read before the anchors change and written back after it. Otherwise the
  // picture would jump, since its anchored position is measured from the anchors.
  const engine::Vector3 place = picture->Position();
  picture->SetAnchors(middle, middle);
  picture->SetPosition(place);
}

}  // namespace

// Runs once for each picture, so the five stars of one harvest give five pulses and five sounds.
void WindowResources::Arrive(engine::Rectangle* picture, UIAnimationEvent pulse, int32_t sound) {
  engine::Scenes::Destroy(picture->object);
  view->PlayAnimation(pulse);
  PlaySound(sound);
}

void WindowResources::FlyCoin(engine::Image* coin) {
  if (!coin) return;
  engine::Rectangle* copy = Flight::Copy(coin->rectangle, goldAnimationParent);
  // The copy has taken its place already, so the original is hidden at once rather than on
  // arrival.
  coin->object->SetActive(false);
  const int32_t flight = Flight::To(copy, {0, 0}, 0.8f, Ease::InQuad);
  TweenEngine()->OnComplete(flight,
                            {this, [this, copy] { Arrive(copy, UIAnimationEvent::Custom1, soundMAC); }});
}

// They scatter first.
void WindowResources::FlyExperience(engine::Image* star) {
  if (!star) return;
  for (int32_t i = 0; i < starCount; i++) {
    engine::Rectangle* copy = Flight::Copy(star->rectangle, expAnimationParent);
    // Each star starts 0.05 s after the one before. The last waits 0.2 s, scatters for 0.15 s and
    // flies for 1 s, so it arrives after 1.35 s.
    const float delay = 0.05f * static_cast<float>(i);
    const engine::Vector2 aside{Around(199), Between(0, 159)};
    Flight::To(copy, copy->AnchoredPosition() + aside, 0.15f, Ease::OutQuad, delay);
    const int32_t flight = Flight::To(copy, {0, 0}, 1, Ease::InCubic, delay + 0.15f);
    TweenEngine()->OnComplete(flight,
                              {this, [this, copy] { Arrive(copy, UIAnimationEvent::Custom2, soundEAC); }});
  }
}

void WindowResources::FlySilo(engine::Rectangle* silo) {
  if (!silo) return;
  for (int32_t i = 0; i < siloCoinCount; i++) FlySiloCoin(silo, i);
  Start(ClearSiloAnimation());
}

void WindowResources::FlySiloCoin(engine::Rectangle* silo, int32_t index) {
  engine::Rectangle* coin = engine::Instantiate(goldIcon->rectangle, silo);
  coin->object->name = "Silo_" + std::to_string(index);
  // The coin exists from the beginning but stays invisible through its delay; the start of the
  // leap gives it its size.
  coin->SetLocalScale({0, 0, 0});
  coin->SetSizeDelta({80, 80});
  coin->SetAnchors({1, 0.5f}, {1, 0.5f});
  coin->SetAnchoredPosition({-110, 0});

  const engine::Vector2 aside{ExtensionMethods::GetNegative_50x50(Between(50, 179)), Between(50, 229)};
  const float delay = ExtensionMethods::GetRndF(0.4f) + 0.05f * static_cast<float>(index);
  const int32_t leap = Flight::To(coin, aside, 0.2f, Ease::OutQuad, delay);
  TweenEngine()->OnStart(leap, {coin, [coin] { coin->SetLocalScale({1, 1, 0}); }});
  TweenEngine()->OnComplete(leap, {this, [this, coin] {
                                     // The new parent comes first, because the anchors refer to
                                     // it. Only then does {0, 0}, the target of the second tween,
                                     // mean the middle of goldAnimationParent instead of a place
                                     // in the silo.
                                     Flight::Board(coin, goldAnimationParent);
                                     AnchorToMiddle(coin);
                                   }});
  const int32_t flight = Flight::To(coin, {0, 0}, 0.8f, Ease::InQuad);
  TweenEngine()->OnComplete(flight,
                            {this, [this, coin] { Arrive(coin, UIAnimationEvent::Custom1, soundMAC); }});
  // The sequence holds the flight back until the leap has ended, and with it the change of parent.
  TweenEngine()->CreateSequence({leap, flight}, 1);
}

// Whatever hasn't arrived by then.
Routine WindowResources::ClearSiloAnimation() {
  // Well after the last coin is due: at most about 0.4 + 0.05 * 19 = 1.35 s of delay, then 0.2 s
  // of leap and 0.8 s of flight, 2.35 s together.
  co_await Seconds(5);
  const std::vector<engine::Transform*> children = goldAnimationParent->Children();
  for (engine::Transform* child : children) {
    // The icon is among these children and must stay, as FlySiloCoin copies it for the next silo.
    if (child != goldIcon->transform) engine::Scenes::Destroy(child->object);
  }
}

void WindowResources::FlySeed() {
  if (!cart_) return;
  engine::Rectangle* seed = engine::Instantiate(seedTemplate->rectangle, cart_.Get());
  seed->object->SetActive(true);
  seed->SetAnchors(middle, middle);
  seed->SetAnchoredPosition({Around(139), 100 + Around(99)});
  // Placed in the cart first, then handed to the button, so it begins over the cart while its
  // target is measured from the middle of the button.
  Flight::Board(seed, As<engine::Rectangle>(seedsButton->transform));
  AnchorToMiddle(seed);
  seed->SetLocalScale({0, 0, 1});

  const float delay = ExtensionMethods::GetRndF(0.1f);
  const float seconds = 0.4f + ExtensionMethods::GetRndF(0.1f);
  // With no random delay and a flight of 0.4 s, the seed grows until 0.15 s, rests until 0.25 s,
  // and flies and shrinks together until 0.65 s.
  const int32_t grow = TweenEngine()->AnimScale(seed, {2, 2, 1}, 0.15f);
  TweenEngine()->SetDelay(grow, delay);
  const int32_t flight = Flight::To(seed, {Around(99), 0}, seconds, Ease::Linear, delay + 0.25f);
  TweenEngine()->OnComplete(flight, {seed, [seed] { engine::Scenes::Destroy(seed->object); }});
  const int32_t shrink = TweenEngine()->AnimScale(seed, {1, 1, 1}, seconds);
  TweenEngine()->SetDelay(shrink, delay + 0.25f);
}

}  // namespace Morvik
