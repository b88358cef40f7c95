/*
 * Plays the effects of a plot: the hopping coin, the plants that jump or fly off at a harvest, the
 * box and the experience. Longer movements are made of several tweens started at once, where the
 * delay of each later one equals the length of the one before it. Most go through Play, which
 * slows them while the bonus sun is active. The pairs that are in the air are kept in
 * animatingPairs_, which the jump shares with the clearing of the plot.
 */
#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "economy/resources/DataResource.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/canvas/Image.h"
#include "media/tweens/ITweenAnimation.h"
#include "projects/farm/board/ItemSlot.h"
#include "projects/farm/board/PlantPair.h"
#include "projects/farm/board/SlotAnimations.h"
#include "projects/farm/data/plants/DataPlant.h"
#include "projects/farm/data/season/DataFarm.h"

namespace Morvik {

namespace {

float UpTo(int32_t n) { return static_cast<float>(ExtensionMethods::GetRnd(n)); }

float EitherWay(float distance) { return ExtensionMethods::GetNegative_50x50(distance); }

}  // namespace

void ItemSlot::Play(int32_t tween, Ease ease, float delay) {
  TweenEngine()->SetEase(tween, ease);
  TweenEngine()->SetDelay(tween, delay);
  // Under the bonus sun a tween runs at about a third of its speed, so 0.2 seconds become about
  // 0.6.
  TweenEngine()->SetTimeScale(tween, Farm()->IsBonusSunActive() ? 0.33f : 1);
}

void ItemSlot::Fade(engine::Image* image, float alpha, float seconds, Ease ease, float delay) {
  const int32_t tween = TweenEngine()->To(
      image, [image] { return image->color.a; }, [image](float now) { image->color.a = now; }, alpha,
      seconds);
  Play(tween, ease, delay);
}

// The coin hops until it is collected.
void ItemSlot::LaunchIconAnimation() {
  // A coin that is shown is hopping already; more income must not start it over.
  if (coin->object->IsActiveSelf()) return;
  // Hiding the coin doesn't end its endless sequence, so the old one has to go before a new one
  // moves the same coin.
  TweenEngine()->Kill(coinAnimationID_);
  const auto bottom = static_cast<float>(coinYPosition_);
  // The old hop may have stopped in mid-air. Without this, the height read below as its rest would
  // be too high, and the coin would climb from launch to launch.
  coin->rectangle->SetAnchoredPosition({coin->rectangle->AnchoredPosition().x, bottom});
  coin->object->SetActive(true);
  const float rest = coin->transform->LocalPosition().y;
  const int32_t up = TweenEngine()->AnimLocalMoveY(coin->transform, rest + 20, 0.2f, false);
  const int32_t down = TweenEngine()->AnimLocalMoveY(coin->transform, rest, 0.2f, false);
  TweenEngine()->SetEase(up, Ease::OutQuart);
  TweenEngine()->SetEase(down, Ease::OutBounce);
  // -1 repeats without end. With the second of rest added below, a round takes 1.4 seconds.
  coinAnimationID_ = TweenEngine()->CreateSequence({up, down}, -1);
  TweenEngine()->AppendInterval(coinAnimationID_, 1);
}

void ItemSlot::CollectAnimation() {
  ReferencePlant* plant = DataPlant()->Reference();
  // Animals are known only by the path of their icon, and they jump whatever their harvest type
  // says.
  const bool isAnimal = plant->Icon().find("animal") != std::string::npos;
  if (isAnimal || plant->harvestType == HarvestType::JumpRandom) {
    JumpAnimation();
  } else if (plant->harvestType == HarvestType::Clone) {
    CloneAnimation();
  }
}

// One of the pictures hops. Its shadow grows and fades meanwhile.
void ItemSlot::JumpAnimation() {
  // Drops references to pairs that no longer exist.
  std::erase_if(animatingPairs_, [](const Ref<PlantPair>& pair) { return !pair; });
  std::vector<Ref<PlantPair>> resting = animations->Items();
  // A pair in the air is left out: a second hop would take its present height for the ground and
  // leave it hanging there. If all are in the air, this tap shows no jump.
  std::erase_if(resting,
                [this](const Ref<PlantPair>& pair) { return std::ranges::count(animatingPairs_, pair) > 0; });
  if (resting.empty()) return;
  const Ref<PlantPair> pair = ExtensionMethods::GetRnd(resting);
  animatingPairs_.push_back(pair);

  engine::Transform* plant = pair->plant->transform;
  const float y = plant->LocalPosition().y;
  Play(TweenEngine()->AnimLocalMoveY(plant, y + 80 + UpTo(50), 0.2f, false), Ease::OutSine);
  const int32_t fall = TweenEngine()->AnimLocalMoveY(plant, y, 0.2f, false);
  // The fall waits for the rise of 0.2 seconds to end and returns to the height read before the
  // hop.
  Play(fall, Ease::InSine, 0.2f);
  // Landed, the pair may be picked again.
  TweenEngine()->OnComplete(fall, {this, [this, pair] { std::erase(animatingPairs_, pair); }});

  engine::Image* shadow = pair->shadow;
  Fade(shadow, 0.1f, 0.1f, Ease::OutSine);
  // The alpha is read at this call, before the first fade has changed it, so this one brings back
  // the old value. It ends at 0.4 seconds, together with the fall.
  Fade(shadow, shadow->color.a, 0.1f, Ease::InSine, 0.3f);
  const engine::Vector3 size = shadow->transform->LocalScale();
  Play(TweenEngine()->AnimScale(shadow->transform, {size.x * 1.5f, size.y * 1.5f, size.z}, 0.2f),
       Ease::OutSine);
  Play(TweenEngine()->AnimScale(shadow->transform, size, 0.2f), Ease::InSine, 0.2f);
}

// A copy of the plant is thrown up, turns over and falls.
void ItemSlot::CloneAnimation() {
  // The template carries the sprite of the current plant, which PlantImages gave it.
  engine::Image* copy = engine::Instantiate(plantImageTemplate, harvestParent.Get());
  engine::Rectangle* place = copy->rectangle;
  // Turns the copy about its middle.
  place->SetPivot({0.5f, 0.5f});
  const auto size = 0.8f * static_cast<float>(DataPlant()->Reference()->seedsScale);
  place->SetLocalScale({size, size, 1});
  place->SetAnchoredPosition(place->AnchoredPosition() + engine::Vector2{0, 100});
  copy->object->SetActive(true);

  const float turn = EitherWay(60 + UpTo(120));
  Play(TweenEngine()->AnimLocalRotate(place, {0, 0, turn}, 0.8f, RotateMode::FastBeyond360), Ease::Linear);
  // Half of the copies land up to 200 away, the other half between 100 and 300, to the left or to
  // the right.
  const float aside = ExtensionMethods::_50x50() ? UpTo(200) : 100 + UpTo(200);
  Play(TweenEngine()->AnimLocalMoveX(place, EitherWay(aside), 0.8f, false), Ease::Linear);
  Play(TweenEngine()->AnimLocalMoveY(place, 300 + UpTo(100), 0.4f, false), Ease::OutSine);
  // Gone by 0.7 seconds, shortly before the fall ends at 0.8 and destroys the copy.
  Fade(copy, 0, 0.2f, Ease::OutSine, 0.5f);
  const int32_t fall = TweenEngine()->AnimLocalMoveY(place, EitherWay(UpTo(100)), 0.4f, false);
  Play(fall, Ease::InSine, 0.4f);
  TweenEngine()->OnComplete(fall, {copy, [copy] { engine::Scenes::Destroy(copy->object); }});
}

void ItemSlot::SpawnBox() {
  engine::Rectangle* place = box->rectangle;
  // Unlike the thrown plants, the box is one object used again and again, so the place and the
  // alpha left by the last time are reset first.
  place->SetAnchoredPosition({0, 0});
  box->color = engine::Color::White();
  box->object->SetActive(true);
  const float aside = ExtensionMethods::_50x50() ? UpTo(50) : 100 + UpTo(50);
  Play(TweenEngine()->AnimLocalMoveX(place, EitherWay(aside), 0.4f, false), Ease::Linear);
  Play(TweenEngine()->AnimLocalMoveY(place, 100 + UpTo(100), 0.2f, false), Ease::OutSine);
  Play(TweenEngine()->AnimLocalMoveY(place, EitherWay(UpTo(100)), 0.2f, false), Ease::InSine, 0.2f);
  // The box lands at 0.4 seconds and lies there for two more before it fades.
  Fade(box, 0, 0.1f, Ease::OutSine, 2.4f);
}

void ItemSlot::SpawnExp() {
  // The experience is added right away; the message afterwards only names the icon and the plot it
  // came from.
  GetData<DataResource>(ReferenceType::Resources, "resources.experience")->Increment(25);
  ExtensionsBase::Reaction(StaticType::UI, Message::ExpCollected, {expIcon.Get(), this});
}

}  // namespace Morvik
