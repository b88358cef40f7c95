#pragma once

#include <vector>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"

namespace Morvik {
class IWeaponEntity;
class Unit;
class WeaponBehavior;
}  // namespace Morvik

namespace Morvik::Samples {

class Fighter;

// Ties the parts of the player's unit to the match. He takes his hero and weapons from the lobby, obeys the
// keys only while he lives and no menu or result is shown, and comes back at once when Respawn is sent to the
// UI.
class PlayerArena : public BehaviourBase, public Subscriber {
 public:
  // The keys and the mouse are his just now.
  bool IsSteered() const { return isSteered_; }

  void Reaction(Message message, const Params& parameters) override;

 protected:
  void WhenStarted() override;

 private:
  Routine Arrive();
  void Become(Unit* hero);
  // The first gun into his hands.
  void Take(const std::vector<Ref<IWeaponEntity>>& loadout);
  bool IsOver();
  void OnDeadZone();
  void OnRespawn();
  // Hands him the keys, or takes them away.
  void Steer();
  void OnWeaponDrawn(WeaponBehavior* weapon);
  Routine ShowRounds(Link<WeaponBehavior> weapon);

  Link<Fighter> fighter_;
  bool isDown_ = false;
  bool isInMenu_ = false;
  bool isSteered_ = true;
};

}  // namespace Morvik::Samples
