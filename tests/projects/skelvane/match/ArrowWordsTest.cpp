/*
 * Checks that a player is told why when the arrow begins to lead him elsewhere. A bot plays the
 * survivor while the test advances the match by quarters of a second. At each step it asks Reading
 * which keys stand on the screen, and compares the present aim of the arrow, a Led, with the last
 * one. A turn without an explanation stays pending in untold until a fitting line appears, the
 * arrow stops leading him or the time runs out, which makes it a silent turn. Few of those are
 * allowed in proportion to all turns.
 */
#include <algorithm>
#include <cstdint>
#include <cstdio>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/StaticType.h"
#include "engine/objects/Text.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "media/colors/ColorGetter.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/hints/ReferenceHint.h"
#include "projects/skelvane/map/escapes/EscapeFunicularManager.h"
#include "projects/skelvane/map/escapes/SwitcherManager.h"
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorInventoryItem.h"
#include "projects/skelvane/screens/markers/ObjectivePointer.h"
#include "projects/skelvane/screens/markers/SurvivorObjectives.h"
#include "projects/skelvane/screens/messages/ItemMessage.h"
#include "tests/projects/skelvane/HuntMatch.h"
#include "tests/projects/skelvane/match/MediocreSurvivor.h"
#include "tests/projects/skelvane/places/PlaceMatch.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunLength.h"
#include "ui/displays/InformerLine.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {
namespace {

constexpr int32_t stepsInSecond = 4;

// What stands on the screen of the player, by the keys of the lines and hints.
class Reading {
 public:
  // Adds what has come since the last call.
  std::set<std::string> Now() {
    // Goes through the messages in the order of their arrival, so that a hint which began and
    // ended since the last call is gone again. The recorder is emptied afterwards, but keys_ and
    // hints_ stay, because lines and hints may outlast a step.
    for (const auto& entry : messages_.Entries()) {
      if (entry.message == Message::InformerShow) {
        const InformerLine line = InformerLine::Read(entry.parameters);
        const std::string text = ExtensionMethods::Translate(line.textKey);
        // A line on the screen shows just its finished text, so the key is filed under that text,
        // with the name already filled in.
        keys_[line.name.empty() ? text : engine::Text::Format(text, line.name)] = line.textKey;
      }
      if (entry.message == Message::HintBegin) hints_.insert(entry.parameters.Get<ReferenceHint>()->Id());
      if (entry.message == Message::HintEnd) hints_.erase(entry.parameters.Get<ReferenceHint>()->Id());
    }
    messages_.Clear();
    std::set<std::string> read = hints_;
    for (const ItemMessage* line : engine::Client::Current().scenes.All<ItemMessage>())
      read.insert(keys_[line->textMessage->Text()]);
    return read;
  }

