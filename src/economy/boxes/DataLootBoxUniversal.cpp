/*
 * Moves loot boxes from got to opened, with two piles: amount_ holds the locked ones and opened_
 * those ready to open. Reward fills a pile, TryStartAction starts the unlocking, and OnTimeOut
 * carries one box over. Opening goes by a strip, where GetRewards must come before Buy, or through
 * Pay, which draws rewards locally and asks the backend to open the container.
 */
#include "economy/boxes/DataLootBoxUniversal.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/IEventsQueue.h"
#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "economy/boxes/PrizeStrip.h"
#include "online/backend/IServer.h"
#include "ui/pages/Page.h"

namespace Morvik {

namespace {

// One box less, if there is one.
bool TakeBox(double& boxes) {
  if (boxes <= 0) return false;
  // A remainder of 0.5 still counts as a box and leaves 0, not -0.5.
  boxes = std::max(boxes - 1, 0.0);
  return true;
}

// The first reward in each resource takes the amounts of the later ones.
std::vector<Ref<IPrice>> MergedByResource(const std::vector<Ref<IPrice>>& rewards) {
  // Gold 10, gems 1 and gold 5 become gold 15 and gems 1. The sum is written into the first reward
  // object itself, which the caller's list shares.
  std::vector<Ref<IPrice>> merged;
  for (IPrice* reward : rewards) {
    const auto first = std::ranges::find_if(
        merged, [&](IPrice* known) { return known->ResourceId() == reward->ResourceId(); });
    if (first == merged.end()) {
      merged.push_back(reward);
    } else {
      (*first)->SetAmount((*first)->Amount() + reward->Amount());
    }
  }
  return merged;
}

}  // namespace

// Getting boxes

bool DataLootBoxUniversal::Reward(IPrice* price, IPayer* payer, int64_t count) {
  hasNew_ = true;
  // Without a price it is one box. Instant boxes skip the locked pile.
  const double boxes = price ? price->GetAmount(payer, count) : 1;
  (Reference()->IsInstant() ? opened_ : amount_) += boxes;
  ReportAction("got", {{"amount", boxes}});
  Send();
  IEventsQueue* queue = BehaviourBase::EventsQueue();
  if (Reference()->showOnReward && queue)
    queue->AddToQueue(StaticType::UI, Message::RequestPage, false,
                      {Page::LootBoxProcessing, this, PriceBase::Granted});
  return true;
}

void DataLootBoxUniversal::TestReward(int64_t count) {
  hasNew_ = true;
  amount_ += static_cast<double>(count);
  Send();
}

// Unlocking

bool DataLootBoxUniversal::TryStartAction(IPayer*) {
  Reference()->Timer()->Update(nullptr);
  ActivateProcess();
  ReportAction("start_unlock");
  RunScript("StartUnlock");
  return true;
}

void DataLootBoxUniversal::OnTimeOut() {
  // The box changes piles before the base class handles the time-out, and an empty pile adds no
  // opened box.
  if (TakeBox(amount_)) opened_++;
  DataTimeComplete::OnTimeOut();
}

// Opening by a strip

std::vector<Ref<IReference>> DataLootBoxUniversal::GetRewards() {
  const PrizeStrip strip(Reference()->rewards, got_);
  // Remembered for Buy, so that the prize paid out is the one at which this strip stops.
  rewardIndex_ = strip.WinnerIndex();
  return {strip.Prizes().begin(), strip.Prizes().end()};
}

int32_t DataLootBoxUniversal::Buy(IPayer* payer, PriceBase priceType) {
  if (!rewardIndex_) {
    DebugTools::Error(DebugSubject::DEV1, "Call GetRewardsBefore!!!");
    return -1;
  }
  // A strip without a winner can't be bought, and this is found out before anything is paid.
  if (*rewardIndex_ < 0) return -1;
  // Any other price type opens the box without a payment here.
  const bool costs = priceType == PriceBase::Money || priceType == PriceBase::Keys;
  if (costs && !GetPrice(priceType == PriceBase::Money)->Pay(payer, {}, 1)) {
    DebugTools::Error(DebugSubject::DEV1, "Can't open! Price type: {0}", priceType);
    return -1;
  }
  // The next strip is built with this number, so it rises only after a successful purchase.
  got_++;
  TakeBox(opened_);
  Send();
  return *rewardIndex_;
}

// Opening one after another

std::vector<Ref<IPrice>> DataLootBoxUniversal::Generate() {
  const auto& rows = Reference()->rewards->items;
  std::vector<Ref<IPrice>> rewards;
  // Each row gives one reward, settled for the player's profile and not for a payer.
  for (ReferenceRewardRandom* row : rows) rewards.push_back(row->Settled(BehaviourBase::Profile(), 1));
  return ExtensionMethods::GetRandomElements(rewards, static_cast<int32_t>(rewards.size()));
}

// Opening by the backend

std::vector<Ref<IPrice>> DataLootBoxUniversal::Pay(
    IPayer* payer, const engine::Event<bool, std::vector<Ref<IPrice>>>& answered) {
  // An unlocked box is used first, and a locked one only when there is none. wasReady remembers
  // the pile, so that a refusal by the backend can give the box back to it.
  const bool wasReady = TakeBox(opened_);
  if (!wasReady && !TakeBox(amount_)) return {};
  std::vector<Ref<IPrice>> rewards = MergedByResource(Reference()->rewards->Pay(payer));
  // While another of its kind is unlocking, that goes on.
  if (wasReady && InProcess()) {
    Send();
  } else {
    Reset();
  }
  Dictionary amounts{{"amount", amount_}};
  // Merging has left one reward per resource, so no entry here replaces another's amount.
  for (IPrice* reward : rewards) amounts.Set(reward->ResourceId(), reward->GetAmount(payer, 1));
  ReportAction("rewarded", amounts);
  // The callback is captured by value, because the answer may come after Pay has returned.
  const auto onAnswer = [this, wasReady, answered](bool success, std::vector<Ref<IPrice>> granted) {
    if (!success) {
      (wasReady ? opened_ : amount_)++;
      Send();
    }
    OnOpenCallback(success, granted);
    answered(success, std::move(granted));
  };
  // The caller gets the local draw at once, while the callback brings what the backend granted.
  // Without a server the callback isn't called.
  if (IServer* server = OptionalServices::Server()) server->OpenContainer({this, onAnswer}, {ReferenceId()});
  return rewards;
}

void DataLootBoxUniversal::OnOpenCallback(bool success, std::vector<Ref<IPrice>> rewards) {
  // "NULL" stands for a failure that brought no rewards; a success with an empty list logs 0.
  const std::string count = success || !rewards.empty() ? std::to_string(rewards.size()) : "NULL";
  DebugTools::Warning(DebugSubject::DEV1, "OnOpenCallback: {0}=>{1}", success, count);
  if (success) OnRewardsGot(std::move(rewards));
}

void DataLootBoxUniversal::Keys(RecordKeys& keys) {
  DataTimeComplete::Keys(keys);
  keys("amount", amount_);
  keys("opened", opened_);
  keys("got", got_);
}

bool DataLootBoxesUniversal::HasAny() {
  // Locked boxes count as well as those ready to open.
  return std::ranges::any_of(ItemsOf<DataLootBoxUniversal>(), [](DataLootBoxUniversal* box) {
    return box->Amount() > 0 || box->Opened() > 0;
  });
}

}  // namespace Morvik
