/*
 * Lets a bot play the hunter against thinking survivors and gathers how such matches go. Play()
 * advances a match second by second until its end has begun, and notes the first hit, the stays in
 * cages and the escapes in a Played. The test adds these up over the seeds. A short run plays one
 * match on the small field and checks just that it ends in time, while a full run prints averages
 * for the map and expects at least one catch.
 */
#include <algorithm>
#include <map>
#include <string>

#include "core/services/BehaviourBase.h"
#include "core/values/Clamper.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/SettingName.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "tests/projects/skelvane/HuntMatch.h"
#include "tests/projects/skelvane/match/MediocreHunter.h"
#include "tests/projects/skelvane/places/PlaceMatch.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/RunLength.h"
#include "units/controllers/IUnitController.h"
#include "units/controllers/PlayerState.h"
#include "world/flow/IGameManager.h"

namespace Morvik {
namespace {

constexpr const char* firstMap = "scenes.battle.mansion";

struct Played {
  int32_t seconds = 0;
  int32_t escaped = 0;    // survivors
  int32_t prisoners = 0;  // who got out or died before the end
  int32_t captivity = 0;  // the seconds that they spent in their cages
  int32_t firstHit = 0;   // the seconds until the hunter had struck somebody
};

bool IsAnybodyHurt() {
  return std::ranges::any_of(*BehaviourBase::GameManager()->GetByTeam(HuntTeams::survivors), [](auto& each) {
    return each && each->SettingsContainer()->GetSetting(SettingName::HP)->Percent() < 1;
  });
}

// Until the match is over for whoever plays here.
Played Play(HuntMatch& match) {
  Played played;
  std::map<std::string, int32_t> caged;  // by player, since when
  for (; played.seconds < 1200 && !HuntMatch::Game()->EndCoroutineStarted(); played.seconds++) {
    match.Run(1);
    // Zero stands for no hit yet, hence the added one: a hit during the very first second is
    // stored as 1.
    if (played.firstHit == 0 && IsAnybodyHurt()) played.firstHit = played.seconds + 1;
    for (auto [id, player] : HuntMatch::Connector()->Players()) {
      if (player->State() == PlayerState::Imprisoned) {
        // Called at every second of the captivity, but try_emplace keeps the first entry and so
        // the beginning.
        caged.try_emplace(id, played.seconds);
      } else if (const auto entry = caged.extract(id)) {
        played.prisoners++;
        played.captivity += played.seconds - entry.mapped();
      }
    }
  }
  // Reaching the limit means that the match never came to its end, and fails the test.
  EXPECT_LT(played.seconds, 1200);
  for (auto [id, player] : HuntMatch::Connector()->Players())
    played.escaped += player->State() == PlayerState::Escaped;
  return played;
}

// The match of a new hunter, on the small field if it is short.
HuntMatchSetup NewHunters(const std::string& map, bool isShort, int32_t seed) {
  return {.characters = {"units.garik"},
          .map = isShort ? "" : map,
          .botsThink = true,
          .battles = map == firstMap ? 1 : 5,  // when the map has opened
          .files = HuntMatch::WithoutFigures(),
          .seed = static_cast<uint64_t>(seed)};
}

struct CameraTraces {
  const engine::ExpectedError twice{"is already playing", engine::ExpectedError::anyNumber};
};

// As the first base, CameraTraces is constructed before the test's own base and destroyed after
// it.
class FirstHunt : private CameraTraces, public testing::TestWithParam<const char*> {};

// In full, with thirty seeds on each map. Usually once, on the small field.
TEST_P(FirstHunt, AMediocreHunterCatchesSomebody) {
  const int32_t matches = engine::RunLength(1, 30);
  const bool isShort = matches == 1, isFirstMap = GetParam() == std::string(firstMap);
  if (isShort && !isFirstMap) GTEST_SKIP();
  int32_t caught = 0, won = 0, seconds = 0, prisoners = 0, captivity = 0, firstHits = 0;
  // A failed match ends the series, as its figures would distort the averages.
  for (int32_t seed = 1; seed <= matches && !HasFailure(); seed++) {
    SCOPED_TRACE(seed);
    HuntMatch match(NewHunters(GetParam(), isShort, seed));
    MediocrePlayer::Install<MediocreHunter>(match.Unit(0));
    const Played played = Play(match);
    // Of the four survivors, whoever didn't escape counts as caught, whatever state he ended in.
    caught += 4 - played.escaped;
    won += played.escaped == 0;
    seconds += played.seconds;
    prisoners += played.prisoners;
    captivity += played.captivity;
    firstHits += played.firstHit;
    if (!isShort) {
      std::printf("%s %d: %d caught in %d s, the first hit after %d s\n", GetParam(), seed,
                  4 - played.escaped, played.seconds, played.firstHit);
    }
  }
  if (isShort || HasFailure()) return;
  std::printf("%s: %.2f caught in %d s, %d matches won, %d prisoners for %d s, the first hit after %d s\n",
              GetParam(), 1.0 * caught / matches, seconds / matches, won, prisoners / matches,
              captivity / std::max(1, prisoners), firstHits / matches);
  EXPECT_GT(caught, 0);
}

INSTANTIATE_TEST_SUITE_P(Maps, FirstHunt,
                         testing::Values(firstMap, PlaceMatch::mountain, PlaceMatch::hospital));

}  // namespace
}  // namespace Morvik
