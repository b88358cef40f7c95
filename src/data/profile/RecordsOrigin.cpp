/*
 * Turns the origin of the records into a dictionary for the save and back, and keeps the account,
 * and nothing else of it, in the preferences too. An origin that comes from the preferences
 * therefore has no defaults, no change counts and isCleared false.
 */
#include "data/profile/RecordsOrigin.h"

#include "engine/files/Preferences.h"
#include "engine/objects/Dictionary.h"
#include "engine/scene/Client.h"

namespace Morvik {

namespace {

constexpr std::string_view accountPreference = "_BackendAccount";

}  // namespace

void RecordsOrigin::Adopt(const std::string& newAccount, const engine::ChangeCounts& newChanges) {
  account = newAccount;
  // Defaults and clearing are counted from the latest login, so a new one has to forget what was
  // noted under the one before.
  defaults.clear();
  changes = newChanges;
  isCleared = false;
}

RecordsOrigin RecordsOrigin::From(engine::Dictionary* stored) {
  RecordsOrigin origin;
  origin.account = stored->Get<std::string>("account");
  origin.changes = engine::ChangeCounts(stored->Get<std::string>("changes"));
  origin.isCleared = stored->Get<bool>("cleared");
  if (auto* types = stored->Get<engine::List>("defaults")) {
    for (const Value& type : types->values) {
      // The types are stored as the numbers of the enum, so renumbering ReferenceType would make
      // older saves name other collections. An entry that doesn't count as an integer is skipped.
      if (type.Counts<int64_t>()) origin.defaults.insert(static_cast<ReferenceType>(type.Get<int64_t>()));
    }
  }
  return origin;
}

engine::Dictionary* RecordsOrigin::Serialize() const {
  auto* types = New<engine::List>();
  for (ReferenceType type : defaults) types->values.emplace_back(static_cast<int64_t>(type));
  return New<engine::Dictionary>(engine::Dictionary{
      {"account", account}, {"defaults", types}, {"changes", changes.Text()}, {"cleared", isCleared}});
}

RecordsOrigin RecordsOrigin::FromPreferences() {
  RecordsOrigin origin;
  origin.account = engine::Client::Current().Of<engine::Preferences>().GetText(accountPreference);
  return origin;
}

void RecordsOrigin::NoteInPreferences() const {
  engine::Client::Current().Of<engine::Preferences>().SetText(accountPreference, account);
}

}  // namespace Morvik
