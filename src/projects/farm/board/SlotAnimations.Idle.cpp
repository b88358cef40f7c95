/*
 * Gives a picture of a plant its endless movement. Animate takes power and speed from the plant,
 * notes the picture's resting pose in an Idle and picks the movements for the kind of animation.
 * Each movement is a Loop: tweens put in a row and started by Play. Several loops can run on one
 * picture when they change different things, such as height, place and angle. Kinds made of others
 * pass the same pair on through AnimateAgain. Random numbers are drawn once, when a loop is built,
 * and not in each round.
 */
#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "engine/ui/canvas/Image.h"
#include "media/tweens/ITweenAnimation.h"
#include "projects/farm/board/SlotAnimations.h"
#include "projects/farm/data/plants/DataPlants.h"

namespace Morvik {

namespace {

float AnyPart(float of) { return ExtensionMethods::GetRndF(of); }

// From -n to n.
int32_t EitherWay(int32_t n) { return ExtensionMethods::GetRnd(n, true); }

// Steps of one picture in a row, repeated for as long as it exists. Angles are in degrees.
class Loop {
 public:
  explicit Loop(engine::Transform* picture) : picture_(picture) {}

  Loop& Stretch(float height, float seconds, Ease ease, float delay = 0) {
    return Add(Tweens()->AnimScaleY(picture_, height, seconds), ease, delay);
  }
  Loop& ToX(float x, float seconds, Ease ease) {
    return Add(Tweens()->AnimLocalMoveX(picture_, x, seconds, false), ease, 0);
  }
  Loop& ToY(float y, float seconds, Ease ease, float delay = 0) {
    return Add(Tweens()->AnimLocalMoveY(picture_, y, seconds, false), ease, delay);
  }
  Loop& To(const engine::Vector2& place, float seconds) {
    return Add(Tweens()->AnimLocalMove(picture_, engine::Vector3::From(place), seconds, false), Ease::Linear,
               0);
  }
  Loop& TurnTo(float angle, float seconds, float delay = 0) {
    return Add(Tweens()->AnimLocalRotate(picture_, {0, 0, angle}, seconds, RotateMode::Fast), Ease::InOutQuad,
               delay);
  }
  // At the end of the last step, in each round.
  Loop& Then(const engine::Event<>& callback) {
    // Belongs to the step added just before, so a chain can't begin with it: there would be no
    // last step to take.
    Tweens()->OnComplete(steps_.back(), callback);
    return *this;
  }
  void Play() { Tweens()->CreateSequence(steps_, -1); }

 private:
  static ITweenAnimation* Tweens() { return BehaviourBase::TweenEngine(); }

  Loop& Add(int32_t step, Ease ease, float delay) {
    Tweens()->SetEase(step, ease);
    Tweens()->SetDelay(step, delay);
    steps_.push_back(step);
    return *this;
  }

  engine::Transform* picture_;
  std::vector<int32_t> steps_;
};

// Makes both pictures look to one side.
void Face(PlantPair* pair, float side) {
  for (engine::Image* image : {pair->plant.Get(), pair->shadow.Get()}) {
    // The width loses its old sign first, so a second call with the same side changes nothing:
    // -0.7 with side 1 gives 0.7, and then 0.7 again.
    const engine::Vector3& scale = image->transform->LocalScale();
    image->transform->SetLocalScale({std::abs(scale.x) * side, scale.y, 1});
  }
}

void TurnRound(PlantPair* pair) {
  for (engine::Image* image : {pair->plant.Get(), pair->shadow.Get()}) {
    const engine::Vector3& scale = image->transform->LocalScale();
    image->transform->SetLocalScale({-scale.x, scale.y, scale.z});
  }
}

// A picture, and what its animations go by.
struct Idle {
  // Fields are set in this order, and later ones are worked out from earlier ones: the pose is
  // read through `pair` before a loop of this Idle changes it, and `angle`, `stretched` and
  // `squashed` need `power` and `height`.
  PlantPair* pair;
  engine::Transform* plant = pair->plant->transform;
  engine::Transform* shadow = pair->shadow->transform;
  float height = plant->LocalScale().y;
  engine::Vector2 place = plant->LocalPosition().XY();
  engine::Vector2 shadowPlace = shadow->LocalPosition().XY();
  float power;
  float time;  // seconds; some animations take the number as degrees
  float angle = 10 * power;
  // With a height of 0.5 and a power of 1 this is 0.55, a tenth of the height more, while
  // `squashed` is 0.4, a fixed 0.1 less.
  float stretched = height * (1 + 0.1f * power);
  float squashed = height - 0.1f * power;

