/*
 * Turns a kind of density into the places where pictures of a plant stand on a plot. Of picks the
 * kind; Plain numbers bare positions, and the other helpers change sizes, turn pictures round or
 * add small ones. Positions run roughly from the top of the plot down, so that nearer pictures are
 * drawn over those behind. Nothing is kept between calls, and kinds that toss a coin or draw a
 * size may differ each time, so a caller that needs the same arrangement again must hold on to the
 * list.
 */
#include "projects/farm/board/PlantLayout.h"

#include <algorithm>
#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "projects/farm/data/plants/SeedsImageDensity.h"

namespace Morvik {

namespace {

using engine::Vector2;
using Places = std::vector<PlantPlace>;

// The order matters beyond drawing: SixWithYoung skips entries 3 and 5, and SixWithCompanions
// draws from 0 to 5, so a change here reaches those layouts too.
const std::vector<Vector2> sixPlaces = {{-20, 130}, {45, 95}, {-130, 80}, {110, 60}, {-65, 45}, {0, 10}};
const std::vector<Vector2> ninePlaces = {{0, 150},   {75, 115}, {-75, 115}, {150, 80}, {0, 80},
                                         {-150, 80}, {75, 45},  {-75, 45},  {0, 10}};

bool Coin() { return ExtensionMethods::_50x50(); }

float Between(float least, float most) { return least + ExtensionMethods::GetRndF(most - least); }

// The height stays positive, so a picture is mirrored but never upside down: 0.8 gives {-0.8, 0.8}
// or {0.8, 0.8}.
Vector2 AnySide(float size) { return {Coin() ? -size : size, size}; }

Places Plain(const std::vector<Vector2>& positions) {
  Places places;
  // The index is the count before the place is added, so it starts at 0 and follows the order of
  // `positions`, which Opposite relies on.
  for (const Vector2& position : positions)
    places.push_back({position, {1, 1}, static_cast<int32_t>(places.size())});
  return places;
}

// With the sizes of `scales`.
Places Sized(const std::vector<Vector2>& positions, const std::vector<Vector2>& scales) {
  Places places = Plain(positions);
  // Needs a scale for each position: a shorter `scales` would be read past its end.
  for (size_t i = 0; i < places.size(); i++) places[i].scale = scales[i];
  return places;
}

// Each as high as it comes. Those that look the other way have their full width.
Places Herd(const std::vector<Vector2>& positions, float leastSize) {
  Places places = Plain(positions);
  for (PlantPlace& place : places) {
    const float size = Between(leastSize, 1);
    place.scale = {Coin() ? -1 : size, size};
  }
  return places;
}

Places Couple() {
  const bool turnsSecond = Coin();
  // The second never turns alone: if it does, the first turns too, and otherwise another toss
  // decides for the first. That leaves both, only the first, or neither.
  const bool turnsFirst = turnsSecond || Coin();
  return Sized({{-20, 120}, {40, 40}}, {{turnsFirst ? -1.f : 1.f, 1}, {turnsSecond ? -1.f : 1.f, 1}});
}

Places SixOfAnySize() {
  Places places = Plain(sixPlaces);
  for (PlantPlace& place : places) {
    const float size = Between(0.6f, 1);
    place.scale = {size, size};
  }
  return places;
}

// Three of six have a small one at their side.
Places SixWithCompanions() {
  const std::vector<int32_t> accompanied =
      ExtensionMethods::GetRandomElements<int32_t>({0, 1, 2, 3, 4, 5}, 3);
  Places places;
  for (int32_t i = 0; i < std::ssize(sixPlaces); i++) {
    places.push_back({sixPlaces[i] + Vector2{-10, 0}, {1, 1}, i});
    // The companion must come right after the plant it belongs to, and it shares the index. For i
    // = 2 the plant stands at {-140, 80} and the small one at {-134, 82}.
    if (std::ranges::count(accompanied, i) > 0)
      places.push_back({sixPlaces[i] + Vector2{-4, 2}, {-0.6f, 0.6f}, i, true});
  }
  return places;
}

Places SixPairs() {
  Places places;
  for (int32_t i = 0; i < std::ssize(sixPlaces); i++) {
    // The small one comes first and so is drawn behind its plant. It isn't marked as a companion,
    // so all twelve are harvested by themselves, though every two share an index.
    places.push_back({sixPlaces[i] + Vector2{-4, 2}, {-0.6f, 0.6f}, i});
    places.push_back({sixPlaces[i] + Vector2{-10, 0}, {1, 1}, i});
  }
  return places;
}

Places SixWithYoung() {
  Places places;
  for (int32_t i = 0; i < std::ssize(sixPlaces); i++) {
    places.push_back({sixPlaces[i] + Vector2{-10, 0}, {1, 1}, static_cast<int32_t>(places.size())});
    // The fourth and the sixth have no young one, which leaves ten pictures. The index counts them
    // all: the first young one has 1 and the second grown one 2.
    if (i == 3 || i == 5) continue;
    const float size = Between(0.3f, 0.7f);
    const bool turns = ExtensionMethods::GetRnd(10) < 8;
    places.push_back(
        {sixPlaces[i] + Vector2{10, -10}, {turns ? -size : size, size}, static_cast<int32_t>(places.size())});
  }
  return places;
}

// A grown one and young ones.
Places Family(const std::vector<Vector2>& young, float leastSize, float mostSize) {
  Places places = Plain({{0, 80}});
  for (const Vector2& position : young)
    places.push_back({position, AnySide(Between(leastSize, mostSize)), static_cast<int32_t>(places.size())});
  return places;
}

Places TwoFacing() {
  const float first = Between(0.8f, 1), second = Between(0.8f, 1);
  return Sized({{-60, 70}, {60, 30}}, {{first, first}, {-second, second}});
}

// Two of them look in opposite directions.
Places Opposite(const std::vector<Vector2>& positions, float leastSize, int32_t ahead, int32_t behind) {
  const bool turns = Coin();
  Places places = Plain(positions);
  for (PlantPlace& place : places) {
    const float size = Between(leastSize, 1);
    // Just one of the two is turned: with 0 and 2, a toss that gives true turns picture 2, else
    // picture 0. Others keep their direction.
    const bool isTurned = (place.index == ahead && !turns) || (place.index == behind && turns);
    place.scale = {isTurned ? -size : size, size};
  }
  return places;
}

}  // namespace

std::vector<PlantPlace> PlantLayout::Of(SeedsImageDensity density) {
  switch (density) {
    case SeedsImageDensity::C1:
      return Plain({{0, 30}});
    case SeedsImageDensity::C2:
      return Couple();
    case SeedsImageDensity::C3: {
      const float side = Coin() ? 1.f : -1.f;
      // The first and the third look in opposite directions however the toss falls; the second
      // never turns.
      return Sized({{0, 120}, {-60, 80}, {40, 40}}, {{side, 1}, {1, 1}, {-side, 1}});
    }
    case SeedsImageDensity::C4:
      return Plain({{0, 110}, {100, 60}, {-100, 60}, {0, 10}});
    case SeedsImageDensity::C6:
      return Plain(sixPlaces);
    case SeedsImageDensity::C61:
      return SixOfAnySize();
    case SeedsImageDensity::C63:
      return SixWithCompanions();
    case SeedsImageDensity::C66:
      return SixPairs();
    case SeedsImageDensity::C641:
      return SixWithYoung();
    case SeedsImageDensity::C7:
      return Plain({{50, 110}, {-50, 110}, {100, 70}, {0, 70}, {-100, 70}, {50, 30}, {-50, 30}});
    case SeedsImageDensity::C9:
      return Plain(ninePlaces);
    case SeedsImageDensity::C92: {
      const Vector2 large{1.2f, 1.2f}, medium{0.9f, 0.9f}, small{0.7f, 0.7f};
      // One size for each of the nine places, in their order: the four corners of the diamond are
      // small and its middle is medium.
      return Sized(ninePlaces, {small, large, large, small, medium, small, large, large, small});
    }
    case SeedsImageDensity::C17:
      return Plain({{0, 150},
                    {30, 135},
                    {-30, 135},
                    {0, 120},
                    {120, 95},
                    {90, 80},
                    {150, 80},
                    {120, 65},
                    {-120, 95},
                    {-90, 80},
                    {-150, 80},
                    {-120, 65},
                    {0, 40},
                    {30, 25},
                    {-30, 25},
                    {0, 10}});
    case SeedsImageDensity::C24:
      return Plain({{0, 155},    {-30, 140}, {30, 140}, {0, 125},   {60, 125}, {30, 110},
                    {90, 110},   {60, 95},   {120, 95}, {90, 80},   {150, 80}, {120, 65},
                    {-120, 100}, {-150, 85}, {-90, 85}, {-120, 70}, {-60, 70}, {-90, 55},
                    {-30, 55},   {-60, 40},  {0, 40},   {-30, 25},  {30, 25},  {0, 10}});
    case SeedsImageDensity::C31: {
      const float side = Coin() ? 1.f : -1.f;
      return Sized({{0, 60}, {-100, 50}, {40, 0}}, {{side, 1}, {side / 2, 0.5f}, {-side, 1}});
    }
    case SeedsImageDensity::C121:
      return Family({{-100, 50}, {80, 40}}, 0.7f, 0.9f);
    case SeedsImageDensity::C131:
      return Family({{-110, 70}, {100, 50}, {-30, 20}}, 0.6f, 0.9f);
    case SeedsImageDensity::C1002:
      return TwoFacing();
    case SeedsImageDensity::C1003:
      return Opposite({{0, 70}, {-80, 40}, {40, 20}}, 0.8f, 0, 2);
    case SeedsImageDensity::C1004:
      return Opposite({{-10, 100}, {100, 65}, {-80, 40}, {30, 20}}, 0.7f, 1, 3);
    case SeedsImageDensity::C1005:
      return Herd({{-10, 110}, {-100, 80}, {100, 70}, {-40, 40}, {40, 20}}, 0.7f);
    case SeedsImageDensity::C1006:
      return Herd({{30, 110}, {-85, 100}, {-120, 70}, {0, 50}, {-40, 20}, {40, 10}}, 0.6f);
    case SeedsImageDensity::C1040:
      return Herd({{-80, 110}, {50, 110}, {-90, 40}, {50, 40}}, 0.8f);
    case SeedsImageDensity::C10022:
      return Sized({{-60, 70}, {60, 30}}, {{1, 1}, {-0.4f, 0.4f}});
    case SeedsImageDensity::None:
    case SeedsImageDensity::C16:
    case SeedsImageDensity::C661:
      break;  // nothing is drawn: such a plot couldn't be harvested
  }
  return {};
}

}  // namespace Morvik
