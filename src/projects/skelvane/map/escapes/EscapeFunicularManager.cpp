/*
 * Runs a ticket counter, two cabins and their drive. At the start the triggers and counter
 * interactions are wired at once, while the cashier's schedule waits for the local unit and the
 * choice of seller also waits for a hunter. Each opening or closing of the counter goes through
 * PauseCashier, which updates the lights, both interactions and the shutter together. Cabin
 * triggers work apart from that: one pair passes ticket holders through the door, another attaches
 * units to the moving cabin. The power reaches only the drive and its sound, through Sync.
 */
#include "projects/skelvane/map/escapes/EscapeFunicularManager.h"

#include "combat/health/CollidersProcessor.h"
#include "combat/interaction/IActor.h"
#include "combat/interaction/InteractiveSimpleProcessor.h"
#include "combat/interaction/LocalUnit.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "data/records/Data.h"
#include "engine/animation/Animator.h"
#include "engine/content/Layers.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "media/sound/players/SoundEventsContainerMono.h"
#include "media/tweens/ITweenAnimation.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/map/MapEvents.h"
#include "projects/skelvane/map/MapUnits.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "units/controllers/IUnitController.h"
#include "units/controllers/PlayerState.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

void EscapeFunicularManager::WhenStarted() {
  Start(Initialize());
  WireCabin(0, procCabin1Enter, procCabin1Exit, procCabin1SetParent);
  WireCabin(1, procCabin2Enter, procCabin2Exit, procCabin2SetParent);
  WireCounter(processor);
  WireCounter(nailPuller);
  if (nailPuller) nailPuller->onComplete.Add(this, &EscapeFunicularManager::OnNailPullerComplete);
}

void EscapeFunicularManager::WireCabin(size_t index, CollidersProcessor* enter, CollidersProcessor* exit,
                                       CollidersProcessor* ride) {
  // A cabin that is missing from `aCabin` gets no handlers, and each trigger may be absent without
  // affecting the others.
  if (index >= aCabin.size() || !aCabin[index]) return;
  const Link<engine::Transform> cabin = aCabin[index]->transform;
  if (enter)
    enter->onTriggerEnterCallback.Add(this,
                                      [this, cabin](engine::Collider* other) { OnCabinTouch(cabin, other); });
  if (exit)
    exit->onTriggerExitCallback.Add(this,
                                    [this, cabin](engine::Collider* other) { OnCabinExit(cabin, other); });
  if (!ride) return;
  ride->onTriggerEnterCallback.Add(this, [this, cabin, index](engine::Collider* other) {
    // What belongs to no unit is passed on too, to be reported.
    if (riders_[index].Enter(other) || !MapUnits::UnitOf(other))
      SetUnitParent(other->transform->Parent(), cabin);
  });
  ride->onTriggerExitCallback.Add(this, [this, index](engine::Collider* other) {
    // The cabin lets go only when `riders_` hands back a unit for this collider; otherwise the
    // parent stays as it is.
    if (IUnitController* rider = riders_[index].Exit(other)) SetUnitParent(rider->Transform(), nullptr);
  });
}

void EscapeFunicularManager::WireCounter(InteractiveSimpleProcessor* work) {
  if (!work) return;
  work->onStart.Add(this, &EscapeFunicularManager::OnTicketStart);
  work->onStop.Add(this, &EscapeFunicularManager::OnTicketEnd);
  // Completion resets the seller as a stop does, so he returns to "UseType" 0 whichever event ends
  // the work. The null actor is fine because OnTicketEnd ignores its argument.
  work->onComplete.Add(this, [this](const std::vector<Ref<IActor>>&) { OnTicketEnd(nullptr); });
}

Routine EscapeFunicularManager::Initialize() {
  Routine arrival = LocalUnit::Arrival();
  co_await arrival;
  // The handle is kept in `schedule_` so that PauseCashier can end the schedule from within.
  Start(RunCashier(), &schedule_);
  // A hunter who plays elsewhere may appear here later than the own unit.
  while (!FirstHunter()) co_await Seconds(0.1f);
  ChooseSeller();
}

