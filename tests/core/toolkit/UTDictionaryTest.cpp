/*
 * Checks a hash dictionary whose entries sit in numbered slots, so that growth, slot reuse and
 * enumeration order are all visible from outside. The tests compare capacities and key order with
 * exact values, check the text of its exceptions, and run it beside std::unordered_map over random
 * changes. The last one sends it through JSON as a field and expects the slots to come back as
 * they were.
 */
#include "core/toolkit/UTDictionary.h"

#include <gmock/gmock.h>

#include <map>

#include "engine/content/Fields.h"
#include "engine/scene/Client.h"

namespace Morvik {
namespace {

using testing::ElementsAre;
using testing::ThrowsMessage;
using Teams = UTDictionary<int32_t, std::string>;

TEST(UTDictionary, GrowsByPrimes) {
  Teams teams;
  std::vector<int32_t> capacities;
  for (int32_t i = 0; i < 200; i++) {
    teams.Add(i, "");
    if (capacities.empty() || capacities.back() != teams.Capacity()) capacities.push_back(teams.Capacity());
  }
  // Growth doubles the capacity and takes the next prime of a table: 3 gives 6 and so 7, 7 gives
  // 14 and so 17, up to 197, which gives 394 and so 431.
  EXPECT_THAT(capacities, ElementsAre(3, 7, 17, 37, 89, 197, 431));
  EXPECT_EQ(PrimeHelper::GetPrime(6000000), 7199369);
  EXPECT_EQ(PrimeHelper::GetPrime(7199370), 7199371);
  // Doubling would give 3,000,000,000, more than an int32_t holds, so the result is capped.
  EXPECT_EQ(PrimeHelper::ExpandPrime(1500000000), 2146435069);
}

TEST(UTDictionary, ANewEntryTakesTheSlotThatWasFreedLast) {
  Teams teams(std::map<int32_t, std::string>{{1, "a"}, {2, "b"}, {3, "c"}});
  // The pair is removed by its key alone; the differing value does not matter.
  EXPECT_TRUE(teams.Remove({2, "other"}));
  // The freed slot must not pass for an entry with an empty value.
  EXPECT_FALSE(teams.ContainsValue(""));
  teams.Set(4, "d");
  EXPECT_THAT(teams.Keys(), ElementsAre(1, 4, 3));
  std::vector<Teams::Pair> pairs(4);
  teams.CopyTo(pairs, 1);
  EXPECT_EQ(pairs[2], Teams::Pair(4, "d"));
  // From index 2 there are two places left for three entries. Index 5 lies outside the vector,
  // which is a different exception.
  EXPECT_THROW(teams.CopyTo(pairs, 2), std::invalid_argument);
  EXPECT_THROW(teams.CopyTo(pairs, 5), std::out_of_range);
}

TEST(UTDictionary, SaysWhatItRefuses) {
  Teams teams;
  Teams::Enumerator walk = teams.GetEnumerator();
  teams.Clear();
  // Clearing an empty dictionary leaves its version alone, so the older enumerator still works.
  EXPECT_FALSE(walk.MoveNext());
  teams.Add(5, "a");
  EXPECT_THAT([&] { teams.Add(5, "b"); }, ThrowsMessage<std::invalid_argument>("Key already exists: 5"));
  EXPECT_THAT([&] { teams[6]; }, ThrowsMessage<std::out_of_range>("6"));
  auto replaceWhileWalking = [&] {
    for (const auto& [key, value] : teams) teams.Set(key, value + "!");
  };
  // Add made version 1 and Set makes version 2, so the loop throws on its next step even though
  // there was just one entry.
  EXPECT_THAT(replaceWhileWalking,
              ThrowsMessage<std::logic_error>("Enumerator version 1 != Dictionary version 2"));
  EXPECT_THROW(Teams(-1), std::out_of_range);
  EXPECT_THROW((UTDictionary<Ref<engine::Object>, int32_t>().ContainsKey(nullptr)), std::invalid_argument);
}

TEST(UTDictionary, AgreesWithTheStandardMapOverRandomChanges) {
  // The fixed seed repeats the same sequence on each run, so a failure can be reproduced.
  engine::Random random(1);
  UTDictionary<int64_t, int32_t> ours;
  std::unordered_map<int64_t, int32_t> twin;
  for (int32_t i = 0; i < 3000; i++) {
    // The narrow range makes keys recur, so removals hit and slots are reused; negative keys are
    // among them.
    const int64_t key = random.Int(-40, 40) * 7;
    if (i % 1000 == 500) {
      ours.Clear();
      twin.clear();
    } else if (random.Int(0, 2) == 0) {
      ours.Set(key, twin[key] = i);
    } else {
      ASSERT_EQ(ours.Remove(key), twin.erase(key) == 1);
    }
    int32_t value = -1;
    ASSERT_EQ(ours.TryGetValue(key, value), twin.contains(key));
    ASSERT_EQ(ours.Count(), std::ssize(twin));
  }
  EXPECT_EQ(ours.AsDictionary(), twin);
}

class League : public engine::Object {
 public:
  Teams teams;
  static void Describe(engine::Type& type) { type.Field("teams", &League::teams); }
};
ENGINE_TYPE(League)

TEST(UTDictionary, IsStoredAsAField) {
  engine::Client client;
  League *written = New<League>(), *read = New<League>();
  for (int32_t i = 1; i <= 5; i++) written->teams.Add(i, std::to_string(i));
  written->teams.Remove(2);
  EXPECT_EQ(engine::Fields::FromJson(read, engine::Fields::ToJson(written)), "");
  read->teams.Add(9, "9");
  // The stored form keeps the slot freed by key 2, so 9 lands in second place after reading, as it
  // would have in the original.
  EXPECT_THAT(read->teams.Values(), ElementsAre("1", "9", "3", "4", "5"));
  EXPECT_EQ(read->teams[4], "4");
}

}  // namespace
}  // namespace Morvik
