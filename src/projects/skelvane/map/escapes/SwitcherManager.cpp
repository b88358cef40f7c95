/*
 * Splits a pull of the lever in two. The client whose actor pulled flips its flag and sends the
 * new state; the mine, the funicular, the label, the sound and the effect follow when a
 * MapObjectsSync message reaches Sync, which hands the state to SetPower. The routine that resets
 * the lever doubles as a clock: while it runs, a state that comes with a bool is accepted. The
 * same message can carry an order for the cashier instead.
 */
#include "projects/skelvane/map/escapes/SwitcherManager.h"

#include "combat/interaction/IActor.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "combat/interaction/InteractiveSimpleProcessor.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/objects/NotImplemented.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "media/sound/SoundGetter.h"
#include "online/connector/NetEvent.h"
#include "projects/skelvane/map/MapEvents.h"
#include "projects/skelvane/map/escapes/EscapeFunicularManager.h"
#include "projects/skelvane/map/escapes/EscapeMineManager.h"
#include "ui/pages/Page.h"

namespace Morvik {

void SwitcherManager::WhenStarted() {
  SimpleEnabler::WhenStarted();
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
}

void SwitcherManager::OnComplete(const std::vector<Ref<IActor>>& actors) {
  // A new pull restarts the three seconds. This comes before the puller is looked at, since every
  // client has to reset its lever and accept the coming state, whoever pulled.
  resetting_.Stop();
  Start(ResetLater(), &resetting_);
  IActor* puller = actors.empty() ? nullptr : actors.front().Get();
  // Of two who reach for it at once, this client may have admitted the other one, who has let go by now. The
  // puller's own client knows him, and switches the power.
  if (!puller) return DebugTools::Log(this, DebugSubject::DEV2, "Actor is NULL");
  // Local also covers the bots that this client runs, so their pulls are sent as well.
  if (!puller->IsLocal()) return;
  powerOn = !powerOn;
  MapEvents::SendPower(powerOn);
}

Routine SwitcherManager::ResetLater() {
  co_await Seconds(3);
  processor->Reset();
}

void SwitcherManager::Reaction(Message message, const Params& parameters) {
  if (message == Message::SetPage) {
    const Page page = parameters.Get<Page>();
    // Starts what belongs to a power that was on from the beginning, for which no pull has been
    // announced.
    if (powerOn && (page == Page::Battle || page == Page::GameMode)) RunMachinery(true);
  } else if (message == Message::NetMessageReceive &&
             parameters.Get<NetEvent>() == NetEvent::MapObjectsSync) {
    Sync(parameters);
  }
}

void SwitcherManager::Sync(const Params& parameters) {
  const auto cashier = parameters.Get<int32_t>();
  DebugTools::Log(this, DebugSubject::DEV2, "Switcher sync {0} {1}", parameters.Get<bool>(), cashier);
  // A cashier's order never touches the power: -1 pauses him, 1 lets him go on, and any other
  // number except 0 has no effect.
  if (cashier != 0) {
    if (funicular && (cashier == -1 || cashier == 1)) funicular->PauseCashier(cashier == -1, false);
  } else if (parameters.Count<bool>() == 0 || WasJustPulled()) {
    SetPower(parameters.Get<bool>());
  }
}

void SwitcherManager::SetPower(bool power) {
  // On the puller's client the flag already has this value, yet the rest still has to be brought
  // in line with it.
  powerOn = power;
  if (mine) mine->Sync(power);
  if (funicular) funicular->Sync(power);
  RunMachinery(power);
  if (!behaviour) return;
  behaviour->textKey = power ? "action.lever.off.label" : "action.lever.on.label";
  behaviour->icon =
      power ? "UI/Icons/Actions/icon_action_lever_off" : "UI/Icons/Actions/icon_action_lever_on";
  // Raised last, because whoever listens should find the new key and icon.
  behaviour->OnInteractable()(behaviour->Interactable() && behaviour->Available());  // its buttons look again
}

void SwitcherManager::RunMachinery(bool power) {
  ExtensionMethods::SafeStop(ambient);  // also before it plays, or it would be heard twice
  if (power) ExtensionMethods::SafePlay(ambient, {transform, transform->Position()});
  if (effect) power ? effect->Play() : effect->Stop();
}

std::string SwitcherManager::Description() { throw engine::NotImplemented("SwitcherManager::Description"); }

void SwitcherManager::SetDescription(const std::string&) {
  throw engine::NotImplemented("SwitcherManager::SetDescription");
}

void SwitcherManager::Describe(engine::Type& type) {
  using Self = SwitcherManager;
  type.Field("behaviour", &Self::behaviour);
  type.Field("powerOn", &Self::powerOn);
  type.Field("ambient", &Self::ambient);
  type.Field("effect", &Self::effect);
  type.Field("mine", &Self::mine);
  type.Field("funicular", &Self::funicular);
  type.Property<&Self::PowerOn>("PowerOn");
}
ENGINE_TYPE(SwitcherManager)

}  // namespace Morvik