IUnitController* EscapeFunicularManager::FirstHunter() {
  const auto* hunters = GameManager()->GetByTeam(HuntTeams::hunter);
  return hunters && !hunters->empty() ? hunters->front().Get() : nullptr;
}

void EscapeFunicularManager::ChooseSeller() {
  // Garik can't sell tickets while he hunts.
  Data* character = FirstHunter()->Data();
  // A hunter without character data counts as somebody other than Garik. If the id contains
  // "garik", this is false: the culturist is shown, becomes `seller`, and the nail puller stays
  // where it was placed.
  nailPullerAvailable = !character || !engine::Text::Contains(character->ReferenceId(), "garik");
  ExtensionMethods::SafeSetGOstate(sellerGarik, nailPullerAvailable);
  ExtensionMethods::SafeSetGOstate(sellerCulturist, !nailPullerAvailable);
  seller = nailPullerAvailable ? sellerGarik : sellerCulturist;
  ExtensionMethods::SafeSetInt(seller, "Idle", 1);
  if (nailPullerAvailable && nailPuller) nailPuller->transform->SetLocalPosition({30.265f, -0.651f, 1.82f});
}

Routine EscapeFunicularManager::RunCashier() {
  // Three times, for clients that are late.
  for (float wait = 1; wait <= 3; wait++) {
    co_await Seconds(wait);
    PauseCashier(true, true);
  }
  co_await Seconds(static_cast<float>(120 + ExtensionMethods::GetRnd(30)));
  // The first pass opens the counter, at least 120 seconds after the last of the early closings.
  // From then on it alternates, and each state lasts 20 seconds plus a random part.
  for (bool pause = false;; pause = !pause) {
    PauseCashier(pause, true);
    co_await Seconds(static_cast<float>(20 + ExtensionMethods::GetRnd(20)));
  }
}

void EscapeFunicularManager::PauseCashier(bool pause, bool master) {
  // The schedule runs on every client but takes effect only on the master, so a client that
  // becomes master later already has one running. Calls with `master` false apply the state
  // anywhere.
  if (master && !MapEvents::IsMaster()) return;
  // Without a counter to work on, the schedule is ended rather than left to repeat this check.
  if (!processor || !nailPuller || !jalousie) return schedule_.Stop();
  cashierAvailable = !pause;
  ShowHours();
  processor->SetAvailable(cashierAvailable);
  // Once it is sold, bots would keep coming for it.
  nailPuller->SetAvailable(cashierAvailable && nailPuller->object->IsActive());
  // The shutter is at local height 0 when closed and 0.67 when open.
  TweenEngine()->AnimLocalMove(jalousie, {0, pause ? 0 : 0.67f, 0}, 3, false);
  // Only the master sends the state on, so another client that applies it with `master` false
  // doesn't send it back.
  if (MapEvents::IsMaster()) MapEvents::SendCashier(cashierAvailable);
}

void EscapeFunicularManager::ShowHours() {
  for (engine::SceneObject* light : whileOpen) ExtensionMethods::SafeSetGOstate(light, cashierAvailable);
  for (engine::SceneObject* light : whileClosed) ExtensionMethods::SafeSetGOstate(light, !cashierAvailable);
}

void EscapeFunicularManager::OnTicketStart(IActor*) { ExtensionMethods::SafeSetInt(seller, "UseType", 1); }

void EscapeFunicularManager::OnTicketEnd(IActor*) { ExtensionMethods::SafeSetInt(seller, "UseType", 0); }

void EscapeFunicularManager::OnNailPullerComplete(const std::vector<Ref<IActor>>&) {
  // PauseCashier looks at whether this object is active, so hiding it also keeps the nail puller
  // unavailable at later openings.
  ExtensionMethods::SafeSetGOstate(nailPuller, false);
  ExtensionMethods::SafeSetGOstate(nailPullerObject, false);
}

