#include "online/backend/cloud/AccountRecovery.h"

#include <algorithm>
#include <memory>

#include "core/services/ExtensionsBase.h"
#include "data/references/ReferenceCollection.h"
#include "engine/objects/Text.h"
#include "engine/outside/backend/Backend.h"
#include "engine/outside/backend/ChangeCounts.h"
#include "engine/outside/backend/store/Accounts.h"
#include "engine/outside/backend/store/Inventories.h"
#include "engine/outside/backend/store/JsonObject.h"
#include "engine/outside/backend/store/PlayerData.h"
#include "online/backend/cloud/ItemFunctions.h"
#include "online/backend/data/DeviceMark.h"
#include "online/backend/items/ItemClass.h"

namespace Morvik {

namespace store = engine::store;

namespace {

// Of one currency and of one item: more than years of play bring.
constexpr int32_t mostMoney = 1'000'000, mostUses = 10'000;

// What a device may bring back: nothing, what it has more of, or all as it is there.
enum class Share { Nothing, Larger, All };

// Not a device whose last changes the copy of the store knows: there is nothing that it could have more of.
bool MayCatchUp(store::FunctionCall& call) {
  const std::string device = call.Text("Device");
  const engine::TextMap data =
      store::PlayerData::Read(call, call.caller, {DeviceMark::key, engine::ChangeCounts::key});
  const auto stored = engine::ChangeCounts::In(data);
  const engine::ChangeCounts own(call.Text("Changes"));
  const std::string* mark = data.find(DeviceMark::key);
  // Clients of the last version don't count changes, and those before them don't name the device.
  const bool isBehind =
      own.IsEmpty() ? mark && !device.empty() && *mark != device : stored.Know(own) && !own.Know(stored);
  return store::Accounts::TakeOutdatedMark(call, device) && !isBehind;
}

Share ShareOf(store::FunctionCall& call) {
  const std::string former = call.Text("Former");
  if (former == call.caller) return MayCatchUp(call) ? Share::Larger : Share::Nothing;
  const bool isBlank = store::PlayerData::Notes(call, call.caller, "").empty() &&
                       store::PlayerData::Read(call, call.caller, {}).size() <= 1;  // his last activity
  if (!isBlank || store::Accounts::Exists(call, former)) return Share::Nothing;
  store::PlayerData::SetNote(call, call.caller, "recovered from", former);
  return Share::All;
}

// What to add to an amount that the backend has. A device may say anything.
int32_t Lacking(Share share, double amount, int32_t owned, int32_t most) {
  const int32_t lacking = std::min(ItemFunctions::WholeAmount(amount), std::max(owned, most)) - owned;
  return share == Share::All ? lacking : std::max(lacking, 0);
}

// Which boxes are unlocked, and since when the next one is being unlocked.
void RecoverUnlocking(store::FunctionCall& call, const std::string& boxId) {
  store::Inventories::ClearCustomData(call, call.caller, boxId);
  const engine::JsonNode* states = call.Find("States");
  const engine::JsonNode* state = states ? states->Find(boxId) : nullptr;
  if (!state) return;
  for (const engine::JsonNode& number : *state) {
    const std::string key(number.Key());
    if (key == "startUnlockTime" || key == "speedUpCount" || key == "unlocked")
      store::Inventories::SetCustomData(
          call, call.caller, boxId, key,
          engine::Text::Fixed(number.AsReal() + static_cast<double>(number.AsWhole()), 0));
  }
}

void RecoverItems(store::FunctionCall& call, Share share) {
  engine::Map<std::string, int32_t> owned;
  for (const engine::ItemInstance& item : store::Inventories::Read(call, call.caller).items)
    owned.set(item.itemId, item.remainingUses.value_or(0));
  const engine::Map<std::string, double> told = call.Amounts("Items");
  for (const engine::CatalogItem& item : call.title.catalog) {
    const double* amount = told.find(item.itemId);
    if (!amount) continue;
    const int32_t before = owned[item.itemId], lacking = Lacking(share, *amount, before, mostUses);
    if (lacking > 0) store::Inventories::Grant(call, call.caller, item.itemId, lacking);
    if (lacking < 0) store::Inventories::Consume(call, call.caller, item.itemId, -lacking);
    if (share == Share::Larger && lacking == 0) continue;  // the state of the box may be older here
    if (before + lacking > 0 && ItemClass::RecordType(item.itemClass) == ReferenceType::LootBoxes)
      RecoverUnlocking(call, item.itemId);
  }
}

void RecoverCurrencies(store::FunctionCall& call, Share share, const std::vector<std::string>& codes) {
  const engine::Map<std::string, double> told = call.Amounts("Currencies");
  engine::Map<std::string, int32_t> balances = store::Inventories::Read(call, call.caller).balances;
  for (const std::string& code : codes) {
    if (const double* amount = told.find(code))
      store::Inventories::AddCurrency(call, call.caller, code,
                                      Lacking(share, *amount, balances[code], mostMoney));
  }
}

std::vector<Ref<IReference>> ReferencesOf(ReferenceType type) {
  auto* collection = ExtensionsBase::GetRefs<ReferenceCollection>(type);
  return collection ? collection->Items() : std::vector<Ref<IReference>>();
}

}  // namespace

void AccountRecovery::AddTo(engine::Backend& backend, const CloudRules& rules,
                            std::function<void(Call&)> own) {
  const auto recovery = std::make_shared<AccountRecovery>();
  recovery->rules_ = rules;
  // A resource has a code only if the backend keeps it.
  for (IReference* resource : ReferencesOf(ReferenceType::Resources)) {
    if (!resource->ShortCode().empty()) recovery->currencies_.push_back(resource->ShortCode());
  }
  for (IReference* character : ReferencesOf(ReferenceType::Units))
    recovery->characters_.push_back(character->Id());
  recovery->own_ = std::move(own);
  backend.AddFunction("RecoverAccount", std::bind_front(&AccountRecovery::Run, recovery));
}

// A locked character has the level -1, and gets none.
void AccountRecovery::RecoverGrades(Call& call) const {
  const engine::Map<std::string, double> told = call.Amounts("Characters");
  for (const std::string& name : characters_) {
    const double* level = told.find(name);
    for (const engine::CatalogItem& item : call.title.catalog) {
      const std::optional<int64_t> grade = level ? ItemFunctions::GradeOf(item) : std::nullopt;
      if (!grade || static_cast<double>(*grade) != *level) continue;
      const auto [character, isNew] = store::Inventories::Character(call, name);
      if (const CloudGrant* start = rules_.newCharacters.find(name); start && isNew) {
        for (const auto& [itemId, uses] : start->items)
          store::Inventories::Grant(call, character, itemId, uses);
      }
      store::Inventories::Grant(call, character, item.itemId, 1);
    }
  }
}

std::string AccountRecovery::Run(Call& call) const {
  const Share share = ShareOf(call);
  if (share != Share::Nothing) {
    // First, or what a new account starts with would come on top later.
    ItemFunctions(rules_).StartRequest(call);
    RecoverCurrencies(call, share, currencies_);
    RecoverItems(call, share);
    RecoverGrades(call);
    if (own_) own_(call);
  }
  const bool isKnown = store::Accounts::Exists(call, call.Text("Former"));
  return store::JsonObject()
      .Raw("Recovered", share != Share::Nothing ? "true" : "false")
      .Raw("FormerExists", isKnown ? "true" : "false")
      .End();
}

}  // namespace Morvik
