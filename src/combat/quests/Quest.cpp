/*
 * Runs one objective from activation to completion. Activate counts its calls until there are
 * enough, then opens the quest and makes its objects available. Their reports reach
 * OnObjectComplete, which strikes done objects off activeObjects_ and calls CompleteQuest once the
 * target is met; a timer or the check for free survivors can lead there too. objects_ keeps what
 * was added since the last Reset. Other code hears of progress through the events, the UI also
 * through messages.
 */
#include "combat/quests/Quest.h"

#include <algorithm>

#include "combat/interaction/ActionType.h"
#include "combat/interaction/IActor.h"
#include "combat/interaction/LocalUnit.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/IQuestObject.h"
#include "combat/quests/ISpecialDispatcher.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/routines/ICoroutines.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "media/colors/IColorScheme.h"
#include "ui/displays/InformerLine.h"
#include "units/controllers/IUnitController.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

namespace {

// These numbers leave the class through LeftToCompleteFull, so they must agree with the marks
// described in IQuest.
enum ProgressMark : int32_t { NotBegun = 0, Open = 1, Done = 2 };

// Key for the end-of-game check, which keeps it apart from the timed completion, started with the
// quest itself as key.
class RoutineKey : public engine::Object {};

IQuest* QuestOfTheMap(const std::string& id) {
  IQuestDispatcher* dispatcher = OptionalServices::QuestDispatcher();
  return dispatcher ? dispatcher->GetQuestByID(id) : nullptr;
}

}  // namespace

bool Quest::AreTraced() {
  IQuestDispatcher* dispatcher = OptionalServices::QuestDispatcher();
  return dispatcher && dispatcher->DebugEnabled();
}

// Callers evaluate the arguments even when tracing is off, so these must have no side effects that
// matter.
template <class... P>
void Quest::Trace(std::string_view color, std::string_view message, const P&... parameters) {
  if (!AreTraced()) return;
  DebugTools::Log(DebugSubject::DEV2,
                  color.empty() ? std::string(message) : ExtensionMethods::Color(message, color),
                  parameters...);
}

// Cuts at the first underscore: "door_2_a" gives "door". Without one, find answers npos and the
// whole id is kept.
std::string Quest::GetQuestBaseID(std::string_view questID) {
  return std::string(questID.substr(0, questID.find('_')));
}

// Unlike QuestOfTheMap, it reports a missing id; the caller still has to handle null.
IQuest* Quest::FindSubquest(const std::string& questID) {
  IQuest* found = QuestOfTheMap(questID);
  if (!found)
    DebugTools::Error(DebugSubject::DEV2, ExtensionMethods::Color("Quest is missing: {0}", "cyan"), questID);
  return found;
}

// Fires even when the value hasn't changed, so listeners must bear repeats.
void Quest::SetCeased(bool ceased) {
  ceased_ = ceased;
  onCease_(ceased);
}

void Quest::SetCustomString(const std::string& text) {
  customString = text;
  onCustomStringChange_();
}

// The suffix follows the unit stored by Activate: team 0, or no unit yet, gives "_survivor".
std::string Quest::IconReady() {
  return iconReady + (current_ && current_->Team() != 0 ? "_maniac" : "_survivor");
}

// Opaque black stands for not chosen yet. Once picked from the scheme, another color is kept, even
// if the local unit changes later; without a scheme the next call tries again.
engine::Color Quest::Color() {
  if (color_ != engine::Color{0, 0, 0, 1}) return color_;
  if (IColorScheme* colors = BehaviourBase::ColorScheme()) {
    IUnitController* unit = LocalUnit::Current();
    color_ = unit && unit->Team() == team ? colors->Positive() : colors->Negative();
  }
  return color_;
}

// With subquests, a complete or unknown one adds nothing, an open one adds 1, and one that passes
// its own subquests on adds what it has left. So one complete, one plain open and one passing part
// with 3 left give 4.
int64_t Quest::LeftToComplete() {
  if (subquests.empty()) return amountToComplete - CompletedCount();
  int64_t left = 0;
  for (const std::string& each : subquests) {
    IQuest* part = QuestOfTheMap(each);
    if (part && !part->Complete()) left += part->PassSubquestsToUI() ? part->LeftToComplete() : 1;
  }
  return left;
}

