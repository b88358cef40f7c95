#pragma once

#include <cstdint>
#include <vector>

#include "core/services/PlainService.h"
#include "data/profile/IProfile.h"

namespace Morvik {
class IWeaponEntity;
class Unit;
}  // namespace Morvik

namespace Morvik::Samples {

// What a player of the arena has, kept on his device: credits, experience, slots and looks. The weapons in
// the slots are kept by the stack controller, which must be created after it.
class ProfileArena : public PlainService, public virtual IProfile {
 public:
  // These two are a new player's.
  int32_t startCredits = 150;
  int32_t startSlots = 4;
  // The experience at which each level after the first begins.
  std::vector<int32_t> levels;

  // None in another game.
  static ProfileArena* Current();

  Morvik::StaticType StaticType() override { return StaticType::Profile; }
  void Reaction(Message message, const Params& parameters) override;

  int32_t Credits() override;
  void SetCredits(int32_t credits) override;
  int32_t Experience() const;
  void AddExpa(int32_t experience) override;
  // From 1. It brings the weapons of the shop that name it.
  int32_t Level() const;
  int32_t Slots() override;
  int32_t GetWeaponIdInSlot(WeaponSlot slot) override;
  int32_t GetItemIdInSlot(CustomizeType type) override;
  void SetItemIdToSlot(CustomizeType type, int32_t id) override;
  bool ItemUsed(int32_t id) override;

  // Since the client was started.
  bool IsSignedIn() const { return isSignedIn_; }
  // The one chosen in the hero list.
  Unit* Hero() const;
  // What he takes into battle: the filled front of the stack, and last the hero's own weapon.
  std::vector<Ref<IWeaponEntity>> Loadout() const;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  bool isSignedIn_ = false;
};

}  // namespace Morvik::Samples
