/*
 * Runs an upgrade from payment to the new level, and takes in what the backend says about levels
 * and prices. LevelUp pays, starts the timer, sets LevelUpProcess and reports to the backend;
 * GradeUpCheck must then be called until the timer is over, and leads through OnGradeUp to
 * RaiseLevel. The next grade is derived from Level, so whatever concerns the upgrade being paid
 * has to be read before Level rises. SetGrade and SetLevel may change prices and level from
 * outside, even during an upgrade.
 */
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "economy/prices/Reports.h"
#include "economy/quests/ITaskDispatcher.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Log.h"
#include "online/backend/BackendJson.h"
#include "online/backend/IServer.h"
#include "projects/skelvane/data/workshop/MissingResourceBox.h"

namespace Morvik {

namespace {

// Null, with an error in the log, when no resource has this code.
Data* CurrencyWithCode(const std::string& code) {
  auto* resources = ExtensionsBase::GetDatas<DataCollection>(ReferenceType::Resources);
  return resources ? resources->GetItemByShortCode<Data>(code) : nullptr;
}

// An unknown resource leaves the price as it is.
void ChangeGradePrice(IPrice* price, Data* resource, double amount) {
  // The amount stays too: a new amount on the old resource would charge the wrong currency.
  if (!resource) return;
  price->SetResourceId(resource->ReferenceId());
  price->SetAmount(amount);
}

}  // namespace

bool DataUnitSkelvane::LevelUp(IPayer* payer) {
  ReferenceUnitGradeSkelvane* grade = NextGrade();
  // Both prices are checked before either is paid, so a player who has the money but lacks the
  // cards loses nothing.
  if (!grade->price->Check(payer, 1)) {
    MissingResourceBox::ShowForMoney(grade->price, payer);
    return false;
  }
  if (!grade->priceCards->Check(payer, 1)) {
    MissingResourceBox::ShowForCards(grade->priceCards, payer);
    return false;
  }
  grade->price->Pay(payer, {}, 1);
  grade->priceCards->Pay(payer, {}, 1);
  grade->Timer()->Update(payer);
  const int64_t nextLevel = Level + 1;  // a listener may end the upgrade as soon as it hears of it
  LevelUpInProcess();
  // The grade was fetched before the listeners ran, so the report names the currency that was
  // paid, even if Level has moved on.
  ReportUpgrade(nextLevel, grade);
  ExtensionsBase::Reaction(StaticType::UI, Message::UnitUpgraded);
  return true;
}

void DataUnitSkelvane::ReportUpgrade(int64_t level, ReferenceUnitGradeSkelvane* grade) {
  IServer* server = OptionalServices::Server();
  // Without a server the upgrade simply runs on locally, and no answer will come.
  if (!server) return;
  auto* arguments =
      New<Dictionary>(Dictionary{{"CharacterId", ReferenceId()},
                                 {"Level", level},
                                 {"PriceFromServer", true},
                                 {"VirtualCurrency", grade->price->ReferenceResource()->ShortCode()}});
  server->RunScript("LevelUpUnit", {this, &DataUnitSkelvane::OnPayResult}, {arguments});
}

void DataUnitSkelvane::OnPayResult(bool success, Dictionary*) {
  // A refusal is only logged here. The running upgrade ends when the backend sends a level that is
  // not above the present one; see SetLevel.
  if (!success) return engine::Log::Error("OnPayResult: False");
  const int64_t accountLevel = Reports::AccountLevel();
  const std::string name = Reference()->GetString({"name"});
  Reports::SendEvent("soft_currency",
                     {{"category", "hero_upgrade"},
                      {"item_id", "hero_upgrade/" + name + "/" + std::to_string(NextGrade()->level)},
                      {"value", engine::Maths::ToInt32(NextGrade()->price->amount)},
                      {"account_level", accountLevel}});
  Reports::SendEvent("hero_upgrade", {{"role", Reference()->team != 0 ? "maniac" : "survivor"},
                                      {"hero_name", name},
                                      {"hero_level", Level},
                                      {"type", "start"},
                                      {"reason", "start"},
                                      {"account_level", accountLevel}});
}

bool DataUnitSkelvane::InstantUpgrade(IPayer* payer) {
  if (!LevelUp(payer)) return false;
  // A listener may have ended the upgrade during LevelUp, which clears the flag. Without this test
  // he would rise twice, from 2 to 4 instead of 3.
  if (LevelUpProcess) OnGradeUp();
  return true;
}

void DataUnitSkelvane::LevelUpInProcess() {
  // Set before Send, so listeners already see the upgrade as running.
  LevelUpProcess = true;
  Send();
}

bool DataUnitSkelvane::DownTime() {
  // With a speedUpCount of 3, the counts 0, 1 and 2 pass and the fourth call returns false.
  if (!DownTimeAvailable()) return false;
  SpeedUpCount++;
  NextGrade()->DownTime();
  MarkForSaving();
  return true;
}

bool DataUnitSkelvane::CheckPay(IPrice* price, IPayer* payer, int64_t) {
  // A null price counts as not payable. The count is ignored: the check is for one purchase.
  return price && price->Check(payer, 1);
}

// The end of an upgrade

bool DataUnitSkelvane::IsUpgradeOver() {
  // The flag comes first, so a character without an upgrade never has his timer asked.
  return LevelUpProcess && NextGrade()->Timer()->Check(BehaviourBase::Payer());
}

bool DataUnitSkelvane::GradeUpCheck() {
  if (!IsUpgradeOver()) return false;
  // This clears the flag, so a further call returns false and the task is counted once for each
  // upgrade.
  OnGradeUp();
  return true;
}

void DataUnitSkelvane::OnGradeUp() {
  // Without a dispatcher the task isn't counted, but the level still rises.
  if (ITaskDispatcher* tasks = OptionalServices::TaskDispatcher())
    tasks->Increment("tasks.upgradeCharacter", 1);
  RaiseLevel();
}

void DataUnitSkelvane::RaiseLevel() {
  LevelUpProcess = false;
  // Only the step from 0 to 1 opens the first chapter. The larger value is kept: a count of 0
  // becomes 1, a count of 3 stays 3.
  if (Level++ == 0) BiographyCount = std::max<int64_t>(BiographyCount, 1);  // a match may have told more
  SpeedUpCount = 0;
  // Sent last, so listeners find the new level, the cleared flag and the reset count together.
  Send();
}

// What the backend says

void DataUnitSkelvane::SetGrade(Dictionary* data) {
  ReferenceUnitGradeSkelvane* grade =
      GetGrade(engine::Maths::ToInt64(ExtensionsBase::ExtractNumber(data, "grade")));
  if (!grade) return;
  // An amount under the character's id beats the common one: with "cards" 5 and 8 under his id, he
  // pays 8. With neither it is 0, unless the "prices" block below sets it.
  const double cardsForAll = BackendJson::Number(data, "cards").value_or(0);
  grade->priceCards->amount = BackendJson::Number(data, ReferenceId()).value_or(cardsForAll);
  if (data->Contains("priceResource")) {
    ChangeGradePrice(grade->price, CurrencyWithCode(BackendJson::Text(data, "priceResource")),
                     ExtensionsBase::ExtractNumber(data, "priceAmount"));
  }
  // Read last, so a price given for this character replaces the general one above.
  Dictionary* own = BackendJson::Inner(BackendJson::Inner(data, "prices"), ReferenceId());
  if (Dictionary* price = BackendJson::Inner(own, "price")) {
    ChangeGradePrice(grade->price, CurrencyWithCode(BackendJson::Text(price, "refId")),
                     ExtensionsBase::ExtractNumber(price, "amount"));
  }
  if (Dictionary* cards = BackendJson::Inner(own, "priceCards")) {
    ChangeGradePrice(
        grade->priceCards,
        ExtensionsBase::GetData<Data>(ReferenceType::Resources, BackendJson::Text(cards, "refId")),
        ExtensionsBase::ExtractNumber(cards, "amount"));
  }
}

void DataUnitSkelvane::Set(const Params& parameters) { SetLevel(parameters.Get<int64_t>()); }

// At Level 2 with an upgrade running, a 3 is ignored, while a 2 or less ends the upgrade and is
// stored.
void DataUnitSkelvane::SetLevel(int64_t level) {
  // The backend grants a grade when its upgrade begins. Here it is reached when the timer ends.
  if (LevelUpProcess && level == Level + 1) return;
  // Compares with the old level, so it must stand before the assignment.
  if (level <= Level) LevelUpProcess = false;  // it has refused that upgrade
  Level = level;
  DebugTools::Warning(DebugSubject::DEV1, "{0} set grade {1}", ReferenceId(), level);
  Send();
}

}  // namespace Morvik