// Done marks come first: an amount of 3 with 1 completed gives 2, 1, 1.
void Quest::AppendCountedMarks(IQuest* quest, std::vector<int32_t>& marks) {
  for (int64_t i = 0; i < quest->AmountToComplete(); i++)
    marks.push_back(i < quest->CompletedCount() ? Done : Open);
}

std::vector<int32_t> Quest::LeftToCompleteFull() {
  std::vector<int32_t> marks;
  if (subquests.empty()) AppendCountedMarks(this, marks);
  for (const std::string& each : subquests) {
    IQuest* part = FindSubquest(each);
    if (!part) continue;
    // A part is broken down only if both this quest and the part pass subquests on; otherwise it
    // gets a single mark.
    if (!passSubquestsToUI || !part->PassSubquestsToUI()) {
      marks.push_back(part->Complete() ? Done : part->Active() ? Open : NotBegun);
    } else if (part->Subquests().empty()) {
      AppendCountedMarks(part, marks);
    } else {
      // Goes one level down and no further: each inner step gets one mark, whatever subquests it
      // has itself.
      for (const std::string& inner : part->Subquests()) {
        if (IQuest* step = FindSubquest(inner))
          marks.push_back(step->Active() ? Open : step->Complete() ? Done : NotBegun);
      }
    }
  }
  return marks;
}

void Quest::AddObject(IQuestObject* questObject) {
  Trace("", "Add {0} {1}", id, activatedTimes_);
  // A second entry would subscribe twice and count the object double.
  if (std::find(objects_.begin(), objects_.end(), questObject) != objects_.end()) return;
  objects_.emplace_back(questObject);
  activeObjects_.emplace_back(questObject);
  questObject->SetTeam(team);
  questObject->OnComplete().Add(this, &Quest::OnObjectComplete);
  // An object added before activation stays unavailable until Activate; one added to an open quest
  // can be used at once.
  questObject->SetAvailable(active_, affectProcessors);
}

bool Quest::Activate() {
  IGameManager* game = OptionalServices::GameManager();
  current_ = game ? game->Mine() : nullptr;
  // Returns before the counter is raised, so a call without a unit doesn't use up an activation.
  if (!current_) {
    DebugTools::Log(DebugSubject::DEV2, "Quest {0} activated, but GameManager.Mine is null", id);
    return false;
  }
  // With amountToActivate 2 the first call makes the counter 1 and stops here, and the second
  // opens the quest. With 0 or 1 the first call does.
  if (++activatedTimes_ < amountToActivate) {
    Trace("", "{0} quest activated {1} out of {2} times", id, activatedTimes_, amountToActivate);
    return false;
  }
  // Before onActivate_, so that a subquest which a listener activates in response is already
  // heard.
  ListenToSubquests();
  active_ = true;
  onActivate_(this);
  if (showInUI) ExtensionsBase::Reaction(StaticType::UI, Message::QuestStarted, {this});
  Trace("", "Quest STARTED {0} {1} ({2} of {3}, +{4})", id, name, CompletedCount(), activeObjects_.size(),
        amountToComplete);
  // Walks a copy, so that objects_ may change while the objects react.
  for (IQuestObject* each : std::vector(objects_)) {
    if (each) each->SetAvailable(true, affectProcessors);
  }
  if (autoCompleteTime > 0) {
    // The handle is kept so that Reset can stop the wait.
    BehaviourBase::Coroutines()->StartStaticCoroutine(this, CompleteInTime(), &timedCompletion_);
  }
  if (isLast) ExtensionsBase::Reaction(StaticType::UI, Message::MainQuestActivated);
  return true;
}

void Quest::ListenToSubquests() {
  for (const std::string& each : subquests) {
    if (IQuest* part = FindSubquest(each)) {
      part->OnChange().Add(this, &Quest::OnSubquestChange);
      part->OnActivate().Add(this, &Quest::OnSubquestChange);
    }
  }
  if (closingSubQuest.empty()) return;
  if (IQuest* closing = FindSubquest(closingSubQuest))
    closing->OnComplete().Add(this, &Quest::OnClosingSubquestComplete);
}

// Answers whether a report brought anything new. Done objects leave the list, so a repeated report
// finds nothing to remove and counts as a duplicate. AlwaysActive objects are struck off without
// being Completed.
bool Quest::CountDoneObjects() {
  // An object that is destroyed on completion, or reports its own end, can still be read in that frame.
  return std::erase_if(activeObjects_, [](const Ref<IQuestObject>& each) {
           IQuestObject* questObject = each.Reach();
           return questObject && (questObject->Completed() || questObject->AlwaysActive());
         }) > 0;
}

