/*
 * Checks Map, which keeps its entries in the order in which their keys came. One test runs
 * thousands of random changes against a plain list of pairs and compares the two. The others cover
 * lookup by views, values that can't be copied or made by default, and changes inside a loop.
 */
#include "engine/objects/Map.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <memory>
#include <random>
#include <ranges>
#include <string>

namespace engine {
namespace {

template <class K, class V>
std::vector<std::pair<K, V>> Listed(const Map<K, V>& map) {
  std::vector<std::pair<K, V>> result;
  for (auto [key, value] : map) result.emplace_back(key, value);
  return result;
}

// Against a plain list, through growth, erasures and collisions.
TEST(MapTest, KeepsItsOrderThroughManyChanges) {
  // The fixed seed repeats the same steps in each run.
  std::mt19937 random(1);
  // Few keys mean many repeats and erasures, many keys make the table grow.
  for (const int keys : {6, 40, 700}) {
    Map<int, int> map;
    std::vector<std::pair<int, int>> list;
    for (int step = 0; step < 6000; ++step) {
      // Multiples of a large power of two collide in a careless table.
      const int key = static_cast<int>(random() % keys) << 16;
      const auto place = std::ranges::find(list, key, &std::pair<int, int>::first);
      if (random() % 5 < 2) {
        ASSERT_EQ(map.erase(key), place != list.end());
        if (place != list.end()) list.erase(place);
      } else {
        // A known key keeps its place and gets a new value, a new or erased one goes to the end,
        // just as in the list.
        map[key] = step;
        if (place != list.end()) place->second = step;
        if (place == list.end()) list.emplace_back(key, step);
      }
      const int asked = static_cast<int>(random() % keys) << 16;
      const int* found = map.find(asked);
      const auto expected = std::ranges::find(list, asked, &std::pair<int, int>::first);
      // Steps start at 0, so -1 can stand for a missing key.
      ASSERT_EQ(found ? *found : -1, expected != list.end() ? expected->second : -1);
    }
    ASSERT_EQ(map.size(), list.size());
    EXPECT_EQ(Listed(map), list);
  }
}

TEST(MapTest, FindsTextsByViewsAndHoldsWhatCanOnlyMove) {
  Map<std::string, std::unique_ptr<int>> map;
  for (int i = 0; i < 20; ++i) map["key" + std::to_string(i)] = std::make_unique<int>(i);
  const std::string_view line = "key7=x";
  // The view ends inside a longer text, so the lookup must go by its length.
  EXPECT_EQ(**map.find(line.substr(0, 4)), 7);
  EXPECT_EQ(map.find("key"), nullptr);
  EXPECT_TRUE(map.erase("key7"));
  EXPECT_FALSE(map.contains("key7"));
  const Map<std::string, std::unique_ptr<int>> moved = std::move(map);
  EXPECT_EQ(**moved.find("key19"), 19);

  struct NoDefault {
    explicit NoDefault(int value) : value(value) {}
    int value;
  };
  Map<const void*, NoDefault> byObject;
  // The type has no default constructor, so the value is handed over whole. The second call
  // replaces the first.
  byObject.set(&map, NoDefault(1));
  byObject.set(&map, NoDefault(2));
  EXPECT_EQ(byObject.size(), 1u);
  EXPECT_EQ(byObject.find(&map)->value, 2);
}

TEST(MapTest, MayChangeInsideALoop) {
  Map<int, int> map = {{1, 10}, {2, 20}, {3, 30}};
  std::vector<int> seen;
  for (auto [key, value] : map) {
    seen.push_back(key);
    value += 1;
    if (key == 2) map.erase(2);
    if (key < 100) map[key + 100] = 0;
  }
  // Erasing 2 moves 3 into its place, and the walk passes it by: 3 keeps 30. The added 101 and 102
  // are reached and raised from 0 to 1.
  EXPECT_EQ(seen, (std::vector<int>{1, 2, 101, 102}));
  EXPECT_EQ(Listed(map), (std::vector<std::pair<int, int>>{{1, 11}, {3, 30}, {101, 1}, {102, 1}}));

  const auto large = std::ranges::find_if(map, [](const auto& entry) { return entry.second > 20; });
  EXPECT_EQ((*large).first, 3);
}

}  // namespace
}  // namespace engine
