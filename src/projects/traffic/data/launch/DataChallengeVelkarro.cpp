/*
 * Leads the player through the challenges by one counter of those passed, which picks the current
 * challenge and gives the number of full rounds. StartLevel lets that challenge draw a task and
 * set its target, both of which depend on the round. EndLevel closes the same challenge and only
 * then moves the counter. A challenge asks its collection for counter and round, so it has to
 * belong to one.
 */
#include "projects/traffic/data/launch/DataChallengeVelkarro.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"

namespace Morvik {

int64_t DataChallengeVelkarro::Order() { return As<DataChallengesVelkarro>(DataCollection())->Current(); }

int64_t DataChallengeVelkarro::Cycle() { return As<DataChallengesVelkarro>(DataCollection())->Cycle(); }

void DataChallengeVelkarro::Begin() {
  const ReferenceChallengeVelkarro* reference = Reference();
  AdditionalTask = GetAdditionalTask();
  // With a target of 100, an addition of 20 and a maximum of 130, round 0 asks for 100, round 1
  // for 120 and round 2 for 130 instead of 140.
  Target = std::clamp<int64_t>(reference->target + Cycle() * reference->addition, 0, reference->maxTarget);
  Send();
}

ReferenceAdditionalTaskVelkarro* DataChallengeVelkarro::GetAdditionalTask() {
  const auto* tasks = Reference()->additionalTasks.Get();
  if (!tasks) return nullptr;
  // This is a copy, so that removing the tasks of later rounds leaves the list of the reference
  // whole.
  std::vector<Ref<ReferenceAdditionalTaskVelkarro>> possible = tasks->items;
  std::erase_if(possible, [cycle = Cycle()](const auto& task) { return task->numberCycleForStart > cycle; });
  return possible.empty() ? nullptr : ExtensionMethods::RandomElement(possible).Get();
}

void DataChallengeVelkarro::End(bool /*skip*/, int64_t /*steps*/) { Send(); }

std::string DataChallengeVelkarro::GetTaskDescription() {
  return engine::Text::Format(ExtensionMethods::Translate(Reference()->GetString({"description"})), Target);
}

std::string DataChallengeVelkarro::GetSubTaskDescription() {
  return AdditionalTask ? Reference()->GetString({AdditionalTask->Id()}) : "";
}

std::string DataChallengeVelkarro::GetSubTaskLine(const std::string& prefixKey) {
  const std::string task = GetSubTaskDescription();
  return task.empty() ? "" : ExtensionMethods::Translate(prefixKey) + " " + ExtensionMethods::Translate(task);
}

int64_t DataChallengesVelkarro::Cycle() { return Items().empty() ? 0 : current_ / std::ssize(Items()); }

DataChallengeVelkarro* DataChallengesVelkarro::CurrentLevel() {
  const int64_t count = std::ssize(Items());
  if (count == 0) return nullptr;
  int64_t place = current_;
  if (place >= count) {
    const int64_t start = Reference() ? Reference()->startCycle : 0;
    // With 10 challenges and a startCycle of 3, a count of 12 gives 3 + 12 % 7 = 8, and repeats
    // stay within places 3 to 9. With a startCycle of 0, or of 10 and more, it gives 12 % 10 = 2.
    place = start > 0 && start < count ? start + place % (count - start) : place % count;
  }
  return As<DataChallengeVelkarro>(Items()[static_cast<size_t>(place)].Get());
}

DataChallengeVelkarro* DataChallengesVelkarro::LevelToPlay() {
  DataChallengeVelkarro* challenge = CurrentLevel();
  if (!challenge) engine::Log::Error("All levels complete!");
  return challenge;
}

void DataChallengesVelkarro::StartLevel() {
  if (DataChallengeVelkarro* challenge = LevelToPlay()) challenge->Begin();
}

void DataChallengesVelkarro::SetPassed(bool isPassed) {
  isPassed_ = isPassed;
  Send();
}

void DataChallengesVelkarro::EndLevel(bool skip, int64_t moves) {
  DataChallengeVelkarro* challenge = LevelToPlay();
  if (!challenge) return;
  challenge->End(skip, moves);
  // End has to come before this, while the challenge is still the current one. The flag is cleared
  // after it, or Serialize would count the same win twice.
  current_++;
  SetPassed(false);
}

void DataChallengesVelkarro::Load(engine::Dictionary* dictionary) {
  DataCollection::Load(dictionary);
  // A copy from the backend that lacks the challenges must not send the player back to the first.
  if (!dictionary) return;
  current_ = std::clamp<int64_t>(ExtensionsBase::Extract<int64_t>(dictionary, "current"), 0, INT32_MAX);
  isPassed_ = false;  // the stored number counts it already
}

engine::Dictionary* DataChallengesVelkarro::Serialize() {
  engine::Dictionary* dictionary = DataCollection::Serialize();
  // A win at count 4 is stored as 5, so it isn't lost if the game closes before EndLevel.
  dictionary->Set("current", current_ + (isPassed_ ? 1 : 0));
  return dictionary;
}

}  // namespace Morvik
