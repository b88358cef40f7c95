/*
 * Keeps the caller's workshop as one JSON note with a group for items and one for slots. The
 * constructor reads the note and at once finishes upgrades whose time is over, so that whoever
 * uses Find sees the state as of now. Changes are made on the entries themselves, and they last
 * only once Save has written them. Recover lays a device's own account over the entries where that
 * is at least as far along.
 */
#include "projects/skelvane/data/cloud/WorkshopBook.h"

#include <algorithm>
#include <charconv>

#include "engine/files/JsonTree.h"
#include "engine/outside/backend/store/JsonObject.h"
#include "engine/outside/backend/store/PlayerData.h"

namespace Morvik {

namespace {

using engine::JsonNode;

constexpr std::string_view workshopKey = "Workshop";

// Null for a missing object, another kind of node or a missing key, so that lookups can be chained
// without checks.
const JsonNode* MemberOf(const JsonNode* object, std::string_view key) {
  return object && object->Is(JsonNode::Object) ? object->Find(key) : nullptr;
}

double NumberOf(const JsonNode* object, std::string_view key, double fallback) {
  const JsonNode* value = MemberOf(object, key);
  if (!value) return fallback;
  return value->Is(JsonNode::Whole) ? static_cast<double>(value->AsWhole()) : value->AsReal();
}

// With nothing stored the entry has grade -1, no upgrade and no product. It points to the grades
// in the terms, which must therefore outlive the book.
WorkshopBook::Entry ReadEntry(const JsonNode* stored, const ProgressTerms::WorkshopGrades& grades) {
  WorkshopBook::Entry entry;
  entry.grades = &grades;
  entry.grade = static_cast<int64_t>(NumberOf(stored, "Grade", -1));
  entry.upgradeStart = NumberOf(stored, "StartUpgrade", 0);
  entry.craftStart = NumberOf(stored, "StartCraft", 0);
  if (const JsonNode* flag = MemberOf(stored, "UpgradeInProcess")) entry.isUpgrading = flag->AsBool();
  if (const JsonNode* product = MemberOf(stored, "ItemId")) entry.product = product->AsText();
  return entry;
}

WorkshopBook::Entries ReadGroup(const JsonNode* group,
                                const engine::Map<std::string, ProgressTerms::WorkshopGrades>& terms) {
  WorkshopBook::Entries entries;
  // Goes by the terms, not by what is stored: a new id gets a fresh entry, and one that the terms
  // no longer have is dropped with the next Save.
  for (const auto& [id, grades] : terms) entries.set(id, ReadEntry(MemberOf(group, id), grades));
  return entries;
}

// Of two states of an entry, the later one has the higher.
std::pair<int64_t, double> ProgressOf(const WorkshopBook::Entry& entry) {
  // Pairs compare the grade first, so grade 2 begun at 500 is later than grade 1 begun at 900.
  return {entry.grade, std::max(entry.upgradeStart, entry.craftStart)};
}

// With all its digits, so that the client's timers end in the same frame after a login.
std::string ExactTime(double seconds) {
  // The shortest form of a double that reads back exactly fits in here. No closing zero is
  // written, so the returned pointer marks the end.
  char digits[32];
  return {digits, std::to_chars(std::begin(digits), std::end(digits), seconds).ptr};
}

std::string WriteGroup(const WorkshopBook::Entries& entries) {
  engine::store::JsonObject group;
  for (const auto& [id, entry] : entries) {
    engine::store::JsonObject stored;
    stored.Whole("Grade", entry.grade).Raw("UpgradeInProcess", entry.isUpgrading ? "true" : "false");
    // A start is stored only while it matters; ReadEntry takes a missing one as 0.
    if (entry.isUpgrading) stored.Raw("StartUpgrade", ExactTime(entry.upgradeStart));
    if (!entry.product.empty())
      stored.Text("ItemId", entry.product).Raw("StartCraft", ExactTime(entry.craftStart));
    group.Raw(id, stored.End());
  }
  return group.End();
}

}  // namespace

// Levels outside the range give the nearest grade, so -1 gives the first. There must be at least
// one.
const WorkshopGradeTerms& WorkshopBook::Entry::At(int64_t level) const {
  return (*grades)[std::clamp<int64_t>(level, 0, std::ssize(*grades) - 1)];
}

void WorkshopBook::Entry::FinishUpgrade() {
  // Clears the flag and raises the grade only if it was set, so a second call does nothing.
  if (std::exchange(isUpgrading, false)) grade++;
}

WorkshopBook::WorkshopBook(engine::store::Transaction& call, const ProgressTerms& terms) : call_(call) {
  const engine::JsonTree stored(
      engine::store::PlayerData::Note(call, call.caller, workshopKey).value_or("{}"));
  items = ReadGroup(MemberOf(stored.Root(), "Items"), terms.items);
  slots = ReadGroup(MemberOf(stored.Root(), "Slots"), terms.slots);
  FinishDueUpgrades();
}

WorkshopBook::Entry& WorkshopBook::Find(std::string_view group, const std::string& id) {
  // Any other group name ends in the same refusal as an unknown id.
  Entry* entry = group == "Items" ? items.find(id) : group == "Slots" ? slots.find(id) : nullptr;
  if (!entry) throw engine::store::Refusal("The workshop has no " + id);
  return *entry;
}

void WorkshopBook::Recover(const JsonNode* states) {
  for (Entries* group : {&items, &slots}) {
    for (auto&& [id, entry] : *group) {
      const JsonNode* state = MemberOf(states, id);
      if (!state) continue;
      const Entry told = ReadEntry(state, *entry.grades);
      // On a tie the device's state is taken.
      if (ProgressOf(told) < ProgressOf(entry)) continue;  // made on another device
      entry = told;
      // The device's grade is only an account of its own: with five grades, a told 9 becomes 4.
      entry.grade = std::clamp<int64_t>(entry.grade, -1, std::ssize(*entry.grades) - 1);
      // Without a next grade the upgrade is dropped, since finishing it would lead past the last
      // one.
      entry.isUpgrading = entry.isUpgrading && entry.HasNext();
      if (!items.contains(entry.product)) entry.product.clear();
    }
  }
  // The states just taken over may hold upgrades that have ended meanwhile.
  FinishDueUpgrades();
}

void WorkshopBook::FinishDueUpgrades() {
  for (Entries* group : {&items, &slots}) {
    for (auto&& [id, entry] : *group) {
      // What began while the clock was ahead begins now.
      entry.upgradeStart = std::min(entry.upgradeStart, call_.now);
      entry.craftStart = std::min(entry.craftStart, call_.now);
      // Starts are corrected before this test. An upgrade begun at 1000 that takes 600 seconds is
      // finished from 1600 on. Entries that aren't upgrading may pass too, but FinishUpgrade
      // leaves them as they are.
      if (entry.upgradeStart + entry.Next().seconds <= call_.now) entry.FinishUpgrade();
    }
  }
}

void WorkshopBook::Save() {
  using engine::store::PlayerData;
  const std::string text =
      engine::store::JsonObject().Raw("Items", WriteGroup(items)).Raw("Slots", WriteGroup(slots)).End();
  // This note is what the constructor reads next time. The same text is also written as the
  // player's data, with private permission.
  PlayerData::SetNote(call_, call_.caller, workshopKey, text);
  PlayerData::Write(call_, call_.caller, workshopKey, text, engine::DataPermission::Private);
}

}  // namespace Morvik
