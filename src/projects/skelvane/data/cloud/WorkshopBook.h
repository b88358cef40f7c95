#pragma once

#include <string>

#include "engine/outside/backend/store/Transaction.h"
#include "projects/skelvane/data/cloud/ProgressTerms.h"

namespace engine {
class JsonNode;
}

namespace Morvik {

// The backend's record of the caller's blueprints and workshop slots, for the length of one call. It is kept
// in a note, which no client can write, and published as the user data "Workshop".
class WorkshopBook {
 public:
  struct Entry {
    int64_t grade = -1;
    bool isUpgrading = false;
    double upgradeStart = 0;  // seconds since 1970
    std::string product;      // of a slot; empty while it is idle
    double craftStart = 0;
    const ProgressTerms::WorkshopGrades* grades = nullptr;

    // Both give the nearest grade where the list has none.
    const WorkshopGradeTerms& Current() const { return At(grade); }
    const WorkshopGradeTerms& Next() const { return At(grade + 1); }
    bool HasNext() const { return grade + 1 < std::ssize(*grades); }
    void FinishUpgrade();

   private:
    const WorkshopGradeTerms& At(int64_t level) const;
  };
  using Entries = engine::Map<std::string, Entry>;

  Entries items;
  Entries slots;

  // Has an entry for everything in the terms, which must outlive it.
  WorkshopBook(engine::store::Transaction& call, const ProgressTerms& terms);

  // By the group "Items" or "Slots" and the id. Refuses what there is none of.
  Entry& Find(std::string_view group, const std::string& id);
  // Takes over what a device says of them (IServerState), by their ids.
  void Recover(const engine::JsonNode* states);
  // Ends the upgrades whose time is over. Clients don't report that.
  void FinishDueUpgrades();
  void Save();

 private:
  engine::store::Transaction& call_;
};

}  // namespace Morvik
