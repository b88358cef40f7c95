#pragma once

#include "media/music/MusicControllerNodeSetPage.h"

namespace Morvik {

class IUnitController;

// The hunt's music. During a match it tells the music how near the hunter is, in metres, through the sound
// parameter "distMusic". Some abilities make him seem farther away.
class MusicControllerSkelvane : public MusicControllerNodeSetPage {
 public:
  void Reaction(Message message, const Params& parameters) override;
  // Both take the id of the ability's logic.
  void AbilityBegin(const std::string& type);
  void AbilityEnd(const std::string& type);

 protected:
  void EachFrame() override;

 private:
  Routine ResetDistanceError(float delay);
  void EndAbilityError();
  void ForgetUnits();
  float DistanceTo(const std::vector<Ref<IUnitController>>& maniacs);
  void SetDistance(float metres);

  float distanceError_ = 0;   // metres that are added to the true distance
  bool ignoreReset_ = false;  // concentration keeps the error until it ends
  bool knowsHunters_ = false;
  float toldDistance_ = 0;  // metres that the music last heard, and when
  double toldAt_ = -1;
  Link<IUnitController> current_;
};

}  // namespace Morvik