 private:
  MessageRecorder messages_{StaticType::UI};
  std::map<std::string, std::string> keys_;  // by the texts of the lines
  std::set<std::string> hints_;
};

bool SaysWhereItLeads(const std::string& key) {
  constexpr const char* beginnings[] = {"match_way_", "match_work_", "match_rescue_", "hints.exit.",
                                        "hints.rescue"};
  return std::ranges::any_of(beginnings, [&](const char* each) { return key.starts_with(each); });
}

// To what the arrow leads him.
struct Led {
  std::string out;    // the exit of a way out; empty for an ally or first aid
  std::string quest;  // of that way
  engine::Vector3 place;
};

// The list of objectives doesn't say that it is over.
bool IsStillToDo(const Led& led) {
  // Help has no exit and so no quest to ask; then only the thing at that place decides.
  IQuest* quest = led.out.empty() ? nullptr : BehaviourBase::QuestDispatcher()->GetQuestByID(led.quest);
  if (quest && quest->Complete()) return false;
  return std::ranges::any_of(engine::Client::Current().scenes.All<InteractiveSimpleBehaviour>(),
                             [&](auto* thing) {
                               // Led keeps a place and no object, so the thing is found again by
                               // its point of interest, within 0.1 of it.
                               return thing->PointInterest().DistanceTo(led.place) < 0.1f &&
                                      thing->GetAvailable() && !thing->GetCompleted();
                             });
}

// He finds what one of the other ways out needs, and knows by which he wants to leave.
void BeginAnotherWay(PlaceMatch& match, const std::string& map) {
  // Outside the mountain map, completing a single quest is enough to begin the other way.
  if (map != PlaceMatch::mountain)
    return match.Complete(0,
                          map == PlaceMatch::hospital ? "quests.find.handset" : "quests.collect.boatParts");
  int32_t piles = 0;
  for (auto* find : engine::Client::Current().scenes.All<InteractiveSimpleProcessorInventoryItem>()) {
    // The counter moves only for money, as the reference is tested first, so the first three piles
    // are taken and the rest stay.
    if (find->InventoryItem().referenceId == "items.money" && piles++ < 3)
      match.Finish(0, find->object->Get<IInteractive>()->Id());
  }
  auto* funicular = PlaceMatch::The<EscapeFunicularManager>();
  funicular->StopAllRoutines();
  funicular->PauseCashier(false, true);
  match.Run(0.3);
  match.Finish(0, "funicular.cashier");
  // The power may be on already, and then the lever is left alone.
  if (!PlaceMatch::The<SwitcherManager>()->PowerOn()) match.Finish(0, "lever");
}

struct ArrowWords : testing::TestWithParam<const char*> {
  const engine::ExpectedError twice{"is already playing", engine::ExpectedError::anyNumber};
};

// Within three seconds, unless the list of objectives does.
TEST_P(ArrowWords, SayWhyItLeadsElsewhere) {
  constexpr float elsewhere = 10;  // metres
  const int32_t matches = engine::RunLength(1, 20);
  const bool isFirstMap = GetParam() == std::string("scenes.battle.mansion");
  if (matches == 1 && !isFirstMap) GTEST_SKIP();
  int32_t steps = 0, turns = 0, silentTurns = 0;
  for (int32_t seed = 1; seed <= matches; seed++) {
    PlaceMatch match({.map = GetParam(),
                      .botsThink = true,
                      .battles = isFirstMap ? 1 : 5,
                      .files = HuntMatch::WithoutFigures(),
                      .seed = static_cast<uint64_t>(seed)});
    // Every second seed begins another way, before the bot is installed. A short run has only seed
    // 1 and goes without.
    if (seed % 2 == 0) BeginAnotherWay(match, GetParam());
    MediocrePlayer::Install<MediocreSurvivor>(match.Unit(0));
    const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
    const auto* finder = way->object->Get<SurvivorObjectives>();
    Reading reading;
    std::optional<Led> last;
    std::string lastOut, untold;  // the turn about which he may still read
    int32_t turnedAt = 0;         // the step
    // 2400 steps of a quarter of a second are ten minutes of play.
    for (int32_t step = 0; step < 2400 && !HuntMatch::Game()->EndCoroutineStarted(); step++, steps++) {
      match.Run(1.0 / stepsInSecond);
      const std::set<std::string> read = reading.Now();
      const bool isTold = std::ranges::any_of(read, SaysWhereItLeads);
      IUnitController* unit = match.Unit(0);
      const bool flees = way->painted.front()->color != way->wayColor->Color();
      const bool isLed = unit && unit->Player()->IsWalking() && !flees;
      // Whoever flees, doesn't walk or has no unit isn't led by the arrow, so nothing needs
      // explaining to him any more.
      if (isTold || !isLed) untold.clear();
      // A turn at step 100 counts as silent at step 113, the first that is more than twelve steps
      // later.
      if (!untold.empty() && step - turnedAt > 3 * stepsInSecond) {
        silentTurns++;
        if (matches > 1)
          std::printf("%s %d, %d s: %s\n", GetParam(), seed, step / stepsInSecond, untold.c_str());
        untold.clear();
      }
      // last and lastOut keep their values here, so that after a flight the arrow is compared with
      // where it led before.
      if (!isLed || !way->Goal()) continue;
      const bool isHelp = finder->IsToRescue() || finder->IsToHeal();  // with which the list begins then
      const auto out = finder->Plan().WayOf(finder->Followed());
      const Led led{isHelp || out.empty() ? "" : out.back(), finder->Followed(), *way->Goal()};
      // lastOut survives a spell of help, so returning to the same exit afterwards isn't another
      // way.
      const bool isAnotherWay = !isHelp && !lastOut.empty() && lastOut != led.out;
      const bool isElsewhere = last && last->place.DistanceTo(led.place) > elsewhere;
      turns += isAnotherWay || isElsewhere;
      // A shift on the same way needs words only if the last task is still open, for a finished
      // one explains itself. The dereference of last holds in both cases, since lastOut is filled
      // only after last has been set. A further unexplained turn replaces the pending one and
      // starts the time anew.
      if (!isTold && !isHelp && (isAnotherWay || (isElsewhere && IsStillToDo(*last)))) {
        untold = (last->out.empty() ? "help" : last->quest) + " -> " + led.quest;
        turnedAt = step;
      }
      last = led;
      if (!isHelp) lastOut = led.out;
    }
  }
  if (matches > 1)
    std::printf("%s: %d turns, %d without a word, in %d minutes\n", GetParam(), turns, silentTurns,
                steps / stepsInSecond / 60);
  // One silent turn is always forgiven, and one more for every 25 turns: 50 turns allow three.
  EXPECT_LE(silentTurns, 0.04 * turns + 1);
}

INSTANTIATE_TEST_SUITE_P(Maps, ArrowWords,
                         testing::Values("scenes.battle.mansion", PlaceMatch::mountain,
                                         PlaceMatch::hospital));

}  // namespace
}  // namespace Morvik
