/*
 * Turns the share of time that is over into the share of the change that is done. EaseAt splits an
 * Ease value into a family and a variant. In holds one formula for each family, and Out and InOut
 * are mirrored or halved from it, so a curve is written once.
 */
#include "engine/tweens/Ease.h"

#include <cmath>
#include <iterator>
#include <numbers>

namespace engine {

namespace {

enum class Family { Sine, Quad, Cubic, Quart, Quint, Expo, Circ, Elastic, Back, Bounce };

// Four hops, each lower and shorter than the one before.
double Bounce(double time) {
  struct Hop {
    // The hop's end and lowest point on a time stretched by 2.75, and the height there: 0.5
    // becomes 1.375, falls into the second hop and gives about 0.766.
    double end, middle, floor;
  };
  constexpr Hop hops[] = {{1, 0, 0}, {2, 1.5, 0.75}, {2.5, 2.25, 0.9375}, {2.75, 2.625, 0.984375}};
  const Hop* hop = hops;
  while (time * 2.75 >= hop->end && hop != std::end(hops) - 1) hop++;
  time -= hop->middle / 2.75;
  return 7.5625 * time * time + hop->floor;
}

// Each family by its In variant.
double In(Family family, double time) {
  constexpr double pi = std::numbers::pi;
  switch (family) {
    case Family::Sine:
      return 1 - std::cos(time * pi / 2);
    case Family::Quad:
      return time * time;
    case Family::Cubic:
      return time * time * time;
    case Family::Quart:
      return std::pow(time, 4);
    case Family::Quint:
      return std::pow(time, 5);
    case Family::Expo:
      return time <= 0 ? 0 : std::pow(2, 10 * (time - 1));
    case Family::Circ:
      return 1 - std::sqrt(1 - time * time);
    case Family::Elastic: {
      // At 0 the formula would give about -0.0005, a visible jump away from the start value.
      if (time <= 0 || time >= 1) return time;
      constexpr double period = 0.3;
      return -std::pow(2, 10 * (time - 1)) * std::sin((time - 1 - period / 4) * 2 * pi / period);
    }
    case Family::Back: {
      constexpr double overshoot = 1.70158;
      return time * time * ((overshoot + 1) * time - overshoot);
    }
    case Family::Bounce:
      return 1 - Bounce(1 - time);
  }
  return time;
}

}  // namespace

double EaseAt(Ease ease, double time) {
  // Relies on In, Out and InOut following one another in the order of Family: OutCubic, 9, becomes
  // 7, so family 2 and variant 1.
  int32_t number = static_cast<int32_t>(ease) - static_cast<int32_t>(Ease::InSine);
  if (number < 0 || ease > Ease::InOutBounce) return time;
  auto family = static_cast<Family>(number / 3);
  switch (number % 3) {
    case 0:
      return In(family, time);
    case 1:
      return 1 - In(family, 1 - time);
    default:
      return time < 0.5 ? In(family, 2 * time) / 2 : 1 - In(family, 2 - 2 * time) / 2;
  }
}

}  // namespace engine
