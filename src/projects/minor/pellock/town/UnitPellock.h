#pragma once

#include <string>

#include "projects/minor/pellock/town/TargetPointResque.h"
#include "projects/minor/wendrake/road/RoadUnit.h"

namespace Morvik::PELLOCK {

class LevelPellock;

// A car of the player. Its stages are the sections of the road, which are also called blocks, and its places
// are their slots, or lines.
class UnitPellock : public WENDRAKE::RoadUnit {
 public:
  Ref<LevelPellock> Level;

  void Init(bool isMe, const std::string& name, int32_t index, LevelPellock* level);
  void SetSpeed(Clamper* value) { speed = value; }
  int32_t CurrentBlock() const { return CurrentStage; }
  int32_t CurrentLine() const { return CurrentIndex; }
  // Where it begins in each section.
  int32_t OriginalLine() const { return Index; }

  // Of its chain: the last car, and the first one.
  bool BlockComplete(int32_t block) { return Tail()->CurrentStage == block; }
  bool ReachedTarget() { return Tail()->OnTarget; }
  bool ReachedTargetPrev();

 protected:
  int32_t PlacesIn(int32_t stage) override;
  WENDRAKE::TargetPointResque* PlaceAt(int32_t stage, int32_t index) override;
  void Explain(const char* reason) override;
};

}  // namespace Morvik::PELLOCK
