/*
 * Opens boxes and keeps the player's stock of them. Opening draws an inner box, then a plant from
 * that box, and lets the plant find the part. The collection saves two counts: the boxes that wait
 * to be opened, and the common ones bought so far, which set the price of the next.
 */
#include "projects/farm/data/boxes/DataLootBoxesFarm.h"

#include <algorithm>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "economy/offers/DataAction.h"
#include "economy/resources/DataResource.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "projects/farm/data/plants/DataPlant.h"
#include "projects/farm/data/plants/FoundPart.h"

namespace Morvik {

namespace {

DataLootBoxFarm* BoxOf(ReferenceRewardWeight* row) {
  return ExtensionsBase::GetData<DataLootBoxFarm>(ReferenceType::LootBoxes, row->ResourceId());
}

DataPlant* PlantOf(ReferenceRewardWeight* row) {
  return ExtensionsBase::GetData<DataPlant>(ReferenceType::Plants, row->ResourceId());
}

// Calls HasMissingParts for a row that names a box, which comes back here for the rows of that
// box. The chain ends at rows that name plants, so a box must not contain itself, directly or
// through others. A row whose record isn't found leads to nothing missing.
bool LeadsToMissingPart(ReferenceRewardWeight* row) {
  if (row->ResourceType() == ReferenceType::LootBoxes) {
    DataLootBoxFarm* inner = BoxOf(row);
    return inner && inner->HasMissingParts();
  }
  DataPlant* plant = PlantOf(row);
  return plant && !plant->IsAtLastLevel();
}

}  // namespace

void ReferenceLootBoxesFarm::CheckContent(engine::Faults& faults) {
  for (const char* id : {DataLootBoxFarm::commonId, DataLootBoxFarm::goldenId}) {
    auto* box = As<ReferenceLootBox>(Find(id));
    if (!box || !box->rewards) {
      faults.push_back(std::string(id) + " is missing");
      continue;
    }
    for (ReferenceRewardWeight* row : box->rewards->items) {
      auto* inner = As<ReferenceLootBox>(Find(row->ResourceId()));
      if (!inner || !inner->rewards || inner->rewards->items.size() < 4)
        faults.push_back(row->ResourceId() + " must be a box with at least four plants");
    }
  }
}

void ReferenceLootBoxesFarm::Describe(engine::Type& type) {
  type.Field("startPrice", &ReferenceLootBoxesFarm::startPrice);
  type.Rule<&ReferenceLootBoxesFarm::CheckContent>();
}

ENGINE_TYPE(ReferenceLootBoxesFarm)

// Opening

bool DataLootBoxFarm::IsGolden() { return ReferenceId() == goldenId; }

DataLootBoxFarm* DataLootBoxFarm::DrawInner() {
  ReferenceRewardWeight* row = Reference()->rewards->GetOne();
  return row ? BoxOf(row) : nullptr;
}

bool DataLootBoxFarm::HasMissingParts() {
  return std::ranges::any_of(Reference()->rewards->items, &LeadsToMissingPart);
}

DataPlant* DataLootBoxFarm::Draw() {
  // Decided once for both draws. Say a golden box holds box A, whose plants are all at their last
  // level, and box B, with one unfinished plant of four: the first draw can only give B, and the
  // second only that plant. When no part is missing anywhere, the filter is off and all rows take
  // part.
  const bool onlyMissing = IsGolden() && HasMissingParts();
  const auto draw = [&](DataLootBoxFarm* box) {
    // The rows are gathered in a new list, so the reference keeps its full set of rewards.
    auto* possible = New<ReferenceRewardsWeight>();
    for (ReferenceRewardWeight* row : box->Reference()->rewards->items) {
      if (!onlyMissing || LeadsToMissingPart(row)) possible->items.push_back(row);
    }
    return possible->GetOne();
  };
  ReferenceRewardWeight* row = draw(this);
  DataLootBoxFarm* inner = row ? BoxOf(row) : nullptr;
  row = inner ? draw(inner) : nullptr;
  return row ? PlantOf(row) : nullptr;
}

bool DataLootBoxFarm::Buy(IPayer*, bool, const engine::Event<bool>&) {
  DataPlant* plant = Draw();
  // Without a plant it stops before the stock is touched, so no box is lost.
  if (!plant) return false;
  // The box and what it holds change hands in one frame, so that nothing can come between them.
  auto* boxes = As<DataLootBoxesFarm>(DataCollection());
  // With an empty stock the count stays at 0 instead of going negative.
  if (ReferenceId() == commonId && boxes && boxes->Owned() > 0) boxes->AddLootBoxes(-1);
  // A common box may find a part that the plant has already; a golden one picks among the missing
  // parts.
  FoundPart* found = plant->FindPart(!IsGolden());
  ExtensionsBase::Event(StaticType::UI, Message::OpenBox, {plant, this, found});
  return true;
}

bool DataLootBoxFarm::Reward(IPrice* price, IPayer* payer, int64_t count) {
  const int64_t amount = engine::Maths::ToInt64(price->GetAmount(payer, count));
  if (auto* boxes = As<DataLootBoxesFarm>(DataCollection())) boxes->AddLootBoxes(amount);
  return true;
}

// The stock

DataResource* DataLootBoxesFarm::RBoxes() {
  // The lookup is repeated until it succeeds, then the result is kept.
  if (!rBoxes_)
    rBoxes_ = ExtensionsBase::GetData<DataResource>(Morvik::ReferenceType::Resources, "resources.boxes");
  return rBoxes_;
}

double DataLootBoxesFarm::CurrentPrice() {
  // With a start price of 1000 and four boxes bought, the next costs 1000 * 81 = 81000.
  return Reference() ? Reference()->startPrice * std::pow(3, static_cast<double>(bought_)) : 0;
}

void DataLootBoxesFarm::AddLootBoxes(int64_t count) {
  owned_ += count;
  // Opening a box passes -1, which must not lower the total of boxes ever received.
  if (count > 0 && RBoxes()) RBoxes()->Increment(static_cast<double>(count));
  ExtensionsBase::Reaction(StaticType::UI, Message::BoxReceived);
  Send();
}

void DataLootBoxesFarm::OneBought(bool golden) {
  // Golden boxes leave the price of common ones alone.
  if (!golden) bought_++;
  if (RBoxes()) RBoxes()->Increment(1);
  UpdatePrice();
  Send();
}

// The amount is written into the reference of the action, so it has to be set again at Init and
// after each purchase.
void DataLootBoxesFarm::UpdatePrice() {
  auto* actions = ExtensionsBase::GetDatas<DataActions>(Morvik::ReferenceType::Actions);
  auto* single = actions ? As<DataAction>(actions->Find("actions.lootBox.single")) : nullptr;
  if (single && single->Reference() && single->Reference()->Price())
    single->Reference()->Price()->SetAmount(CurrentPrice());
}

void DataLootBoxesFarm::Init() {
  DataCollection::Init();
  UpdatePrice();
}

// Serves reading and writing alike, so both use the same names.
void DataLootBoxesFarm::Keys(RecordKeys& keys) {
  keys("owned", owned_);
  keys("bought", bought_);
}

void DataLootBoxesFarm::Extract(engine::Dictionary* fullData) {
  if (fullData) {
    RecordKeys keys(fullData, RecordKeys::Reading);
    Keys(keys);
  }
  DataCollection::Extract(fullData);
}

engine::Dictionary* DataLootBoxesFarm::Serialize() {
  // The base creates the dictionary, and the two counts are added to it.
  RecordKeys keys(DataCollection::Serialize(), RecordKeys::Writing);
  Keys(keys);
  return keys.dictionary;
}

}  // namespace Morvik
