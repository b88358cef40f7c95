#pragma once

#include <cstdint>
#include <set>
#include <string>

#include "data/references/ReferenceType.h"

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
  // How many uploads have been made while saves failed. Each carries its number, so a higher one on the
  // backend means that its copy is newer than the files.
  int64_t unsavedUploads = 0;
  // Each time that he goes on with another device, it gets the next number; this one's last. Only the device
  // with the highest may bring back what the backend has lost.
  int64_t turn = 0;
  // Files::Clear has deleted the records since that login.
  bool isCleared = false;

  // The login has decided that the records, as they are now, are those of this account. `marked` is the
  // number that the backend has of the unsaved uploads.
  void Adopt(const std::string& newAccount, int64_t marked);

  static RecordsOrigin From(engine::Dictionary* stored);
  engine::Dictionary* Serialize() const;
  // The preferences also name the account, for a device whose saves are gone or have no origin yet.
  static RecordsOrigin FromPreferences();
  void NoteInPreferences() const;
};

}  // namespace Morvik
