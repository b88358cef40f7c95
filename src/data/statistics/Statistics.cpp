/*
 * Keeps one row per parameter and changes the rows only as messages come in through Reaction. A
 * match starts with an empty list, stores the clock in the Time row when play begins, and collects
 * updates until the result. A final result first completes the rows, then the whole list is sent
 * on with the outcome. Until that point Time holds a moment, and afterwards a duration.
 */
#include "data/statistics/Statistics.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/statistics/StatisticChange.h"
#include "engine/maths/Maths.h"
#include "engine/objects/NotImplemented.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "screens/hud/BattleResult.h"
#include "world/flow/ResultContext.h"
#include "world/rules/GamePhase.h"

namespace Morvik {

void Statistics::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::Master, this); }

std::string Statistics::Description() { return "[Statisctics] " + object->name; }

void Statistics::Refuse() { throw engine::NotImplemented("Counting by player in Statistics"); }

void Statistics::Reaction(Message message, const Params& parameters) {
  if (message == Message::GamePhase) {
    const auto phase = static_cast<GamePhase>(parameters.Get<int32_t>());
    // Rows of the previous match must not leak into this one.
    if (phase == GamePhase::WaitingForStart) Clear();
    // Replaces instead of adding, so that entering this phase again restarts the measurement.
    if (phase == GamePhase::Game)
      AddNewItem(StatisticParameter::Time, engine::Client::Current().clock.Now(), false);
  } else if (message == Message::StatisticUpdate) {
    const auto change = StatisticChange::Read(parameters);
    AddNewItem(change.parameter, change.value, change.isAdded);
  } else if (message == Message::Result) {
    const bool isFinal = parameters.Get<bool>();
    const auto result = parameters.Get<BattleResult>();
    // Must come before the event, whose listeners get the finished rows. A result that isn't final
    // passes them on as they stand.
    if (isFinal) CalculateResultParameters(result);
    Event(Message::Result, {isFinal, result, itemsList_, parameters.Get<ResultContext>()});
  }
}

StatisticItem* Statistics::Find(StatisticParameter parameter) {
  for (StatisticItem* row : itemsList_) {
    if (row->parameter == parameter) return row;
  }
  return nullptr;
}

void Statistics::AddNewItem(StatisticParameter parameter, float value, bool addition) {
  // With 3 frags in the row, a value of 1 makes 4 when added and 1 when replacing.
  if (StatisticItem* row = Find(parameter)) return row->SetValue(addition ? row->Value() + value : value);
  itemsList_.push_back(New<StatisticItem>(parameter, value));
}

void Statistics::CalculateResultParameters(BattleResult result) {
  using enum StatisticParameter;
  StatisticItem* shots = Find(Shots);
  StatisticItem* hits = Find(Hits);
  // Stored as a share: 10 hits of 40 shots give 0.25, which the row shows as 25. Without both rows
  // there is no accuracy, and zero shots give 0.
  if (shots && hits) AddNewItem(Accuracy, shots->Value() != 0 ? hits->Value() / shots->Value() : 0, false);
  AddNewItem(Battles, 1, false);
  if (result == BattleResult::Victory) AddNewItem(Victories, 1, false);
  StatisticItem* start = Find(Time);
  // With a start of 120 and a clock of 300, the row ends at 180. Without a start, 0 is subtracted.
  AddNewItem(Time, engine::Client::Current().clock.Now() - (start ? start->Value() : 0), false);
}

int32_t Statistics::GetItem(const std::string&, StatisticParameter parameter, int32_t missing) {
  StatisticItem* row = Find(parameter);
  return row ? engine::Maths::ToInt32(row->Value()) : missing;
}

ENGINE_TYPE(Statistics)

}  // namespace Morvik