  void Tilt(float degrees) const { plant->Turn({0, 0, degrees}); }

  void Bounce(float up, float down) const {
    Loop(plant).Stretch(stretched, up, Ease::InOutQuad).Stretch(height, down, Ease::InOutQuad).Play();
  }
  void Bounce() const { Bounce(time, time); }

  void Swing(float degrees, float there, float back) const {
    // Starts where each round ends, at -degrees, so that the rounds join smoothly.
    Tilt(-degrees);
    Loop(plant).TurnTo(degrees, there).TurnTo(-degrees, back).Play();
  }
  // In a hurry that is never the same.
  void SwingAnyhow() const {
    const float there = time / 2 + AnyPart(time) / 2, back = time / 2 + AnyPart(time) / 2;
    Swing(angle, there, back);
  }

  void Jerk(float seconds) const {
    // Three loops with rounds of different length: for 0.6 seconds a bounce takes 0.4 and a hop
    // 0.6, so these two meet again every 1.2. The tilt waits before each turn.
    Bounce(seconds / 3, seconds / 3);
    Loop(plant)
        .ToY(place.y + 20 * power, seconds / 2, Ease::OutQuad)
        .ToY(place.y, seconds / 2, Ease::OutQuad)
        .Play();
    Tilt(-16 * power);
    Loop(plant).TurnTo(16 * power, 2 * seconds, seconds).TurnTo(-16 * power, 2 * seconds, seconds).Play();
  }

  void Jump(float by, float seconds) const {
    // All in one loop, so that the squash comes right after the landing. With 0.4 for both
    // `seconds` and `time` a round takes 0.4 + 0.4 + 0.1 + 0.1 = 1 second.
    Loop(plant)
        .ToY(place.y + by, seconds, Ease::OutQuad)
        .ToY(place.y, seconds, Ease::InQuad)
        .Stretch(squashed, time / 4, Ease::OutQuad)
        .Stretch(height, time / 4, Ease::OutQuad)
        .Play();
  }

  // Aside and back, with its shadow.
  void Dodge(float by) const {
    // Drawn once for both loops: with times of its own the shadow would slide away from the plant.
    const float there = time / 3 + AnyPart(time), back = time / 3 + AnyPart(time);
    Loop(plant).ToX(place.x + by, there, Ease::Linear).ToX(place.x, back, Ease::Linear).Play();
    Loop(shadow).ToX(shadowPlace.x + by, there, Ease::Linear).ToX(shadowPlace.x, back, Ease::Linear).Play();
  }

  // Towards the middle of the plot at first.
  float Side() const { return pair->Rect()->AnchoredPosition().x < 0 ? -1.f : 1.f; }

  void Walk() const {
    const float side = Side();
    Face(pair, side);
    // From 0 to 200 across and 0 to 100 up. With a power of 1, {120, 60} stays as it is on the
    // left half, and becomes {-120, -60} on the right half, to the left and down.
    const engine::Vector2 way{static_cast<float>(EitherWay(200) / 2 + 100),
                              static_cast<float>(EitherWay(100) / 2 + 50)};
    const engine::Vector2 by = way * (-side * power);
    const float seconds = 10 * time + 20 * AnyPart(time);
    PlantPair* walker = pair;
    Loop(plant)
        .To(place + by, seconds)
        .Then({walker, [walker, side] { Face(walker, -side); }})
        .To(place, seconds)
        .Then({walker, [walker, side] { Face(walker, side); }})
        .Play();
    Loop(shadow).To(shadowPlace + by, seconds).To(shadowPlace, seconds).Play();
  }