void Quest::OnObjectComplete(IActor* actor) {
  // Such a quest doesn't count its objects: a report only starts the delayed look at the free
  // survivors, and the rest of the method is skipped.
  if (customCompletion) {
    Trace("yellow", "Quest with dynamicStatus has changed");
    if (!checkKey_) checkKey_ = New<RoutineKey>();
    BehaviourBase::Coroutines()->StartStaticCoroutine(checkKey_, CheckEndOfGame(actor), &endOfGameCheck_);
    return;
  }
  const bool fresh = CountDoneObjects();
  TraceProgress(fresh);
  if (fresh && showObjectCompletionInfo) {
    ExtensionsBase::Reaction(StaticType::UI, Message::InformerShow,
                             InformerLine{TextObjectComplete(), Color()}.Payload());
  }

  // An amount of 0 with three subquests gives a target of 3; a positive amount is taken as it is.
  const int64_t target =
      amountToComplete < 1 && !subquests.empty() ? std::ssize(subquests) : amountToComplete;
  // With playerEndsGame, one completion by the local player is enough, whatever the count.
  if (actor && playerEndsGame && actor->IsMine()) {
    Trace("", "Quest completion by player {0}", id);
    CompleteQuest(actor, !fresh);
  } else if (!activeObjects_.empty() && CompletedCount() < target) {
    Trace("", "Quest {0} state: left to complete/left active: {1}/{2}", id, LeftToComplete(),
          activeObjects_.size());
  } else {
    // Also reached when no active object is left: with a target of 5 and only two objects, the
    // second one still completes the quest.
    Trace("", "Quest normal completion {0}", id);
    CompleteQuest(actor, !fresh);
  }
  // Runs after a possible CompleteQuest, so onChange_ listeners see the quest already closed. The
  // UI message goes out only if onChange_ has listeners.
  if (!fresh || onChange_.IsEmpty()) return;
  ExtensionsBase::Reaction(StaticType::UI, Message::QuestCompletedObject);
  onChange_(this);
}

void Quest::TraceProgress(bool fresh) {
  if (!fresh) {
    Trace("", "Quest OnObjectComplete duplicate");
  } else if (current_) {
    Trace(current_->Team() == team ? "yellow" : "grey", "Quest {0} STATE ({1} of {2}, +{3})", id,
          CompletedCount(), objects_.size(), LeftToComplete());
  } else if (AreTraced()) {
    DebugTools::Error(DebugSubject::DEV2, "OnObjectComplete GameManager.Mine is NULL");
  }
}

// A duplicate skips the closing, so onComplete_ isn't fired for it, but it can still end the game.
void Quest::CompleteQuest(IActor* actor, bool duplicate) {
  if (!duplicate) {
    // Cleared before the objects and listeners are told, so whoever asks in response finds the
    // quest inactive.
    active_ = false;
    activeObjects_.clear();
    for (IQuestObject* each : std::vector(objects_)) {
      // AlwaysActive objects stay usable after the quest is done.
      if (each && each->Available() && !each->AlwaysActive()) each->SetAvailable(false, affectProcessors);
    }
    onComplete_(this);
  }
  // Without customCompletion the local player must have done it, so a null actor, as the timer
  // passes, doesn't end the game.
  if (isLast && (customCompletion || (actor && actor->IsMine()))) {
    ExtensionsBase::Reaction(StaticType::UI, Message::EndGame, {this});
  }
}

Routine Quest::CompleteInTime() {
  co_await Seconds(autoCompleteTime);
  // Closing first empties activeObjects_, so when the objects forced below report back to a
  // counting quest, they pass as duplicates.
  CompleteQuest(nullptr, false);
  for (IQuestObject* each : std::vector(objects_)) {
    if (each) each->ForceCompletion(nullptr, true);
  }
}

Routine Quest::CheckEndOfGame(Ref<IActor> actor) {
  co_await Seconds(0.5f);
  // Fetched only after the wait, since the match may have ended meanwhile.
  ISpecialDispatcher* match = OptionalServices::SpecialDispatcher();
  if (!match) co_return;
  if (const int32_t free = match->GetFreeUnits(); free > 0) {
    DebugTools::Log(DebugSubject::DEV2, ExtensionMethods::Color("Free survivors: {0}", "yellow"), free);
    co_return;
  }
  DebugTools::Log(DebugSubject::DEV2, ExtensionMethods::Color("Free survivors: 0, THE END!", "yellow"));
  CompleteQuest(actor, false);
}

