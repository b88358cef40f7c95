/*
 * Keeps the player's side of a quest: level, state and amount. The targets stay in the
 * ReferenceQuest, which finds its way back here through Progress, so both call each other. Changes
 * go out through SetState and SetAmount.
 */
#include "economy/quests/DataQuest.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Log.h"

namespace Morvik {

ReferenceQuestGrade* DataQuest::CurrentGrade() {
  ReferenceQuest* quest = Reference();
  return quest ? quest->CurrentGrade() : nullptr;
}

ReferenceQuestGrade* DataQuest::NextGrade() {
  ReferenceQuest* quest = Reference();
  return quest ? quest->NextGrade() : nullptr;
}

void DataQuest::SetState(QuestState state) {
  // The new state is stored before the listeners run, so they already read it. Setting the same
  // state again ends here and sends nothing.
  if (std::exchange(state_, state) == state) return;
  OnStateChange(this);
  ExtensionsBase::Reaction(StaticType::UI, Message::QuestStateChanged, {this});
  Send();
}

void DataQuest::SetAmount(double value) {
  amount = value;
  Send();
}

void DataQuest::Init(IPayer* payer) {
  if (ReferenceQuest* quest = Reference()) quest->Init(payer);
}

void DataQuest::Complete() {
  engine::Log::Info(ReferenceId() + " Complete");
  completed++;
  SetState(QuestState::Completed);
  if (ReferenceQuest* quest = Reference(); quest && quest->nextGradeOnComplete) {
    // The listeners see Completed first and then Started. The level rises after both, and the Send
    // below announces it.
    SetState(QuestState::Started);
    level_++;
  }
  Send();
}

bool DataQuest::Collect(IPayer* payer) {
  ReferenceQuest* quest = Reference();
  if (!quest || state_ == QuestState::Collected) return false;
  // The reward is paid before level and state move, because GetReward reads the current grade and
  // the Completed state.
  quest->GetReward(payer);
  if (NextGrade()) {
    level_++;
    SetState(QuestState::Started);
    // The amount may reach the next target already: with targets 10 and 20 and an amount of 25,
    // the base Check completes the second grade at once.
    quest->Check();
  } else {
    // What went beyond the last target is cut off: 25 of 20 is kept as 20.
    if (ReferenceQuestGrade* last = CurrentGrade()) amount = last->amount;
    SetState(QuestState::Collected);
  }
  return true;
}

void DataQuest::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  keys("completed", completed);
  keys("amount", amount);
  keys("lastAmount", LastAmount);
  keys("startAmount", StartAmount);
  keys("level", level_);
  keys("state", state_);
}

}  // namespace Morvik
