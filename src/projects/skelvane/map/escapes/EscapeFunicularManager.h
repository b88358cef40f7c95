#pragma once

#include <array>
#include <vector>

#include "combat/scenery/SimpleEnabler.h"
#include "projects/skelvane/map/ZoneOccupants.h"

namespace engine {
class Animator;
class SceneObject;
}  // namespace engine

namespace Morvik {

class CollidersProcessor;
class SoundEventsContainerMono;

// The funicular: a cashier whose shutter the master opens and closes, two cabins that admit ticket holders
// and carry whoever stands in them, and a drive that follows the power. `processor` is the cashier's.
class EscapeFunicularManager : public SimpleEnabler {
 public:
  Ref<InteractiveSimpleProcessor> nailPuller;  // the interaction that gets the nail puller from the cashier
  Ref<engine::Transform> nailPullerObject;
  // The two figures behind the counter, with the integers "Idle" and "UseType".
  Ref<engine::Animator> sellerGarik, sellerCulturist;
  Ref<engine::Animator> aMain;                // the drive, with the float "speed"
  std::vector<Ref<engine::Animator>> aCabin;  // two, with the bool "isOpen"
  Ref<engine::Transform> ambientPos;
  Ref<SoundEventsContainerMono> soundFunicular;  // "move"
  // For each cabin: where its door opens, what is left when it closes, and where units ride along.
  Ref<CollidersProcessor> procCabin1Enter, procCabin2Enter;
  Ref<CollidersProcessor> procCabin1Exit, procCabin2Exit;
  Ref<CollidersProcessor> procCabin1SetParent, procCabin2SetParent;
  Ref<engine::Transform> jalousie;                               // the cashier's shutter
  std::vector<Ref<engine::SceneObject>> whileOpen, whileClosed;  // the cashier's lights

  bool CashierAvailable() const { return cashierAvailable; }
  bool NailPullerAvailable() const { return nailPullerAvailable; }
  // The drive has power.
  bool On() const { return on; }

  // Closes or opens the cashier. With `master` only the master client does so.
  void PauseCashier(bool pause, bool master);
  // Switches the drive.
  void Sync(bool power);
  // Puts a unit into a cabin, or takes it out with none.
  void SetUnitParent(engine::Transform* unit, engine::Transform* parent);
  // Let a ticket holder through the cabin's door, and shut it behind him.
  void OnCabinTouch(engine::Transform* cabin, engine::Collider* collider);
  void OnCabinExit(engine::Transform* cabin, engine::Collider* collider);
  void OnTicketStart(IActor* actor);
  void OnTicketEnd(IActor* actor);
  void OnNailPullerComplete(const std::vector<Ref<IActor>>& actors);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void WireCabin(size_t index, CollidersProcessor* enter, CollidersProcessor* exit, CollidersProcessor* ride);
  void WireCounter(InteractiveSimpleProcessor* work);
  Routine Initialize();
  static IUnitController* FirstHunter();
  void ChooseSeller();
  Routine RunCashier();
  void ShowHours();
  void PassDoor(engine::Transform* cabin, engine::Collider* collider, bool entering);

  Link<engine::Animator> seller;
  bool cashierAvailable = false;
  bool nailPullerAvailable = false;
  bool on = false;
  Routine schedule_;
  std::array<ZoneOccupants, 2> riders_;
};

}  // namespace Morvik
