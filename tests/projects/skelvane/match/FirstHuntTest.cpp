#include <algorithm>
#include <map>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/IQuestObject.h"
#include "combat/quests/Quest.h"
#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/StaticType.h"
#include "core/values/Clamper.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/SettingName.h"
#include "engine/ui/canvas/Image.h"
#include "media/colors/ColorGetter.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/hints/ReferenceHint.h"
#include "projects/skelvane/map/cages/CagesContainer.h"
#include "projects/skelvane/map/cages/ICage.h"
#include "projects/skelvane/map/processors/SimpleHealSystem.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/screens/hud/ItemQuestView.h"
#include "projects/skelvane/screens/hud/ObjectiveChoice.h"
#include "projects/skelvane/screens/markers/HunterObjectives.h"
#include "projects/skelvane/screens/markers/ObjectivePointer.h"
#include "projects/skelvane/screens/markers/SurvivorObjectives.h"
#include "tests/projects/skelvane/HuntMatch.h"
#include "tests/projects/skelvane/match/MediocreHunter.h"
#include "tests/projects/skelvane/match/MediocreSurvivor.h"
#include "tests/projects/skelvane/places/PlaceMatch.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunLength.h"
#include "units/bots/IInterestPointAI.h"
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
    if (played.firstHit == 0 && IsAnybodyHurt()) played.firstHit = played.seconds + 1;
    for (auto [id, player] : HuntMatch::Connector()->Players()) {
      if (player->State() == PlayerState::Imprisoned) {
        caged.try_emplace(id, played.seconds);
      } else if (const auto entry = caged.extract(id)) {
        played.prisoners++;
        played.captivity += played.seconds - entry.mapped();
      }
    }
  }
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

class FirstHunt : private CameraTraces, public testing::TestWithParam<const char*> {};

