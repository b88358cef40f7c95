#pragma once

#include <algorithm>
#include <cstdint>

// What a match pays for its points. The result page pays it on the device, and the backend grants the same.
namespace Morvik::MatchPay {

inline constexpr double maxPoints = 3000;
// Every match gives these while the tutorial isn't complete.
inline constexpr double tutorialPoints = 2800;
// The cheapest loot box comes with cards of the character who was played.
inline constexpr const char* boxWithCards = "lootboxes.0";
inline constexpr int cardsWithBox = 2;
// An advert adds one card to a box, and this share of the money and the experience.
inline constexpr int cardsForAdvert = 1;
inline constexpr double advertShare = 0.5;

inline bool EarnsBox(double points, double cost) { return cost > 0 && points > cost; }

// The value of "resources.resultModificator" after so many of the day's tasks were collected.
inline constexpr int64_t tasksForBestMultiplier = 8;
inline double TaskMultiplier(int64_t collected) {
  return collected >= tasksForBestMultiplier ? 3 : collected == 7 ? 2 : collected == 6 ? 1.5 : 1;
}

// The place of its picture among the three of a badge.
inline int BadgeIndex(double taskMultiplier) {
  return taskMultiplier == 1.5 ? 0 : taskMultiplier == 2 ? 1 : 2;
}

// It is 0 until the first day of tasks has begun.
inline double Modifier(double taskMultiplier) { return 2 * std::max(taskMultiplier, 1.0); }
inline double Money(double points, double modifier) { return std::min(points * 0.5, 1500.0) * modifier; }
inline double Experience(double points, double modifier) { return std::min(points / 3, 1000.0) * modifier; }

}  // namespace Morvik::MatchPay
