#pragma once

#include <set>
#include <string>

#include "data/references/ReferenceType.h"
#include "engine/outside/backend/ChangeCounts.h"

namespace engine {
class Dictionary;
}

namespace Morvik {

// Where the device's records come from, which decides whether they hold over the backend's copy. It is part
// of every save, so it never claims more than the device has really kept.
struct RecordsOrigin {
  // The id of the account that the records belong to; empty before the first login.
  std::string account;
  // The collections that have begun with their defaults since that login, for lack of a file.
  std::set<ReferenceType> defaults;
  // Those of the player, on whichever device, that the records have.
  engine::ChangeCounts changes;
  // Files::Clear has deleted the records since that login.
  bool isCleared = false;

  // The login has decided that the records, as they are now, are those of this account.
  void Adopt(const std::string& newAccount, const engine::ChangeCounts& newChanges);

  static RecordsOrigin From(engine::Dictionary* stored);
  engine::Dictionary* Serialize() const;
  // The preferences also name the account, for a device whose saves are gone or have no origin yet.
  static RecordsOrigin FromPreferences();
  void NoteInPreferences() const;
};

}  // namespace Morvik
