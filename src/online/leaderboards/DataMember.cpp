/*
 * Maps a leaderboard row to its saved keys, and keeps the lookups of a row collection in step with
 * its list of items.
 */
#include "online/leaderboards/DataMember.h"

#include "core/debug/DebugTools.h"
#include "data/references/IReference.h"

namespace Morvik {

void DataMember::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  // The score is reached through a getter and a setter, so it passes through a local that is
  // written back only on reading.
  double score = Score();
  keys("level", Level);
  keys("nick", Nick);
  keys("score", score);
  keys("isMe", IsMe);
  keys("place", Place);
  keys("isDead", IsDead);
  if (!keys.IsReading()) return;
  SetScore(score);
  PlayerId = Id();
}

DataMember* DataMembers::Me() {
  for (Data* item : Items()) {
    if (auto* row = As<DataMember>(item); row && row->IsMe) return row;
  }
  return nullptr;
}

void DataMembers::KeepFirst(size_t count) {
  if (Items().size() <= count) return;
  Items().resize(count);
  // Shortening the list alone would leave dropped rows in both lookups, so these are rebuilt from
  // the rows that remain.
  Dictionary().clear();
  DictionaryId().clear();
  for (Data* row : Items()) {
    Dictionary().set(row->ReferenceId(), row);
    DictionaryId().set(row->Id(), row);
  }
}

Data* DataMembers::Create(IReference* reference) {
  DebugTools::Error(DebugSubject::DEV1, "Create: {0}", reference->Id());
  return DataCollectionOf::Create(reference);
}

}  // namespace Morvik
