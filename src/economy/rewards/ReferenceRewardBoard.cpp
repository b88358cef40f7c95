/*
 * Pays rewards as slots or track places on the player's board, and takes them back. Do and Return
 * share Board and WholeAmount, and without a payer or a board they change nothing.
 */
#include "economy/rewards/ReferenceRewardBoard.h"

#include "core/debug/DebugTools.h"
#include "data/profile/IPayer.h"
#include "data/records/DataCollection.h"
#include "economy/rewards/IBoardSlots.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/maths/Maths.h"

namespace Morvik {

IBoardSlots* ReferenceRewardBoard::Board(IPayer* payer) {
  return payer ? payer->GetDatas<IBoardSlots>(ReferenceType::Slots) : nullptr;
}

int64_t ReferenceRewardBoard::WholeAmount(IPayer* payer) {
  return engine::Maths::ToInt64(GetAmount(payer, 1));
}

ReferenceRewardUniversal* ReferenceRewardBoard::AsSlotReward(double signedAmount) {
  // The sign tells the two kinds apart: 2 slots are passed as 2, while 2 places on the track
  // arrive here as -2.
  auto* reward = New<ReferenceRewardUniversal>(ResourceType(), "slots.usual", signedAmount);
  reward->icon = Icon();
  return reward;
}

ENGINE_TYPE(ReferenceRewardBoard)

void ReferenceRewardSlot::Do(IPayer* payer, const engine::Event<bool>&, int64_t) {
  if (IBoardSlots* board = Board(payer)) board->IncrementSlots(WholeAmount(payer));
}

void ReferenceRewardSlot::Return(IPayer* payer) {
  // The amount is worked out anew, so this undoes Do only while GetAmount gives the same number: 3
  // slots added, 3 removed.
  if (IBoardSlots* board = Board(payer)) board->IncrementSlots(-WholeAmount(payer));
}

ENGINE_TYPE(ReferenceRewardSlot)

void ReferenceRewardSpawn::Do(IPayer* payer, const engine::Event<bool>&, int64_t) {
  if (IBoardSlots* board = Board(payer)) board->IncrementSpawns(WholeAmount(payer));
}

void ReferenceRewardSpawn::Return(IPayer* payer) {
  // Taking back places is logged as an error, but still carried out.
  DebugTools::Error(DebugSubject::DEV1, "{0} Return!", Id());
  if (IBoardSlots* board = Board(payer)) board->IncrementSpawns(-WholeAmount(payer));
}

ENGINE_TYPE(ReferenceRewardSpawn)

}  // namespace Morvik