void EscapeFunicularManager::OnCabinTouch(engine::Transform* cabin, engine::Collider* collider) {
  PassDoor(cabin, collider, true);
}

void EscapeFunicularManager::OnCabinExit(engine::Transform* cabin, engine::Collider* collider) {
  PassDoor(cabin, collider, false);
}

// A cabin's door stops the layer "Player", but not "PlayerJump".
void EscapeFunicularManager::PassDoor(engine::Transform* cabin, engine::Collider* collider, bool entering) {
  const int32_t outside = engine::Layers::Find("Player"), inside = engine::Layers::Find("PlayerJump");
  if (!MapUnits::Holds(MapUnits::UnitOf(collider), ItemId::ticket)) return;
  // The layer serves as the record of which side the unit is on. Entering changes "Player" to
  // "PlayerJump" and opens the door; leaving does the reverse. A collider already on the expected
  // layer is ignored, so repeated events don't touch the animator again.
  if (collider->object->Layer() != (entering ? outside : inside)) return;
  collider->object->SetLayer(entering ? inside : outside);
  ExtensionMethods::SafeSetBool(cabin->object->Get<engine::Animator>(), "isOpen", entering);
}

void EscapeFunicularManager::SetUnitParent(engine::Transform* unit, engine::Transform* parent) {
  auto* rider = unit ? unit->object->Get<IUnitController>() : nullptr;
  if (!rider) return engine::Log::Error("Unit is NULL", this);
  // The task counts on boarding only, and only on the client that owns the injured rider.
  if (parent && rider->IsMine() && rider->PlayerHasState(PlayerState::Injured))
    MapEvents::CountTask("tasks.bloodyEscape");
  // Bleeding is held back for as long as there is a parent and allowed again when the unit is
  // taken out.
  rider->ForceStopBlood(parent != nullptr);
  unit->SetParent(parent);
}

void EscapeFunicularManager::Sync(bool power) {
  on = power;
  DebugTools::Log(this, DebugSubject::DEV2, "Funicular power {0}", on);
  // Without `ambientPos` the sound plays at the funicular's own position.
  engine::Transform* place = ambientPos ? ambientPos.Get() : transform;
  if (soundFunicular && on) soundFunicular->Play("move", {place, place->Position()});
  if (soundFunicular && !on) soundFunicular->Stop("move");
  if (aMain) aMain->SetFloat("speed", on ? 1 : 0);
}

void EscapeFunicularManager::Describe(engine::Type& type) {
  using Self = EscapeFunicularManager;
  type.Field("nailPuller", &Self::nailPuller);
  type.Field("nailPullerObject", &Self::nailPullerObject);
  type.Field("sellerGarik", &Self::sellerGarik);
  type.Field("sellerCulturist", &Self::sellerCulturist);
  type.Field("aMain", &Self::aMain);
  type.Field("aCabin", &Self::aCabin);
  type.Field("ambientPos", &Self::ambientPos);
  type.Field("soundFunicular", &Self::soundFunicular);
  type.Field("procCabin1Enter", &Self::procCabin1Enter);
  type.Field("procCabin2Enter", &Self::procCabin2Enter);
  type.Field("procCabin1Exit", &Self::procCabin1Exit);
  type.Field("procCabin2Exit", &Self::procCabin2Exit);
  type.Field("procCabin1SetParent", &Self::procCabin1SetParent);
  type.Field("procCabin2SetParent", &Self::procCabin2SetParent);
  type.Field("jalousie", &Self::jalousie);
  type.Field("whileOpen", &Self::whileOpen);
  type.Field("whileClosed", &Self::whileClosed);
  // These three read private flags through their getters, so they are registered as properties and
  // not as fields.
  type.Property<&Self::CashierAvailable>("CashierAvailable");
  type.Property<&Self::NailPullerAvailable>("NailPullerAvailable");
  type.Property<&Self::On>("On");
}
ENGINE_TYPE(EscapeFunicularManager)

}  // namespace Morvik