  // Across and back, then it rests.
  void Run() const {
    const float side = Side();
    Face(pair, side);
    const float by = -side * power * static_cast<float>(EitherWay(400) / 2 + 200);
    const float seconds = 3 * time + 20 * AnyPart(time);
    // The rest is a move to the place where the picture already is. The shadow needs the same
    // step, or its rounds would be shorter and it would run ahead.
    const float rest = 3 + AnyPart(3);
    PlantPair* runner = pair;
    Loop(plant)
        .ToX(place.x + by, seconds, Ease::Linear)
        .Then({runner, [runner, side] { Face(runner, -side); }})
        .ToX(place.x, seconds, Ease::Linear)
        .ToX(place.x, rest, Ease::Linear)
        .Then({runner, [runner, side] { Face(runner, side); }})
        .Play();
    Loop(shadow)
        .ToX(shadowPlace.x + by, seconds, Ease::Linear)
        .ToX(shadowPlace.x, seconds, Ease::Linear)
        .ToX(shadowPlace.x, rest, Ease::Linear)
        .Play();
  }
};

// The parts of an animation in which each picture does something else.
SeedsImageAnimation PartOfMixture(int32_t index) {
  // Goes by the index of the picture; from 4 on there is no movement.
  switch (index) {
    case 0:
      return SeedsImageAnimation::Jumping;
    case 1:
      return SeedsImageAnimation::Bouncing;
    case 2:
      return SeedsImageAnimation::Swinging;
    case 3:
      return SeedsImageAnimation::JumpingRndDelayed;
    default:
      return SeedsImageAnimation::None;
  }
}

}  // namespace

void SlotAnimations::AnimateAgain(PlantPair* pair, SeedsImageAnimation anim, int32_t index) {
  CloneImage(anim, index, {}, {}, true, pair, false);
}

void SlotAnimations::Animate(PlantPair* pair, SeedsImageAnimation anim, int32_t index, bool isSecond) {
  const auto power = static_cast<float>(plant_->Reference()->seedsAnimationPower);
  // Half of the set number, so that a swing there and back takes the whole: 1 gives 0.5 each way.
  // A larger number is therefore slower.
  float v = static_cast<float>(plant_->Reference()->seedsAnimationSpeed) / 2;
  // Makes it 0.8 to 1.2 times as long, so that pictures with the same settings fall out of step.
  if (isSecond) v *= 0.8f + AnyPart(0.4f);
  const Idle idle{.pair = pair, .power = power, .time = v};

  switch (anim) {
    case SeedsImageAnimation::None:
      return;
    case SeedsImageAnimation::Jerk:
      return idle.Jerk(v);
    case SeedsImageAnimation::JerkRnd:
      return idle.Jerk(v / 2 + AnyPart(v) / 2);

    case SeedsImageAnimation::Swinging:
      return idle.Swing(idle.angle, v, v);
    case SeedsImageAnimation::SwingingRnd: {
      const float there = v + AnyPart(0.5f), back = v + AnyPart(0.5f);
      return idle.Swing(idle.angle, there, back);
    }
    case SeedsImageAnimation::SwingingRndSynchro: {
      // The sum is the same for all.
      const float shift = AnyPart(0.6f * v);
      // With v = 0.5 and a shift of 0.1 it swings 0.45 there and 0.55 back, which is 2 * v in all,
      // so pictures with the same v lean differently yet begin their rounds together.
      return idle.Swing(idle.angle, 0.7f * v + shift, 1.3f * v - shift);
    }

    case SeedsImageAnimation::Bouncing:
      return idle.Bounce();
    case SeedsImageAnimation::BouncingLR1:
      idle.Bounce();
      return idle.Swing(idle.angle, 2 * v, 2 * v);
    case SeedsImageAnimation::BouncingLR2: {
      const engine::Vector3& scale = idle.plant->LocalScale();
      // Begins tall, half a bounce away from BouncingLR1: that one is tallest when upright, this
      // one at both ends of the swing.
      idle.plant->SetLocalScale({scale.x, idle.stretched, scale.z});
      Loop(idle.plant)
          .Stretch(idle.height, v, Ease::InOutQuad)
          .Stretch(idle.stretched, v, Ease::InOutQuad)
          .Play();
      return idle.Swing(idle.angle, 2 * v, 2 * v);
    }
    case SeedsImageAnimation::BouncingRnd:
      return idle.Bounce(v + AnyPart(0.1f), v + AnyPart(0.1f));
    case SeedsImageAnimation::BouncingRndSwing: {
      idle.Bounce(v + AnyPart(0.1f), v + AnyPart(0.1f));
      // For v = 0.6 a turn takes 0.04 to 0.12 seconds: a quick shiver after a wait of 5 to 20
      // seconds. It dies down and ends upright, where the next round begins.
      const float turn = (v + 2 * AnyPart(v)) / 15;
      Loop(idle.plant)
          .TurnTo(10 * power, turn, 5 + AnyPart(15))
          .TurnTo(-8 * power, turn)
          .TurnTo(6 * power, turn)
          .TurnTo(-4, turn)
          .TurnTo(2, turn)
          .TurnTo(0, turn)
          .Play();
      return;
    }
    case SeedsImageAnimation::BouncingRndDelayed:
      Loop(idle.plant)
          .Stretch(idle.stretched, 0.1f, Ease::OutCubic, 3 + AnyPart(3))
          .Stretch(idle.height, 0.2f, Ease::OutBounce)
          .Play();
      return idle.Swing(3, v, v);
    case SeedsImageAnimation::BouncingRndSynchro: {
      const float shift = v * AnyPart(0.6f);
      return idle.Bounce(0.7f * v + shift, 1.3f * v - shift);
    }

    case SeedsImageAnimation::Jumping:
      // The angle serves as a distance here: 10 for a power of 1.
      return idle.Jump(idle.angle, v);
    case SeedsImageAnimation::JumpingRndDelayed:
      Loop(idle.plant)
          .ToY(idle.place.y + idle.angle, 0.3f, Ease::OutCubic, 3 + AnyPart(3))
          .ToY(idle.place.y, 0.3f, Ease::OutBounce)
          .Play();
      return idle.Swing(6 * v, v, v);

    case SeedsImageAnimation::JumpBounceSwing:
      return AnimateAgain(pair, PartOfMixture(index));
    case SeedsImageAnimation::JumpBounceJSwing: {
      AnimateAgain(pair, PartOfMixture(index));
      // Only the bouncing picture hops as well: bouncing changes its height and not its place, so
      // the two don't disturb each other. It turns round once in each round, between the high hop
      // and the low one.
      if (index != 1) return;
      const float y = idle.place.y;
      Loop(idle.plant)
          .ToY(y + 50 * power, v / 3, Ease::OutQuad, static_cast<float>(4 + ExtensionMethods::GetRnd(6)))
          .ToY(y, v / 3, Ease::InQuad)
          .Then({pair, [pair] { TurnRound(pair); }})
          .ToY(y + 25 * power, v / 3, Ease::OutQuad)
          .ToY(y, v / 3, Ease::InQuad)
          .Play();
      return;
    }

    case SeedsImageAnimation::Dodge:
      // With a power of 1 this is -7 to 13, so the way to the right can be longer.
      return idle.Dodge(power * static_cast<float>(EitherWay(10) + 3));
    case SeedsImageAnimation::DodgeSwing:
      idle.Dodge(power * static_cast<float>(EitherWay(10) + 3));
      return idle.SwingAnyhow();
    case SeedsImageAnimation::DodgeJump:
      idle.Dodge(power * static_cast<float>(EitherWay(10) + 3));
      Loop(idle.plant)
          .ToY(idle.place.y + 3 + power * static_cast<float>(EitherWay(10)), v / 2, Ease::OutQuad)
          .ToY(idle.place.y, v / 2, Ease::OutQuad)
          .Play();
      return;
    case SeedsImageAnimation::DodgeJump1:
      if (index != 0) return idle.Dodge(power * static_cast<float>(EitherWay(20) / 2 + 10));
      Loop(idle.plant)
          .Stretch(1.05f * idle.height, v / 10, Ease::InOutQuad)
          .Stretch(idle.height, v / 10, Ease::InOutQuad)
          .Play();
      // It turns round after the rest, just before the next jump. A round takes 0.3 + 0.3 seconds
      // and a rest of 4 to 5.
      Loop(idle.plant)
          .ToY(idle.place.y + 60, 0.3f, Ease::OutQuad)
          .ToY(idle.place.y, 0.3f, Ease::InQuad)
          .ToY(idle.place.y, 4 + AnyPart(1), Ease::Linear)
          .Then({pair, [pair] { TurnRound(pair); }})
          .Play();
      return;
    case SeedsImageAnimation::SwingDoubleJump:
      idle.SwingAnyhow();
      Loop(idle.plant)
          .ToY(idle.place.y + 100 * power, 0.3f, Ease::OutQuad, 3 + AnyPart(3))
          .ToY(idle.place.y, 0.3f, Ease::InQuad)
          .ToY(idle.place.y + 50 * power, 0.2f, Ease::OutQuad, 0.1f + AnyPart(0.1f))
          .ToY(idle.place.y, 0.2f, Ease::InQuad)
          .Play();
      return;

    case SeedsImageAnimation::Walk2:
      return idle.Walk();
    case SeedsImageAnimation::Walk2Bounce:
      // Walking changes the place and bouncing the height, so both can run on one picture.
      idle.Walk();
      return AnimateAgain(pair, SeedsImageAnimation::Bouncing);
    case SeedsImageAnimation::RunRndDelayed:
      idle.Run();
      return AnimateAgain(pair, SeedsImageAnimation::Bouncing);

    case SeedsImageAnimation::CrazyChild:
      // The first picture only bounces, at a third of the usual pace. The second jumps up and down
      // while it runs across, and others get no movement.
      if (index == 0) idle.Bounce(3 * v, 3 * v);
      if (index != 1) return;
      idle.Jump(20 * power, v);
      return AnimateAgain(pair, SeedsImageAnimation::RunRndDelayed, 1);
  }
}

}  // namespace Morvik