void Quest::Reset() {
  // The stored handles are emptied as the routines are stopped, so no stale one stays behind and
  // neither routine can complete the quest after the reset.
  std::exchange(timedCompletion_, {}).Stop();
  std::exchange(endOfGameCheck_, {}).Stop();
  // The objects of a match that is over may still report, as their units are cleared away.
  for (IQuestObject* each : objects_) {
    if (each) each->OnComplete().Remove(this, &Quest::OnObjectComplete);
  }
  // From here the quest must earn its activation anew, with the counter back at 0. The lists are
  // cleared last, because the loop above needs objects_ to unsubscribe.
  active_ = false;
  activatedTimes_ = 0;
  objects_.clear();
  activeObjects_.clear();
}

// Writes just the fields that ForEachKey visits, so both directions share one list of keys.
engine::Dictionary* Quest::Serialize() const {
  auto* keys = New<Dictionary>();
  ForEachKey(*this, [&](std::string_view key, const auto& field) { keys->Set(key, field); });
  return keys;
}

// Null in gives null out. Fields outside ForEachKey, such as autoCompleteTime or isVictory, keep
// the defaults of a new quest.
Quest* Quest::Deserealize(engine::Dictionary* dictionary) {
  if (!dictionary) return nullptr;
  auto* quest = New<Quest>();
  // The template parameter takes each field's own type, which tells Extract what to read.
  ForEachKey(*quest, [&]<class T>(std::string_view key, T& field) {
    field = ExtensionsBase::Extract<T>(dictionary, key);
  });
  return quest;
}

// Self is deduced as const for writing and as mutable for reading, so one list serves both.
template <class Self, class Visit>
void Quest::ForEachKey(Self& quest, const Visit& visit) {
  visit("name", quest.name);
  visit("id", quest.id);
  visit("personalized", quest.personalized);
  visit("nextIDs", quest.nextIDs);
  visit("isFirst", quest.isFirst);
  visit("isLast", quest.isLast);
  visit("team", quest.team);
  visit("amountToActivate", quest.amountToActivate);
  visit("amountToComplete", quest.amountToComplete);
  visit("index", quest.index);
  visit("showInUI", quest.showInUI);
  visit("subquests", quest.subquests);
  // This key differs from the field's name; renaming it on one side only would lose the value
  // between clients or data that use the old key.
  visit("showCompletion", quest.showObjectCompletionInfo);
}

// A wider list than ForEachKey, with its own name for showObjectCompletionInfo; a new field that
// must also be serialized has to be added in both.
void Quest::Describe(engine::Type& type) {
  using Self = Quest;
  type.Field("name", &Self::name);
  type.Field("id", &Self::id);
  type.Field("personalized", &Self::personalized);
  type.Field("index", &Self::index);
  type.Field("icon", &Self::icon);
  type.Field("iconReady", &Self::iconReady);
  type.Field("nextIDs", &Self::nextIDs);
  type.Field("isFirst", &Self::isFirst);
  type.Field("isLast", &Self::isLast);
  type.Field("team", &Self::team);
  type.Field("amountToActivate", &Self::amountToActivate);
  type.Field("amountToComplete", &Self::amountToComplete);
  type.Field("showInUI", &Self::showInUI);
  type.Field("showObjectCompletionInfo", &Self::showObjectCompletionInfo);
  type.Field("affectProcessors", &Self::affectProcessors);
  type.Field("isVictory", &Self::isVictory);
  type.Field("triggerOnlyForOtherTeam", &Self::triggerOnlyForOtherTeam);
  type.Field("playerEndsGame", &Self::playerEndsGame);
  type.Field("onlyForPlayer", &Self::onlyForPlayer);
  type.Field("extraTime", &Self::extraTime);
  type.Field("autoCompleteTime", &Self::autoCompleteTime);
  type.Field("customCompletion", &Self::customCompletion);
  type.Field("customString", &Self::customString);
  type.Field("subquests", &Self::subquests);
  type.Field("passSubquestsToUI", &Self::passSubquestsToUI);
  type.Field("closingSubQuest", &Self::closingSubQuest);
  type.Field("managedActionType", &Self::managedActionType);
}
ENGINE_TYPE(Quest)

}  // namespace Morvik
