#include "projects/skelvane/match/UnpaidMatch.h"

#include <cmath>
#include <utility>

#include "core/messages/IEventsQueue.h"
#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/DataBool.h"
#include "data/values/DataLong.h"
#include "data/values/DataString.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/scene/Client.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/match/GameResult.h"
#include "ui/pages/Page.h"

namespace Morvik {

namespace {

constexpr int32_t priority = 11;  // before the news and the request for a rating

struct Visits {
  bool isFirst = true;
};

DataBool* IsUnpaid() { return ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, "bools.match.unpaid"); }

DataLong* Number(const char* id) { return ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, id); }

DataLong* Points() { return Number("longs.match.points"); }
DataLong* Outcome() { return Number("longs.match.outcome"); }
DataLong* Length() { return Number("longs.match.seconds"); }
DataLong* Kills() { return Number("longs.match.kills"); }
// Earlier versions have noted neither these two, nor who gets the cards.
DataLong* ModifierPercent() { return Number("longs.match.modifier"); }
DataLong* PayTime() { return Number("longs.match.time"); }
DataString* Character() {
  return ExtensionsBase::GetData<DataString>(ReferenceType::Strings, "strings.match.character");
}

DataUnitsSkelvane* Units() { return ExtensionsBase::GetDatas<DataUnitsSkelvane>(ReferenceType::Units); }

void ShowResult() {
  // The player may have chosen another one since, on another device, or gone on with an account that lacks
  // this one.
  if (auto* played = As<DataUnitSkelvane>(Units()->Find(Character()->Value()))) {
    Units()->SetTeam(played->Reference()->team);
    if (played->Bought()) Units()->SetCurrent(played);
  }
  auto* result = New<GameResult>();
  result->SetOutcome(static_cast<BattleResult>(Outcome()->Value()));
  result->SetAdsAvailable(true);
  result->SetTime(static_cast<double>(Length()->Value()));
  result->SetKills(Kills()->Value());
  result->SetScores(New<ReferenceRewardUniversal>(ReferenceType::Resources, "resources.scores",
                                                  static_cast<double>(Points()->Value())));
  // A new day of tasks may have begun since.
  result->SetModifier(static_cast<double>(ModifierPercent()->Value()) / 100,
                      static_cast<double>(PayTime()->Value()));
  result->CalculateResult(BehaviourBase::Payer(), Units()->GetCurrent(-1)->ReferenceId());
  BehaviourBase::EventsQueue()->AddToQueue(StaticType::UI, Message::RequestPage, true, priority,
                                           {Page::Result, result, std::vector<Ref<IPlayer>>()});
}

}  // namespace

void UnpaidMatch::Keep(GameResult* result) {
  IsUnpaid()->Set(true);
  Points()->Set(static_cast<int64_t>(result->GetPoints(BehaviourBase::Payer())));
  Outcome()->Set(static_cast<int64_t>(result->Result()));
  Length()->Set(static_cast<int64_t>(result->Time()));
  Kills()->Set(result->Kills());
  ModifierPercent()->Set(std::llround(result->Modifier() * 100));
  PayTime()->Set(static_cast<int64_t>(result->PayTime()));
  Character()->Set(Units()->GetCurrent(-1)->ReferenceId());
}

void UnpaidMatch::End() {
  if (IsUnpaid()->Value()) IsUnpaid()->Set(false);
}

void UnpaidMatch::Resume() {
  const bool isFirst = std::exchange(engine::Client::Current().Of<Visits>().isFirst, false);
  if (!isFirst || !IsUnpaid()->Value()) return;
  if (Points()->Value() < 0) return End();  // earlier versions noted a match without a result like this
  ShowResult();                             // until he claims his reward there
}

}  // namespace Morvik
