#include "online/players/IPlayer.h"
#include "tests/projects/skelvane/HuntMatch.h"
#include "tests/projects/skelvane/match/MediocreHunter.h"
#include "tests/projects/skelvane/places/PlaceMatch.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/RunLength.h"

namespace Morvik {
namespace {

constexpr const char* firstMap = "scenes.battle.mansion";

class FirstHunt : public testing::TestWithParam<const char*> {};

// In full, with thirty seeds on each map. Usually once, on the small field.
TEST_P(FirstHunt, LastsFiveMinutesInWhichAMediocreHunterCatchesTwoOfFour) {
  const int32_t matches = engine::RunLength(1, 30);
  const bool isShort = matches == 1, isFirstMap = GetParam() == std::string(firstMap);
  if (isShort && !isFirstMap) GTEST_SKIP();
  const engine::ExpectedError stillWide("Animation of type FieldOfView is already playing",
                                        engine::ExpectedError::anyNumber);
  int32_t caught = 0, seconds = 0;
  for (int32_t seed = 1; seed <= matches; seed++) {
    SCOPED_TRACE(seed);
    HuntMatch match({.characters = {"units.garik"},
                     .map = isShort ? "" : GetParam(),
                     .botsThink = true,
                     .battles = isFirstMap ? 1 : 5,  // when the map has opened
                     .files = HuntMatch::WithoutFigures(),
                     .seed = static_cast<uint64_t>(seed)});
    MediocreHunter::Install(match.Unit(0));
    int32_t length = 0;
    for (; length < 1200 && !HuntMatch::Game()->EndCoroutineStarted(); length++) match.Run(1);
    ASSERT_LT(length, 1200);
    int32_t survivors = 4;
    for (auto [id, player] : HuntMatch::Connector()->Players())
      survivors -= player->State() == PlayerState::Escaped;
    caught += survivors;
    seconds += length;
    if (!isShort) std::printf("%s %d: %d caught in %d s\n", GetParam(), seed, survivors, length);
  }
  if (isShort) return;
  EXPECT_GE(caught, 1.7 * matches);
  EXPECT_LE(caught, 3.2 * matches);
  EXPECT_GE(seconds, 300 * matches);
}

INSTANTIATE_TEST_SUITE_P(Maps, FirstHunt,
                         testing::Values(firstMap, PlaceMatch::mountain, PlaceMatch::hospital));

}  // namespace
}  // namespace Morvik
