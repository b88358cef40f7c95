/*
 * Holds the player's state in one leaderboard and passes on changes of its rows and of its score
 * as changes of the record itself. The rows report through a link that is checked before use, the
 * score through the listener set by WatchScore. Place and Score are worked out from those sources
 * at each call, not stored.
 */
#include "online/leaderboards/DataTop.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/records/DataCollection.h"
#include "engine/objects/Object.h"
#include "online/leaderboards/DataMember.h"

namespace Morvik {

DataTop::DataTop() : members_(New<DataMembers>()) {
  // As a listener itself, this record would be kept alive by its own rows.
  members_->OnChangedCollection.Add(New<engine::Object>(), [top = Link<DataTop>(this)] {
    if (top) top->Send();
  });
}

// Gives -1 when the player has no row, since 0 is the first place.
int64_t DataTop::Place() {
  DataMember* me = members_->Me();
  return me ? me->Place : -1;
}

double DataTop::Left() const { return End - ExtensionMethods::CurrentTime(); }

double DataTop::Score() {
  Data* source = Reference() ? Reference()->DataScore() : nullptr;
  return source ? source->Score() : 0;
}

void DataTop::Enter() {
  entered_ = true;
  Send();
}

void DataTop::SaveLastPlace() {
  LastPlace = Place();
  Send();
}

void DataTop::WatchScore() {
  Data* source = Reference() ? Reference()->DataScore() : nullptr;
  if (!source) return;
  // Removing the listener first keeps a repeated call from registering it twice.
  source->OnChangedItem.Remove(this, &DataTop::OnChangeData);
  source->OnChangedItem.Add(this, &DataTop::OnChangeData);
}

void DataTop::SetDefaults() {
  // With -1 the first read adopts the backend's current version, so a new player is not asked
  // about tournaments before his time.
  RewardedVersion = -1;
  entered_ = Reference() && Reference()->Entered();
}

void DataTop::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  keys("entered", entered_);
  keys("lastPlace", LastPlace);
  keys("rewardedVersion", RewardedVersion);
  keys("rewardPlace", RewardPlace);
}

void DataTops::Init() {
  DataCollection::Init();
  for (DataTop* top : ItemsOf<DataTop>()) top->WatchScore();
}

}  // namespace Morvik