// In full, with thirty seeds on each map. Usually once, on the small field.
TEST_P(FirstHunt, LastsFiveMinutesInWhichAMediocreHunterCatchesTwoOfFour) {
  const int32_t matches = engine::RunLength(1, 30);
  const bool isShort = matches == 1, isFirstMap = GetParam() == std::string(firstMap);
  if (isShort && !isFirstMap) GTEST_SKIP();
  int32_t caught = 0, won = 0, seconds = 0, prisoners = 0, captivity = 0, firstHits = 0;
  for (int32_t seed = 1; seed <= matches && !HasFailure(); seed++) {
    SCOPED_TRACE(seed);
    HuntMatch match(NewHunters(GetParam(), isShort, seed));
    MediocrePlayer::Install<MediocreHunter>(match.Unit(0));
    const Played played = Play(match);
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
  EXPECT_GE(caught, 1.7 * matches);
  EXPECT_LE(caught, 3.2 * matches);
  EXPECT_GE(seconds, 300 * matches);
  EXPECT_LE(firstHits, 75 * matches) << "he only walks";
  EXPECT_GE(captivity, 30 * prisoners) << "he can't go after the next one";
}

INSTANTIATE_TEST_SUITE_P(Maps, FirstHunt,
                         testing::Values(firstMap, PlaceMatch::mountain, PlaceMatch::hospital));

TEST_P(FirstHunt, TheArrowLeadsSteadilyToSomebodyInView) {
  constexpr float otherwhere = 10;  // metres from where it led a second ago
  const int32_t matches = engine::RunLength(1, 10);
  const bool isShort = matches == 1, isFirstMap = GetParam() == std::string(firstMap);
  if (isShort && !isFirstMap) GTEST_SKIP();
  int32_t searches = 0, seconds = 0, turns = 0;
  for (int32_t seed = 1; seed <= matches; seed++) {
    HuntMatch match(NewHunters(GetParam(), isShort, seed));
    auto* hunter = MediocrePlayer::Install<MediocreHunter>(match.Unit(0));
    hunter->followsNoises = false;
    hunter->reaction = hunter->rest = 0;
    const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
    std::optional<engine::Vector3> last;
    for (int32_t second = 0; second < 300 && !HuntMatch::Game()->EndCoroutineStarted(); second++) {
      match.Run(1);
      const std::optional<engine::Vector3> goal = way->Goal();
      seconds += goal.has_value();
      searches += goal && !last;
      turns += goal && last && goal->DistanceTo(*last) > otherwhere;
      last = goal;
    }
  }
  if (!isShort) std::printf("%s: %d searches, %d s, %d turns\n", GetParam(), searches, seconds, turns);
  EXPECT_LT(seconds, 12 * searches);
  EXPECT_LT(turns, 0.2 * searches + 1);
}

IUnitController* SurvivorNamed(const std::string& name) {
  const auto& survivors = *BehaviourBase::GameManager()->GetByTeam(HuntTeams::survivors);
  const auto named = std::ranges::find_if(
      survivors, [&](IUnitController* each) { return each && each->Player()->Name().ends_with(name); });
  return named == survivors.end() ? nullptr : named->Get();
}

// Nobody can follow an arrow that often leaves one survivor for another, or does so without a word.
TEST_P(FirstHunt, TheArrowRarelyLeavesWhomItFollowsAndSaysSo) {
  const int32_t matches = engine::RunLength(1, 10);
  const bool isShort = matches == 1, isFirstMap = GetParam() == std::string(firstMap);
  if (isShort && !isFirstMap) GTEST_SKIP();
  int32_t turns = 0, left = 0, silent = 0, steps = 0;
  for (int32_t seed = 1; seed <= matches; seed++) {
    HuntMatch match(NewHunters(GetParam(), isShort, seed));
    auto* hunter = MediocrePlayer::Install<MediocreHunter>(match.Unit(0));
    hunter->followsNoises = false;
    hunter->answersCries = true;
    const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
    MessageRecorder messages(StaticType::UI);
    IUnitController* last = nullptr;
    Link<IUnitController> named;  // by the last words about the arrow
    for (int32_t step = 0; step < 2400 && !HuntMatch::Game()->EndCoroutineStarted(); step++, steps++) {
      match.Run(0.25);
      for (const auto& news : messages.Entries()) {
        if (news.message != Message::InformerShow || news.parameters.Get<std::string>() != "match_next_prey")
          continue;
        IUnitController* next = SurvivorNamed(news.parameters.Get<std::string>(1));
        const bool leaves = named && next != named && named->Player()->IsWalking() &&
                            !named->PlayerHasState(PlayerState::Knocked);
        left += leaves;
        named = next;
      }
      if (!way->Goal()) {
        messages.Clear();
        continue;
      }
      IUnitController* followed = way->object->Get<HunterObjectives>()->Prey();
      if (last && followed != last && last->Player()->IsWalking()) {
        turns++;
        // About whom he has just knocked down he needs no words.
        const bool isAtHisFeet = followed && followed->PlayerHasState(PlayerState::Knocked);
        silent += !isAtHisFeet && messages.Count(Message::InformerShow) == 0;
      }
      last = followed;
      messages.Clear();
    }
  }
  const double minutes = steps / 240.0;
  if (!isShort)
    std::printf("%s: %d turns in %.0f minutes, %d silent, %d to another name\n", GetParam(), turns, minutes,
                silent, left);
  EXPECT_LE(turns, 0.8 * minutes + 2);
  EXPECT_LE(left, 0.5 * minutes + 2);
  EXPECT_LE(silent, 0.2 * turns + 1);
}

struct Survivor {
  int32_t battles;  // behind him
  bool hasArrow;    // and does what it shows, as beginners do
  double share;     // of the matches that he wins at least
};

class FirstEscape : private CameraTraces, public testing::TestWithParam<Survivor> {};

TEST_P(FirstEscape, IsWonMoreOftenThanLaterMatches) {
  const auto& [battles, hasArrow, share] = GetParam();
  const int32_t matches = engine::RunLength(1, 60);
  int32_t won = 0;
  for (int32_t seed = 1; seed <= matches && !HasFailure(); seed++) {
    SCOPED_TRACE(seed);
    HuntMatch match({.map = matches == 1 ? "" : firstMap,
                     .botsThink = true,
                     .battles = battles,
                     .files = HuntMatch::WithoutFigures(),
                     .seed = static_cast<uint64_t>(seed)});
    MediocrePlayer::Install<MediocreSurvivor>(match.Unit(0))->followsArrow = hasArrow;
    const Played played = Play(match);
    const Ref<IPlayer>* self = HuntMatch::Connector()->Players().find(match.Id(0));
    const bool hasWon = self && (*self)->State() == PlayerState::Escaped;
    won += hasWon;
    if (matches > 1)
      std::printf("%d battles, arrow %d, %d: %s in %d s, %d escaped\n", battles, hasArrow, seed,
                  hasWon ? "won" : "lost", played.seconds, played.escaped);
  }
  EXPECT_GE(won, matches == 1 ? 0 : share * matches);
}

class SurvivorsArrow : private CameraTraces, public testing::TestWithParam<const char*> {};

// Of an ally in a cage or of first aid.
bool IsHelp(const engine::Vector3& goal) {
  const auto isHere = [&](IInterestPointAI* thing) {
    return thing && thing->PointInterest().DistanceTo(goal) < 0.1f;
  };
  return std::ranges::any_of(
             CagesContainer::OfPrisoners(HuntTeams::survivors),
             [&](ICage* cage) { return isHere(As<IInterestPointAI>(cage->Interactive())); }) ||
         std::ranges::any_of(engine::Client::Current().scenes.All<SimpleHealSystem>(), [&](auto* cabinet) {
           return isHere(cabinet->object->template Get<IInterestPointAI>());
         });
}

// Whether the list begins with the help to which the arrow leads, or else with an objective of the way out
// for which there is something to do at that place, if there is any.
bool IsListedFirst(const engine::Vector3& goal) {
  const auto* list = engine::Client::Current().scenes.First<ObjectiveChoice>();
  const bool isHelpListed = list->rescue->IsActive() || list->firstAid->IsActive();
  if (isHelpListed || IsHelp(goal)) return isHelpListed && IsHelp(goal);
  const auto* row = engine::Client::Current().scenes.First<ItemQuestView>();
  const EscapePlan& plan = engine::Client::Current().scenes.First<SurvivorObjectives>()->Plan();
  bool isWork = false;
  for (const Ref<Quest>& quest : BehaviourBase::QuestDispatcher()->Quests()) {
    const auto way = plan.WayOf(quest->ID());
    const bool isHere = std::ranges::any_of(quest->Objects(), [&](IQuestObject* each) {
      return each && each->InterestPoint() && each->InterestPoint()->PointInterest().DistanceTo(goal) < 0.1f;
    });
    if (way.empty() || !isHere) continue;
    isWork = true;
    if (row && std::ranges::count(way, row->Objective()->ID()) > 0) return true;
  }
  return !isWork;
}

// Whether the hint that leads to a prisoner is shown, if it was or wasn't before these messages.
bool IsAskedForRescue(MessageRecorder& messages, bool before) {
  bool isAsked = before;
  for (const auto& entry : messages.Entries()) {
    const bool begins = entry.message == Message::HintBegin, ends = entry.message == Message::HintEnd;
    if ((begins || ends) && entry.parameters.Get<ReferenceHint>()->Id() == "hints.rescue") isAsked = begins;
  }
  messages.Clear();
  return isAsked;
}

// There is still something to do.
bool IsOpen(const engine::Vector3& goal) {
  return std::ranges::any_of(engine::Client::Current().scenes.All<InteractiveSimpleBehaviour>(),
                             [&](auto* thing) {
                               return thing->PointInterest().DistanceTo(goal) < 0.1f &&
                                      thing->GetAvailable() && !thing->GetCompleted();
                             });
}

// What the list shows as his next goal.
std::string MarkedBy(const SurvivorObjectives& finder) {
  return finder.IsToRescue() ? "rescue" : finder.IsToHeal() ? "first aid" : finder.Followed();
}

// Whoever is sent to and fro reaches nothing.
TEST_P(SurvivorsArrow, LeadsToWhatTheListNamesFirstAndRarelyTurnsBack) {
  constexpr float samePlace = 4, farOff = 10;  // metres
  constexpr int32_t soon = 15;                 // seconds
  const int32_t matches = engine::RunLength(1, 20);
  const bool isShort = matches == 1, isFirstMap = GetParam() == std::string(firstMap);
  if (isShort && !isFirstMap) GTEST_SKIP();
  const int32_t length = isShort ? 600 : 2400;  // steps of a quarter of a second
  int32_t steps = 0, turns = 0, returns = 0, unlisted = 0, misled = 0, silent = 0;
  for (int32_t seed = 1; seed <= matches; seed++) {
    HuntMatch match({.map = isShort ? "" : GetParam(),
                     .botsThink = true,
                     .battles = isFirstMap ? 1 : 5,
                     .files = HuntMatch::WithoutFigures(),
                     .seed = static_cast<uint64_t>(seed)});
    MediocrePlayer::Install<MediocreSurvivor>(match.Unit(0));
    const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
    std::vector<std::pair<engine::Vector3, int32_t>> left;  // and in which step
    const auto* finder = way->object->Get<SurvivorObjectives>();
    std::optional<engine::Vector3> last;
    std::string marked;  // in the list then
    bool isLed = false;  // since then without a break
    MessageRecorder messages(StaticType::UI);
    bool isAsked = false;  // to free an ally
    for (int32_t step = 0; step < length && !HuntMatch::Game()->EndCoroutineStarted(); step++, steps++) {
      match.Run(0.25);
      const bool isTold = messages.Count(Message::InformerShow) + messages.Count(Message::HintBegin) > 0;
      isAsked = IsAskedForRescue(messages, isAsked);
      misled += isAsked && !(way->Goal() && IsHelp(*way->Goal()));
      // Of a flight it may turn with each step of the hunter.
      const bool wasLed =
          std::exchange(isLed, way->Goal() && way->painted.front()->color == way->wayColor->Color());
      if (!isLed) continue;
      if (last && last->DistanceTo(*way->Goal()) > samePlace) {
        turns++;
        silent += last->DistanceTo(*way->Goal()) > farOff && MarkedBy(*finder) == marked && IsOpen(*last) &&
                  wasLed && !isTold;
        left.emplace_back(*last, step);
        returns += IsOpen(*last) && std::ranges::any_of(left, [&](const auto& each) {
                     return each.first.DistanceTo(*way->Goal()) < samePlace && step - each.second < soon * 4;
                   });
      }
      // The list follows a moment later.
      if (last == way->Goal()) unlisted += !IsListedFirst(*way->Goal());
      last = way->Goal();
      marked = MarkedBy(*finder);
    }
  }
  const double minutes = steps / 240.0;
  if (!isShort) {
    std::printf(
        "%s: %d turns, %d of them back, %d without a word, in %.0f minutes, %d s not as listed, %d s not as "
        "asked\n",
        GetParam(), turns, returns, silent, minutes, unlisted / 4, misled / 4);
  }
  EXPECT_LE(silent, 0.03 * minutes);
  EXPECT_LE(misled, 0.002 * steps);
  EXPECT_LE(unlisted, 0.02 * steps);
  EXPECT_LE(returns, 0.1 * minutes + 2);
}

// Whether a message has just said why the arrow leads to another way out.
bool IsToldOfAnotherWay(const MessageRecorder& messages) {
  return std::ranges::any_of(messages.Entries(), [](const auto& entry) {
    return entry.message == Message::InformerShow &&
           entry.parameters.template Get<std::string>().starts_with("match_way_");
  });
}

// However often he has to run.
TEST_P(SurvivorsArrow, LeavesTheWayOutThatHeHasChosenOnlyWithAWord) {
  const int32_t matches = engine::RunLength(1, 20);
  const bool isFirstMap = GetParam() == std::string(firstMap);
  if (matches == 1 && !isFirstMap) GTEST_SKIP();
  int32_t left = 0, silent = 0;
  for (int32_t seed = 1; seed <= matches; seed++) {
    HuntMatch match({.map = GetParam(),
                     .botsThink = true,
                     .battles = isFirstMap ? 1 : 5,
                     .files = HuntMatch::WithoutFigures(),
                     .seed = static_cast<uint64_t>(seed)});
    MediocrePlayer::Install<MediocreSurvivor>(match.Unit(0));
    auto* way = match.Client(0).scenes.First<ObjectivePointer>();
    const auto* finder = way->object->Get<SurvivorObjectives>();
    match.Run(0.5);
    const std::map<std::string, std::string> choices{{firstMap, "quests.collect.boatParts"},
                                                     {PlaceMatch::mountain, "quests.funicular.ui"},
                                                     {PlaceMatch::hospital, "quests.find.handset"}};
    const std::string chosen = choices.at(GetParam());
    ASSERT_TRUE(way->Follow(chosen));
    MessageRecorder messages(StaticType::UI);
    for (int32_t step = 0; step < 1200 && !HuntMatch::Game()->EndCoroutineStarted(); step++) {
      match.Run(0.25);
      const bool flees = way->painted.front()->color != way->wayColor->Color();  // through any exit
      const bool leadsOut = way->Goal() && !flees && !finder->IsToHeal() && !finder->IsToRescue();
      if (!leadsOut || finder->Plan().WayOf(finder->Followed()) == finder->Plan().WayOf(chosen)) continue;
      left++;
      silent += !IsToldOfAnotherWay(messages);
      break;
    }
  }
  if (matches > 1) std::printf("%s: left %d times, %d of them silently\n", GetParam(), left, silent);
  EXPECT_EQ(silent, 0);
}

INSTANTIATE_TEST_SUITE_P(Maps, SurvivorsArrow,
                         testing::Values(firstMap, PlaceMatch::mountain, PlaceMatch::hospital));

INSTANTIATE_TEST_SUITE_P(Beginner, FirstEscape,
                         testing::Values(Survivor{1, true, 0.85}, Survivor{1, false, 0.55},
                                         Survivor{12, false, 0.25}));

}  // namespace
}  // namespace Morvik
