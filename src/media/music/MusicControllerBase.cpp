/*
 * Chooses between the "fast" and "slow" placements by the time left on a bonus. Init subscribes to
 * the bonus and applies its state at once; later changes come in through Switch. While the bonus
 * runs, SlowDown polls it and goes back to "slow" when nothing is left.
 */
#include "media/music/MusicControllerBase.h"

#include "core/routines/ICoroutines.h"
#include "core/services/ExtensionsBase.h"
#include "economy/bonuses/DataTimeBonus.h"

namespace Morvik {

void MusicControllerBase::Init() {
  MusicController::Init();
  if (bonus_) bonus_->OnChangedItem.RemoveAll(this);
  bonus_ = ExtensionsBase::GetData<DataTimeBonus>(ReferenceType::TimeBonuses, bonusId);
  if (!bonus_) return;
  bonus_->OnChangedItem.Add(this, &MusicControllerBase::Switch);
  Switch();
}

void MusicControllerBase::WhenDestroyed() {
  // Otherwise the bonus could still call Switch on a destroyed controller.
  if (bonus_) bonus_->OnChangedItem.RemoveAll(this);
  MusicController::WhenDestroyed();
}

// Without a bonus this is 0, which makes Switch choose "slow" and ends the loop in SlowDown.
float MusicControllerBase::Left() { return bonus_ ? bonus_->Left()->current : 0; }

void MusicControllerBase::Switch() {
  if (Left() > 0) {
    Fast();
  } else {
    Play("slow");
  }
}

void MusicControllerBase::Fast() {
  Play("fast");
  if (ICoroutines* routines = Coroutines()) routines->StartStaticCoroutine(this, SlowDown());
}

// Game time stands still while the game does, but the boost ends all the same.
Routine MusicControllerBase::SlowDown() {
  while (Left() > 0) co_await Seconds(0.1f);
  Play("slow");
  // Nothing is left by now, so if this comes back through Switch, it asks for "slow" again and
  // Play ignores that.
  if (bonus_) bonus_->Send();
}

void MusicControllerBase::Describe(engine::Type& type) {
  type.Field("bonusId", &MusicControllerBase::bonusId);
}

ENGINE_TYPE(MusicControllerBase)

}  // namespace Morvik
