#pragma once

#include "projects/minor/wendrake/road/RoadUnit.h"

namespace Morvik::WENDRAKE {

class LevelResque;

// An animal of the player's column, one that waits to join it, or a vehicle. The animals that have crossed a
// road look back until the last one has arrived, and walk on together.
class UnitResque : public RoadUnit {
 public:
  Ref<LevelResque> Level;  // of the player's units
  float greeting = 0;      // seconds for which it still looks back before it turns

  void Init(bool isMe) { IsMe = isMe; }

  // These ask for the tail of its column.
  bool CheckStage(int32_t stage) { return Tail()->CurrentStage == stage; }
  bool CheckOnTargetNext() { return Tail()->OnTarget; }
  // It is still on its way to the end of another stage.
  bool CheckStageAndIndex(int32_t stage);
  // It is crossing over into this one.
  bool CheckInMove(int32_t stage);

  // The player's units only move and listen while they look ahead.
  bool CheckRotation() const;
  // It and all ahead of it in this stage have looked ahead since the last frame.
  bool CheckRotationPrev(int32_t stage);

 protected:
  int32_t PlacesIn(int32_t stage) override;
  TargetPointResque* PlaceAt(int32_t stage, int32_t index) override;
  bool MayStep() override { return IsMe && CheckRotationPrev(CurrentStage); }
  bool IsFacingAhead() override { return CheckRotation(); }
  void Turn() override;

 private:
  // A stage sets out in one frame: who turns in that frame would miss the step, and block all behind him.
  int64_t turnedIn_ = -1;
};

}  // namespace Morvik::WENDRAKE
